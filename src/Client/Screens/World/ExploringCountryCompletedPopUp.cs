using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Time;
using Game.Exploration;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.World;

/// <summary>A researcher is back: what he brings, and the way to the country that he has explored. The game goes on meanwhile.</summary>
public sealed class ExploringCountryCompletedPopUp : AsyncTwoButtonsPopUp, IInputCanClosedUI
{
    private readonly FactsView<TimedMission> _exploration = new();
    private IWorldCountriesManager _countries = null!;
    private IGameplayScreensManager _screens = null!;
    private string _targetCountry = "";

    protected override bool IsInFront => false;

    public void Construct(IWorldCountriesManager countries, IGameplayScreensManager screens) => (_countries, _screens) = (countries, screens);

    public void Init(ExploringCountryData exploration)
    {
        _targetCountry = exploration.TargetCountryKey;
        _exploration.Init(exploration);
    }

    protected override Widget Compose()
    {
        var (small, best) = (ButtonLook.Secondary with { Height = 48 }, ButtonLook.Primary with { Height = 48 });
        (FalseAnswerButton.Term, FalseAnswerButton.Look, FalseAnswerButton.Grow) = (Terms.Close, small, 1);
        (TrueAnswerbutton.Term, TrueAnswerbutton.Look, TrueAnswerbutton.Grow) = (Terms.Visit, best, 1.45f);
        return new Panel
        {
            Width = 460,
            Padding = 24,
            Children =
            [
                new Column
                {
                    Gap = 18,
                    Children =
                    [
                        CountryNewsHead.Compose(_exploration, MissionFacts.Target, Terms.Explored, _exploration.Show(MissionFacts.Reward, new Label { Style = Text.Heading, Colour = Theme.Good })),
                        _exploration.ShowEach(MissionFacts.Goods, new Row { Gap = 16 }, resource => new ResourceCount(resource)),
                        new Row { Gap = 12, Children = [FalseAnswerButton, TrueAnswerbutton] },
                    ],
                },
            ],
            Components = [_exploration],
        };
    }

    protected override void OnClickTrueAnswerButton()
    {
        // The sheets of other countries would lie over it, or below it when it closes.
        foreach (var screen in _screens.AllOpenedScreens.OfType<BaseCountryScreen>().ToArray())
            screen.Close();

        if (_countries.GetCountryGameData(_targetCountry) is { } country)
            _screens.ShowCountryMenuScreen(country);

        base.OnClickTrueAnswerButton();
    }
}

/// <summary>Tells the player of each country that his researchers have explored, as soon as he sees the map.</summary>
public sealed class ExploringCountriesCompletedPopUpsHandler : Component
{
    private IWorldExploringCountriesManager _explorations = null!;
    private IGameplayPopUpsManager _popUps = null!;
    private IWorldWarManager _wars = null!;
    private Foreground _foreground = null!;

    public void Construct(
        IWorldExploringCountriesManager explorations, IGameplayPopUpsManager popUps, IWorldWarManager wars, Foreground foreground) =>
        (_explorations, _popUps, _wars, _foreground) = (explorations, popUps, wars, foreground);

    protected override void WhenCreated() => _explorations.OnPlayerCompletedExploringCountry += Tell;

    protected override void WhenDestroyed() => _explorations.OnPlayerCompletedExploringCountry -= Tell;

    private void Tell(PlayerData player, ExploringCountryData exploration)
    {
        // Who fights for his home has other worries.
        if (!_wars.IsCountryInvolvedInBattle(player.BaseCountryKey))
            ShowPopup(exploration).Forget();
    }

    private async Task ShowPopup(ExploringCountryData exploration)
    {
        await Frames.Until(() => _foreground.Top is null, Owner.WhileAlive);
        _popUps.ShowExploringCountryCompletedPopUp(exploration);
    }
}
