using Foundation.Numbers;
using Game.World.Records;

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

/// <inheritdoc cref="IGameWorldMapArmyData"/>
public sealed class GameWorldMapArmyData : GameArmyData, IGameWorldMapArmyData
{
    public GameWorldMapArmyData() : base(new PlayerWorldMapArmyData()) { }

    public GameWorldMapArmyData(GameWorldMapArmyData source) : base(source)
    {
        Price = source.Price;
        TaggetParameters = source.TaggetParameters;
    }

    internal GameWorldMapArmyData(PlayerCountryData country, PlayerWorldMapArmyData army, IWorldMapArmyInfo info, ArmyRules rules)
        : base(country, army, info, rules)
    {
        Price = info.Price;
        TaggetParameters = info.TaggetParameters;
    }

    public int CurrentCount { get => ((PlayerWorldMapArmyData)Army).CurrentCount; init => ((PlayerWorldMapArmyData)Army).CurrentCount = value; }
    public float Price { get; set; }
    public IReadOnlyList<TaggetFloatField> TaggetParameters { get; set; } = [];

    /// <summary>How many missiles fit into the store. <see cref="GameArmyData.MaxCount"/> counts the objects that fire them.</summary>
    public override int GetMaxCountUnits() => Units is [MissileGameArmyUnitData missiles, ..] ? missiles.MaxCount : 0;
}

/// <summary>Missiles in stock.</summary>
public interface IMissileGameArmyUnitData : IGameArmyUnitData
{
    int MaxCount { get; }

    int GetMaxCountCanBuyed();
}

/// <inheritdoc cref="IMissileGameArmyUnitData"/>
public sealed class MissileGameArmyUnitData : GameArmyUnitData, IMissileGameArmyUnitData
{
    public MissileGameArmyUnitData() { }

    public MissileGameArmyUnitData(IMissileGameArmyUnitData source) : base(source) => MaxCount = source.MaxCount;

    internal MissileGameArmyUnitData(GameArmyData army, PlayerArmyUnitData unit, IWorldArmyMissileUnitInfo info) : base(army, unit, info) => MaxCount = info.MaxCount;

    public int MaxCount { get; set; }

    public int GetMaxCountCanBuyed() => MaxCount - CurrentCount;

    internal override GameArmyUnitData Copy() => new MissileGameArmyUnitData(this);
}
