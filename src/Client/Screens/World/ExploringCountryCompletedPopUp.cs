using System.Numerics;
using Client.Screens.Country;
using Client.Screens.Trade;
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

/// <summary>
/// Researchers are back: what they bring, and the way to the country that they have explored, or to the list of all. The game goes on meanwhile.
/// </summary>
public sealed class ExploringCountryCompletedPopUp : AsyncTwoButtonsPopUp, IInputCanClosedUI
{
    private const int GoodsInLine = 6;
    private const float Padding = 24;

    private readonly FactsView<Arrivals> _view = new();
    private readonly Arrivals _explorations = new();
    private IWorldCountriesManager _countries = null!;
    private IGameplayScreensManager _screens = null!;
    private string _targetCountry = "";

    protected override bool IsInFront => false;

    public void Construct(IWorldCountriesManager countries, IGameplayScreensManager screens) => (_countries, _screens) = (countries, screens);

    /// <summary>Tells of one more exploration.</summary>
    public void Init(ExploringCountryData exploration)
    {
        _targetCountry = exploration.TargetCountryKey;
        _explorations.Add(_targetCountry, exploration.Reward, exploration.ResourcesReward.Select(reward => (reward.ResourceKey, reward.ResourceCount)));
        _view.Init(_explorations);
        TrueAnswerbutton.Term = _explorations.Count == 1 ? Terms.Visit : Terms.SeeAll;
    }

    protected override Widget Compose()
    {
        var (small, best) = (ButtonLook.Secondary with { Height = 48 }, ButtonLook.Primary with { Height = 48 });
        (FalseAnswerButton.Term, FalseAnswerButton.Look, FalseAnswerButton.Grow) = (Terms.Close, small, 1);
        (TrueAnswerbutton.Look, TrueAnswerbutton.Grow) = (best, 1.45f);

        // It fills the upper part of the card up to its edge.
        var sight = new CountryScenery { Height = 130, IsShaded = false, Margin = new Edges(1 - Padding, 1 - Padding, 1 - Padding, 0) };
        var info = CountryFacts.Info.Of(Arrivals.Country);
        _view.Follow(CountryInfoFacts.Title.Of(info), picture => sight.Picture = picture);
        _view.Follow(info, known => sight.StripMiddle = known?.CountryTitleStripMiddle ?? 0.5f);
        return new Panel
        {
            Width = 460,
            Padding = Padding,
            Children =
            [
                new Column
                {
                    Gap = 18,
                    Children =
                    [
                        sight,
                        CountryNewsHead.Compose(
                            _view, Arrivals.Country, Arrivals.Names, Terms.Explored, _view.Show(Arrivals.Reward, new Label { Style = Text.Heading, Colour = Theme.Good })),
                        _view.ShowEach(Arrivals.Goods, new Grid { Columns = GoodsInLine, Gap = new Vector2(6, 8) }, TradeLook.ComposeGain),
                        new Row { Gap = 12, Children = [FalseAnswerButton, TrueAnswerbutton] },
                    ],
                },
            ],
            Components = [_view],
        };
    }

    protected override void OnClickTrueAnswerButton()
    {
        // The sheets of other countries would lie over it, or below it when it closes.
        foreach (var screen in _screens.AllOpenedScreens.OfType<BaseCountryScreen>().ToArray())
            screen.Close();

        if (_explorations.Count > 1)
            _screens.ShowExploreScreen();
        else if (_countries.GetCountryGameData(_targetCountry) is { } country)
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
