using Game.Military.Units;

namespace Game.World.Records;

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
}
