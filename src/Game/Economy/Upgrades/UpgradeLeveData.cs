using Game.World.Effects;

namespace Game.Economy.Upgrades;

/// <inheritdoc cref="IUpgradeLeveData"/>
public sealed class UpgradeLeveData : IUpgradeLeveData
{
    public UpgradeLeveData() { }

    public UpgradeLeveData(IUpgradeLeveData source)
    {
        Key = source.Key;
        Name = source.Name;
        Level = source.Level;
        Price = source.Price;
        Value = source.Value;
        Effects = [.. source.Effects];
        Description = source.Description;
    }

    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public int Level { get; set; }
    public float Price { get; set; }
    public float Value { get; set; }
    public List<IEffectData> Effects { get; set; } = [];
    public string Description { get; set; } = "";

    IReadOnlyList<IEffectData> IUpgradeLeveData.Effects => Effects;
}
