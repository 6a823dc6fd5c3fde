using System.Numerics;
using Client.Map.Battles;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Sound;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Military.War;
using Game.Rewards;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.War;

/// <summary>Who prepares to attack whom, and where a click on each of them leads.</summary>
public sealed record MilitaryWarningArgs(IGameCountryData AttackerData, IGameCountryData DefenderData, Action AttackerHyperLink, Action DefenderHyperLink)
{
    /// <summary>Seconds of the player's income. For more than that, he wins another country.</summary>
    internal const double MostForCountry = 240;

    /// <summary>Attacks that were announced at the same time.</summary>
    public IReadOnlyList<MilitaryWarningArgs> Others { get; init; } = [];

    /// <summary>The soldiers who are missing in the threatened country.</summary>
    public DefenceShopItemData Defence => new(DefenderData.Key, AttackerData.Key);

    /// <summary>Game time until the battle.</summary>
    public double SecondsLeft { get; init; }

    public AttackReason Reason { get; init; }

    /// <inheritdoc cref="PlannedAttackData.Number"/>
    public int Number { get; init; }

    /// <summary>Whoever looks at it again reads the same.</summary>
    private (string, string, int) Attack => (AttackerData.Key, DefenderData.Key, Number);

    public bool IsForFriend(WorldSources world) => DefenderData.CurrentOwnerKey != world.Me.Key;

    /// <summary>What the player would lose with the country each second: taxes, or the share of a friend.</summary>
    public double IncomeOfTarget(WorldSources world) => IsForFriend(world)
        ? world.RelationBenefits.GetIncome(DefenderData.CurrentOwnerKey ?? "")
        : world.Earnings.Of(DefenderData.Key);

    /// <summary>Whether the country is worth soldiers for so much.</summary>
    public bool IsWorth(WorldSources world, double price) =>
        (price <= MostForCountry * world.Me.Income && (IsForFriend(world) || price <= world.Get<Bargains>().LongestPayback * IncomeOfTarget(world)))
        || QuestFacts.PowersOf(world, DefenderData.Key) is not null;

    public bool IsCalledOff(WorldSources world) => NewsFacts.IsCalledOff(world, AttackerData.Key, DefenderData.Key);

    /// <summary>Who likes the player leaves his countries alone, and allies of his leave each other alone.</summary>
    public bool IsFromFriend(WorldSources world) => world.Get<AttackRules>().KeepsPeace(AttackerData.Key, DefenderData.Key);

    /// <summary>More have followed the attackers than were announced.</summary>
    public bool HasGrown(WorldSources world) => FindPlan(world) is { Followers: Followers.Here };

    /// <summary>More may still follow.</summary>
    public bool MayGrow(WorldSources world) => FindPlan(world) is { MayGrow: true };

    private PlannedAttackData? FindPlan(WorldSources world) =>
        world.Get<IAIAttackDelayProvider>().FindPlan(AttackerData.Key) is { } plan && plan.TargetKey == DefenderData.Key ? plan : null;

    /// <summary>Spain prepares to attack France</summary>
    public string Sentence(WorldSources world) =>
        world.Say(HasGrown(world) ? Terms.MoreFollow : Terms.AttackAhead, CountryFacts.NameInText.Read(world, AttackerData), CountryFacts.NameInText.Read(world, DefenderData));

    /// <summary>I like you. But I like Cuba more.</summary>
    public string Excuse(WorldSources world) => world.Say(world.Repertoire.Draw(Terms.Excuse, Attack), CountryFacts.NameInText.Read(world, DefenderData));

    /// <summary>They have not forgiven you. Empty where nobody knows.</summary>
    public string Why(WorldSources world) => HasGrown(world) ? world.Say(world.Repertoire.Draw(Terms.WhyMoreFollow, Attack))
        : Reason == AttackReason.Unknown ? ""
        : world.Say(world.Repertoire.Draw(Terms.WhyAttack + Reason.ToString().ToLowerInvariant(), Attack), Figures.Whole(world.Me.ColonizedCountriesKeys.Count + 1));
}

