using Foundation.Values;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Military.Armies;

/// <summary>An army of the catalogue.</summary>
public interface IArmyInfo : IBaseArmyData
{
    /// <summary>How many units fit into it before anything raises it.</summary>
    int MaxUnitsCount { get; }

    IReadOnlyList<IArmyUnitInfo> Units { get; }
    IReadOnlyList<IUpgradeData> Upgrades { get; }

    IUpgradeData? GetCountryArmyUpgrade(string upgradeKey);
}

/// <inheritdoc cref="IArmyInfo"/>
public abstract class ArmyInfo : IArmyInfo
{
    public string Key { get; set; } = "";
    public ArmyType ArmyType { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public int MaxUnitsCount { get; set; }
    public List<ArmyUnitInfo> Units { get; set; } = [];
    public List<UpgradeData> Upgrades { get; set; } = [];

    IReadOnlyList<IArmyUnitInfo> IArmyInfo.Units => Units;
    IReadOnlyList<IUpgradeData> IArmyInfo.Upgrades => Upgrades;

    /// <summary>Whether nothing pays the player for buying it, and no unit weakens its army.</summary>
    public virtual bool HasSoundNumbers() =>
        Upgrades.TrueForAll(upgrade => upgrade.HasSoundPrices())
        && Units.TrueForAll(unit => unit is { PricePerUnit: >= 0, PowerPerUnit: >= 0 } && unit.UpgradeLevels.TrueForAll(level => level.Price >= 0));

    public IUpgradeData? GetCountryArmyUpgrade(string upgradeKey)
    {
        foreach (var upgrade in Upgrades)
            if (upgrade.Key == upgradeKey)
                return upgrade;

        return null;
    }
}

/// <summary>An army that fights in numbers and is never seen on the map.</summary>
public interface IAbstractArmyInfo : IArmyInfo;

/// <inheritdoc cref="IAbstractArmyInfo"/>
public sealed class AbstractArmyInfo : ArmyInfo, IAbstractArmyInfo;
