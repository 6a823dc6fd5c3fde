using Client.Shell;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Values;
using Game.Progress.Tutorial;
using Game.Rewards.Daily;

namespace Client.Hud;

/// <summary>
/// The way to the player's office, with shop, daily rewards and daily tasks. It bears a mark while the reward of a task waits, and leads there then.
/// </summary>
public sealed class ExtrasButton : Component
{
    private readonly Badge _mark = new() { Colour = Theme.Good };
    private IDailyQuestsService _tasks = null!;
    private IGameplayScreensManager _screens = null!;
    private ITutorialService _tutorial = null!;
    private QuietTime _quiet = null!;

    private bool HasNews => _quiet.HasSettledIn && _tasks.IsAnyQuestUnclaimed;

    public void Construct(IDailyQuestsService tasks, IGameplayScreensManager screens, ITutorialService tutorial, QuietTime quiet) =>
        (_tasks, _screens, _tutorial, _quiet) = (tasks, screens, tutorial, quiet);

    public static Button Compose() => new()
    {
        Icon = new Picture("icons/desk"),
        Look = ButtonLook.Tile,
        Components = [new TextTooltip { Term = Terms.Extras }, new ExtrasButton()],
    };

    protected override void WhenCreated()
    {
        Owner.Add(_mark);
        ((Button)Owner).OnClick += Open;
    }

    protected override void WhenEnabled()
    {
        _tasks.OnAnyQuestUpdate += ShowMark;
        ShowMark();
    }

    protected override void WhenDisabled() => _tasks.OnAnyQuestUpdate -= ShowMark;

    private void ShowMark() => _mark.Text = HasNews ? "✓" : "";

    private void Open()
    {
        // During a lesson the button always opens the shop, which the lesson is about.
        if (HasNews && !_tutorial.IsAnyTutorialActive)
            _screens.ShowDailyQuestsScreen();
        else
            _screens.ShowInAppShopScreen(isShowPopup: false);
    }
}
