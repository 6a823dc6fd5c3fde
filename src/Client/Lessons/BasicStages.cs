using Client.Audio;
using Client.Hud;
using Client.Map;
using Client.Map.Input;
using Client.Map.Layers;
using Client.Map.Marks;
using Client.Screens.Army;
using Client.Screens.Buildings;
using Client.Screens.Country;
using Client.Screens.Influence;
using Client.Screens.War;
using Client.Screens.World;
using Client.Shell;
using Client.Views;
using Engine.Sound;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.Exploration;
using Game.Influence;
using Game.Military.War;
using Game.Progress.Tutorial;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Lessons;

/// <summary>What all this is for.</summary>
public sealed class HowToWinStage : TutorialStage
{
    public override string Term => Terms.LessonHowToWin;

    public override bool IsDone => false;

    public override bool HasSpecificSkipLogic => false;

    public override IEnumerable<Sight> Sights => [Signs.Land(Signs.Home, isQuiet: true)];

    /// <summary>The player may have clicked something while his country greeted him.</summary>
    public override void Show() => Signs.ClearMap();
}

/// <summary>A neighbour is waiting to be met.</summary>
public sealed partial class ExploreCountryStage : TutorialStage
{
    [Service] private ISelectTutorialAttackTargetTool _targets;
    [Service] private ITutorialArmyHelper _armies;
    [Service] private IWorldExploringCountriesManager _explorations;

    public override string Term => Terms.LessonClickNeighbour;

    public override IGameCountryData? Subject => _targets.GetCurrentTarget().Country;

    /// <summary>Also for whoever has sent his explorers there before he was asked.</summary>
    public override bool IsDone => Subject is null
        || _explorations.IsPlayerExploringCountryInProcessing(Subject.Key)
        || Signs.CardOf(Subject) is not null
        || Signs.ExploreOnSheet(Subject) is { ActiveInHierarchy: true };

    public override IEnumerable<Sight> Sights => [Signs.Land(Subject)];

    /// <summary>The player sees from the beginning how strong the country is that he will attack.</summary>
    public override void Show()
    {
        if (_targets.GetCountryTarget().Country is { CurrentOwnerKey: { } owner } target)
            _armies.PrepareCountryToTutorialWar(target.Key, owner);
    }
}

/// <summary>The explorers set out, and come back with a present.</summary>
public sealed partial class ExploringWaitingStage : TutorialStage
{
    [Service] private ISelectTutorialAttackTargetTool _targets;
    [Service] private IWorldExploringCountriesManager _explorations;
    [Service] private ITutorialService _tutorial;
    private bool _hasHeard;

    public override string Term =>
        Signs.OpenSheet is not null && Signs.ExploreOnSheet(Subject) is not { IsInteractable: true, ActiveInHierarchy: true }
            ? Terms.LessonCloseSheet
        : Report is not null ? Terms.LessonExplored
        : IsUnderWay ? Terms.LessonExplorersGone
        : Signs.OpenSheet is null && Signs.CardOf(Subject) is null ? Terms.LessonClickNeighbour
        : Terms.LessonExplore;

    public override IGameCountryData? Subject => _targets.GetCurrentTarget().Country;

    public override bool IsDone =>
        Subject is not { } target
            || (_hasHeard && _explorations.IsPlayerCountryExplored(target.Key) && Report is null && Signs.OpenSheet is null);

    public override IEnumerable<Sight> Sights
    {
        get
        {
            _hasHeard |= Report is not null;
            yield return Signs.ExploreOnSheet(Subject);
            yield return Signs.LeaveGameQuestion;
            yield return new Sight(
                Report?.AllBelow<Button>().FirstOrDefault(static button => button.Term == Terms.Close),
                Around: Report,
                Land: Signs.Land(Subject, isQuiet: true).Country);
            yield return Signs.OnCardOf(Subject, static card => card.ExploreButton);

            // Until they are back, their way is all there is to see.
            if (IsUnderWay)
                yield return new Sight(
                    Signs.OnFrame<CountriesExplorationPanel>(), IsQuiet: true, Land: Signs.Land(Subject, isQuiet: true).Country);
            else if (Subject is { } target && _explorations.IsPlayerCanExploringCountry(target.Key))
                yield return Signs.Land(target);
        }
    }

    /// <summary>As long as the way there and back takes at the slowest.</summary>
    public override double Patience => IsUnderWay ? 60 : base.Patience;

    private bool IsUnderWay => Subject is { } target && _explorations.IsPlayerExploringCountryInProcessing(target.Key);

    private Widget? Report => Signs.PopUp<ExploringCountryCompletedPopUp>();

