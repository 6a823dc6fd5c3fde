using System.Numerics;
using Client.Map;
using Client.Map.Units;
using Driver;
using Engine.Objects;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.Military.Units;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Toolbox.Data;
using Toolbox.Input.Detectors;
using Toolbox.Input.Hits;
using Worlds;

namespace Toolbox.Tests.Input;

public sealed class UnitDetectorsTests : IDisposable
{
    private const string France = "france_country";
    private const string Britain = "united_kingdom_country";

    private readonly Player _player = new(1600, 900);
    private readonly List<string> _seen = [];

    [Fact]
    public void A_unit_tells_what_it_does_and_what_the_pointer_does_to_it_and_obeys_what_hits_it()
    {
        _player.StartWorld();
        var (armies, movement, attacks) = (Get<IWorldArmyManager>(), Get<IWorldUnitsMovementManager>(), Get<IWorldUnitsAttackManager>());
        var me = Get<IWorldPlayersManager>().GetMyPlayerData().Key;
        armies.AddWorldMapArmyToPlayerCountryArmy(me, France, ArmyKeys.Submarine, 1);
        armies.AddArmyUnitsToPlayerCountryArmy(me, France, ArmyKeys.Submarine, "torpedo_missile_unit", 6);
        Get<IWorldCountriesManager>().ExploreCountry(me, Britain);
        var ship = Get<IWorldMapUnitsManager>().GetAllPlayerWorldUnits(me).Single();
        var (map, place) = (_player.Find<GameMap>()!, ship.CurrentWorldMap2DPosition.GetVector2());
        map.Camera.FlyTo(place, 0, 0.12f);
        _player.Wait(1);

        var mark = _player.FindAll<MapUnitMark>().Single(mark => mark.Unit == ship).Content!;
        var left = new EnableSceneObjectDetector { Enabled = false };
        (string Name, BaseDetector Detector)[] detectors =
        [
            ("sails", new WorldMapUnitStartedMoveDetector { Unit = ship }),
            ("rests", new WorldMapUnitFinishedMoveDetector { Unit = ship }),
            ("selected", new SelectedWorldMapUnitDetector { Unit = ship }),
            ("let go", new UnselectedWorldMapUnitDetector { Unit = ship }),
            ("fires", new WorldMapUnitStartedAttackDetecor { Unit = ship }),
            ("has fired", new WorldMapUnitFinishedAttackDetecor { Unit = ship }),
            ("aims no longer", new WorldMapUnitCanceledAttackDetecor { Unit = ship }),
            ("empty", new WorldMapUnitCountMissilesDetector { Unit = ship, TargetCount = 1, IsTargetLess = true, IsEnabled = true }),
            ("entered", new WorldMapUniOnPointerEnterDetector { Unit = ship, IsDetectOnlyMyUnit = true }),
            ("left", new WorldMapObjectAnimatorOnPointerExitDetector()),
            ("pressed", new WorldMapObjectAnimatorOnPointerDownDetector()),
            ("over", new WorldMapUnitMouseOverDetector { DisableDetector = left }),
            ("over no longer", left),
        ];
        foreach (var (name, detector) in detectors)
            Watch(name, mark, detector);

        var select = Hit(new SelectedWorldMapUnitHitable { Unit = ship });
        var letGo = Hit(new UnselectedWorldMapUnitHitable { Unit = ship });
        var stop = Hit(new WorldMapUnitStopMoveHitable { Unit = ship });
        var dontAim = Hit(new WorldMapUnitCancelAttackHitable { Unit = ship });
        var atlantic = place - new Vector2(14, 3);

        Expect("entered, over", () => _player.MoveTo(mark));
        Expect("pressed, selected", () => _player.Click());
        Expect("left, over no longer", () => _player.MoveTo(Vector2.One));
        Expect("let go", letGo);
        Expect("", Hit(new SelectableWorldMapUnitChangeCanSelectedModeHitable { Unit = ship }) + select);
        Expect("selected", Hit(new SelectableWorldMapUnitChangeCanSelectedModeHitable { Unit = ship, TargetState = true }) + select);
        Expect("sails, rests", (() => movement.MoveTo(ship, atlantic)) + stop);
        Expect("", Hit(new WorldMapUnitSetCanMovingStateHitable { Unit = ship }) + (() => movement.MoveTo(ship, atlantic)));
        Expect("aims no longer", attacks.StartAttack + dontAim);
        Expect("fires, empty", () =>
        {
            attacks.StartAttack();
            attacks.Strike(Get<IWorldCountriesManager>().GetCountryGameData(Britain)!, map.World.FindByKey(Britain)!.Center);
        });
        _player.Until(() => _seen.Contains("has fired"));

        Action Hit(BaseHitable hitable)
        {
            mark.Add(hitable);
            return () => hitable.Hit();
        }
    }

    [Fact]
    public void Detectors_of_armies_know_who_got_how_many_soldiers_and_who_trained_them()
    {
        var armies = StandIn.For<IWorldArmyManager>();
        var (me, other) = (new PlayerData { Key = "me" }, new PlayerData { Key = "other" });
        var players = StandIn.For<IWorldPlayersManager>((nameof(IWorldPlayersManager.GetMyPlayerData), _ => me));
        _player.Program.Services.Add(armies).As<IWorldArmyManager>();
        _player.Program.Services.Add(players).As<IWorldPlayersManager>();
        var place = new SceneObject();
        Watch("soldiers", place, new WorldMyPlayerAddedArmyUnitsDetector());
        Watch("tanks", place, new WorldMyPlayerAddedUpgradedArmyUnitWithIdDetector { GuidAsset = new ArmyKeyGuidAsset("tanks") });
        Watch("training", place, new WorldMyPlayerUpgradedArmyUnitLevelDetector());
        _player.Show(place);
        var (country, unit) = (new PlayerCountryData(), new PlayerArmyUnitData());

        Expect("soldiers, tanks", () => Add(me, "tanks", 3));
        Expect("soldiers", () => Add(me, "drones", 3));
        Expect("", () => Add(me, "tanks", 0));
        Expect("", () => Add(other, "tanks", 3));
        Expect("tanks, training", () => Train(me));
        Expect("training", () => Train(other));
        place.Active = false;
        Expect("", () => Train(me));

        void Add(PlayerData player, string army, int count) => StandIn.Raise(
            armies, nameof(armies.OnAddedArmyUnitsToPlayerCountryArmy), player, country, Army(army), unit, count);

        void Train(PlayerData player) => StandIn.Raise(
            armies, nameof(armies.OnUpgradedLevelPlayerCountryArmyUnit), player, country, Army("tanks"), unit);

        PlayerAbstractArmyData Army(string key) => new() { Key = key };
    }

    public void Dispose() => _player.Dispose();

    private T Get<T>() where T : class => _player.Program.Scenes.Active!.Container.Get<T>();

    private void Watch(string name, SceneObject place, BaseDetector detector)
    {
        detector.OnDetected += _ => _seen.Add(name);
        place.Add(detector);
    }

    private void Expect(string detected, Action act)
    {
        _seen.Clear();
        act();
        _player.Wait(0.1);
        Assert.Equal(detected, string.Join(", ", _seen));
    }
}
