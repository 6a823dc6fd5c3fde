using Foundation.Numbers;
using Game.Military.Medicine;
using Game.World.Effects;
using Game.World.Records;

namespace Game.Military.Armies;

/// <summary>What is seen of an army, but not saved with it: how strong its units are, and how many of them there may be.</summary>
public sealed class ArmyRules
{
    private IArmiesDataManager _armiesData = null!;
    private IWorldArmyManager _armies = null!;
    private IWorldMedicineManager _medicine = null!;
    private IWorldConditionsManager _conditions = null!;

    public void Construct(IArmiesDataManager armiesData, IWorldArmyManager armies, IWorldMedicineManager medicine, IWorldConditionsManager conditions)
    {
        _armiesData = armiesData;
        _armies = armies;
        _medicine = medicine;
        _conditions = conditions;
    }

    /// <summary>For how many units there is room; on the map, for how many objects.</summary>
    public int GetRoom(PlayerCountryData country, PlayerArmyData army) =>
        _armiesData.GetArmyInfo(army.Key) is IWorldMapArmyInfo onMap ? onMap.MaxCount : _armies.GetArmyMaxCount(country, army);

    public ITaggedAdvencedFloat GetPower(PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit, IArmyUnitInfo info) =>
        _armies.GetArmyUnitPowerPerUnit(country, army, unit, info);

    public int CountWounded(PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit) =>
        _medicine.GetCountryArmyUnitsMedicineData(country.Key, army.Key, unit.Key)?.Count ?? 0;

    /// <returns>None when everyone can have such units.</returns>
    public ConditionsResultsContainerData? Judge(PlayerCountryData country, IArmyUnitInfo info) =>
        info.ConditionsForUnlocking is { Conditions.Count: > 0 } conditions
            ? _conditions.GetConditionsResults(_conditions.GenerateConditionsContainerGameData(conditions, playerKey: null, country.Key))
            : null;
}
