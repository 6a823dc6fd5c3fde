using System.Numerics;
using Client.Map;
using Client.Map.Units;
using Client.Shell;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Services;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Military.Units;
using Game.World.Records;
using Geography;

namespace Client.Hud;

/// <summary>
/// The ways to the player's units on the map, in the lower right corner: each click finds the next one of its kind and selects it, those
/// with the most missiles first. Without units, it leads to where they are built. Last comes the way to a nuclear strike.
/// </summary>
public sealed partial class UnitButtons : Component
{
    /// <summary>Seconds that the camera flies.</summary>
    private const float Flight = 1;

    /// <summary>The nearest zoom for flights to a unit, as a share of the map's height.</summary>
    private const float Zoom = 0.12f;

    /// <summary>How much of the map is shown around a unit, as a multiple of its reach: the circle keeps clear of the frame.</summary>
    private const float RoomForReach = 2.8f;

    [Service] private IWorldMapUnitsManager _units;
    [Service] private IWorldUnitsSelectorManager _selection;
    [Service] private ShipAttackSystem _strikes;
    [Service] private IWorldMapViewsManager _map;
    [Service] private IGameplayScreensManager _screens;
    [Service] private WorldSources _world;

    public static Widget Compose() => new Row
    {
        Anchors = Anchors.BottomRight,
        Offset = new Vector2(-24, 96),
        Gap = 12,
        Components = [new UnitButtons()],
    };

    protected override void WhenCreated()
    {
        foreach (var armyKey in (string[])[ArmyKeys.Submarine, ArmyKeys.AirDefence, ArmyKeys.RocketSystem])
        {
            if (_world.Units.GetArmyInfo(armyKey) is not { } army)
                continue;

            var button = new Button
            {
                Name = armyKey,
                Icon = army.Icon,
                Look = ButtonLook.Tile,
                Components = [new TextTooltip { Text = _world.Texts.GetArmyName(armyKey) ?? army.Name }],
            };
            button.OnClick += () => ShowNext(armyKey);
            Owner.Add(button);
        }

        var strike = new Button
        {
            Icon = new Picture("icons/radioactive"),
            Look = ButtonLook.Tile,
            Components = [new TextTooltip { Term = Terms.NuclearStrike }],
        };
        strike.OnClick += _screens.ShowNuclearWelcomeScreen;
        Owner.Add(strike);
    }

    private PlayerWorldArmyUnitData[] Find(string armyKey) =>
        [.. _units.GetAllPlayerWorldUnits(_world.Me.Key).Where(unit => unit.ArmyKey == armyKey)];

    private void ShowNext(string armyKey)
    {
        PlayerWorldArmyUnitData[] units = [.. Find(armyKey).OrderByDescending(_strikes.GetCurrentCountMissiles)];
        if (units.Length > 0)
            Show(units[(Array.IndexOf(units, _selection.GetFirsSelectedUnit()) + 1) % units.Length]);
        else if (_world.Countries.GetMyCountryGameData() is { } home)
            _screens.ShowCountryArmyScreen(home, armyKey);
    }

    private void Show(PlayerWorldArmyUnitData unit)
    {
        // Rocket systems never move, so the view shows their whole reach.
        var zoom = unit.ArmyKey == ArmyKeys.Submarine
            ? Zoom
            : Math.Max(Zoom, RoomForReach * _strikes.GetCurrentRadiusAttack(unit) / MapProjection.Frame.Height);
        _map.FlyTo(unit.CurrentWorldMap2DPosition.GetVector2(), Flight, zoom);
        _selection.SelectUnit(unit);
    }
}
