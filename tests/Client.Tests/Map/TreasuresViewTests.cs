using Client.Map;
using Client.Screens.Army;
using Client.Screens.Treasures;
using Client.Shell;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.Military.Treasures;
using Game.Military.Units;
using Game.World.Players;
using Game.World.Records;

namespace Client.Tests.Map;

/// <summary>A player of France looks for treasures.</summary>
public sealed class TreasuresViewTests : IDisposable
{
    private readonly Player _player = new(1600, 900);

    public TreasuresViewTests() => _player.StartWorld();

    private TreasureItem Treasure => Get<IOceanLootSpawnerHandler>().ActiveTreasures[0];
    private Button Mark => _player.Find<Button>(button => button.Name == "Treasure")!;

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_click_on_a_treasure_leads_to_a_submarine_or_sends_it_and_one_that_is_steered_there_opens_it()
    {
        ShowTreasure();
        _player.Click(Mark);
        _player.Wait(0.5);
        Assert.NotNull(_player.Find<CountryUpgradeArmyScreen>(screen => screen.IsOpen));
        Assert.Contains("Only a submarine can open the treasure. Build one here.", _player.Texts());
        Opening.CloseAll(_player);

        var me = Get<IWorldPlayersManager>().GetMyPlayerData();
        Get<IWorldArmyManager>().AddWorldMapArmyToPlayerCountryArmy(me.Key, me.BaseCountryKey, ArmyKeys.Submarine, 1);
        _player.Wait(0.5);
        ShowTreasure();
        _player.Click(Mark);
        var ship = Get<IWorldMapUnitsManager>().GetAllPlayerWorldUnits(me.Key).Single(unit => unit.ArmyKey == ArmyKeys.Submarine);
        Assert.Equal(Treasure.WorldPoint, ship.MoveTarget.GetVector2());

        Arrive(ship);
        var (balance, popUps) = (me.Balance, Get<IGameplayPopUpsManager>());
        _player.Click(_player.Find<Button>(button => button.Term == Terms.OpenTreasure)!);
        var popUp = Assert.IsType<SubmarineLootSlotsPopUp>(Assert.Single(popUps.AllOpenedPopUps));

        _player.Press(Key.Escape);
        _player.Wait(0.5);
        _player.Click(popUp.SpinButton);
        _player.Wait(5);
        _player.Press(Key.Escape);
        Assert.Same(popUp, Assert.Single(popUps.AllOpenedPopUps));

        // Ten seconds in all, but another click skips the rest.
        _player.Click(popUp.SpinButton);
        _player.Wait(1.5);
        var results = popUp.Machine.Results;
        _player.Press(Key.Escape);
        _player.Wait(0.1);
        Assert.Empty(popUps.AllOpenedPopUps);
        Assert.InRange(me.Balance - balance - (results[3].Value + results[4].Value) * results[5].Value, 0, 60);
        Assert.Null(me.OpenedTreasure);
    }

    /// <summary>The rest of its journey takes a minute or two.</summary>
    private void Arrive(PlayerWorldArmyUnitData ship)
    {
        Get<IWorldUnitsMovementManager>().StopMove(ship);
        ship.CurrentWorldMap2DPosition = new Vector2Simplified(Treasure.WorldPoint + new System.Numerics.Vector2(1.5f, 0));
        Get<IWorldUnitsMovementManager>().MoveTo(ship, Treasure.WorldPoint + new System.Numerics.Vector2(0.5f, 0));
        _player.Wait(3);
    }

    private void ShowTreasure()
    {
        _player.Find<GameMap>()!.Camera.FlyTo(Treasure.WorldPoint, 0, 0.3f);
        _player.Wait(1);
    }

    private T Get<T>() where T : class => _player.Program.Scenes.Active!.Container.Get<T>();
}
