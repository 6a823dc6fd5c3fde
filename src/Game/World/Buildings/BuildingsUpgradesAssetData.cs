using Foundation.Identifiers;

namespace Game.World.Buildings;

/// <summary>Names the upgrades of a building in a collection of data.</summary>
public sealed class BuildingsUpgradesAssetData(string key) : BaseAssetData
{
    public override string Key => key;
}
