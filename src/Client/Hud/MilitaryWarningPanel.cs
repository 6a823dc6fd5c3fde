using System.Numerics;
using Client.Audio;
using Client.Map;
using Client.Map.Input;
using Client.Map.Marks;
using Client.Screens.Country;
using Client.Screens.War;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Motion;
using Engine.Objects;
using Engine.Screens;
using Engine.Sound;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Time;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Events.News;
using Game.Military.War;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>
/// Keeps a card beside the map for each attack on the player that is being prepared, or on a friend whom he can save, with the time that is
/// left. The first two are always seen, the others fold out. Where a sheet hides the map while time runs on, the gravest one stands below the sheet: nobody shall lose a
/// country before he has read of the danger. There he also reads that they fight for it, and how it has ended.
/// </summary>
public sealed class MilitaryWarningPanel : BaseManagerWithEvents
{
    /// <summary>Game time in which one danger for colonies after the other stops the game only once. The cards tell of all.</summary>
    private const double CalmAfterPopUp = 60;

    /// <summary>Real time in which others may announce themselves too.</summary>
    private const double SecondsToGather = 1;

    private const int AlwaysSeen = 2;

    /// <summary>Of the player's income. Whoever holds a large part of the world reads of a colony that brings less only in the line of news.</summary>
    private const double LeastToWarn = 0.01;

    private const double SecondsBetweenLooks = 0.25;

    /// <summary>Real seconds for which the end of a battle stands below a sheet.</summary>
    private const double SecondsOfOutcome = 10;

    private static readonly Picture Swords = new("icons/crossed-swords");

    private readonly List<Warning> _warnings = [];

    /// <summary>Those that a pop-up will tell of as soon as the player sees his map.</summary>
    private readonly List<Warning> _untold = [];

    private readonly DefendAllButton _defendAll;
    private readonly NoticeCard _cardBelowSheet = new() { Width = 620, Active = false, IsSilent = true, IconImage = { Picture = Swords } };
    private IWorldNewsManager _news = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldWarManager _wars = null!;
    private IGameplayScreensManager _screens = null!;
    private GameplayPopUpsManager _popUps = null!;
    private IUIElementsProvider _view = null!;
    private IWorldMapViewsManager _map = null!;
    private Foreground _foreground = null!;
    private IAudioManager _audio = null!;
    private WorldSources _world = null!;
    private WorldNews _changes = null!;
    private Tweens _tweens = null!;
    private Clock _clock = null!;
    private WorldMapLabelsView? _names;
    private AttackSigns? _signs;
    private bool _isOpen;
    private double _lastPopUp = double.NegativeInfinity;
    private double _lastLook;

    /// <summary>The battle for a country of the player that goes on behind a sheet.</summary>
    private CountriesBattleResultData? _battle;
    private CountriesBattleResultData? _ended;
    private double _outcomeUntil;

    private MilitaryWarningPanel()
    {
        _defendAll = new DefendAllButton(() => FindThreats(_warnings.Where(static warning => warning is { IsLost: true, IsForFriend: false })).Select(static warning => warning.Args));
        MoreButton.OnClick += () =>
        {
            _isOpen = !_isOpen;
            Arrange();
        };
        _cardBelowSheet.OnClick += () =>
        {
            if (_battle is not null)
                Watch(_battle.DefenceCountryBattleResult.MainCountry).Forget();
            else
                Tell(FindThreats(_warnings));
        };
    }

    /// <summary>Says how many warnings don't show, and folds them out and in.</summary>
    public Button MoreButton { get; } = new() { Look = ButtonLook.Secondary, Active = false };

    public void Construct(
        IWorldNewsManager news,
        IWorldCountriesManager countries,
        IWorldWarManager wars,
        IGameplayScreensManager screens,
        GameplayPopUpsManager popUps,
        IUIElementsProvider view,
        IWorldMapViewsManager map,
        Foreground foreground,
        IAudioManager audio,
        WorldSources world,
        WorldNews changes,
        Tweens tweens,
        Clock clock)
    {
        _news = news;
        _countries = countries;
        _wars = wars;
        _screens = screens;
        _popUps = popUps;
        _view = view;
        _map = map;
        _foreground = foreground;
        _audio = audio;
        _world = world;
        _changes = changes;
        _tweens = tweens;
        _clock = clock;
    }

