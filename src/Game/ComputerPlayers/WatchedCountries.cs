using Foundation.Services;
using Game.Exploration;
using Game.NewGame;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// The countries whose armies the player has seen and may want to beat: all small neighbours, those against whom he weighs a war, and those that his
/// missions propose. They stay as he saw them while he saves for soldiers, or he would be too weak again as soon as he is ready. All others go on arming.
/// </summary>
public sealed class WatchedCountries : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Game time that a plan may take.</summary>
    public const double SecondsToPrepare = 900;

    /// <summary>So long they catch up then, whoever looks at them, or they would never arm again.</summary>
    private const double SecondsToCatchUp = 300;

    /// <summary>So many great or distant countries can be weighed up against each other. Nobody saves for more.</summary>
    private const int MostTargets = 4;

    /// <summary>As many missions stand beside the map.</summary>
    private const int MostProposals = 2;

    private readonly Dictionary<string, double> _seenAt = [];

    /// <summary>Those against whom he weighs a war, without small neighbours. The last one is the newest.</summary>
    private readonly List<string> _targets = [];

    /// <summary>Those that the missions beside the map name with a price. The last one is the newest.</summary>
    private readonly List<string> _proposals = [];

    /// <summary>Since when. It is remembered longer than they stand there, or one that comes and goes would never arm again.</summary>
    private readonly Dictionary<string, double> _proposedAt = [];

    /// <summary>Of whose armies the player was told, and until when they stay so.</summary>
    private readonly Dictionary<string, double> _promised = [];

    /// <summary>Who has soldiers enough, and until when.</summary>
    private readonly Dictionary<string, double> _resting = [];

    private IWorldDataManager _world = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldExploringCountriesManager _explorations = null!;
    private IWorldMapManager _map = null!;
    private GreatPowers _greatPowers = null!;
    private LostCountries _lost = null!;

    public void Construct(
        IWorldDataManager world,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IWorldExploringCountriesManager explorations,
        IWorldMapManager map,
        GreatPowers greatPowers,
        LostCountries lost)
    {
        _world = world;
        _countries = countries;
        _players = players;
        _explorations = explorations;
        _map = map;
        _greatPowers = greatPowers;
        _lost = lost;
    }

    private double Now => _world.GetCurrentWorldData()!.TotalTime;

    public void Initialize() => EnsureSubscribed();

    /// <summary>The player looks at the country, and sees how strong it is.</summary>
    public void Watch(string countryKey)
    {
        if (IsSmallNeighbour(countryKey))
            Begin(_seenAt, countryKey);
    }

    /// <summary>The player weighs a war against the country, and may have to save for it. A colony is as strong as its ruler's drills.</summary>
    public void Plan(string countryKey)
    {
        if (_countries.GetCountryOwner(countryKey) is not { } ruler || ruler == _players.GetMyPlayerData())
            return;

        Target(countryKey);
        if (ruler.BaseCountryKey != countryKey)
            Target(ruler.BaseCountryKey);
    }

    /// <summary>
    /// A mission beside the map says what soldiers for the country cost. Told as long as it stands there: only the newest ones wait. Whoever then weighs the
    /// war himself still has all his time for it.
    /// </summary>
    public void Propose(string countryKey)
    {
        _proposals.Remove(countryKey);
        _proposals.Add(countryKey);
        if (_proposals.Count > MostProposals)
            _proposals.RemoveAt(0);

        Begin(_proposedAt, countryKey);
    }

    /// <summary>For how long the army of the country stays as the player has seen it, if he wants to save for a war. 0 or less when it arms again.</summary>
    public double GetSecondsToPrepare(string countryKey)
    {
        var seenAt = _seenAt.GetValueOrDefault(countryKey, double.NegativeInfinity);
        foreach (var proposal in _proposals)
            if (proposal == countryKey || _countries.GetCountryOwner(proposal)?.BaseCountryKey == countryKey)
                seenAt = Math.Max(seenAt, _proposedAt[proposal]);

        return seenAt + SecondsToPrepare - Now;
    }

    /// <summary>The player has been told how strong the army of the country is: that it is beaten, or how a war would end. For so long, that has to be true.</summary>
    public void KeepWord(string countryKey, double seconds) => _promised[countryKey] = Math.Max(_promised.GetValueOrDefault(countryKey), Now + seconds);

    /// <summary>Whether that still has to be true.</summary>
    public bool IsPromised(string countryKey) => _promised.TryGetValue(countryKey, out var end) && Now < end;

    /// <summary>The country has soldiers enough for so long.</summary>
    public void LetRest(string countryKey, double seconds) => _resting[countryKey] = Now + seconds;

    /// <summary>Whether the country neither hires nor drills now.</summary>
    public bool Contains(string countryKey) =>
        GetSecondsToPrepare(countryKey) > 0
        || IsPromised(countryKey)
        || (_resting.TryGetValue(countryKey, out var end) && Now < end)

        // The player was told so, and may have loaded his game since.
        || _lost.Find(countryKey) is not null;

    protected override void SubscribeToEvents() => _explorations.OnPlayerCompletedExploringCountry += WatchExplored;

    protected override void UnsubscribeFromEvents() => _explorations.OnPlayerCompletedExploringCountry -= WatchExplored;

    private void WatchExplored(PlayerData player, ExploringCountryData exploration) => Watch(exploration.TargetCountryKey);

    private void Target(string countryKey)
    {
        Begin(_seenAt, countryKey);
        _targets.Remove(countryKey);
        if (IsSmallNeighbour(countryKey))
            return;

        _targets.Add(countryKey);
        if (_targets.Count <= MostTargets)
            return;

        _seenAt.Remove(_targets[0]);
        _targets.RemoveAt(0);
    }

    private void Begin(Dictionary<string, double> times, string countryKey)
    {
        if (!(times.TryGetValue(countryKey, out var begun) && Now < begun + SecondsToPrepare + SecondsToCatchUp))
            times[countryKey] = Now;
    }

    private bool IsSmallNeighbour(string countryKey) =>
        _countries.GetCountryData(countryKey) is { } country
        && !ArmyWealth.IsLarge(country.CurrentPopulation)
        && !_greatPowers.IsFeared(countryKey)
        && _map.IsBeside(_players.GetMyPlayerData(), countryKey);
}
