using Foundation.Numbers;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Game.Texts;
using Game.World.Effects;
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
    /// <summary>The share of a colony's power that helps in battles elsewhere, if the data set names none.</summary>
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

/// <summary>Checks the catalogue of armies.</summary>
public sealed class ArmiesCheck : ContentCheck
{
    protected override string FileName => "JSON/Armies.json";

    protected override void Check()
    {
        var data = Content.Read<ArmiesSettingsData>(FileName);
        var military = Content.Read<MilitarySettingsData>("JSON/Military.json").Info?.MilitaryUpgrade;
        Require(data.Armies.Select(army => army.Key).SequenceEqual(ArmyKeys.All), FileName, "has to hold the six armies in their order");
        Require(
            data.ColoniesArmyBattlePowerPercentage is > 0 and <= 1,
            nameof(data.ColoniesArmyBattlePowerPercentage),
            "has to be a share above 0");
        RequireUnique(data.Armies.SelectMany(army => army.Units).Select(unit => unit.Key));

        foreach (var army in data.Armies)
        {
            RequireTexts(LocCategory.ARMY, army.Key);
            RequirePicture(army.Key);
            Require(
                army.Units.Exists(unit => unit.ConditionsForUnlocking is not { Conditions.Count: > 0 }),
                army.Key,
                "needs a kind of unit that is free from the start");

            foreach (var track in army.Upgrades)
                RequireTrack(track, track.Key, firstLevel: 1);
            foreach (var unit in army.Units)
                CheckUnit(unit, military);

            if (army is WorldMapArmyInfo onMap)
                CheckMapArmy(onMap);
            else
                Require(
                    army.MaxUnitsCount > 0 && army.Upgrades.Exists(track => track.Key.EndsWith(UpgradeKeys.ArmyCapacitySuffix)),
                    army.Key,
                    $"needs room for units, and a track that ends with {UpgradeKeys.ArmyCapacitySuffix}");
        }
    }

    private void CheckUnit(ArmyUnitInfo unit, UpgradeData? military)
    {
        Require(unit is { PricePerUnit: > 0, PowerPerUnit: > 0 }, unit.Key, "needs price and power above 0");
        RequireLevels(unit.Key, [.. unit.UpgradeLevels.Select(level => (level.Level, level.Price))], firstLevel: 0);
        Require(unit.UpgradeLevels.FirstOrDefault()?.AddPower == 0, unit.Key, "must not gain power before its first upgrade");
        RequireTexts(LocCategory.ARMY, unit.Key);
        RequirePicture(unit.Key);

        foreach (var condition in unit.ConditionsForUnlocking?.Conditions ?? [])
        {
            Require(
                condition is TargetMilitaryUpgradeLevelConditionInfo target && military?.GetUpgradeLevel(target.TargetLevel) != null,
                unit.Key,
                "needs a military level that doesn't exist");
            RequireText(unit.Key, condition.Description);
        }
    }

    private void CheckMapArmy(WorldMapArmyInfo army)
    {
        Require(army is { MaxCount: > 0, Price: > 0 }, army.Key, "needs a price and a number of objects above 0");
        Require(
            army.TaggetParameters.Exists(parameter => parameter.EqualsTags(TagSets.AttackRadiusParameter) && parameter.Value > 0),
            army.Key,
            "needs the parameter \"attack_radius\", or it never fires");
        foreach (var unit in army.Units)
            Require(unit is WorldArmyMissileUnitInfo { MaxCount: > 0 }, unit.Key, "has to be a missile with a stock above 0");
    }
}
