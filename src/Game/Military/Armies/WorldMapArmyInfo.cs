using Foundation.Numbers;

namespace Game.Military.Armies;

/// <summary>An army whose objects stand on the map and fire missiles.</summary>
public interface IWorldMapArmyInfo : IArmyInfo
{
    /// <summary>How many of its objects a country can have on the map.</summary>
    int MaxCount { get; }

    /// <summary>What one more object costs.</summary>
    float Price { get; }

    /// <summary>Numbers of its own, such as how far it strikes.</summary>
    IReadOnlyList<TaggetFloatField> TaggetParameters { get; }
}

/// <inheritdoc cref="IWorldMapArmyInfo"/>
public sealed class WorldMapArmyInfo : ArmyInfo, IWorldMapArmyInfo
{
    public int MaxCount { get; set; }
    public float Price { get; set; }
    public List<TaggetFloatField> TaggetParameters { get; set; } = [];

    IReadOnlyList<TaggetFloatField> IWorldMapArmyInfo.TaggetParameters => TaggetParameters;

    public override bool HasSoundNumbers() => Price >= 0 && base.HasSoundNumbers();
}

/// <summary>A missile, of which only so many can be in stock.</summary>
public interface IWorldArmyMissileUnitInfo : IArmyUnitInfo
{
    int MaxCount { get; set; }
}

/// <inheritdoc cref="IWorldArmyMissileUnitInfo"/>
public sealed class WorldArmyMissileUnitInfo : ArmyUnitInfo, IWorldArmyMissileUnitInfo
{
    public int MaxCount { get; set; }
}
