using Game.World.Effects;

namespace Game.Economy.Upgrades;

/// <summary>One level of something that is raised step by step.</summary>
public interface IUpgradeLeveData
{
    string Key { get; }
    string Name { get; }
    int Level { get; }

    /// <summary>What it costs to reach the level.</summary>
    float Price { get; set; }

    /// <summary>What the level gives; the track says what it means.</summary>
    float Value { get; }

    IReadOnlyList<IEffectData> Effects { get; }
    string Description { get; }
}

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
