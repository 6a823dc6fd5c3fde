using System.Numerics;
using Client.Map.Input;
using Client.Shell;
using Engine.Input;
using Foundation.Services;
using Foundation.Time;
using Game.Military.Units;
using Game.World.Players;
using Game.World.Records;

namespace Client.Map.Units;

/// <summary>The unit on the map that the player has selected: clicks on the sea tell it where to go.</summary>
public interface IWorldUnitsSelectorManager
{
    /// <summary>Null when a unit was deselected.</summary>
    event Action<PlayerWorldArmyUnitData?>? OnSelectedUnit;

    PlayerWorldArmyUnitData? GetFirsSelectedUnit();

    /// <summary>Selects one of the player's own units, in place of the last one.</summary>
    void SelectUnit(PlayerWorldArmyUnitData unit);

    /// <summary>Whether this unit can be selected from now on. It stays selected if it is.</summary>
    void SetIsCanSelected(PlayerWorldArmyUnitData unit, bool state);

    void UnselectAllUnits();
}

/// <inheritdoc cref="IWorldUnitsSelectorManager"/>
public sealed partial class WorldUnitsSelectorManager : BaseWorldMapView, IWorldUnitsSelectorManager
{
    /// <summary>The cursor with the highest priority is shown.</summary>
    private const int CursorPriority = 4;

    /// <summary>Real seconds: the click that selects a unit from a screen also counts as a click on that screen, a moment later.</summary>
    private const double SecondsOfOneClick = 0.1;

    private readonly HashSet<PlayerWorldArmyUnitData> _locked = [];

    [Service] private IWorldMapUnitsManager _units;
    [Service] private IWorldUnitsMovementManager _movement;
    [Service] private IWorldUnitsAttackManager _attack;
    [Service] private IWorldPlayersManager _players;
    [Service] private IGameKeyboardManager _keyboard;
    [Service] private IMouseDetectUIInteractableElementsHandler _controls;
    [Service] private IMouseCursorManager _cursors;
    [Service] private IGameplayScreensManager _screens;
    [Service] private OpeningQueue _queue;
    [Service] private Clock _clock;
    private PlayerWorldArmyUnitData? _selected;
    private double _selectedAt;
    private bool _isOverSea;

    public event Action<PlayerWorldArmyUnitData?>? OnSelectedUnit;

    public PlayerWorldArmyUnitData? GetFirsSelectedUnit() => _selected;

    public void SelectUnit(PlayerWorldArmyUnitData unit)
    {
        if (unit.PlayerOwner != _players.GetMyPlayerData().Key || _locked.Contains(unit))
            return;

        _selectedAt = _clock.RealTime;
        if (unit == _selected)
            return;

        UnselectAllUnits();
        (_selected, _isOverSea) = (unit, false);
        _keyboard.AddEscAction(GoBack, removeAutomatically: false);
        OnSelectedUnit?.Invoke(unit);
    }

    public void SetIsCanSelected(PlayerWorldArmyUnitData unit, bool state)
    {
        if (state)
            _locked.Remove(unit);
        else
            _locked.Add(unit);
    }

    public void UnselectAllUnits()
    {
        if (_selected is null)
            return;

        _selected = null;
        _keyboard.RemoveEscAction(GoBack);
        _cursors.ResetMouseCursorTexture(this);
        OnSelectedUnit?.Invoke(null);
    }

    protected override void WhenCreated()
    {
        WorldMap.Pointer.OnMapClick += Order;
        WorldMap.Pointer.OnPointerMove += Look;
        _controls.OnMouseClickedOverInteractableUI += LetGo;
        _units.OnDestroyedWorldMapUnit += Forget;
    }

    protected override void EachFrame()
    {
        if (_selected is not { } unit)
            return;

        // The cursor says what a click will do.
        if (_isOverSea && WorldMap.Pointer.IsOnMap && !_attack.IsWorldUnitStartAttack && _movement.IsCanMoving(unit))
            _cursors.SetMovementCursor(this, CursorPriority);
        else
            _cursors.ResetMouseCursorTexture(this);
    }

    protected override void WhenDestroyed()
    {
        WorldMap.Pointer.OnMapClick -= Order;
        WorldMap.Pointer.OnPointerMove -= Look;
        _controls.OnMouseClickedOverInteractableUI -= LetGo;
        _units.OnDestroyedWorldMapUnit -= Forget;
        _keyboard.RemoveEscAction(GoBack);
    }

    private void Look(Vector2 place) => _isOverSea = _selected is not null && WorldMap.World.IsSea(place);

    private void Order(Vector2 place, PointerButton button)
    {
        if (_selected is not { } unit || _attack.IsWorldUnitStartAttack || !_movement.IsCanMoving(unit))
            return;

        if (WorldMap.World.IsWater(place))
            _movement.MoveTo(unit, place);
        else if (button == PointerButton.Left)
            UnselectAllUnits();
    }

    /// <summary>While the player watches a strike, he doesn't see what is selected: the menu opens, as if there were nothing.</summary>
    private void GoBack()
    {
        if (_queue.IsShowRunning)
            _screens.ShowMenuScreen().Forget();
        else
            UnselectAllUnits();
    }

    /// <summary>Opening a screen clears the selection, unless that screen has just made it. The menu during a strike doesn't.</summary>
    private void LetGo()
    {
        if (!_queue.IsShowRunning && _clock.RealTime - _selectedAt > SecondsOfOneClick)
            UnselectAllUnits();
    }

    private void Forget(PlayerWorldArmyUnitData unit)
    {
        if (unit == _selected)
            UnselectAllUnits();
    }
}
