using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.Economy.Resources;
using Game.Economy.Trading;

namespace Client.Screens.Trade;

/// <summary>
/// Fleets are home: from where, and what they bring. All that come together share one line. It goes at a click, or by itself when it has been
/// read.
/// </summary>
public sealed class PlayerTradingMissionCompletedPopup : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private const double SecondsToRead = 6;

    /// <summary>Who comes later gets a new line, or nobody could read of him.</summary>
    private const double SecondsToJoin = 3;

    /// <summary>More kinds of goods would leave no room for the names.</summary>
    private const int MostGoods = 3;

    private static readonly Fact<Arrivals, IReadOnlyList<IGameStrategicResourceData>?> Goods = new(
        "ArrivalsMostGoods", (world, fleets) => Arrivals.Goods.Read(world, fleets)?.Take(MostGoods).ToList());

    private readonly FactsView<Arrivals> _view = new();
    private readonly Label _aboutText = new() { Style = Text.Small };
    private Arrivals _fleets = new();
    private Clock _clock = null!;
    private double _secondsRead;

    protected override bool IsInFront => false;

    public void Construct(Clock clock) => _clock = clock;

    /// <summary>Tells of one more fleet.</summary>
    public void Init(TradingMissionData mission)
    {
        if (_secondsRead > SecondsToJoin)
            (_fleets, _secondsRead) = (new Arrivals(), 0);

        _fleets.Add(mission.ClientCountryKey, mission.IncomeReward, mission.RewardResources.Select(reward => (reward.Key, reward.Count)));
        _view.Init(_fleets);
        _aboutText.Term = _fleets.Count == 1 ? Terms.FleetIsBack : Terms.FleetsAreBack;
    }

    protected override Widget Compose()
    {
        (AnswerButton.Look, AnswerButton.Padding) = (ButtonLook.Card, new Edges(16, 0));
        (AnswerButton.Width, AnswerButton.Height) = (460, 72);
        AnswerButton.Add(new Row
        {
            Gap = 14,
            Children =
            [
                _view.Show(CountryFacts.Flag.Of(Arrivals.Country), new Flag { Width = 48, Height = 36, Radius = 4 }),
                new Column
                {
                    Grow = 1,
                    Children =
                    [
                        _view.Show(Arrivals.Names, new Label { Style = TradeLook.Name, Lines = 2, Smallest = 16 }),
                        _aboutText,
                    ],
                },
                new Column
                {
                    Across = Alignment.End,
                    Children =
                    [
                        _view.Show(Arrivals.Reward, new Label { Style = Text.Section, Colour = Theme.Good }),
                        _view.ShowEach(Goods, new Row { Gap = 12 }, TradeLook.ComposeGain),
                    ],
                },
            ],
        });
        AnswerButton.Add(_view);
        return AnswerButton;
    }

    /// <summary>Only while it can be seen.</summary>
    protected override void EachFrame()
    {
        _secondsRead += _clock.UnscaledDeltaTime;
        if (_secondsRead > SecondsToRead)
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
