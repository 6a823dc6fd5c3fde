using Foundation.Services;
using Game.Diplomacy;
using Game.Exploration;
using Game.NewGame;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// The countries whose armies the player has seen and may want to beat: all small neighbours, those against whom he weighs a war, those that his missions
/// propose, and a few others whose price he has just read. They stay as he saw them while he saves for soldiers, or he would be too weak again as soon as he is
/// ready. All others go on arming.
/// </summary>
public sealed class WatchedCountries : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Game time that a plan may take.</summary>
    public const double SecondsToPrepare = 900;

    /// <summary>The same for whoever has only read on a card what soldiers would cost.</summary>
    public const double SecondsOfPrice = 300;

    /// <summary>Whoever lives so near that the player's explorers have just been there. He may look at them later, and then has all his time again.</summary>
    private readonly Waiting _explored = new(SecondsToPrepare);
    private readonly Waiting _neighbours = new(SecondsToPrepare);

    /// <summary>So many great or distant countries can be weighed up against each other. Nobody saves for more.</summary>
    private readonly Waiting _targets = new(SecondsToPrepare, most: 5);

    /// <summary>Those that the missions beside the map name with a price: as many as stand there.</summary>
    private readonly Waiting _proposals = new(SecondsToPrepare, most: 2);

    /// <summary>Whoever looks around reads more prices than he remembers.</summary>
    private readonly Waiting _cards = new(SecondsOfPrice, most: 6);

    /// <summary>When the player has first read a price. It counts as long as the price holds.</summary>
    private readonly Dictionary<string, double> _read = [];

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

    private Waiting[] All => field ??= [_explored, _neighbours, _targets, _proposals, _cards];

    private double Now => _world.GetCurrentWorldData()!.TotalTime;

    public void Initialize() => EnsureSubscribed();

    /// <summary>The player looks at the country, and reads what soldiers against it would cost.</summary>
    public void Watch(string countryKey) => Read(IsSmallNeighbour(countryKey) ? _neighbours : _cards, countryKey);

    /// <summary>The player weighs a war against the country, and may have to save for it.</summary>
    public void Plan(string countryKey) => Read(IsSmallNeighbour(countryKey) ? _neighbours : _targets, countryKey);

    /// <summary>
    /// A mission beside the map says what soldiers for the country cost. Told as long as it stands there: only the newest ones wait. Whoever then weighs the
    /// war himself still has all his time for it.
    /// </summary>
    public void Propose(string countryKey) => Read(_proposals, countryKey);

    /// <summary>For how long the army of the country stays as the player has seen it, if he wants to save for a war. 0 or less when it arms again.</summary>
    public double GetSecondsToPrepare(string countryKey) => All.Max(waiting => EndOf(waiting, countryKey)) - Now;

    /// <summary>Whether the player has looked at the country himself, and may be saving for the price that still holds.</summary>
    public bool HasReadPrice(string countryKey) => Now < Math.Max(EndOf(_neighbours, countryKey), Math.Max(EndOf(_targets, countryKey), EndOf(_cards, countryKey)));

    /// <summary>Whether he has lately weighed a war against a great or distant country that is still not his.</summary>
    public bool IsWarPlanned => _targets.Keys.Exists(countryKey => _targets.GetEnd(countryKey) > Now && !_players.GetMyPlayerData().IsPlayerCountry(countryKey));

    /// <summary>How long ago he has first read the price that still holds. 0 where none does.</summary>
    public double GetSecondsSinceRead(string countryKey) => GetSecondsToPrepare(countryKey) > 0 ? Now - _read.GetValueOrDefault(countryKey, Now) : 0;

    /// <summary>The player has been told how strong the army of the country is: that it is beaten, or how a war would end. For so long, that has to be true.</summary>
    public void KeepWord(string countryKey, double seconds) => _promised[countryKey] = Math.Max(_promised.GetValueOrDefault(countryKey), Now + seconds);

    /// <summary>For how long the player may count on the army that he has seen there, whoever has told him of it.</summary>
    public double GetSecondsKept(string countryKey) => Math.Max(GetSecondsToPrepare(countryKey), _promised.GetValueOrDefault(countryKey) - Now);

    /// <summary>Whether that still has to be true.</summary>
    public bool IsPromised(string countryKey) => _promised.TryGetValue(countryKey, out var end) && Now < end;

    /// <summary>The country has soldiers enough for so long.</summary>
    public void LetRest(string countryKey, double seconds) => _resting[countryKey] = Now + seconds;

    public bool IsKept(string countryKey) => GetSecondsKept(countryKey) > 0;

    /// <summary>Whether the country neither hires nor drills now.</summary>
    public bool Contains(string countryKey) =>
        IsKept(countryKey)
        || (_resting.TryGetValue(countryKey, out var end) && Now < end)

        // The player was told so, and may have loaded his game since.
        || _lost.Find(countryKey) is not null;

    protected override void SubscribeToEvents() => _explorations.OnPlayerCompletedExploringCountry += WatchExplored;

    protected override void UnsubscribeFromEvents() => _explorations.OnPlayerCompletedExploringCountry -= WatchExplored;

    private void WatchExplored(PlayerData player, ExploringCountryData exploration)
    {
        if (IsSmallNeighbour(exploration.TargetCountryKey))
            _explored.Add(exploration.TargetCountryKey, Now);
    }

    private void Read(Waiting waiting, string countryKey)
    {
        if (_players.GetMyPlayerData().IsPlayerCountry(countryKey))
            return;

        if (GetSecondsToPrepare(countryKey) <= 0)
            _read[countryKey] = Now;

        waiting.Add(countryKey, Now);
    }

    /// <summary>A colony is as strong as its ruler's drills, and gets its soldiers from him. So he waits with it.</summary>
    private double EndOf(Waiting waiting, string countryKey)
    {
        var end = waiting.GetEnd(countryKey);
        foreach (var key in waiting.Keys)
            if (key != countryKey && _countries.GetCountryOwner(key)?.BaseCountryKey == countryKey)
                end = Math.Max(end, waiting.GetEnd(key));

        return end;
    }

    private bool IsSmallNeighbour(string countryKey) =>
        _countries.GetCountryData(countryKey) is { } country
        && !ArmyWealth.IsLarge(country.CurrentPopulation)
        && !_greatPowers.IsFeared(countryKey)
        && _map.IsBeside(_players.GetMyPlayerData(), countryKey);

    /// <summary>Countries that wait for the same reason, so many at once. Whoever comes last takes the place of the first.</summary>
    private sealed class Waiting(double seconds, int most = int.MaxValue)
    {
        /// <summary>So long they catch up then, whoever looks at them, or they would never arm again.</summary>
        private const double SecondsToCatchUp = 300;

        /// <summary>Since when. It is remembered longer than they wait, or one that comes and goes would never arm again.</summary>
        private readonly Dictionary<string, double> _begun = [];

        /// <summary>The last one is the newest.</summary>
        public List<string> Keys { get; } = [];

        public void Add(string countryKey, double now)
        {
            Keys.Remove(countryKey);
            Keys.Add(countryKey);
            if (Keys.Count > most)
                Keys.RemoveAt(0);

            if (!(_begun.TryGetValue(countryKey, out var begun) && now < begun + seconds + SecondsToCatchUp))
                _begun[countryKey] = now;
        }

        public double GetEnd(string countryKey) => Keys.Contains(countryKey) ? _begun[countryKey] + seconds : double.NegativeInfinity;
    }
}
