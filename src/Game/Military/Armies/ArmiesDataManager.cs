using Game.Configuration;
using Game.Economy.Upgrades;

namespace Game.Military.Armies;

/// <inheritdoc cref="IArmiesDataManager"/>
public sealed class ArmiesDataManager : BaseRemoteDataManager<ArmiesSettingsData>, IArmiesDataManager
{
    private const float UsualColoniesShare = 0.2f;

    private readonly Dictionary<string, ArmyInfo> _armies = [];
    private readonly OrderedDictionary<string, ArmyUnitInfo> _units = [];
    private readonly Dictionary<string, ArmyInfo> _armyOfUnit = [];

    public override string GetSaveFileName() => "Armies.json";

    public IArmyInfo? GetArmyInfo(string armyKey) => _armies.GetValueOrDefault(armyKey);

    public IArmyInfo? GetArmyInfoByUnitKey(string unitKey) => _armyOfUnit.GetValueOrDefault(unitKey);

    public IReadOnlyList<IArmyInfo> GetAllArmiesInfo() => CurrentSettingsData.Armies;

    public IArmyUnitInfo? GetArmyUnitInfo(string unitKey) => _units.GetValueOrDefault(unitKey);

    public IReadOnlyList<IArmyUnitInfo> GetAllArmiesUnitsInfo() => _units.Values;

    public float GetColoniesArmiesBattlePowerPercentage() =>
        CurrentSettingsData.ColoniesArmyBattlePowerPercentage is var share and not 0 ? share : UsualColoniesShare;

    public override void CheckAndUpdatedSettingsData()
    {
        _armies.Clear();
        _units.Clear();
        _armyOfUnit.Clear();

        foreach (var army in CurrentSettingsData.Armies)
        {
            _armies[army.Key] = army;
            army.Icon = Pictures.Get(army.Key, "army");
            Pictures.SetIcons(army.Upgrades);

            foreach (var unit in army.Units)
            {
                unit.Icon = Pictures.Find(unit.Key) ?? army.Icon;
                _units.TryAdd(unit.Key, unit);
                _armyOfUnit.TryAdd(unit.Key, army);
            }
        }
    }
}
