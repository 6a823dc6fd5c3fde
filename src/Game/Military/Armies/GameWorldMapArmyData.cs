using Foundation.Numbers;

namespace Game.Military.Armies;

/// <inheritdoc cref="IGameWorldMapArmyData"/>
public sealed class GameWorldMapArmyData : GameArmyData, IGameWorldMapArmyData
{
    public GameWorldMapArmyData() { }

    public GameWorldMapArmyData(GameWorldMapArmyData source) : base(source)
    {
        CurrentCount = source.CurrentCount;
        Price = source.Price;
        TaggetParameters = source.TaggetParameters;
    }

    public int CurrentCount { get; set; }
    public float Price { get; set; }
    public IReadOnlyList<TaggetFloatField> TaggetParameters { get; set; } = [];

    /// <summary>How many missiles fit into the store. <see cref="GameArmyData.MaxCount"/> counts the objects that fire them.</summary>
    public override int GetMaxCountUnits() => Units is [MissileGameArmyUnitData missiles, ..] ? missiles.MaxCount : 0;
}
