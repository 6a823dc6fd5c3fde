using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.World.Records;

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

    internal GameWorldMapArmyData(PlayerCountryData country, PlayerWorldMapArmyData army, IWorldMapArmyInfo info, ArmyRules rules)
        : base(country, army, info, rules)
    {
        Price = info.Price;
        TaggetParameters = info.TaggetParameters;
    }

    public int CurrentCount
    {
        get => ((PlayerWorldMapArmyData)Army).CurrentCount;
        init => ((PlayerWorldMapArmyData)Army).CurrentCount = value;
    }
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

    internal MissileGameArmyUnitData(GameArmyData army, PlayerArmyUnitData unit, IWorldArmyMissileUnitInfo info) : base(army, unit, info) =>
        MaxCount = info.MaxCount;

    public int MaxCount { get; set; }

    public int GetMaxCountCanBuyed() => MaxCount - CurrentCount;
}

/// <summary>Numbers that only armies on the map have, before any modifier.</summary>
public interface IWorldArmiesAdvencedParametersProvider
{
    /// <returns>None for an army that never strikes from the map.</returns>
    TaggetFloatField? GetArmyAttackRadiusParameter(string armyKey);

    TaggetFloatField? GetArmyMovementSpeedParameter(string armyKey);
}

/// <inheritdoc cref="IWorldArmiesAdvencedParametersProvider"/>
public sealed partial class WorldArmiesAdvencedParametersProvider : IWorldArmiesAdvencedParametersProvider
{
    [Service] private IArmiesDataManager _armiesData;

    public TaggetFloatField? GetArmyAttackRadiusParameter(string armyKey) => Find(armyKey, TagSets.AttackRadiusParameter);

    public TaggetFloatField? GetArmyMovementSpeedParameter(string armyKey) => Find(armyKey, TagSets.MovementSpeedParameter);

    private TaggetFloatField? Find(string armyKey, IReadOnlyList<string> tags) =>
        (_armiesData.GetArmyInfo(armyKey) as IWorldMapArmyInfo)?.TaggetParameters.FirstOrDefault(parameter => parameter.EqualsTags(tags));
}