    public override void Show()
    {
        // Who comes back to this step may have heard of it before he left.
        _hasHeard = Subject is { } target && _explorations.IsPlayerCountryExplored(target.Key);
        _tutorial.PopupRules.AllowPopup<ExploringCountryCompletedPopUp>();
    }

    public override void Hide()
    {
        _tutorial.PopupRules.DisallowPopup<ExploringCountryCompletedPopUp>();
        Signs.ClearMap();
    }
}

/// <summary>What the explorers have found out stands on the card of the country.</summary>
public sealed partial class MeetNeighbourStage : TutorialStage
{
    /// <summary>
    /// The map flies there first. If the card hasn't opened by then, the country itself is lit, so that the player can go on.
    /// </summary>
    private const double SecondsToOpenCard = 5;

    [Service] private ISelectTutorialAttackTargetTool _targets;
    [Service] private IWorldExploringCountriesManager _explorations;
    [Service] private CountryGuide _guide;
    [Service] private Clock _clock;
    private double _openBy;

    public override string Term => Terms.LessonMet;

    public override IGameCountryData? Subject => _targets.GetCurrentTarget().Country;

    /// <summary>Who has sent his explorers elsewhere hasn't learned anything yet.</summary>
    public override bool IsDone => Subject is not { } target || !_explorations.IsPlayerCountryExplored(target.Key);

    public override bool HasSpecificSkipLogic => false;

    public override IEnumerable<Sight> Sights =>
        [new Sight(Card, IsQuiet: true, Around: Card), _clock.RealTime > _openBy ? Signs.Land(Subject, isQuiet: true) : default];

    private Widget? Card => Signs.CardOf(Subject)?.Card;

    public override void Show()
    {
        _openBy = _clock.RealTime + SecondsToOpenCard;
        if (!IsDone)
            _guide.LeadTo(Subject!).Forget();
    }
}

/// <summary>The card also tells how a war would end. The player sees it from now on wherever he looks.</summary>
public sealed partial class ForecastStage : TutorialStage
{
    [Service] private ISelectTutorialAttackTargetTool _targets;

    public override string Term => Terms.LessonForecast;

    public override IGameCountryData? Subject => _targets.GetCurrentTarget().Country;

    public override bool IsDone => Forecast is null;

    public override bool NeedsStepBefore => true;

    public override bool HasSpecificSkipLogic => false;

    public override IEnumerable<Sight> Sights => [new Sight(Forecast, IsQuiet: true)];

    private Widget? Forecast => Signs.CardOf(Subject)?.ForecastRow is { ActiveInHierarchy: true } row ? row : null;

    public override void Hide() => Signs.ClearMap();
}

/// <summary>The player finds his own country.</summary>
public sealed class CountryMenuStage : TutorialStage
{
    public override string Term => Terms.LessonOpenHome;

    public override bool IsDone => Screens.IsScreenOpened<CountryMenuScreen>();

    public override IEnumerable<Sight> Sights => Signs.WaysTo(CountryTab.Overview);
}

/// <summary>The first factory.</summary>
public sealed class BuyProductionBuildingStage()
    : BuyStage<CountryProductionsScreen, ProductionBuildingsShop>(CountryTab.Production, Terms.Build)
{
    public override string Term => IsShopOpen || Signs.OpenSheet is null ? Terms.LessonBuild : Terms.LessonBuildTab;

    protected override int Count => Home?.Productions?.Buildings.Count(static factory => factory.IsBuilded) ?? 0;
}

/// <summary>What was built grows better.</summary>
public sealed class UpgradeProductionBuildingStage() : BuyStage<CountryProductionsScreen, ProductionBuildingsShop>(CountryTab.Production)
{
    public override string Term => Terms.LessonUpgrade;

    protected override int Count =>
        Home?.Productions?.Buildings.Sum(static factory => factory.GetAllUpgrades().Sum(static track => track?.CurrentUpgradeLevel ?? 0))
            ?? 0;
}

/// <summary>The first temple.</summary>
public sealed class BuyInfluenceBuildingStage() : BuyStage<CountryInfluenceScreen, InfluenceUpgradesShop>(CountryTab.Influence)
{
    public override string Term => Terms.LessonTemple;

    protected override int Count =>
        Home?.SpheresOfInfluence.Religions.Find(faith => faith.OwnerKey == Home.CurrentOwnerPlayerKey)?.GetAllUpgrades()
            .Sum(static track => track?.CurrentUpgradeLevel ?? 0) ?? 0;
}

/// <summary>The map can tell something else.</summary>
public sealed partial class ChangeMapLayerStage : TutorialStage
{
    [Service] private IWorldMapLayersManager _layers;
    [Service] private ISphereOfInfluenceRewards _gifts;

