using Game.Configuration;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Military.Armies;

/// <summary>The catalogue of armies.</summary>
public sealed class ArmiesSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<ArmyInfo> Armies { get; set; } = [];

    /// <summary>How much of each colony's armies helps in a battle; 0 stands for a fifth.</summary>
    public float ColoniesArmyBattlePowerPercentage { get; set; }

    [JsonIgnore]
    public bool IsValidate => Armies is { Count: > 0 } && Armies.TrueForAll(army => army.HasSoundNumbers());
}

/// <summary>The catalogue of armies.</summary>
public interface IArmiesDataManager : IRemoteDataManager
{
    IArmyInfo? GetArmyInfo(string armyKey);

    /// <summary>The army that has units of this kind.</summary>
    IArmyInfo? GetArmyInfoByUnitKey(string unitKey);

    IReadOnlyList<IArmyInfo> GetAllArmiesInfo();

    IArmyUnitInfo? GetArmyUnitInfo(string unitKey);

    IReadOnlyList<IArmyUnitInfo> GetAllArmiesUnitsInfo();

    /// <summary>How much of each colony's armies helps in a battle.</summary>
    float GetColoniesArmiesBattlePowerPercentage();
}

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
