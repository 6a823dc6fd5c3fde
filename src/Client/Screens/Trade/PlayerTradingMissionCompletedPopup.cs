using Client.Shell;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.Economy.Trading;

namespace Client.Screens.Trade;

/// <summary>
/// A fleet is home: from where, and what it brings. The small card goes at a click, or by itself when it has been read. The next fleet takes
/// its place.
/// </summary>
public sealed class PlayerTradingMissionCompletedPopup : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private const double SecondsToRead = 6;

    private readonly FactsView<TradingMissionData> _mission = new();
    private int _fleets;

    protected override bool IsInFront => false;

    public void Init(TradingMissionData mission) => _mission.Init(mission);

    public override void Show()
    {
        base.Show();
        HideWhenRead().Forget();
    }

    protected override Widget Compose()
    {
        var country = TradingMissionFacts.Country;
        (AnswerButton.Look, AnswerButton.Padding) = (ButtonLook.Card, new Edges(16, 0));
        (AnswerButton.Width, AnswerButton.Height) = (460, 72);
        AnswerButton.Add(new Row
        {
            Gap = 14,
            Children =
            [
                _mission.Show(CountryFacts.Flag.Of(country), new Flag { Width = 48, Height = 36, Radius = 4 }),
                new Column
                {
                    Grow = 1,
                    Children =
                    [
                        _mission.Show(CountryFacts.Name.Of(country), new Label { Style = TradeLook.Name, Lines = 2, Smallest = 16 }),
                        new Label { Term = Terms.FleetIsBack, Style = Text.Small },
                    ],
                },
                new Column
                {
                    Across = Alignment.End,
                    Children =
                    [
                        _mission.Show(TradingMissionFacts.Reward, new Label { Style = Text.Section, Colour = Theme.Good }),
                        _mission.ShowEach(TradingMissionFacts.Brought, new Row { Gap = 12 }, TradeLook.ComposeGain),
                    ],
                },
            ],
        });
        AnswerButton.Add(_mission);
        return AnswerButton;
    }

    private async Task HideWhenRead()
    {
        var fleet = ++_fleets;
        await Delay.Real(SecondsToRead, Owner.WhileAlive);
        if (IsOpen && fleet == _fleets)
            Hide();
    }
}

/// <summary>Tells the player of each fleet that comes home.</summary>
public sealed class PlayerTradingMissionCompletedPopupsHandler : Component
{
    private IWorldTradingsMissionsManager _trade = null!;
    private IGameplayPopUpsManager _popUps = null!;

    public void Construct(IWorldTradingsMissionsManager trade, IGameplayPopUpsManager popUps) => (_trade, _popUps) = (trade, popUps);

    protected override void WhenCreated() => _trade.OnCompletedMission += _popUps.ShowTradingMissionCompletedPopUp;

    protected override void WhenDestroyed() => _trade.OnCompletedMission -= _popUps.ShowTradingMissionCompletedPopUp;
}
