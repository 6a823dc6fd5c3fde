using Foundation.Services;
using Game.Military.War;
using Game.World.Players;

namespace Game.ComputerPlayers;

/// <summary>
/// Those who look on while the player wages war. When little is left of the army at his home, they come for his colonies sooner. So there is a reason to
/// send more soldiers than it takes: those who come home keep the others there, too.
/// </summary>
public sealed class Onlookers : BaseDisposableEventSubscriber, IInitializable
{
    private IWorldWarManager _wars = null!;
    private IWorldPlayersManager _players = null!;
    private IAIAttackDelayProvider _attacks = null!;

    public void Construct(IWorldWarManager wars, IWorldPlayersManager players, IAIAttackDelayProvider attacks) => (_wars, _players, _attacks) = (wars, players, attacks);

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents()
    {
        _wars.OnCompletedCountryBattle += Judge;
        _wars.OnCompletedLiberationBattle += Judge;
    }

    protected override void UnsubscribeFromEvents()
    {
        _wars.OnCompletedCountryBattle -= Judge;
        _wars.OnCompletedLiberationBattle -= Judge;
    }

    private void Judge(CountriesBattleResultData battle)
    {
        if (battle.AttackCountryBattleResult.OwnerPlayerKey == _players.GetMyPlayerData().Key)
            _attacks.ShortenRespite(battle.AttackCountryBattleResult.GetPartLost());
    }
}
