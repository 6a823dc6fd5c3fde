using Client.Audio;
using Client.Hud;
using Client.Map;
using Client.Map.Input;
using Client.Map.Marks;
using Client.Scenes;
using Client.Screens.Army;
using Client.Screens.Buildings;
using Client.Screens.Country;
using Client.Screens.Influence;
using Client.Screens.Science;
using Client.Screens.Shop;
using Client.Screens.Trade;
using Client.Screens.War;
using Client.Shell;
using Engine.Objects;
using Engine.Screens;
using Engine.Sound;
using Engine.Widgets;
using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Military.Units;
using Game.Progress.Tutorial;
using Game.Session;
using Game.World;
using Game.World.Players;
using Game.World.Records;

namespace Client.Lessons;

/// <summary>
/// Begins the first lesson with the first game, and offers each of the others when it has become useful. While one runs, nothing comes in
/// between: no attack, no news, nothing that costs money.
/// </summary>
public sealed class TutorialHandler : Component
{
    private static readonly Dictionary<TutorialType, Lesson> Lessons = new()
    {
        [TutorialType.Basic] = new(
            Terms.FirstSteps,
            TutorialType.None,
            0,
            static () =>
            [
                new HowToWinStage(), new ExploreCountryStage(), new ExploringWaitingStage(), new MeetNeighbourStage(), new ForecastStage(),
                new MakeFriendStage(), new CountryMenuStage(), new BuyProductionBuildingStage(), new UpgradeProductionBuildingStage(),
                new BuyInfluenceBuildingStage(), new ChangeMapLayerStage(), new CollectInfluenceRewardMarkStage(), new BuyArmyUnitStage(),
                new BattleEndedStage(), new ColonizedCountryMenuScreenStage(), new TutorialEndStage(),
            ],
            [
                typeof(GameplayScreen), typeof(CountryVisitPanel), typeof(CountryMenuScreen), typeof(CountryDiplomacyScreen), typeof(CountryProductionsScreen),
                typeof(CountryInfluenceScreen), typeof(CountryUpgradeArmyScreen), typeof(CountryPreWarScreen), typeof(CountryBattleScreen),
                typeof(CountryWarWinBattleScreen), typeof(CountryWarLoseBattleScreen),
            ]),
        [TutorialType.Trade] = new(
            Terms.TradeLesson,
            TutorialType.Basic,
            150,
            static () => [new StartMissionStage(), new TradeMissionWaitingStage(), new BuyUpgradeStage(), new ExploringUpgradeStage(), new GetFreeTicketStage()],
            [typeof(GameplayScreen), typeof(CountryMenuScreen), typeof(CountryTransportationScreen), typeof(CountryScienceScreen), typeof(InAppShopScreen)],
            Terms.TradeLearned,
            Terms.OfferTrade,
            Terms.OfferTradeAbout),
        [TutorialType.Army] = new(
            Terms.ArmyLesson,
            TutorialType.Trade,
            240,
            static () => [new BuySubmarineStage(), new ApproachTreasureStage(), new LootTreasureStage(), new DiscoverCasinoStage(), new ClaimCasinoStage()],
            [typeof(GameplayScreen), typeof(CountryUpgradeArmyScreen)],
            Terms.NavyLearned,
            Terms.OfferNavy,
            Terms.OfferNavyAbout),
    };

    /// <summary>Real seconds. Who doesn't answer an offer by then plays on without it, and finds it again in his next session.</summary>
    private const double SecondsToAnswer = 180;

    private readonly BaseTutorialScreen _screen;
    private ITutorialService _tutorial = null!;
    private IGameManager _game = null!;
    private IServicesValidatorProvider _others = null!;
    private IWorldMapCountriesCapitalsView _capitals = null!;
    private IWorldCameraManager _cameras = null!;
    private StartWish _wish = null!;
    private IGameplayPopUpsManager _popUps = null!;
    private Foreground _foreground = null!;
    private IWorldMapUnitsManager _units = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldDataManager _world = null!;
    private Clock _clock = null!;
    private NotificationManager _notifications = null!;
    private IAudioManager _audio = null!;
    private Container _services = null!;
    private IGameplayScreensManager _screens = null!;
    private TutorialType _running;
    private Offer? _offer;
    private TutorialType _ignored;

