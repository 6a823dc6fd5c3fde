using Foundation.Services;
using Game.Diplomacy;
using Game.Military.War;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// Whoever rules an empire, or measures himself with the player, doesn't give anything away: he says so, and a few minutes later he comes back for the country that the
/// player has taken from him, with more soldiers than others would send. Only the player's own armies keep him at home, or his friendship.
/// </summary>
public sealed class Avengers : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Seconds of game time for which he keeps his soldiers for that. Then he has got used to it.</summary>
    private const double TimeToForget = 720;

    /// <summary>For so long the player has his rest there. Elsewhere it would be longer.</summary>
    private const float Truce = 90;

    /// <summary>What it takes to withstand him, in times of what it takes against others.</summary>
    private const double TimesOfAnger = 1.4;

    private IWorldDataManager _world = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldWarManager _wars = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private AttackRules _rules = null!;

    public void Construct(
        IWorldDataManager world, IWorldCountriesManager countries, IWorldPlayersManager players, IWorldWarManager wars, IAIAttackDelayProvider attacks, AttackRules rules) =>
        (_world, _countries, _players, _wars, _attacks, _rules) = (world, countries, players, wars, attacks, rules);

    private WorldData World => _world.GetCurrentWorldData()!;

    public void Initialize() => EnsureSubscribed();

    /// <summary>Whether he won't let the player keep what he takes from him.</summary>
    public bool IsProud(PlayerData ruler) =>
        _countries.IsCountryCapital(ruler.BaseCountryKey) && !_attacks.IsDeterred(ruler.BaseCountryKey) && !_rules.KeepsPeace(ruler, _players.GetMyPlayerData());

    /// <summary>How much more it takes to withstand him than others: 1 where he has nothing to avenge.</summary>
    public double GetAnger(string attackerKey) => IsWaiting(attackerKey) ? TimesOfAnger : 1;

    /// <summary>Whether he waits for his chance, and begins no other war.</summary>
    public bool IsWaiting(string attackerKey) => World.Revenges.Exists(revenge => revenge.AttackerKey == attackerKey && World.TotalTime < revenge.EndsAt);

    /// <summary>Who may come now, and for which country.</summary>
    public (string AttackerKey, string TargetKey)? FindNext()
    {
        foreach (var revenge in World.Revenges)
            if (World.TotalTime < revenge.EndsAt && _attacks.IsNeedNewTarget(revenge.AttackerKey)
                && _players.GetMyPlayerData().IsPlayerCountry(revenge.TargetKey) && _rules.CanBeTarget(revenge.TargetKey, revenge.AttackerKey, isFinalCheck: false))
                return (revenge.AttackerKey, revenge.TargetKey);

        return null;
    }

    /// <summary>He has had his battle, or has seen that he would lose it.</summary>
    public void Forget(string attackerKey) => World.Revenges.RemoveAll(revenge => revenge.AttackerKey == attackerKey || World.TotalTime >= revenge.EndsAt);

    protected override void SubscribeToEvents()
    {
        _countries.OnPlayerColonizedCountry += Swear;
        _wars.OnCompletedCountryBattle += Settle;
    }

    protected override void UnsubscribeFromEvents()
    {
        _countries.OnPlayerColonizedCountry -= Swear;
        _wars.OnCompletedCountryBattle -= Settle;
    }

    private void Settle(CountriesBattleResultData battle)
    {
        if (battle.DefenceCountryBattleResult.OwnerPlayerKey == _players.GetMyPlayerData().Key)
            Forget(battle.AttackCountryBattleResult.MainCountry.Key);
    }

    private void Swear(PlayerCountryData country, PlayerData loser, PlayerData winner)
    {
        World.Revenges.RemoveAll(revenge => revenge.TargetKey == country.Key || revenge.AttackerKey == country.Key);
        if (winner != _players.GetMyPlayerData() || country.Key == loser.BaseCountryKey || !IsProud(loser))
            return;

        // One after the other: he wants the last one back first.
        Forget(loser.BaseCountryKey);
        World.Revenges.Add(new RevengeData { AttackerKey = loser.BaseCountryKey, TargetKey = country.Key, EndsAt = World.TotalTime + TimeToForget });
        World.NewOwnerTruces[country.Key] = Truce;
    }
}