    public static Widget Compose()
    {
        var panel = new MilitaryWarningPanel();
        return new Column { Gap = 12, Across = Alignment.Fill, Children = [panel._defendAll, panel.MoreButton], Components = [panel] };
    }

    protected override void SubscribeToEvents()
    {
        _news.OnAddedNewNews += HandleNewNews;
        _wars.OnCompletedCountryBattle += EndWarning;
    }

    protected override void UnsubscribeFromEvents()
    {
        _news.OnAddedNewNews -= HandleNewNews;
        _wars.OnCompletedCountryBattle -= EndWarning;
    }

    protected override void WhenStarted()
    {
        (_names, _signs) = (_map.GetWorldMapView<WorldMapLabelsView>(), _map.GetWorldMapView<AttackSigns>());
        var belowSheet = new Widget
        {
            Anchors = Anchors.BottomLeft,
            Offset = new Vector2(120, 30),
            Children = [_cardBelowSheet],
            Components = [new Every(SecondsBetweenLooks, LookBehindSheet)],
        };
        _popUps.Owner.Add(belowSheet);
        belowSheet.ChildIndex = 0;
        Arrange();
    }

    protected override void EachFrame() => UpdateWarningTimers();

    private void UpdateWarningTimers()
    {
        for (var i = _warnings.Count - 1; i >= 0; i--)
            if (_warnings[i].SecondsLeft(_clock) <= 0)
                RemoveWarning(_warnings[i]);
            else
                ShowTime(_warnings[i]);
    }

    private void LookBehindSheet()
    {
        // Most cards stop the time, and the player watches his own battle for a few seconds only.
        var isRunning = _clock.Time > _lastLook;
        _lastLook = _clock.Time;
        if (_foreground.Top is null || !isRunning || _screens.IsScreenOpened<CountryBattleScreen>())
        {
            _cardBelowSheet.Active = false;
            return;
        }

        UpdateWarningTimers();
        if (TellOfBattle())
            return;

        var threats = FindThreats(_warnings.Where(warning => !warning.Args.IsCalledOff(_world)));
        _cardBelowSheet.Active = threats.Count > 0;
        if (threats.Count == 0)
            return;

        var gravest = threats[0].Card;
        _cardBelowSheet.IsAlarm = gravest.IsAlarm;
        _cardBelowSheet.TitleText.Text = gravest.TitleText.Text;
        _cardBelowSheet.AboutText.Text = threats.Count == 1
            ? threats[0].Outlook
            : threats[0].Outlook + Text.Dot + _world.Say(Terms.MoreWarnings, Figures.Whole(threats.Count - 1));
    }

    /// <returns>Whether there is one, or the last one has just ended.</returns>
    private bool TellOfBattle()
    {
        var before = _battle;
        _battle = _wars.IsPlayerFighting
            ? _world.Countries.GetAllPlayerCountriesData(_world.Me.Key).Select(country => _wars.FindBattle(country.Key)).FirstOrDefault(battle => battle is not null && BattleFacts.IsDefending.Read(_world, battle))
            : null;
        if (_battle is not null && _battle != before)
            _audio.PlaySound(SoundId.NOTIFICATION_SFX);

        if ((_battle ?? (_clock.RealTime < _outcomeUntil ? _ended : null)) is not { DefenceCountryBattleResult: var defence })
            return false;

        var isOver = _battle is null;
        _cardBelowSheet.Active = true;
        _cardBelowSheet.IsAlarm = !(isOver && defence.IsWin);
        _cardBelowSheet.TitleText.Text = isOver
            ? _world.Say(defence.IsWin ? Terms.HeldOut : Terms.ColonyLost, CountryFacts.Name.Read(_world, defence.MainCountry))
            : _world.Say(Terms.FoughtFor, CountryFacts.NameInText.Read(_world, defence.MainCountry));
        _cardBelowSheet.AboutText.Text = _world.Say(isOver ? Terms.BattleIsOver : Terms.WatchBattle);
        return true;
    }

    private async Task Watch(IGameCountryData country)
    {
        await _screens.CloseAllCountryScreens();
        _map.FlyToCountry(country.Name);
    }

