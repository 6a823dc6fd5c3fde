using Foundation.Numbers;
using Game.Military.Armies;

namespace Game.Tests.Military;

public sealed class ArmyRecordsTests
{
    [Fact]
    public void An_army_knows_its_power_and_how_many_more_it_can_take()
    {
        var army = Army(maxCount: 10, Unit("a", power: 10, count: 5, available: 3), Unit("b", power: 20, count: 2, available: 2));

        Assert.Equal((90f, 70f, 300f), (army.GetCurrentTotalPower(), army.GetCurrentAvailablePower(), army.GetMaxPower()));
        Assert.Equal(5, army.GetAvailableUnitsCountToBuy());
        Assert.Equal(3, army.Units[0].GetMaxCountCanBuyed(money: 35));

        // Buying a negative number would pay money out: shops must check that there is no room.
        army.SetMaxCount(5);
        Assert.Equal(-2, army.Units[0].GetMaxCountCanBuyed(money: 35));

        // A unit that costs nothing is limited by the free room alone.
        army.SetMaxCount(10);
        army.Units[0].PricePerUnit = 0;
        Assert.Equal(3, army.Units[0].GetMaxCountCanBuyed(money: 0));
    }

    [Fact]
    public void A_copied_fleet_still_knows_how_many_missiles_fit_into_it()
    {
        var fleet = new GameWorldMapArmyData { Key = "submarine_army", MaxCount = 3, CurrentCount = 2 };
        fleet.AddUnit(new MissileGameArmyUnitData { Key = "missile", MaxCount = 20, CurrentCount = 12, OwnerArmy = fleet });

        var copy = Assert.IsType<GameWorldMapArmyData>(GameArmyData.Clone(fleet));

        Assert.Equal((20, 2, 12), (copy.GetMaxCountUnits(), copy.CurrentCount, copy.Units[0].CurrentCount));
        Assert.Equal(8, Assert.IsType<MissileGameArmyUnitData>(copy.Units[0]).GetMaxCountCanBuyed());
        Assert.Same(copy, copy.Units[0].OwnerArmy);
    }

    [Fact]
    public void The_armies_of_several_countries_are_shown_as_one()
    {
        var home = Army(maxCount: 10, Unit("tank", power: 10, count: 5, available: 4, price: 100, level: 3));
        var colony = Army(
            maxCount: 6,
            Unit("tank", power: 12, count: 3, available: 3, price: 150, level: 4),
            Unit("truck", power: 1, count: 1, available: 1));
        var all = new MergetGameArmyData(home);
        all.Merge(colony);
        all.Merge(new GameAbstractArmyData { Key = "drones_army" });

        Assert.Equal(["tank", "truck"], all.Units.Select(unit => unit.Key));
        var tanks = all.Units[0];
        Assert.Equal((8, 7, 125f, 3), (tanks.CurrentCount, tanks.AvailableCount, tanks.PricePerUnit, tanks.UpgradeLevel));
        Assert.Equal((22f, 86f, 76f), (tanks.PowerPerUnit.Value, tanks.GetCurrentTotalPower(), tanks.GetCurrentAvailablePower()));
        Assert.Equal((87f, 10), (all.GetCurrentTotalPower(), all.GetMaxCountUnits()));
    }

    private static GameAbstractArmyData Army(int maxCount, params GameArmyUnitData[] units)
    {
        var army = new GameAbstractArmyData { Key = "soldiers_army", MaxCount = maxCount };
        foreach (var unit in units)
        {
            unit.OwnerArmy = army;
            army.AddUnit(unit);
        }

        return army;
    }

    private static GameArmyUnitData Unit(string key, float power, int count, int available, float price = 10, int level = 0) => new()
    {
        Key = key,
        PowerPerUnit = new TaggedAdvencedFloat(power, addModificatorOnceOnly: true),
        CurrentCount = count,
        AvailableCount = available,
        PricePerUnit = price,
        UpgradeLevel = level,
    };
}