    /// <summary>Since when the player has been on his own. Before the game has begun there are no lessons.</summary>
    private double _free = double.PositiveInfinity;
    private double _nextLook;

    private TutorialHandler(BaseTutorialScreen screen) => _screen = screen;

    private WorldData World => _world.GetCurrentWorldData()!;

    public void Construct(
        ITutorialService tutorial,
        IGameManager game,
        IServicesValidatorProvider others,
        IWorldMapCountriesCapitalsView capitals,
        IWorldCameraManager cameras,
        IGameplayPopUpsManager popUps,
        Foreground foreground,
        IWorldMapUnitsManager units,
        IWorldPlayersManager players,
        Clock clock,
        StartWish wish,
        NotificationManager notifications,
        IAudioManager audio,
        IWorldDataManager world,
        Container services,
        IGameplayScreensManager screens)
    {
        (_tutorial, _game, _others, _capitals, _cameras) = (tutorial, game, others, capitals, cameras);
        (_popUps, _foreground, _units, _players, _clock, _wish) = (popUps, foreground, units, players, clock, wish);
        (_notifications, _audio, _world, _services, _screens) = (notifications, audio, world, services, screens);
    }

    /// <summary>Above screens and pop-ups, below what only flies by.</summary>
    public static Canvas Compose(GameMap map)
    {
        var screen = new BaseTutorialScreen(new LessonVeil(map));
        return new Canvas
        {
            Name = "Lessons",
            Order = 15,
            Children = [new Widget { Active = false, Components = [screen] }],
            Components = [new TutorialHandler(screen)],
        };
    }

    protected override void WhenCreated()
    {
        _tutorial.OnTutorialInvoked += HandleTutorial;
        _game.OnInitializedGame += Begin;
        _screen.OnStageBegun += NoteStep;
        _screen.OnTutorialCompleted += Complete;
    }

    protected override void WhenDestroyed()
    {
        _tutorial.OnTutorialInvoked -= HandleTutorial;
        _game.OnInitializedGame -= Begin;
    }

    protected override void EachFrame()
    {
        if (_clock.RealTime < _nextLook)
            return;

        _nextLook = _clock.RealTime + 1;
        if (_offer is { } offer)
        {
            // Meanwhile the player may have found out all by himself, or have begun another lesson.
            if (_tutorial.IsAnyTutorialActive || !_tutorial.IsNeedToShowTutorial(offer.Type))
                TakeBack();
            else if (IsKnown(offer.Stages))
                Leave(offer.Type);
            else if (_clock.RealTime > offer.EndsAt)
            {
                _ignored = offer.Type;
                TakeBack();
            }

            return;
        }

        foreach (var (type, lesson) in Lessons)
            if (lesson.Needs != TutorialType.None && type != _ignored && _clock.RealTime > _free + lesson.Delay && IsCanStartTutorial(type, lesson.Needs))
            {
                Make(type, lesson);
                return;
            }
    }

    /// <summary>The first step is what the offer speaks of. Who has sent a fleet would laugh at a lesson in trade.</summary>
    private static bool IsKnown(IReadOnlyList<TutorialStage> stages) => stages[0].IsKnown;

    private void Make(TutorialType type, Lesson lesson)
    {
        var stages = lesson.ComposeStages();
        foreach (var stage in stages)
            _services.Inject(stage);

        if (IsKnown(stages))
        {
            Leave(type);
            return;
        }

        var card = new LessonOffer(lesson.OfferTitle!, lesson.OfferAbout!);
        card.AcceptButton.OnClick += () => Accept(type);
        card.RefuseButton.OnClick += () => Leave(type);
        _screens.GetUIScreen<GameplayScreen>()!.Notices.Add(card);
        _offer = new Offer(type, card, stages, _clock.RealTime + SecondsToAnswer);
    }

