using Foundation.Services;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>Why a rival writes.</summary>
public enum RivalMood
{
    /// <summary>He has become one.</summary>
    Rises,

    /// <summary>He holds twice as many countries as when he last wrote.</summary>
    Grows,

    /// <summary>He has taken a country beside the player's, and looks over the fence.</summary>
    Presses,

    /// <summary>He has lost his home, and with it everything.</summary>
    Falls,

    /// <summary>The player has taken a country from him, and he will come back for it.</summary>
    Swears,
}

/// <param name="Countries">How many he holds.</param>
/// <param name="Relation">What it changes between him and the player.</param>
/// <param name="CountryKey">The country that he will come back for.</param>
public sealed record RivalLetter(PlayerData Rival, RivalMood Mood, int Countries, float Relation = 0, string CountryKey = "");

/// <summary>
/// Those who could win the world instead of the player. They write to him, seldom, so that the end of the game has faces. Nobody buys their
/// friendship like that of a dwarf, and whoever stands in their way loses some of it.
/// </summary>
public interface IRivals
{
    event Action<RivalLetter>? OnLetter;

    /// <summary>Whether he holds an empire, or was chosen as an opponent.</summary>
    bool IsRival(PlayerData player);

    bool HoldsEmpire(PlayerData player);

    /// <summary>Whether the player wanted to play against him in a custom game.</summary>
    bool IsOpponent(PlayerData player);

    /// <summary>Whether he is the one with whom the player measures himself. He writes letters of his own.</summary>
    bool IsArchRival(PlayerData player);

    /// <summary>
    /// How many gifts of the player count as much to him as one to others. With each country that he wins, he needs friends less. And whoever sees the
    /// player win one after the other wonders what the gifts are for.
    /// </summary>
    int GetPride(PlayerData player);

    /// <summary>The same because of the player's own empire alone: all others mind it.</summary>
    int FearOfPlayer { get; }

    /// <summary>He writes that he will come back for the country. The player's own rival says it in his letters.</summary>
    void Swear(PlayerData rival, string countryKey);
}

/// <inheritdoc cref="IRivals"/>
public sealed class Rivals : BaseDisposableEventSubscriber, IRivals, IInitializable
{
    /// <summary>Whoever holds more is a rival.</summary>
    private const int MostOfSmallPlayers = 5;

    /// <summary>An opponent writes from his first conquest on.</summary>
    private const int LeastToWrite = 2;

    private const int CountriesForPride = 3;

    /// <summary>The largest empire can be won, too.</summary>
    private const int MostPride = 5;

    /// <summary>Of the player. He can still win friends, however many he has, but half of the world is no small change for a few visits.</summary>
    private const int CountriesForFear = 12;

    private const int MostFear = 8;

    private const int PrideOfArchRival = 4;
    private const int PrideOfLast = 12;

    /// <summary>Of whoever leads the last free countries: so many times as much as all others mind the player's empire.</summary>
    private const int PrideOfLeader = 2;

    /// <summary>What it costs to be in his way.</summary>
    private const float PointsOfNeighbours = 10;

    /// <summary>Seconds of game time from one letter to the next, whoever writes.</summary>
    private const double SecondsBetweenLetters = 900;

    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldDataManager _world = null!;
    private IWorldMapManager _map = null!;
    private IDiplomaticRelationsService _relations = null!;
    private double _nextLetter;

    public event Action<RivalLetter>? OnLetter;

    public void Construct(
        IWorldCountriesManager countries, IWorldPlayersManager players, IWorldDataManager world, IWorldMapManager map, IDiplomaticRelationsService relations) =>
        (_countries, _players, _world, _map, _relations) = (countries, players, world, map, relations);

    public void Initialize() => EnsureSubscribed();

    public bool IsRival(PlayerData player) => HoldsEmpire(player) || IsOpponent(player) || IsArchRival(player);

    public bool IsArchRival(PlayerData player) => player.Key == _world.GetCurrentWorldData()?.ArchRival.PlayerKey;

    public bool HoldsEmpire(PlayerData player) => player != _players.GetMyPlayerData() && SizeOf(player) > MostOfSmallPlayers;

    public bool IsOpponent(PlayerData player) =>
        player != _players.GetMyPlayerData()
        && _world.GetCurrentWorldData()?.CustomData?.PlayerCustomDatas?.Exists(chosen => chosen.CountryKey == player.BaseCountryKey) == true;

    public int FearOfPlayer => Math.Clamp(_players.GetMyPlayerData().ColonizedCountriesKeys.Count / CountriesForFear, 1, MostFear);

    public int GetPride(PlayerData player)
    {
        var leadsLast = player.BaseCountryKey == _world.GetCurrentWorldData()?.LeaderOfLastKey;
        var least = leadsLast ? Math.Min(PrideOfLeader * FearOfPlayer, PrideOfLast) : !IsArchRival(player) ? 1 : _world.GetCurrentWorldData()!.ArchRival.IsLast ? PrideOfLast : PrideOfArchRival;
        var pride = HoldsEmpire(player) ? Math.Min(SizeOf(player) / CountriesForPride, MostPride) : 1;
        return Math.Max(Math.Max(pride, FearOfPlayer), least);
    }

    public void Swear(PlayerData rival, string countryKey)
    {
        if (!IsArchRival(rival))
            Send(new RivalLetter(rival, RivalMood.Swears, SizeOf(rival), CountryKey: countryKey));
    }

    protected override void SubscribeToEvents() => _countries.OnPlayerColonizedCountry += LetWrite;

    protected override void UnsubscribeFromEvents() => _countries.OnPlayerColonizedCountry -= LetWrite;

    private int SizeOf(PlayerData player) => _countries.GetAllPlayerCountriesData(player.Key).Count;

    private void LetWrite(PlayerCountryData country, PlayerData loser, PlayerData winner)
    {
        if (country.Key == loser.BaseCountryKey && !IsArchRival(loser) && (loser.CountriesWhenWriting > 0 || IsOpponent(loser)))
        {
            Write(loser, RivalMood.Falls, countries: 0);
            return;
        }

        if (!(_world.GetCurrentWorldData()?.TotalTime >= _nextLetter))
            return;

        // Of several, the largest one writes.
        if (_players.GetAllPlayersData().Where(rival => IsRival(rival) && !IsArchRival(rival)).Where(rival => SizeOf(rival) >= Math.Max(2 * rival.CountriesWhenWriting, LeastToWrite)).MaxBy(SizeOf) is { } rival)
            Write(rival, rival.CountriesWhenWriting == 0 ? RivalMood.Rises : RivalMood.Grows, SizeOf(rival));
        else if (HoldsEmpire(winner) && !IsArchRival(winner) && IsBesideMe(country.Key))
            Press(winner);
    }

    private void Write(PlayerData rival, RivalMood mood, int countries)
    {
        rival.CountriesWhenWriting = countries;
        Send(new RivalLetter(rival, mood, countries));
    }

    private void Press(PlayerData rival)
    {
        _relations.RemoveRelationValueFromTo(rival.Key, _players.GetMyPlayerData().Key, PointsOfNeighbours, isBothWays: true, RelationCause.Border);
        Send(new RivalLetter(rival, RivalMood.Presses, SizeOf(rival), -PointsOfNeighbours));
    }

    private void Send(RivalLetter letter)
    {
        _nextLetter = _world.GetCurrentWorldData()!.TotalTime + SecondsBetweenLetters;
        OnLetter.Tell(letter);
    }

    private bool IsBesideMe(string countryKey) => _map.IsBeside(_players.GetMyPlayerData(), countryKey);
}