    private void HandleNewNews(BreakingNewsData news)
    {
        // While a sheet hides the map, no frame removes the warnings that have run out.
        UpdateWarningTimers();
        if (news is WarningBreakingNewsData warning && (warning.IsPlayer || warning.IsFriendInDanger) && Find(news.OwnerNewsCountryKey, news.TargetNewsCountryKey) is null
            && _countries.GetCountryGameData(news.OwnerNewsCountryKey) is { } attacker
            && _countries.GetCountryGameData(news.TargetNewsCountryKey) is { } defender
            && !(warning.IsPlayer && IsTrifle(defender.Key)))
            ShowWarning(
                new MilitaryWarningArgs(attacker, defender, () => Visit(attacker, CountryTab.Overview).Forget(), () => Visit(defender, CountryTab.Army).Forget()) { Reason = warning.Reason, Number = warning.Number },
                warning.SecondsLeft,
                warning.IsFriendInDanger);
    }

    private bool IsTrifle(string countryKey) =>
        _world.Get<GreatPowers>().FearPlayer && countryKey != _world.Me.BaseCountryKey && QuestFacts.PowersOf(_world, countryKey) is null
        && _world.Earnings.Of(countryKey) < LeastToWarn * _world.Me.Income;

    private void ShowWarning(MilitaryWarningArgs args, double seconds, bool isForFriend)
    {
        var warning = new Warning(args, _clock.Time + seconds, isForFriend);
        warning.Card.TitleText.Text = args.Sentence(_world);
        warning.Sign = _signs?.Add(args.AttackerData.Key, args.DefenderData.Key, () => args.Sentence(_world) + "\n" + warning.Outlook);
        ShowTime(warning);
        warning.Card.OnClick += Open;
        warning.Sign?.Plate.Button.OnClick += Open;
        if (isForFriend)
            (warning.Card.CaptionText.Text, warning.Card.CaptionText.Active) = (_world.Say(Terms.FriendInDanger), true);
        else if (QuestFacts.PowersOf(_world, args.DefenderData.Key) is { } powers)
            (warning.Card.CaptionText.Text, warning.Card.CaptionText.Lines, warning.Card.CaptionText.Active) = (_world.Say(Terms.MissionAtStake, powers), 2, true);

        _warnings.Add(warning);
        _names?.BeginWar(args.AttackerData.Key);
        _names?.BeginWar(args.DefenderData.Key);
        Owner.Add(warning.Card);
        Arrange();
        Announce(warning);

        void Open() => _popUps.ShowMilitaryWarningPopUp(Now(warning));
    }

    private void Announce(Warning warning)
    {
        // Once, be it seen beside the map or below a sheet. Its card there may come much later.
        _audio.PlaySound(SoundId.NOTIFICATION_SFX);
        _tweens.Shake(warning.Card, 0.04f).InRealTime().Link(warning.Card);

        // Nothing of his own is at stake: he plays on.
        if (warning.IsForFriend || _untold.Contains(warning))
            return;

        if (_popUps.GetOpenedPopup<MilitaryWarningPopUp>() is { } open)
        {
            open.Join(Now(warning));
            return;
        }

        _untold.Add(warning);
        if (_untold.Count == 1)
            ShowMilitaryWarningPopup().Forget();
    }

    private async Task ShowMilitaryWarningPopup()
    {
        await Delay.Real(SecondsToGather, Owner.WhileAlive);

        // While the player's home is attacked, he isn't disturbed.
        await Frames.Until(() => !_wars.IsCountryInvolvedInBattle(_world.Me.BaseCountryKey), Owner.WhileAlive);
        await _view.WaitUntilMapSeen(Owner.WhileAlive);

        // The player may have been away for longer than the attackers needed.
        var threats = FindThreats(_untold.Where(_warnings.Contains));
        _untold.Clear();
        if (threats.Exists(IsWorthStopping))
            Tell(threats);
    }

    /// <summary>The gravest comes first: what falls before what holds out, the home before all others, and then what a mission rests on.</summary>
    private List<Warning> FindThreats(IEnumerable<Warning> warnings) => warnings
        .Where(warning => warning.SecondsLeft(_clock) > 0 && !warning.Args.IsFromFriend(_world))
        .OrderByDescending(warning => warning.IsLost)
        .ThenByDescending(IsHomeThreatened)
        .ThenByDescending(HoldsPower)
        .ThenByDescending(IncomeOf)
        .ToList();

