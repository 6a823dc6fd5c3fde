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
