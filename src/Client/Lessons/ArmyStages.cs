using Client.Map;
using Client.Map.Finds;
using Client.Screens.Army;
using Client.Screens.Treasures;
using Client.Shell;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Military.Treasures;
using Game.Military.Units;
using Game.Progress.Tutorial;
using Game.World.Players;
using Game.World.Records;

namespace Client.Lessons;

/// <summary>A submarine, unless the player has one already.</summary>
public sealed class BuySubmarineStage() : BuyStage<CountryUpgradeArmyScreen, SelectedArmyWorldMapArmyShop>(CountryTab.Army, Terms.Build)
{
    public override string Term => Terms.LessonSubmarine;

    protected override int Count => Home?.Armies.GetCountryArmy(ArmyKeys.Submarine) is PlayerWorldMapArmyData army ? army.CurrentCount : 0;

    protected override IEnumerable<Sight> Ways => [WayToSubmarine];

    private Button? WayToSubmarine => Signs.OnFrame<Button>(static button => button.Name == ArmyKeys.Submarine);

    // Comes to the front, since a long column of letters and warnings would cover this button.
    public override void Show()
    {
        base.Show();
        Before = 0;
        (WayToSubmarine?.Parent as Widget)?.Order = 1;
    }

    public override void Hide()
    {
        (WayToSubmarine?.Parent as Widget)?.Order = 0;
        Signs.ClearMap();
    }
}

/// <summary>A treasure lies in the sea. A click sends the submarine there.</summary>
public sealed partial class ApproachTreasureStage : TutorialStage
{
    [Service] private IOceanLootSpawnerHandler _treasures;
    [Service] private IWorldMapViewsManager _map;
    [Service] private IWorldMapUnitsManager _units;
    [Service] private IWorldPlayersManager _players;

    public override string Term => Terms.LessonTreasure;

    public override bool IsDone => !HasSubmarine || _treasures.GetTutorialTreasure() is not { } treasure || treasure.IsSubmarineNear;

    /// <summary>The submarine is on its way there.</summary>
    public override bool IsWatching =>
        _treasures.GetTutorialTreasure() is { } treasure
            && Submarines.Any(unit => unit.MoveTarget == new Vector2Simplified(treasure.WorldPoint));

    /// <summary>Wherever it lies: the map flies there.</summary>
    public override IEnumerable<Sight> Sights =>
        _treasures.GetTutorialTreasure() is { } treasure && _map.GetWorldMapView<TreasuresView>()?.PlaceOf(treasure) is { } place
            ? [new Sight(place.Content, Place: place.Place)]
            : [];

    private bool HasSubmarine => Submarines.Any();

    private IEnumerable<PlayerWorldArmyUnitData> Submarines =>
        _units.GetAllPlayerWorldUnits(_players.GetMyPlayerData().Key).Where(static unit => unit.ArmyKey == ArmyKeys.Submarine);

    public override void Show()
    {
        if (HasSubmarine && (_treasures.GetTutorialTreasure() is not { } treasure || !_treasures.ActiveTreasures.Contains(treasure)))
            _treasures.SpawnOnTutorialPoint();
    }
}

/// <summary>The submarine is there.</summary>
public sealed partial class LootTreasureStage : TutorialStage
{
    [Service] private IOceanLootSpawnerHandler _treasures;
    [Service] private IWorldMapViewsManager _map;
    [Service] private ITutorialService _tutorial;

    public override string Term => Terms.LessonOpenTreasure;

    public override bool NeedsStepBefore => true;

    public override bool IsDone =>
        _treasures.GetTutorialTreasure() is not { IsSubmarineNear: true } treasure || !_treasures.ActiveTreasures.Contains(treasure);

    public override IEnumerable<Sight> Sights =>
        _treasures.GetTutorialTreasure() is { } treasure
            ? [new Sight(_map.GetWorldMapView<TreasuresView>()?.OpenButtonOf(treasure), Place: treasure.WorldPoint)]
            : [];

    public override void Show() => _tutorial.PopupRules.AllowPopup<SubmarineLootSlotsPopUp>();
}

/// <summary>The drums say what is in it.</summary>
public sealed partial class DiscoverCasinoStage : TutorialStage
{
    [Service] private IGameplayPopUpsManager _popUps;

    public override string Term => Terms.LessonTurnDrums;

    public override bool NeedsStepBefore => true;

    public override bool IsDone => Drums?.Machine.Results.Length > 0;

    public override IEnumerable<Sight> Sights => [new Sight(Drums?.SpinButton, Around: Signs.PopUp<SubmarineLootSlotsPopUp>())];

    private SubmarineLootSlotsPopUp? Drums => _popUps.AllOpenedPopUps.OfType<SubmarineLootSlotsPopUp>().FirstOrDefault();
}

/// <summary>The player watches the draw, and collects his treasure.</summary>
public sealed partial class ClaimCasinoStage : TutorialStage
{
    [Service] private IGameplayPopUpsManager _popUps;
    [Service] private ITutorialService _tutorial;

    public override string Term => Terms.LessonTakeTreasure;

    public override bool NeedsStepBefore => true;

    public override bool IsDone => Drums is null;

    public override bool IsWatching => Drums?.AnswerButton.Interactable == false;

    public override IEnumerable<Sight> Sights => [new Sight(Drums?.AnswerButton, Around: Signs.PopUp<SubmarineLootSlotsPopUp>())];

    private SubmarineLootSlotsPopUp? Drums => _popUps.AllOpenedPopUps.OfType<SubmarineLootSlotsPopUp>().FirstOrDefault();

    public override void Hide() => _tutorial.PopupRules.DisallowPopup<SubmarineLootSlotsPopUp>();
}