    private void Tell(List<Warning> threats)
    {
        if (threats.Count == 0)
            return;

        _untold.RemoveAll(threats.Contains);
        _lastPopUp = _clock.Time;
        _popUps.ShowMilitaryWarningPopUp(Now(threats[0]) with { Others = threats[1..].ConvertAll(Now) });
    }

    private bool IsHomeThreatened(Warning warning) => warning.Args.DefenderData.Key == _world.Me.BaseCountryKey;

    private bool HoldsPower(Warning warning) => QuestFacts.PowersOf(_world, warning.Args.DefenderData.Key) is not null;

    private double IncomeOf(Warning warning) => CountryFacts.Income.Read(_world, warning.Args.DefenderData) ?? 0;

    /// <summary>The first one always is: it shows the player all that he can do. So is one whose country was safe when he last heard of it.</summary>
    private bool IsWorthStopping(Warning warning) =>
        IsHomeThreatened(warning)
        || warning.HasTurned
        || double.IsInfinity(_lastPopUp)
        || (warning.IsLost && (_clock.Time >= _lastPopUp + CalmAfterPopUp || HoldsPower(warning)));

    private MilitaryWarningArgs Now(Warning warning) => warning.Args with { SecondsLeft = warning.SecondsLeft(_clock) };

    /// <summary>The time that is left, and whether anything has to be done in it.</summary>
    private void ShowTime(Warning warning)
    {
        var seconds = (int)Math.Ceiling(warning.SecondsLeft(_clock));

        // While the game stands still, only the player himself changes what would happen.
        var answers = _changes.CountOf(News.Armies | News.Explorers | News.Relations);
        if (seconds == warning.ShownSeconds && (_clock.TimeScale > 0 || answers == warning.SeenAnswers))
            return;

        var wasSafe = warning.HasHeld && !warning.IsLost;
        (warning.ShownSeconds, warning.SeenAnswers) = (seconds, answers);
        var (attacker, target) = (warning.Args.AttackerData, warning.Args.DefenderData);
        var isCalledOff = warning.Args.IsCalledOff(_world);
        var isPeaceComing = !isCalledOff && PeaceAnswer.IsComing(_world, attacker, seconds);
        warning.IsLost = !isCalledOff && !isPeaceComing
            && _wars.CalculateSimplifiedCountriesBattleResult(attacker.CurrentOwnerKey ?? "", target.Key) is { AttackCountryBattleResult.IsWin: true };
        warning.HasHeld |= !warning.IsLost;
        ShowWhetherAtPeace(warning, warning.Args.IsFromFriend(_world));
        warning.Card.IsAlarm = warning.IsLost;
        var income = warning.Args.IncomeOfTarget(_world);
        var outlook = isCalledOff ? Terms.CalledOff : isPeaceComing ? Terms.PeaceIn : !warning.IsLost ? warning.Args.MayGrow(_world) ? Terms.HoldsForNow : Terms.HoldsIn : Terms.FallsForNothing;
        var inShort = _world.Say(outlook, Figures.Countdown(seconds));
        warning.Outlook = warning.IsLost && income > 0 ? _world.Say(Terms.FallsIn, Figures.Countdown(seconds), Money.PerSecond(-income)) : inShort;

        // Of one line, the money would be cut.
        warning.Card.Gist.Text = CountryFacts.Name.Read(_world, target) + Text.Dot + inShort;
        warning.Sign?.Show(Figures.Countdown(seconds), warning.IsLost);
        warning.Sign?.Active = !isCalledOff;
        warning.Card.AboutText.Text = warning.Args.Why(_world) is { Length: > 0 } why && !isCalledOff ? why + "\n" + warning.Outlook : warning.Outlook;

        // Soldiers have left, or a friend has changed his mind. Who was told that all is well must hear of it while he can still do something.
        if (!wasSafe || !warning.HasTurned)
            return;

        warning.Card.TitleText.Text = warning.Args.Sentence(_world);
        Announce(warning);
    }