    private void Accept(TutorialType type)
    {
        TakeBack();
        _popUps.CloseAllPopUps();
        _tutorial.TryInvokeTutorial(type);
    }

    /// <summary>The player needs no such lesson, and the next one may come.</summary>
    private void Leave(TutorialType type)
    {
        TakeBack();
        _free = _clock.RealTime;
        _tutorial.CompleteTutorial(type);
    }

    private void TakeBack()
    {
        _offer?.Card.Destroy();
        _offer = null;
    }

    private bool IsCanStartTutorial(TutorialType type, TutorialType needed) =>
        !_tutorial.IsAnyTutorialActive
        && _foreground.Top is null
        && _tutorial.IsNeedToShowTutorial(type)
        && !_tutorial.IsNeedToShowTutorial(needed)
        && (type != TutorialType.Army || _units.HasPlaceFor(_players.GetMyPlayerData().BaseCountryKey, ArmyKeys.Submarine));

    /// <summary>Who has named his country on the command line knows the game. Who goes on from there may be in the middle of a lesson.</summary>
    private void Begin()
    {
        if (_wish.IsForWorld && World.Lesson is null)
            return;

        _free = _clock.RealTime;
        _tutorial.TryInvokeTutorial(TutorialType.Basic);
    }

    private void HandleTutorial(object? sender, TutorialType type)
    {
        if (!Lessons.TryGetValue(type, out var lesson))
        {
            LoggingSystem.LogError($"No TutorialScreen found for {type}", LogChannel.Tutorial);
            _tutorial.BreakOff();
            return;
        }

        _running = type;
        foreach (var screen in lesson.Screens)
            _tutorial.ScreenRules.AllowScreen(screen);

        _others.DisableTutorialInterruptServices();
        _capitals.HideAllMarks();
        _cameras.GetCameraHandler<IWorldMapCameraDragHandler>()?.BlockUserInteractions(isBlockAll: true);

        // Who has left his world in the middle of a lesson finds both as they were.
        if (World.Lesson?.Type != type)
            World.Lesson = new LessonData { Type = type };

        _screen.StaysBright = lesson.OfferTitle is not null;
        _screen.Init(lesson.Name, lesson.ComposeStages(), World.Lesson.Step);
        _screen.Open();
    }

    private void NoteStep(int step) => World.Lesson?.Step = step;

    private void Complete()
    {
        _free = _clock.RealTime;
        World.Lesson = null;
        _others.EnableTutorialInterruptServices();
        _capitals.ShowAllMarks();
        _cameras.GetCameraHandler<IWorldMapCameraDragHandler>()?.EnableUserInteractions(isBlockAll: true);
        _tutorial.ScreenRules.ResetAllowedScreens();
        _tutorial.CompleteTutorial(_running);

        // Who knows such games wants no other lesson, either.
        if (_screen.IsRefused)
            foreach (var type in Lessons.Keys.Where(_tutorial.IsNeedToShowTutorial))
                _tutorial.CompleteTutorial(type);

        if (!_screen.IsLearned || Lessons[_running].Praise is not { } praise)
            return;

        _notifications.ShowNotification(praise, isHiddenAfterwards: true);
        _audio.PlaySound(SoundId.ACHIEVEMENT_SFX);
    }

    /// <param name="Name">The name of its text.</param>
    /// <param name="Needs">The one that comes before it.</param>
    /// <param name="Delay">Seconds after that one, or after the game began.</param>
    /// <param name="Screens">What may open in it.</param>
    /// <param name="Praise">What the player reads afterwards, if he doesn't read it in the last step.</param>
    /// <param name="OfferTitle">What he reads before, if the lesson doesn't begin by itself.</param>
    private sealed record Lesson(
        string Name,
        TutorialType Needs,
        double Delay,
        Func<IReadOnlyList<TutorialStage>> ComposeStages,
        IReadOnlyList<Type> Screens,
        string? Praise = null,
        string? OfferTitle = null,
        string? OfferAbout = null);

    private sealed record Offer(TutorialType Type, LessonOffer Card, IReadOnlyList<TutorialStage> Stages, double EndsAt);
}
