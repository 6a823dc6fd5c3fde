using Foundation.Services;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.NewGame;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// The three computer players who have conquered the most, and before them those whom the player has chosen as his opponents. They act and arm
/// faster than all others, who leave their homes alone. So there is always an empire that grows beside the player's, and falls only to him.
/// </summary>
public sealed class GreatPowers : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>How much faster than usual they act.</summary>
    public const float Pace = 10;

    /// <summary>How many more soldiers than usual they hire.</summary>
    public const float Levy = 12;

    private const int Most = 3;

    /// <summary>From so much of the world on, the player at this computer is the one whom they have to stop, and from the other on they do it together.</summary>
    private const double PartToFear = 0.2;
    private const double PartToUnite = 0.5;

    /// <summary>Whoever owns so many colonies has enough, and somebody else's time begins.</summary>
    private const int ColoniesForAll = 16;

    /// <summary>What the countries have for their armies that everybody would name: from the largest down to Turkey.</summary>
    public const float WealthOfFeared = 3.8f;

    /// <summary>The same for those whom only their neighbours fear, such as Nigeria.</summary>
    private const float WealthOfNeighbour = 3.1f;

    /// <summary>Up to the first wealth nobody calls a country a great power, and from the second on everybody does.</summary>
    private static readonly (float Least, float Most) WealthOfGreat = (3.4f, 4.2f);

    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IGameplaySettingsDataManager _settings = null!;
    private List<PlayerData>? _known;
    private int? _allCountries;

    public void Construct(IWorldCountriesManager countries, IWorldPlayersManager players, IGameplaySettingsDataManager settings) =>
        (_countries, _players, _settings) = (countries, players, settings);

    /// <summary>How much of the world the player at this computer holds, from 0 to 1.</summary>
    public double ShareOfPlayer => (1.0 + _players.GetMyPlayerData().ColonizedCountriesKeys.Count) / (_allCountries ??= _countries.GetAllWorldCountriesData().Count);

    public bool FearPlayer => ShareOfPlayer >= PartToFear;

    public bool UniteAgainstPlayer => ShareOfPlayer >= PartToUnite;

    public void Initialize() => EnsureSubscribed();

    public bool Contains(PlayerData? player) => player != null && (_known ??= Find()).Contains(player);

    /// <summary>Whether nobody would be surprised to lose a war against the country: it was mighty from the beginning.</summary>
    public bool IsFeared(string countryKey) =>
        WealthOf(countryKey) >= WealthOfFeared;

    /// <summary>Whether the country is one that everybody fears, or at least all around it: rich for its part of the world, with many people.</summary>
    public bool IsGreatNeighbour(string countryKey) =>
        IsFeared(countryKey) || (WealthOf(countryKey) >= WealthOfNeighbour && ArmyWealth.IsLarge(_countries.GetCountryData(countryKey)!.CurrentPopulation));

    /// <summary>How much of a great power a country is by its people and its wealth, whoever rules there: from 0 to 1.</summary>
    public float GreatnessOf(string countryKey) =>
        Math.Clamp((WealthOf(countryKey) - WealthOfGreat.Least) / (WealthOfGreat.Most - WealthOfGreat.Least), 0, 1);

    /// <summary>The same for whoever guards it: the ruler of a great power has soldiers for his colonies, too.</summary>
    public float GreatnessBehind(string countryKey) =>
        Math.Max(GreatnessOf(countryKey), _countries.GetCountryOwner(countryKey) is { } ruler ? GreatnessOf(ruler.BaseCountryKey) : 0);

    /// <inheritdoc cref="ArmyWealth"/>
    public float WealthOf(string countryKey) =>
        _countries.GetCountryData(countryKey) is { } country ? ArmyWealth.Of(_settings.GetBaseIncomePerCountry(countryKey), country.CurrentPopulation) : 0;

    protected override void SubscribeToEvents() => _countries.OnPlayerColonizedCountry += Forget;

    protected override void UnsubscribeFromEvents() => _countries.OnPlayerColonizedCountry -= Forget;

    private void Forget(PlayerCountryData country, PlayerData loser, PlayerData owner) => _known = null;

    private List<PlayerData> Find() =>
    [
        .. _players.GetAllPlayersData()
            .Where(player => player != _players.GetMyPlayerData()
                && player.ColonizedCountriesKeys.Count < ColoniesForAll
                && player.ColonizedCountriesKeys.Count > 0
                && _countries.IsCountryCapital(player.BaseCountryKey))
            .OrderByDescending(player => player.ColonizedCountriesKeys.Count)
            .Take(Most),
    ];
}
