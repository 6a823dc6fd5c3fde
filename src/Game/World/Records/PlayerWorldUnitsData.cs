using Foundation.Values;
using Game.Military.Units;

namespace Game.World.Records;

/// <summary>The units that a player has on the map.</summary>
public sealed class PlayerWorldUnitsData : ISavedRecord<PlayerWorldUnitsData>
{
    public List<PlayerWorldUnitData> AllWorldUnits { get; set; } = [];

    public List<PlayerWorldArmyUnitData> GetAllPlayerArmiesWorldUnits() => [.. AllWorldUnits.OfType<PlayerWorldArmyUnitData>()];

    public List<PlayerWorldArmyUnitData> GetAllCountryArmiesWorldUnits(string countryKey) =>
        GetAllPlayerArmiesWorldUnits().FindAll(unit => unit.CountryKey == countryKey);

    public List<PlayerWorldArmyUnitData> GetAllCountryTargetArmyWorldUnits(string countryKey, string armyKey) =>
        GetAllPlayerArmiesWorldUnits().FindAll(unit => unit.CountryKey == countryKey && unit.ArmyKey == armyKey);

    public PlayerWorldUnitsData Copy() => new() { AllWorldUnits = AllWorldUnits.CopyAll() };
}

/// <inheritdoc cref="IWorldUnitData"/>
public abstract class PlayerWorldUnitData : IWorldUnitData, ISavedRecord<PlayerWorldUnitData>
{
    protected PlayerWorldUnitData() { }

    protected PlayerWorldUnitData(IWorldUnitData source)
    {
        Key = source.Key;
        PlayerOwner = source.PlayerOwner;
        CurrentWorldMap2DPosition = source.CurrentWorldMap2DPosition;
    }

    public string Key { get; set; } = "";
    public string PlayerOwner { get; set; } = "";
    public Vector2Simplified CurrentWorldMap2DPosition { get; set; }

    public PlayerWorldUnitData Copy() => (PlayerWorldUnitData)MemberwiseClone();
}

/// <inheritdoc cref="IWorldArmyUnitData"/>
public sealed class PlayerWorldArmyUnitData : PlayerWorldUnitData, IWorldArmyUnitData
{
    public PlayerWorldArmyUnitData() { }

    public PlayerWorldArmyUnitData(IWorldArmyUnitData source) : base(source)
    {
        CountryKey = source.CountryKey;
        ArmyKey = source.ArmyKey;
        Id = source.Id;
    }

    public string CountryKey { get; set; } = "";
    public string ArmyKey { get; set; } = "";
    public int Id { get; set; }

    /// <summary>Where it is sailing to; 0, 0 while it rests.</summary>
    public Vector2Simplified MoveTarget { get; set; }
}
