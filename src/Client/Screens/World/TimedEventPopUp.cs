using System.Numerics;
using Client.Advertising;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Game.Economy.Resources;
using Game.Events.Story;
using Game.Texts;

namespace Client.Screens.World;

/// <summary>A day on which something happens at home. The player can leave it at that, or do something about it.</summary>
public sealed class TimedEventPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private readonly PopUpCard _card = new();
    private readonly PlayerView _home = new();
    private readonly Image _sign = new() { Width = 40, Height = 40, Tint = Theme.Gold, Anchors = Anchors.Centre };
    private readonly Label _dayText = new() { Style = Text.Body, Colour = Theme.Pale };
    private readonly Label _moneyText = new() { Style = Text.Figure };
    private readonly Label _inTimeText = new() { Style = Text.Small };
    private readonly FactsView<IGameStrategicResourceData> _resource = new();
    private readonly Widget _resourceItem;
    private readonly RewardButton _reward;
    private ITimedEventsService _events = null!;
    private IStrategicResourcesDataManager _goods = null!;
    private WorldSources _world = null!;
    private TimedEvent _happening = null!;

    public TimedEventPopUp()
    {
        _reward = new RewardButton { Button = RewardButton, Placement = "timed_event", NamesPrice = true, SavesTickets = true };
        _resourceItem = new ResourceCount(_resource);
    }

    public Button RewardButton { get; } = new() { Look = ButtonLook.BestAnswer };

    protected override bool HoldsTime => true;

    public void Construct(ITimedEventsService events, IStrategicResourcesDataManager goods, WorldSources world) =>
        (_events, _goods, _world) = (events, goods, world);

    public void Init(TimedEvent happening)
    {
        _happening = happening;
        var (money, resource) = (_events.GetMoney(happening), _events.GetResource(happening));
        var isGood = money > 0;
        _sign.Picture = happening.Icon;
        _dayText.Text = _world.Texts.GetShortDate(_world.World!.GameTime);
        _card.TitleText.Text = _world.Texts.GetTimedEventName(happening.Key) ?? "";
        _card.SentenceText.Text = _world.Texts.GetTimedEventDescription(happening.Key) ?? "";
        (_moneyText.Text, _moneyText.Colour) = (Money.Signed(money), isGood ? Theme.Good : Theme.Bad);

        _inTimeText.Active = _world.Me.Income > 0 && Math.Abs(money) > _world.Me.Income;
        _inTimeText.Text = _inTimeText.Active ? _world.Get<PriceWords>().SayInTime(Math.Abs(money)) : "";

        var info = resource == 0 ? null : _goods.GetGameStrategicResourceInfo(happening.Income.ResourceKey);
        _resourceItem.Active = info != null;
        if (info != null)
            _resource.Init(new GameStrategicResourceData(info, resource));

        // What is found lies there already. Only what is gone has to be brought back.
        _reward.IsAtHand = isGood;
        (AnswerButton.Term, RewardButton.Term) = isGood ? (Terms.LetItPass, Terms.TakeIt) : (Terms.LiveWithIt, Terms.GetItBack);
        AnswerButton.Note = _world.Say(isGood ? Terms.NothingChanges : Terms.ItIsGone);
        AnswerButton.Active = false;
    }

    /// <summary>The same without a question, for what is too small to stop the game. Whoever loses something reads how little it is.</summary>
    public static string TellInPassing(TimedEvent happening, ITimedEventsService events, WorldSources world)
    {
        var (money, resource) = (events.GetMoney(happening), events.GetResource(happening));
        var line = world.Texts.GetTimedEventName(happening.Key) ?? "";
        if (money != 0)
            line += Text.Dot + Money.Signed(money);
        if (resource != 0)
            line += $"{Text.Dot}{Figures.Signed(resource)} {world.Texts.GetResourceNameLocalization(happening.Income.ResourceKey)}";

        return $"<b>{line}</b>\n{world.Texts.GetTimedEventDescription(happening.Key)}" + (money < 0 ? $" {world.Say(Terms.LostInPassing, world.Get<PriceWords>().SayInTime(-money))}" : "");
    }

    protected override Widget Compose()
    {
        _home.Follow(CountryInfoFacts.Title.Of(CountryFacts.Info).Of(PlayerFacts.Home), picture => _card.Picture = picture);
        _card.View.Height = 230;
        _card.View.Add(new Box
        {
            Anchors = Anchors.TopRight,
            Offset = new Vector2(-24, -24),
            Width = 64,
            Height = 64,
            Style = BoxStyles.Mark,
            Children = [_sign],
        });
        _card.View.Add(new Row
        {
            Anchors = Anchors.BottomLeft,
            Offset = new Vector2(36, 4),
            Gap = 12,
            Children = [_home.Show(CountryFacts.Flag.Of(PlayerFacts.Home), new Flag { Width = 36, Height = 27 }), _dayText],
        });
        _card.More.Add(new Box
        {
            Style = BoxStyles.Row,
            Padding = new Edges(20, 14),
            Margin = new Edges(0, 22, 0, 0),
            Children = [new Row { Gap = 20, Children = [_moneyText, new Widget { Grow = 1, Children = [_inTimeText] }, _resourceItem] }],
        });
        _resourceItem.Add(_resource);
        _card.Add(_home);
        AnswerButton.Look = ButtonLook.Answer;
        RewardButton.Add(_reward);
        _card.Answers = [AnswerButton, RewardButton];
        return _card;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _reward.OnRewardWatched += Reward;
    }

    /// <summary>Nobody needs a way to refuse a present. It stays once it is there, or the other button would move below the pointer.</summary>
    protected override void EachFrame()
    {
        base.EachFrame();
        AnswerButton.Active |= !_reward.IsFree;
    }

    private void Reward(bool isEarned)
    {
        if (!isEarned)
            return;

        _events.Reward(_happening);
        Answer(true);
    }
}
