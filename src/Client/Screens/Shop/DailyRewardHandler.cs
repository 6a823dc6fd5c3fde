using Client.Screens.World;
using Client.Shell;
using Foundation.Time;
using Game.Rewards.Daily;
using Game.Session;

namespace Client.Screens.Shop;

/// <summary>Shows the present of the day soon after the game has begun, and gives it once the player has seen it.</summary>
public sealed class DailyRewardHandler : QuietOpener
{
    private const float SecondsBeforeShown = 3;
    private const double SecondsToSee = 3;

    private IGameManager _game = null!;
    private IDailyRewardsService _rewards = null!;
    private IGameplayScreensManager _screens = null!;

    public void Construct(IGameManager game, IDailyRewardsService rewards, IGameplayScreensManager screens) =>
        (_game, _rewards, _screens) = (game, rewards, screens);

    protected override void WhenCreated() => _game.OnInitializedGame += Greet;

    protected override void WhenDestroyed() => _game.OnInitializedGame -= Greet;

    private void Greet()
    {
        if (_rewards.IsRewardDue)
            Give().Forget();
    }

    private async Task Give()
    {
        await Delay.Game(SecondsBeforeShown, Owner.WhileAlive);

        // A present can wait until the player's hand rests, however long he is busy.
        await WaitForPeace();
        _screens.ShowDailyRewardScreen();
        await Delay.Real(SecondsToSee, Owner.WhileAlive);
        await _rewards.ClaimDailyReward();
    }
}
