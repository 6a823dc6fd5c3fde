using Foundation.Services;
using Game.Military.War;
using Game.Session;
using Game.World.Players;

namespace Game.Events.News;

/// <summary>Writes the news of each conquest. The player's own victories are news too.</summary>
public sealed partial class ConquestNews : BaseDisposableEventSubscriber, IInitializable
{
    [Service] private IWorldWarManager _wars;
    [Service] private IWorldNewsManager _news;
    [Service] private IWorldPlayersManager _players;
    [Service] private IGameDateService _date;

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents() => _wars.OnCompletedCountryBattleKey += Tell;

    protected override void UnsubscribeFromEvents() => _wars.OnCompletedCountryBattleKey -= Tell;

    private void Tell(CountriesBattleResultData battle, string formerOwner)
    {
        if (!battle.AttackCountryBattleResult.IsWin)
            return;

        var me = _players.GetMyPlayerData().Key;
        _news.AddNews(new ColonizedCountryBreakingNewsData
        {
            OwnerNewsCountryKey = battle.AttackCountryBattleResult.MainCountry.Key,
            TargetNewsCountryKey = battle.DefenceCountryBattleResult.MainCountry.Key,
            IsPlayer = formerOwner == me || battle.AttackCountryBattleResult.OwnerPlayerKey == me,
            Date = _date.GetCurrentDate(),
        });
    }
}
