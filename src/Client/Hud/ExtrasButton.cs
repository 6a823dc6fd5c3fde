using System.Numerics;
using Client.Screens.Shop;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Services;
using Foundation.Values;
using Game.Progress.Tutorial;
using Game.Rewards.Daily;

namespace Client.Hud;

/// <summary>
/// The button to the player's office, with managers, letters and daily tasks, below his flag. It shows how many free things wait there.
/// </summary>
public sealed partial class ExtrasButton : Component
{
    /// <summary>Real seconds between two updates of the count.</summary>
    private const double SecondsBetweenLooks = 1;

    private readonly Badge _count = new() { Colour = Theme.Gold, Offset = new Vector2(8, 4) };
    private readonly TextTooltip _tooltip = new();
    [Service] private IDailyQuestsService _tasks;
    [Service] private IGameplayScreensManager _screens;
    [Service] private ITutorialService _tutorial;
    [Service] private WorldSources _world;

    public static Button Compose()
    {
        var way = new ExtrasButton();
        return new SignButton(new("icons/desk"), new Label { Term = Terms.Extras, Style = Text.Small with { Colour = Theme.Bright } })
        {
            Components = [way._tooltip, way],
        };
    }

    protected override void WhenCreated()
    {
        ((Button)Owner).OnClick += Open;
        Owner.Add(_count);
        _tooltip.Ask = Tell;
        Owner.Add(new Every(SecondsBetweenLooks, ShowMark));
    }

    protected override void WhenEnabled()
    {
        _tasks.OnAnyQuestUpdate += ShowMark;
        ShowMark();
    }

    protected override void WhenDisabled() => _tasks.OnAnyQuestUpdate -= ShowMark;

    private void ShowMark() => _count.Text = OfficeFacts.All.Read(_world, _world.Me) is > 0 and var count ? Figures.Whole(count) : "";

    private string Tell() =>
        _count.Text.Length == 0
            ? _world.Say(Terms.ExtrasAbout)
            : $"{_world.Say(Terms.ThingsWait, _count.Text)}\n{_world.Say(Terms.ExtrasAbout)}";

    private void Open()
    {
        // During a lesson the button always opens the shop, which the lesson is about.
        if (OfficeFacts.OnAgenda.Read(_world, _world.Me) > 0 && !_tutorial.IsAnyTutorialActive)
            _screens.ShowDailyQuestsScreen();
        else if (OfficeFacts.InPost.Read(_world, _world.Me) > 0 && !_tutorial.IsAnyTutorialActive)
            _screens.ShowDailyRewardScreen();
        else
            _screens.ShowInAppShopScreen(isShowPopup: false);
    }
}

/// <summary>A golden sign with a few words, below the player's flag.</summary>
internal sealed class SignButton : Button
{
    public SignButton(Picture sign, params ReadOnlySpan<Widget> words)
    {
        (Look, Padding) = (ButtonLook.PanelCard, new Edges(14, 6));
        Add(new Row { Gap = 8, Children = [new Image { Picture = sign, Width = 22, Height = 22, Tint = Theme.Gold }, .. words] });
    }
}
