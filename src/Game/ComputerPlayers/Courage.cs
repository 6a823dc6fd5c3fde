using Foundation.Services;
using Game.Military.War;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// What those who come for the player learn from it. Whoever took a country, and kept it, comes again before all others, with more soldiers and for more.
/// Whoever lost his army stays at home for long, and is modest the next time. All others hear of it, and think twice.
/// </summary>
public sealed class Courage : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>With each army that he has lost at the gates of the player.</summary>
    private const float TimeToMourn = 1800;

    private const int Most = 3;

    /// <summary>How eagerly all others learn of whom nobody has heard yet, and how much less with each army that he has beaten.</summary>
    private const float UsualZeal = 1.3f;
    private const float ZealOfOne = 0.05f;
    private const int MostRenown = 8;

    /// <summary>Game time for which all others remember whose home has fallen after a lost attack on the player.</summary>
    private const double TimeToForget = 1800;

    private IWorldDataManager _world = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldWarManager _wars = null!;
    private IAIAttackDelayProvider _attacks = null!;

    public void Construct(IWorldDataManager world, IWorldCountriesManager countries, IWorldPlayersManager players, IWorldWarManager wars, IAIAttackDelayProvider attacks) =>
        (_world, _countries, _players, _wars, _attacks) = (world, countries, players, wars, attacks);

    /// <summary>Who has taken the most without an answer. None for most of the time.</summary>
    public string? Boldest
    {
        get
        {
            string? boldest = null;
            foreach (var (homeKey, courage) in Known)
                if (courage > 0 && !(boldest != null && courage <= Known[boldest]))
                    boldest = homeKey;

            return boldest;
        }
    }

    /// <summary>
    /// How many times as much all others learn, because of what they have heard of the player's wars. Else whoever lets his countries go would be feared less, and win
    /// the rest of the world for less.
    /// </summary>
    public float ZealOfWorld => UsualZeal - ZealOfOne * World.Renown;

    /// <summary>How many have lately lost their homes after their armies. Whoever has heard of it keeps more soldiers at home.</summary>
    public int CountHomesOfBeaten() => World.HomesOfBeaten.Count(takenAt => World.TotalTime - takenAt < TimeToForget);

    private WorldData World => _world.GetCurrentWorldData()!;

    private Dictionary<string, int> Known => World.Courage;

    public void Initialize() => EnsureSubscribed();

    /// <summary>How many countries he has taken, or below 0, how many armies he has lost.</summary>
    public int Of(string homeKey) => Known.GetValueOrDefault(homeKey);

    /// <summary>For how many seconds of game time whoever has just lost his army stays at home.</summary>
    public float GetTimeToMourn(string homeKey) => Math.Max(-Of(homeKey), 0) * TimeToMourn;

    protected override void SubscribeToEvents()
    {
        _wars.OnCompletedCountryBattle += Learn;
        _countries.OnCountryOwnerChanged += Settle;
    }

    protected override void UnsubscribeFromEvents()
    {
        _wars.OnCompletedCountryBattle -= Learn;
        _countries.OnCountryOwnerChanged -= Settle;
    }

    private void Learn(CountriesBattleResultData battle)
    {
        if (battle.DefenceCountryBattleResult.OwnerPlayerKey != _players.GetMyPlayerData().Key)
            return;

        var (attack, homeKey) = (battle.AttackCountryBattleResult, battle.AttackCountryBattleResult.MainCountry.Key);
        Known[homeKey] = attack.IsWin ? Math.Min(Math.Max(Of(homeKey), 0) + 1, Most) : Math.Max(Math.Min(Of(homeKey), 0) - 1, -Most);
        Spread(attack.IsWin ? -1 : 1);
        if (attack.IsWin)
            return;

        _attacks.AddAttackDelay(homeKey, GetTimeToMourn(homeKey));
        _attacks.ThinkTwice();
    }

    /// <summary>The player has taken a country from him: they are even. Whoever has lost his own has nobody left to send.</summary>
    private void Settle(PlayerCountryData country, PlayerData before, PlayerData now)
    {
        if (now == _players.GetMyPlayerData() && country.Key == before.BaseCountryKey && Of(country.Key) < 0)
            World.HomesOfBeaten.Add(World.TotalTime);

        if ((now == _players.GetMyPlayerData() || country.Key == before.BaseCountryKey) && Known.Remove(before.BaseCountryKey, out var courage) && now == _players.GetMyPlayerData())
            Spread(Math.Max(courage, 0));
    }

    private void Spread(int news) => World.Renown = Math.Clamp(World.Renown + news, -MostRenown, MostRenown);
}
