using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Game.Economy.Shops;
using Game.Military.Armies;

namespace Client.Screens.Army;

/// <summary>Makes those stronger of whom the player has most. All his countries get it.</summary>
public sealed class BestUnitsButton : BestBuyButton
{
    /// <summary>Of the power of all armies.</summary>
    private const double FeltPart = 0.01;

    protected override News OldAfter => News.Armies | News.Owners;

    /// <summary>The next level of each kind of unit, with the power that it adds.</summary>
    public static IEnumerable<Wish> NextLevels(WorldSources world) =>
        from army in world.Armies.GetPlayerTotalAllArmiesMergeData(world.Me)
        where army.ArmyType < ArmyType.RocketSystem
        from unit in army.Units
        let next = world.Armies.GetArmyUnitUpgradeLevelData(unit.Key, unit.UpgradeLevel + 1)
        where next != null
        select new Wish(new ArmyUnitUpgradeShopItemData(world.Me.BaseCountryKey, army.Key, unit.Key), next.AddPower * unit.CurrentCount);

    /// <summary>How much more power the player notices in his wars.</summary>
    public static double LeastFelt(WorldSources world) => FeltPart * (PlayerFacts.ArmyPower.Read(world, world.Me) ?? 0);

    /// <summary>+1.2k power</summary>
    public static string WriteGain(WorldSources world, double gain) => "+" + world.Say(Terms.CountOfPower, Figures.Power(gain));

    protected override IEnumerable<Wish> FindWishes() => NextLevels(World);

    protected override string WriteGain(double gain) => WriteGain(World, gain);
}