    public override string Term => Terms.LessonReligionMap;

    public override bool IsDone => _layers.CurrentShowWorldMapLayer == WorldMapLayer.Religions;

    public override bool ShowsMap => true;

    public override IEnumerable<Sight> Sights =>
        [Signs.OnFrame<WorldMapChangeLayerButton>(button => button.Layer == WorldMapLayer.Religions)];

    public override void Show()
    {
        _gifts.EnableRewardSpheresAlwaysAppear(SphereOfInfluenceType.Religion);
        Signs.ClearMap();
    }
}

/// <summary>New followers have left something on the map.</summary>
public sealed partial class CollectInfluenceRewardMarkStage : TutorialStage
{
    /// <summary>The player should see his faith grow, not wait for it.</summary>
    private const float SpreadMultiplier = 100;

    /// <summary>The map has just changed its colours: they are worth a look before anything is asked of the player.</summary>
    private const double SecondsToSeeFaiths = 4;

    private const float CapitalZoom = 0.05f;

    /// <summary>Followers are counted only now and then, and until then there is nothing to say.</summary>
    private const double LongestWait = 8;

    [Service] private IWorldMapViewsManager _map;
    [Service] private GameMap _ground;
    [Service] private ISphereOfInfluenceRewards _gifts;
    [Service] private IWorldSpheresOfInfluenceProviderManager _faiths;
    [Service] private IWorldCountriesManager _countries;
    [Service] private Clock _clock;
    private double _darkFrom;
    private float _speed;
    private bool _isTaken;

    public override string Term => Terms.LessonCollect;

    public override bool IsDone => _isTaken;

    public override bool NeedsStepBefore => true;

    public override bool ShowsMap => true;

    public override bool IsWatching => _clock.RealTime < _darkFrom + (Gift is null ? LongestWait : 0);

    public override Widget? Foretaste => Gift?.Content;

    /// <summary>Followers are counted only now and then.</summary>
    public override double Patience => 15;

    public override IEnumerable<Sight> Sights
    {
        get
        {
            if (Gift is { } gift)
                return [new Sight(gift.Content, Place: gift.Place)];

            // Nobody took the last one in time, or there is nobody left to be won.
            LetOneLeave();
            return [];
        }
    }

    private MapMark? Gift => _map.GetWorldMapView<WorldMapSpheresOfInfluencesRewardsView>()?.LastGift;

    private IWorldSphereOfInfluenceManager? Faith => _faiths.GetWorldSphereOfInfluenceManager(SphereOfInfluenceType.Religion);

    public override void Show()
    {
        _darkFrom = _clock.RealTime + SecondsToSeeFaiths;
        _isTaken = false;
        _gifts.OnRewardGone += Note;

        // From farther away nobody sees the few provinces in which a new faith begins.
        if (Signs.Land(Signs.Home).Country is { } land)
            _ground.Camera.FlyTo(land.CapitalPosition, MapCamera.CountryFlight, CapitalZoom).Forget();

        _speed = Faith?.SpreadSpeedMultiplier ?? 1;
        Faith?.SetSpreadSpeedMultiplier(_speed * SpreadMultiplier);

        LetOneLeave();
    }

    /// <summary>If everybody at home follows the player already, one stops to, so that a new follower can leave a gift.</summary>
    private void LetOneLeave()
    {
        if (Faith is { } faith
            && _countries.GetCountryData(Signs.Home?.Key) is { } home
            && faith.GetCountrySpheresOfInfluenceFreeFollowers(home.Key) == 0
            && faith.GetCountrySphereOfInfluenceByOwner(home, home.CurrentOwnerPlayerKey ?? "") is { } own)
            faith.SetCountrySphereOfInfluenceFollowers(home, own, own.CountFollowers - 1);
    }

    public override void Hide()
    {
        _gifts.OnRewardGone -= Note;
        Faith?.SetSpreadSpeedMultiplier(_speed);
        _gifts.DisableRewardSpheresAlwaysAppear();
    }

    /// <summary>One that nobody took in time is followed by the next.</summary>
    private void Note(GameSphereOfInfluenceWorldMapRewardData gift) => _isTaken |= !gift.TimeData.IsTimeOut();
}

/// <summary>The first soldiers.</summary>
public sealed class BuyArmyUnitStage() : BuyStage<CountryUpgradeArmyScreen, ArmyUnitsShop>(CountryTab.Army, Terms.Hire)
{
    public override string Term => Terms.LessonHire;

    protected override int Count => Home?.Armies.Armies.Sum(static army => army.Units.Sum(static unit => unit.TotalCount)) ?? 0;

