using Client.Shell;
using Engine.Objects;
using Foundation.Time;
using Game.Rewards.Daily;
using Game.Session;

namespace Client.Screens.Shop;

/// <summary>Shows the present of the day soon after the game has begun, before anything else opens by itself.</summary>
public sealed class DailyRewardHandler : Component
{
    private const float SecondsBeforeShown = 3;

    private IGameManager _game = null!;
    private IDailyRewardsService _rewards = null!;
    private IGameplayScreensManager _screens = null!;
    private IUIElementsProvider _view = null!;
    private bool _hasBegun;

    public void Construct(IGameManager game, IDailyRewardsService rewards, IGameplayScreensManager screens, IUIElementsProvider view) =>
        (_game, _rewards, _screens, _view) = (game, rewards, screens, view);

    protected override void WhenCreated()
    {
        _game.OnStartedGame += Greet;
        _game.OnInitializedGame += Begin;
    }

    protected override void WhenDestroyed()
    {
        _game.OnStartedGame -= Greet;
        _game.OnInitializedGame -= Begin;
    }

    private void Begin() => _hasBegun = true;

    private void Greet()
    {
        if (_rewards.IsRewardDue)
            OpenFirst().Forget();
    }

    private async Task OpenFirst()
    {
        // The queue stands still until the player has seen his map, and this is the first place in it.
        _view.Watch(Arrive()).Forget();
        await _view.WaitUntilMapSeen(Owner.WhileAlive);

        // Whoever has opened it himself has got it.
        if (_rewards.IsRewardDue)
            _screens.ShowDailyRewardScreen();
    }

    private async Task Arrive()
    {
        await Frames.Until(() => _hasBegun, Owner.WhileAlive);
        await Delay.Game(SecondsBeforeShown, Owner.WhileAlive);
    }
}