    /// <summary>Friendship, or money, has won a war without a shot. That is worth a word.</summary>
    private void ShowWhetherAtPeace(Warning warning, bool isAtPeace)
    {
        if (warning.IsAtPeace == isAtPeace)
            return;

        warning.IsAtPeace = isAtPeace;
        var (attacker, target) = (warning.Args.AttackerData, warning.Args.DefenderData);
        var reason = _world.Get<BoughtPeace>().IsKept(attacker.Key) ? Terms.ArmyIsPaidOff : Terms.ArmyTurnsBack;
        warning.Card.IconImage.Picture = isAtPeace ? CountrySigns.Friendship : Swords;
        warning.Card.TitleText.Text = isAtPeace
            ? _world.Say(reason, CountryFacts.NameInText.Read(_world, attacker), CountryFacts.NameInText.Read(_world, target))
            : warning.Args.Sentence(_world);
        if (!isAtPeace)
            return;

        _audio.PlaySound(SoundId.ACHIEVEMENT_SFX);
        _tweens.Shake(warning.Card, 0.04f).InRealTime().Link(warning.Card);
    }

    /// <summary>Whoever looks after a threatened country has a minute to hire soldiers there.</summary>
    private async Task Visit(IGameCountryData country, CountryTab tab)
    {
        await _screens.CloseAllCountryScreens();
        _screens.ShowCountryTab(country, tab);
    }

    private void EndWarning(CountriesBattleResultData battle)
    {
        if (BattleFacts.IsDefending.Read(_world, battle))
            (_ended, _outcomeUntil) = (battle, _clock.RealTime + SecondsOfOutcome);

        if (Find(battle.AttackCountryBattleResult.MainCountry.Key, battle.DefenceCountryBattleResult.MainCountry.Key) is { } warning)
            RemoveWarning(warning);
    }

    private void RemoveWarning(Warning warning)
    {
        _warnings.Remove(warning);
        _names?.EndWar(warning.Args.AttackerData.Key);
        _names?.EndWar(warning.Args.DefenderData.Key);
        warning.Sign?.Destroy();
        warning.Card.Leave(Arrange);
    }

    private Warning? Find(string attackerKey, string defenderKey) =>
        _warnings.Find(warning => warning.Args.AttackerData.Key == attackerKey && warning.Args.DefenderData.Key == defenderKey);

    private void Arrange()
    {
        // Empty, it would still keep the cards below it at a distance.
        Owner.Active = _warnings.Count > 0;

        // Who won't come, or will fail, takes nobody's place who would win. The player's own countries come before those of friends.
        var seen = 0;
        foreach (var warning in _warnings.OrderByDescending(warning => warning.IsLost).ThenBy(warning => warning.IsForFriend))
            warning.Card.Active = _isOpen || seen++ < AlwaysSeen;

        _defendAll.ChildIndex = int.MaxValue;
        MoreButton.Active = _warnings.Count > AlwaysSeen;
        MoreButton.ChildIndex = int.MaxValue;
        MoreButton.Caption = _isOpen ? _world.Say(Terms.FewerWarnings) : _world.Say(Terms.MoreWarnings, Figures.Whole(_warnings.Count - AlwaysSeen));
    }

    private sealed class Warning(MilitaryWarningArgs args, double end, bool isForFriend)
    {
        public MilitaryWarningArgs Args => args;

        public bool IsForFriend => isForFriend;

        public NoticeCard Card { get; } = new()
        {
            IsAlarm = true,
            IsSilent = true,
            Weight = isForFriend ? NoticeWeight.Usual : NoticeWeight.Heavy,
            IconImage = { Picture = Swords },
            AboutText = { Lines = 3 },
            Gist = new Label { Style = Text.Small with { Colour = Theme.Bright } },
        };

        /// <summary>The same on the map.</summary>
        public AttackSign? Sign { get; set; }

        public int ShownSeconds { get; set; } = -1;

        public long SeenAnswers { get; set; }

        /// <summary>Attack in 2:57 · it would fall</summary>
        public string Outlook { get; set; } = "";

        /// <summary>Whether the country falls if nobody does anything.</summary>
        public bool IsLost { get; set; }

        /// <summary>Whether the attacker has become a friend since.</summary>
        public bool IsAtPeace { get; set; }

        /// <summary>Whether the player has ever read that it doesn't.</summary>
        public bool HasHeld { get; set; }

        public bool HasTurned => HasHeld && IsLost;

        public double SecondsLeft(Clock clock) => end - clock.Time;
    }
}