    public override void Hide() => Signs.ClearMap();
}

/// <summary>The first war, from the attack until the player has seen how it ended.</summary>
public sealed partial class BattleEndedStage : TutorialStage
{
    [Service] private ISelectTutorialAttackTargetTool _targets;
    [Service] private ITutorialArmyHelper _armies;
    [Service] private IWorldWarManager _wars;
    [Service] private IWorldMapLayersManager _layers;
    [Service] private IWorldCountriesManager _countries;
    private bool _hasFought;

    public override string Term => Screens.IsScreenOpened<CountryPreWarScreen>() ? Terms.LessonTake : Terms.LessonAttack;

    public override IGameCountryData? Subject => _targets.GetCurrentTarget().Country;

    public override bool IsDone => !IsWatching && (_hasFought || Subject is null || Subject.CurrentOwnerKey == Signs.Home?.CurrentOwnerKey);

    public override bool IsWatching =>
        Screens.IsScreenOpened<CountryBattleScreen>()
            || Screens.IsScreenOpened<CountryWarWinBattleScreen>()
            || Screens.IsScreenOpened<CountryWarLoseBattleScreen>();

    public override IEnumerable<Sight> Sights =>
    [
        Screens.GetUIScreen<CountryPreWarScreen>() is { IsOpen: true } war ? new Sight(war.ColonizeButton, Around: war.Content) : default,
        Signs.AttackOnSheet(Subject),
        Signs.OnCardOf(Subject, static card => card.AttackButton),
        Signs.Land(Subject),
    ];

    public override void Show()
    {
        _hasFought = false;
        _wars.OnCompletedCountryBattle += Note;
        _layers.ShowWorldMapLayer(WorldMapLayer.Default);
        if (Subject is not { CurrentOwnerKey: { } owner } target)
            return;

        _armies.PrepareCountryToTutorialWar(target.Key, owner);

        // The target has to be explored. If the player has sent his explorers elsewhere, it is a present.
        if (Signs.Home?.CurrentOwnerKey is { } me)
            _countries.ExploreCountry(me, target.Key);
    }

    public override void Hide() => _wars.OnCompletedCountryBattle -= Note;

    private void Note(CountriesBattleResultData battle) =>
        _hasFought |= battle.AttackCountryBattleResult.MainCountry.Key == Signs.Home?.Key;
}

/// <summary>What was won belongs to the player now. Who has lost goes on without it.</summary>
public sealed partial class ColonizedCountryMenuScreenStage : TutorialStage
{
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;
    private bool _hasSeen;

    public override string Term => Signs.OpenSheet is null ? Terms.LessonOpenColony : Terms.LessonColony;

    public override IGameCountryData? Subject =>
        _countries.GetCountryGameData(_players.GetMyPlayerData().ColonizedCountriesKeys.LastOrDefault() ?? "");

    public override bool IsDone
    {
        get
        {
            _hasSeen |= Signs.OpenSheet is not null;
            return Subject is null || (_hasSeen && Signs.OpenSheet is null);
        }
    }

    public override IEnumerable<Sight> Sights =>
        [Signs.LeaveGameQuestion, Signs.OnCardOf(Subject, static card => card.VisitButton), Signs.Land(Subject)];
}

/// <summary>From here on the player goes his own way, and nobody disturbs him for a while.</summary>
public sealed partial class TutorialEndStage : TutorialStage
{
    private const float START_TRUCE_TIME = 180;

    [Service] private IAIAttackDelayProvider _attacks;
    [Service] private IWorldPlayersManager _players;
    [Service] private IAudioManager _audio;

    /// <summary>Who needed no lesson, or has lost his war, would laugh at praise.</summary>
    public override string Term => HasWon ? Terms.LessonWon : Terms.LessonEnd;

    public override string? Gap => Figures.Whole(Math.Floor(_attacks.StartTruceLeft / 60));

    public override bool IsDone => false;

    public override bool HasSpecificSkipLogic => false;

    /// <summary>His missions are what he can use the peace for. Without any, he looks at his country.</summary>
    public override IEnumerable<Sight> Sights =>
        [new Sight(Signs.OnFrame<CurrentPlayerGameQuestsPanelView>(), IsQuiet: true), Signs.Land(Signs.Home, isQuiet: true)];

    private bool HasWon => _players.GetMyPlayerData().ColonizedCountriesKeys.Count > 0;

    public override void Show()
    {
        Signs.ClearMap();
        _attacks.SetStartTruceTime(START_TRUCE_TIME);
        if (HasWon)
            _audio.PlaySound(SoundId.ACHIEVEMENT_SFX);
    }
}
