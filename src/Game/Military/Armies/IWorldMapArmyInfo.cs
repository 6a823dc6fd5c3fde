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
