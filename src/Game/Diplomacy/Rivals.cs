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

    /// <summary>He has lost his home, and with it everything.</summary>
    Falls,
}

/// <param name="Countries">How many he holds.</param>
public sealed record RivalLetter(PlayerData Rival, RivalMood Mood, int Countries);

/// <summary>Those who could win the world instead of the player. They write to him, seldom, so that the end of the game has faces.</summary>
public interface IRivals
{
    event Action<RivalLetter>? OnLetter;

    /// <summary>Whether he holds an empire, or was chosen as an opponent.</summary>
    bool IsRival(PlayerData player);

    bool HoldsEmpire(PlayerData player);

    /// <summary>Whether the player wanted to play against him in a custom game.</summary>
    bool IsOpponent(PlayerData player);
}

/// <inheritdoc cref="IRivals"/>
public sealed class Rivals : BaseDisposableEventSubscriber, IRivals, IInitializable
{
    /// <summary>Whoever holds more is a rival.</summary>
    private const int MostOfSmallPlayers = 5;

    /// <summary>An opponent writes from his first conquest on.</summary>
    private const int LeastToWrite = 2;

    /// <summary>Seconds of game time from one letter to the next, whoever writes.</summary>
    private const double SecondsBetweenLetters = 300;

    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldDataManager _world = null!;
    private double _nextLetter;

    public event Action<RivalLetter>? OnLetter;

    public void Construct(IWorldCountriesManager countries, IWorldPlayersManager players, IWorldDataManager world) =>
        (_countries, _players, _world) = (countries, players, world);

    public void Initialize() => EnsureSubscribed();

    public bool IsRival(PlayerData player) => HoldsEmpire(player) || IsOpponent(player);

    public bool HoldsEmpire(PlayerData player) => player != _players.GetMyPlayerData() && SizeOf(player) > MostOfSmallPlayers;

    public bool IsOpponent(PlayerData player) =>
        player != _players.GetMyPlayerData()
        && _world.GetCurrentWorldData()?.CustomData?.PlayerCustomDatas?.Exists(chosen => chosen.CountryKey == player.BaseCountryKey) == true;

    protected override void SubscribeToEvents() => _countries.OnPlayerColonizedCountry += LetWrite;

    protected override void UnsubscribeFromEvents() => _countries.OnPlayerColonizedCountry -= LetWrite;

    private int SizeOf(PlayerData player) => _countries.GetAllPlayerCountriesData(player.Key).Count;

    private void LetWrite(PlayerCountryData country, PlayerData loser, PlayerData winner)
    {
        if (country.Key == loser.BaseCountryKey && (loser.CountriesWhenWriting > 0 || IsOpponent(loser)))
        {
            Write(loser, RivalMood.Falls, countries: 0);
            return;
        }

        // Of several, the largest one writes.
        if (_world.GetCurrentWorldData()?.TotalTime >= _nextLetter
            && _players.GetAllPlayersData().Where(IsRival).Where(rival => SizeOf(rival) >= Math.Max(2 * rival.CountriesWhenWriting, LeastToWrite)).MaxBy(SizeOf) is { } rival)
            Write(rival, rival.CountriesWhenWriting == 0 ? RivalMood.Rises : RivalMood.Grows, SizeOf(rival));
    }

    private void Write(PlayerData rival, RivalMood mood, int countries)
    {
        rival.CountriesWhenWriting = countries;
        _nextLetter = _world.GetCurrentWorldData()!.TotalTime + SecondsBetweenLetters;
        OnLetter.Tell(new RivalLetter(rival, mood, countries));
    }
}