/// <summary>
/// Somebody prepares to attack the player, or a friend. The game stands still, so that he can do something about it: he sees the three fights as they
/// would go, and side by side what each answer costs and brings.
/// </summary>
public sealed class MilitaryWarningPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private const News Changes = News.Armies | News.Owners | News.Relations;

    /// <summary>From here on, others write to the player as to a friend.</summary>
    private const float WarmRelation = 20;

    /// <summary>The cards beside the map tell of the rest.</summary>
    private const int MostOthers = 2;

    /// <summary>Nobody notices a smaller difference between two figures.</summary>
    private const double PartToExplain = 0.97;

    private const float PictureHeight = 220;

    /// <summary>Beside others, so that all of them find room.</summary>
    private const float LowPictureHeight = 166;

    /// <summary>Room for words left of the time.</summary>
    private const float BesideTime = 460;

    /// <summary>Below the time, if the picture is high enough for that.</summary>
    private const float BelowTime = 640;

    private static readonly ControlLook OtherLook = ButtonLook.Answer with { Height = 50, Text = Text.SmallStrong };
    private static readonly ControlLook NextLook = ButtonLook.BestAnswer with { Height = 50, Text = Text.SmallStrong };

    private static readonly Fact<MilitaryWarningArgs, IGameCountryData?> Attacker = new("Attacker", (_, warning) => warning.AttackerData);
    private static readonly Fact<MilitaryWarningArgs, IGameCountryData?> Target = new("Target", (_, warning) => warning.DefenderData);
    private static readonly Fact<MilitaryWarningArgs, string?> Title = new("AttackAhead", (world, warning) => warning.Sentence(world));

    private readonly PopUpCard _card = new() { Width = 880, View = { Height = PictureHeight, Shade = 0.25f } };
    private readonly TimeToRead _timeToRead = new() { Seconds = ComesUnasked.SecondsToSee };
    private readonly FactsView<MilitaryWarningArgs> _warning = new();
    private readonly Label _whyText = new() { Style = Text.Strong, Lines = 2, Width = BesideTime, Outline = Theme.Ground, OutlineWidth = 3 };
    private readonly Label _letterText = new() { Style = Text.Body with { Colour = Theme.Pale, LineHeight = 1.3f }, Lines = 3, Width = BelowTime, Outline = Theme.Ground, OutlineWidth = 3 };
    private readonly Label _timeText = new() { Style = Text.Logo with { Size = 64, EvenFigures = true, LineHeight = 1 }, Colour = Theme.Bright, Align = TextAlign.Middle };

    /// <summary>What the player must see first: how long he has.</summary>
    private readonly Box _time;

    private readonly Label _scoreText = new() { Style = Text.BigFigure, Align = TextAlign.Middle };
    private readonly Fights _fights;
    private readonly Button _hireButton = new() { Term = Terms.SendEnough, ClickSound = SoundId.PURCHASE_SFX };
    private readonly StrikeAnswer _strike = new() { Button = { Term = Terms.AttackFirst } };
    private readonly PeaceAnswer _peace = new();

    // Below each answer, what comes of it.
    private readonly Label _keptText = new() { Style = Text.Small, Lines = 3, Align = TextAlign.Middle };

    /// <summary>What the player wins by holding out, beyond what he keeps.</summary>
    private readonly Label _rewardText = new() { Style = Text.Small, Colour = Theme.Good, Lines = 2, Smallest = 13, Align = TextAlign.Middle };
    private readonly Label _prizeText = new() { Style = Text.Small, Lines = 3, Align = TextAlign.Middle };
    private readonly Label _friendshipText = new() { Style = Text.Small, Lines = 5, Align = TextAlign.Middle };
    private readonly Label _lossText = new() { Style = Text.Small, Lines = 5, Align = TextAlign.Middle };

    /// <summary>A power of the player that rests on the country.</summary>
    private readonly Label _stakeText = new() { Style = Text.Section, Colour = Theme.Bad, Lines = 2, Align = TextAlign.Middle, Margin = new Edges(0, 0, 0, 8) };

    /// <summary>The soldiers who are missing in the threatened country.</summary>
    private readonly Deal _defence = new();

    private readonly Column _others = new() { Gap = 6 };

    private WorldSources _world = null!;
    private WorldNews _news = null!;
    private IWorldWarManager _wars = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private IWorldMapWarView _map = null!;
    private IGameplayScreensManager _screens = null!;
    private IDiplomaticCommunicationService _letters = null!;
    private DefenceShopItemHandler _recruiter = null!;
    private CountryShopCounter _counter = null!;
    private MilitaryWarningArgs _shown = null!;
    private long _seenNews;
    private bool _isAnswered;

    public MilitaryWarningPopUp()
    {
        _time = new Box
        {
            Style = new BoxStyle { Fill = Theme.Ground.WithOpacity(0.94f), Edge = Theme.Bad, EdgeWidth = 2, Radius = 14 },
            Anchors = Anchors.TopRight,
            Offset = new Vector2(-28, -28),
            Padding = new Edges(24, 12),
            Children = [new Column { Children = [new Label { Term = Terms.AttackExpectedIn, Style = Text.Strong, Colour = Theme.Bad, Align = TextAlign.Middle }, _timeText] }],
        };
        _fights = new Fights(isForecast: true, isOnCard: true) { OpenArmy = OpenArmy };
    }

    protected override bool HoldsTime => true;

    public void Construct(
        WorldSources world,
        WorldNews news,
        IWorldWarManager wars,
        IAIAttackDelayProvider attacks,
        IWorldMapWarView map,
        IGameplayScreensManager screens,
        IDiplomaticCommunicationService letters,
        DefenceShopItemHandler defence,
        CountryShopCounter counter)
    {
        _world = world;
        _news = news;
        _wars = wars;
        _attacks = attacks;
        _map = map;
        _screens = screens;
        _letters = letters;
        _recruiter = defence;
        _counter = counter;
    }

    /// <summary>May come again while it is open: then it tells of the newer danger.</summary>
    public void Init(MilitaryWarningArgs warning)
    {
        _shown = warning;
        _timeToRead.Begin();
        _warning.Init(warning);
        _whyText.Text = warning.Why(_world);
        _letterText.Text = Quote(warning) is { Length: > 0 } quote ? $"“{quote}”" : "";
        _timeText.Text = Figures.Countdown(warning.SecondsLeft);
        Forecast();
    }

    /// <summary>Somebody else comes at the same time. The player shall see both before he pays for one.</summary>
    public void Join(MilitaryWarningArgs other)
    {
        if (!IsSame(_shown) && !_shown.Others.Any(IsSame))
            _shown = _shown with { Others = [.. _shown.Others, other] };

        Forecast();

        bool IsSame(MilitaryWarningArgs known) => (known.AttackerData.Key, known.DefenderData.Key) == (other.AttackerData.Key, other.DefenderData.Key);
    }

    /// <summary>Whoever has written warm letters until today now looks for an excuse.</summary>
    private string Quote(MilitaryWarningArgs warning) =>
        warning.AttackerData.CurrentOwnerKey is not { } writer ? ""
        : _world.Relations.GetRelationValueFromTo(writer, _world.Me.Key) >= WarmRelation ? warning.Excuse(_world)
        : _letters.GetRandomMessageForPlayer(writer, _world.Me.Key) is { } letter ? _world.Texts.GetDiplomacyText(letter) ?? ""
        : "";

    protected override Widget Compose()
    {
        LeaderHead.Compose(_card, _warning, Attacker, CountryFacts.Leader.Of(Attacker), new Row { Children = [_whyText] }, _letterText);
        _card.Add(_timeToRead);
        _card.View.Add(_time);
        _warning.Show(Title, _card.TitleText);
        _card.Add(_warning);

        _card.More.Margin = new Edges(0, 12, 0, 0);
        _card.More.Gap = 0;
        foreach (var part in (ReadOnlySpan<Widget>)[_stakeText, ComposeSides(), _fights, ComposeAnswers(), _others])
            _card.More.Add(part);

        _card.Add(_peace);
        _card.Add(_strike);
        _peace.OnMade += Forecast;
        _hireButton.OnClick += () =>
        {
            if (_defence.TryBuy())
                Forecast();
        };
        _strike.Button.OnClick += () => Follow(_strike.Begin);
        return _card;
    }

    // What the player hires here turns the fights before his eyes.
    protected override void EachFrame()
    {
        if (_shown is not null && _news.CountOf(Changes) > _seenNews)
            Forecast();
    }

    /// <summary>Both countries, each a way to itself, and between them the fights that they would win.</summary>
    private Row ComposeSides()
    {
        return new Row { Children = [Side(Target, isRight: false), _scoreText, Side(Attacker, isRight: true)] };

        Row Side(Fact<MilitaryWarningArgs, IGameCountryData?> country, bool isRight)
        {
            var flag = _warning.Show(CountryFacts.Flag.Of(country), new Flag { Width = 32, Height = 24 });
            var name = _warning.Show(CountryFacts.Name.Of(country), new Label { Style = Text.Strong });
            var button = new Button { Look = ButtonLook.Menu with { Height = 44 }, Padding = new Edges(10, 0), Children = [new Row { Gap = 12, Children = isRight ? [name, flag] : [flag, name] }] };
            button.OnClick += () => Follow(isRight ? _shown.AttackerHyperLink : _shown.DefenderHyperLink);
            return new Row { Grow = 1, Width = 1, Along = isRight ? Alignment.End : Alignment.Start, Children = [button] };
        }
    }

    /// <summary>Side by side, so that the player sees at a glance what each of them costs and brings.</summary>
    private Row ComposeAnswers()
    {
        return new Row
        {
            Gap = 12,
            Across = Alignment.Start,
            Margin = new Edges(0, 18, 0, 0),
            Children = [Answer(_hireButton, _keptText, _rewardText), Answer(_strike.Button, _prizeText), Answer(_peace.Button, _friendshipText), Answer(AnswerButton, _lossText)],
        };

        // All are as high, whatever they say: nothing may slip under the pointer.
        static Column Answer(Button button, params Label[] outcome) => new() { Grow = 1, Width = 1, Height = 214, Gap = 8, Across = Alignment.Fill, Children = [button, .. outcome] };
    }

    private void Forecast()
    {
        _seenNews = _news.CountOf(Changes);
        var (attacker, target) = (_shown.AttackerData, _shown.DefenderData);
        if (_wars.CalculateCountriesBattleResult(attacker.CurrentOwnerKey ?? "", target.Key) is not { } battle)
        {
            // One of them has fallen meanwhile.
            Hide();
            return;
        }

        _fights.IsForFriend = _shown.IsForFriend(_world);
        _fights.ShowDefence(battle, _map);
        _scoreText.Text = BattleFacts.Score.Read(_world, battle) ?? "";
        var isCalledOff = _shown.IsCalledOff(_world);
        var isPeaceComing = !isCalledOff && PeaceAnswer.IsComing(_world, attacker, _shown.SecondsLeft);
        _time.Active = !isCalledOff;
        var isLost = !isCalledOff && !isPeaceComing && battle.AttackCountryBattleResult.IsWin;
        var isHome = target.Key == _world.Me.BaseCountryKey;
        _card.SentenceText.Text = _world.Say(
            isCalledOff && _world.Get<BoughtPeace>().IsKept(attacker.Key) ? Terms.TimeIsBought : isCalledOff ? Terms.CalledOff : isPeaceComing ? Terms.PeaceComesFirst : !isLost ? Terms.WouldHold : isHome ? Terms.WouldEndGame : _shown.IsForFriend(_world) ? Terms.FriendWouldFall : Terms.WouldFall,
            CountryFacts.NameInText.Read(_world, target));

        // On its own card the player reads how strong all of them are. Where there is no room for an answer, nobody follows.
        var mayGrow = !isCalledOff && !isPeaceComing && _shown.MayGrow(_world) && _recruiter.FindRecruits(_shown.Defence with { AwaitsFollowers = true }) is not null;
        if (!isCalledOff && !isPeaceComing && _attacks.FindPlan(battle.AttackCountryBattleResult.MainCountry.Key) is { Share: < (float)PartToExplain } plan && plan.TargetKey == target.Key)
            _card.SentenceText.Text += " " + WorldSources.Capitalise(_world.Say(
                mayGrow ? Terms.MoreMayFollow : Terms.SendsPart, CountryFacts.NameInText.Read(_world, attacker), Figures.Percent(Math.Max(Math.Round(plan.Share, 2), 0.01)), Figures.Percent(Math.Round(_world.Get<Marches>().ChanceToFollow, 2))));

        ShowLoss(isLost);
        var isWorthIt = ShowDefence(isLost, mayGrow);
        if (isCalledOff || isPeaceComing)
            _keptText.Text = "";

        _peace.Show(attacker, target, _shown.SecondsLeft);

        // Whoever won't come, or would fail, gets no money for staying at home.
        if (!isLost && _peace.PriceOfTime is not null)
            (_peace.Button.Interactable, _peace.Button.Note) = (false, _world.Say(Terms.NotNeededNow));

        _friendshipText.Text = !isLost ? ""
            : _peace.PriceOfTime is { } ransom && ransom > _counter.Purse ? DescribeSaving(ransom)
            : _peace.Button.Note != _peace.About ? _peace.About : _world.Say(Terms.PeaceBrings, CountryFacts.NameInText.Read(_world, attacker));
        var isStronger = ShowStrike(attacker, isLost);

        // Nobody waits for what he could have for less at once.
        _rewardText.Text = !isCalledOff && !isPeaceComing && !_shown.IsForFriend(_world) && _attacks.FindPlan(attacker.Key) is { } march && _world.Get<Routs>().GetPrice(march) is { } price && price < _strike.Price
            ? _world.Say(Terms.LandLiesOpen, CountryFacts.NameInText.Read(_world, attacker), Money.Write(Money.Round(price)))
            : "";

        (AnswerButton.Term, AnswerButton.Note) = isLost ? (Terms.DecideLater, _world.Say(_shown.IsForFriend(_world) ? Terms.YouCanStillHelp : Terms.YoursUntilFight)) : (Terms.Continue, "");

        // Gold is what helps best. Whoever has answered one danger sees to the next.
        _isAnswered = !isLost;
        var best = !isLost ? AnswerButton
            : _peace.IsFree ? _peace.Button
            : _hireButton.Interactable && isWorthIt ? _hireButton
            : isStronger ? _strike.Button
            : AnswerButton;
        foreach (var answer in (ReadOnlySpan<Button>)[_hireButton, _strike.Button, _peace.Button, AnswerButton])
            answer.Look = answer == best ? ButtonLook.BestAnswer : ButtonLook.Answer;

        ShowOthers();
    }

    /// <summary>What each of them wants, and what it costs to keep it: so the player sees whom he can answer, and whom he lets go.</summary>
    private void ShowOthers()
    {
        foreach (var old in _others.Children.ToArray())
            old.Destroy();

        (_card.View.Height, _letterText.Width) = _shown.Others.Count > 0 ? (LowPictureHeight, BesideTime) : (PictureHeight, BelowTime);
        var hasNext = false;
        foreach (var other in _shown.Others.Take(MostOthers))
        {
            var isLost = WouldFall(other);
            var isNext = _isAnswered && isLost && !hasNext;
            hasNext |= isNext;
            _others.Add(LinkTo(other, isLost, isNext));
        }

        if (hasNext)
            AnswerButton.Look = ButtonLook.Answer;

        if (_shown.Others.Count > MostOthers)
            _others.Add(new Label { Text = _world.Say(Terms.MoreWarnings, Figures.Whole(_shown.Others.Count - MostOthers)), Style = Text.Small, Align = TextAlign.Middle });
    }

    /// <returns>Whether the country is worth its soldiers.</returns>
    private bool ShowDefence(bool isLost, bool mayGrow)
    {
        // Whoever is safe for now can see to it that he stays so.
        var soldiers = _shown.Defence with { AwaitsFollowers = !isLost && mayGrow };
        var recruits = isLost || mayGrow ? _recruiter.FindRecruits(soldiers) : [];
        _defence.Purchase = _counter.Sell(soldiers);
        _defence.Look();
        var isReserve = soldiers.AwaitsFollowers && recruits is { Count: > 0 };
        _hireButton.Term = isReserve ? Terms.HireReserve : Terms.SendEnough;
        _hireButton.Interactable = (isLost || isReserve) && _defence.CanBuy;
        _hireButton.Note = (isLost || isReserve) && recruits is not null ? Money.Write(_defence.Offer.Price) : "";
        _keptText.Colour = isLost || isReserve ? null : Theme.Good;
        if (isReserve)
        {
            _keptText.Text = _defence.IsTooDear ? DescribeSaving(_defence.Offer.Price) : _world.Say(Terms.ReserveHolds);
            (_lossText.Colour, _lossText.Text) = (null, _world.Say(Terms.KeepForFollowers, Money.Write(_defence.Offer.Price)));
            return false;
        }

        if (!isLost || recruits is null)
        {
            _keptText.Text = _world.Say(isLost ? _defence.Offer.Reason : Terms.EnoughThere);
            return false;
        }

        // Nobody shall learn only after he has paid that it was the smaller part.
        var (now, isFriend) = (_defence.Offer.Price, _shown.IsForFriend(_world));
        var price = mayGrow ? Math.Max(now, _world.Get<IWorldCountryShop>().Look(_shown.Defence with { AwaitsFollowers = true }).Price) : now;
        var payback = price / Math.Max(Income, double.Epsilon);
        _keptText.Text = _defence.IsTooDear ? DescribeSaving(now) : string.Join('\n', new[]
        {
            price > now ? _world.Say(Terms.PriceWithFollowers, Money.Write(price)) : isFriend ? null : Describe(recruits),
            isFriend ? price > now ? _world.Say(Terms.FriendIsGrateful) : DescribeThanks(_shown.DefenderData.CurrentOwnerKey ?? "")
                : payback <= _world.Get<Bargains>().LongestPayback ? _world.Say(Terms.EarnedBackIn, Figures.Whole(Math.Ceiling(payback / 60)))
                : null,
        }.OfType<string>());
        return _shown.IsWorth(_world, now);
    }

    private double Income => _shown.IncomeOfTarget(_world);

    private string? Powers => QuestFacts.PowersOf(_world, _shown.DefenderData.Key);

    /// <summary>What it costs to let go.</summary>
    private void ShowLoss(bool isLost)
    {
        _lossText.Colour = Theme.Bad;
        _lossText.Text = !isLost ? ""
            : _shown.IsForFriend(_world) && Income <= 0 ? _world.Say(Terms.FriendLosesHome)
            : _world.Say(_shown.IsForFriend(_world) ? Terms.FriendIsGone : Terms.IfItFalls, Money.PerSecond(-Income), Figures.Percent(Math.Round(Income / Math.Max(_world.Me.Income, 1), 2)))
                + ExplainLoss();
        _stakeText.Text = isLost && Powers is { } powers ? _world.Say(Terms.MissionAtStake, powers) : "";
        _stakeText.Active = _stakeText.Text.Length > 0;
    }

    /// <summary>The sheet of the country tells less than is lost with it: the others live on it, too.</summary>
    private string ExplainLoss() =>
        _shown.IsForFriend(_world) ? ""
        : " " + _world.Say(_world.Earnings.Of(_shown.DefenderData.Key) < PartToExplain * Income ? Terms.OthersEarnLess : Terms.DearerToWinBack);

    /// <summary>Your friend pays half of it · Relation +15. Whoever can't like the player more only pays.</summary>
    private string DescribeThanks(string friendKey) =>
        _world.Relations.GetRelationValueFromTo(friendKey, _world.Me.Key) < _world.Relations.GetMaxRelationValue()
            ? _world.Say(Terms.FriendIsGrateful) + "\n" + Relations.Gain(_world, friendKey, DiplomaticRelationsBenefitsService.PointsOfThanks)
            : _world.Say(Terms.FriendIsGrateful);

    /// <summary>140 Militia, 88 Hunter Drones</summary>
    private string Describe(IReadOnlyList<Recruits> recruits) =>
        string.Join(", ", recruits.Select(kind => $"{Figures.Whole(kind.Count)} {UnitFacts.Name.Read(_world, kind.Unit)}"));

    /// <summary>You have 1.2k$ · enough 0:40 after you close this. The game stands still here, so nothing grows before the player's eyes.</summary>
    private string DescribeSaving(double price)
    {
        var seconds = _world.Me.Income > 0 ? (price - _counter.Purse) / _world.Me.Income : double.PositiveInfinity;
        return _world.Say(Terms.YouHaveMoney, Money.Write(Math.Max(_world.Me.Balance, 0))) + Text.Dot
            + (seconds < _shown.SecondsLeft ? _world.Say(Terms.EnoughMoneyIn, Figures.Countdown(seconds)) : _world.Say(Terms.NotEnoughInTime));
    }

    /// <returns>Whether the player is strong enough as it is.</returns>
    private bool ShowStrike(IGameCountryData attacker, bool isLost)
    {
        _strike.Show(attacker);
        _prizeText.Text = !_strike.IsKnown || !isLost ? ""
            : double.IsInfinity(_strike.Price) ? _world.Say(Terms.TooStrongAtHome)
            : _world.Say(Terms.StrikeBrings, CountryFacts.NameInText.Read(_world, attacker), Money.PerSecond(_world.Get<Earnings>().OfConquest(attacker.Key)));
        return _strike.Price == 0;
    }

    private bool WillCome(MilitaryWarningArgs warning) =>
        !warning.IsCalledOff(_world) && !PeaceAnswer.IsComing(_world, warning.AttackerData, warning.SecondsLeft);

    private bool WouldFall(MilitaryWarningArgs warning) =>
        WillCome(warning)
        && _wars.CalculateSimplifiedCountriesBattleResult(warning.AttackerData.CurrentOwnerKey ?? "", warning.DefenderData.Key) is { AttackCountryBattleResult.IsWin: true };

    private Button LinkTo(MilitaryWarningArgs warning, bool isLost, bool isNext)
    {
        var soldiers = _world.Get<IWorldCountryShop>().Look(warning.Defence);
        var button = new Button
        {
            Caption = warning.Sentence(_world),
            Note = isLost && soldiers.State != OfferState.Open ? _world.Say(soldiers.Reason)
                : isLost ? _world.Say(Terms.PriceToHold, Money.Write(soldiers.Price), Money.PerSecond(-warning.IncomeOfTarget(_world)))
                : WillCome(warning) && warning.MayGrow(_world) ? _world.Say(Terms.HoldsForNow, Figures.Countdown(warning.SecondsLeft))
                : _world.Say(Terms.IsSafe),
            Look = isNext ? NextLook : OtherLook,
        };
        button.OnClick += () => Init(warning with { Others = [_shown with { Others = [] }, .. _shown.Others.Where(other => other != warning)] });
        return button;
    }

    private void OpenArmy(string armyKey) => Follow(() => _screens.ShowCountryArmyScreen(_shown.DefenderData, armyKey));

    private void Follow(Action link)
    {
        Hide();
        link();
    }
}
