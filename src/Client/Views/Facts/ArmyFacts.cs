using Foundation.Values;
using Game.Military.Armies;

namespace Client.Views.Facts;

/// <summary>What can be known about an army, also one made of the same army of several countries.</summary>
public static class ArmyFacts
{
    public static readonly Fact<IGameArmyData, string?> Name = new(
        "ArmyNameTextView", (world, army) => world.Texts.GetArmyName(army.Key) ?? army.Name);
    public static readonly Fact<IGameArmyData, Picture?> Icon = new("ArmyIconImageView", (_, army) => army.Icon);
    public static readonly Figure<IGameArmyData> Power = new(
        "ArmyCurrentPowerTextView", (_, army) => army.GetCurrentTotalPower(), Figures.Short, News.Armies);
    public static readonly Figure<IGameArmyData> Units = new(
        "ArmyCurrentCountUnitsTextView", (_, army) => army.GetCurrentTotalCountUnits(), Figures.Whole, News.Armies);
    public static readonly Figure<IGameArmyData> MostUnits = new(
        "ArmyMaxCountUnitsTextView", (_, army) => army.GetMaxCountUnits(), Figures.Whole, News.Armies);

    /// <summary>How full it is, from 0 to 1: for bars.</summary>
    public static readonly Figure<IGameArmyData> Fullness = new(
        "ArmyCountUnitsSliderView",
        (_, army) => army.GetMaxCountUnits() is > 0 and var most ? (double)army.GetCurrentTotalCountUnits() / most : 0,
        Figures.Percent,
        News.Armies);
}

/// <summary>What can be known about the units of one kind in an army.</summary>
public static class UnitFacts
{
    public static readonly Fact<IGameArmyUnitData, string?> Name = new(
        "ArmyUnitNameTextView", (world, unit) => world.Texts.GetArmyUnitName(unit.Key) ?? unit.Name);
    public static readonly Fact<IGameArmyUnitData, Picture?> Icon = new("ArmyUnitIconImageView", (_, unit) => unit.Icon);
    public static readonly Figure<IGameArmyUnitData> Count = new(
        "ArmyUnitCountTextView", (_, unit) => unit.CurrentCount, Figures.Whole, News.Armies);
    public static readonly Figure<IGameArmyUnitData> Power = new(
        "ArmyUnitPowerTextView", (_, unit) => unit.GetCurrentTotalPower(), Figures.Short, News.Armies);
}
