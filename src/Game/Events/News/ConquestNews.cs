using Foundation.Services;
using Game.Military.War;
using Game.Session;
using Game.World.Players;

namespace Game.Events.News;

/// <summary>Writes the news of each conquest. The player's own victories are news too.</summary>
public sealed class ConquestNews : BaseDisposableEventSubscriber, IInitializable
{
    private IWorldWarManager _wars = null!;
    private IWorldNewsManager _news = null!;
    private IWorldPlayersManager _players = null!;
    private IGameDateService _date = null!;

    public void Construct(IWorldWarManager wars, IWorldNewsManager news, IWorldPlayersManager players, IGameDateService date) =>
        (_wars, _news, _players, _date) = (wars, news, players, date);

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
