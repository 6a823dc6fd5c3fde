using Foundation.Numbers;

namespace Game.Military.Armies;

/// <summary>An army whose objects stand on the map. Its units are missiles.</summary>
public interface IGameWorldMapArmyData : IGameArmyData
{
    /// <summary>How many of its objects stand on the map.</summary>
    int CurrentCount { get; }

    /// <summary>What one more object costs.</summary>
    float Price { get; }

    IReadOnlyList<TaggetFloatField> TaggetParameters { get; }
}
