using Client.Shell;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Services;
using Foundation.Values;
using Game.Rewards.Daily;

namespace Client.Hud;

/// <summary>Adds a button that is there while the player's countries have saved something for him.</summary>
public sealed partial class OfflineRewardButton : Component
{
    private readonly Button _button = new()
    {
        Icon = new Picture("icons/strongbox"),
        Look = ButtonLook.Tile,
        Components = [new TextTooltip { Term = Terms.RewardWaits }],
    };

    [Service] private IOfflineRewardService _reward;
    [Service] private IGameplayScreensManager _screens;

    protected override void WhenCreated()
    {
        _button.OnClick += _screens.ShowOfflineRewardScreen;
        Owner.Add(_button);
    }

    protected override void WhenEnabled()
    {
        _reward.OnOfflineRewardReady += Show;
        Show(_reward.IsReady);
    }

    protected override void WhenDisabled() => _reward.OnOfflineRewardReady -= Show;

    private void Show(bool isReady) => _button.Active = isReady;
}
