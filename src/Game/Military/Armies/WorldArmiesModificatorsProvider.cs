using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.Economy.Prices;
using Game.NewGame.CustomGames;

namespace Game.Military.Armies;

/// <summary>
/// What skills, buildings, policies and upgrades make of the numbers of an army, and the prices of armies. Nearly everything else that a
/// player buys follows those.
/// </summary>
/// <remarks>An army hears modifiers for all armies of its owner, for its country, for its kind, and for its kind in its country.</remarks>
public interface IWorldArmiesModificatorsProvider : IBaseModifiersProvider
{
    /// <summary>Training for attack and for defence both make a unit stronger.</summary>
    TaggedAdvencedFloat GetArmyUnitsPowerWithModificators(string ownerKey, string countryKey, string armyKey, float baseValue);

    TaggedAdvencedFloat GetCountryArmyCapacityValueWithModificators(string playerKey, string countryKey, string armyKey, float baseValue);

    TaggedAdvencedFloat GetCountryArmyReinforcementsCapacityValueWithModificators(string playerKey, string countryKey, string armyKey, float baseValue);

    /// <summary>The chance to survive, in percent.</summary>
    TaggedAdvencedFloat GetCountryArmyMedicineValueWithModificators(string playerKey, string countryKey, string armyKey, float baseValue);

    TaggedAdvencedFloat GetCountryArmyUnitMedicineCapacityValueWithModificators(string playerKey, string countryKey, string armyKey, float baseValue);

    TaggedAdvencedFloat GetCountryArmyUniRadiusAttackValueWithModificators(string playerKey, string countryKey, string armyKey, float baseValue);

    float GetAirDefenseEffeciencyWithModificators(string playerKey, string armyKey, float baseValue);

    /// <summary>How much of the colonies' power helps this country in a battle.</summary>
    float GetCountryColonyPowerPercentageValueWithModifiers(string playerKey, string countryKey, float baseValue);

    /// <summary>Stays until the same value is added once more with a minus before it.</summary>
    void AddCountryColonyPowerPercentageValueWithModifiers(string playerKey, string countryKey, float value);
}

/// <inheritdoc cref="IWorldArmiesModificatorsProvider"/>
public sealed class WorldArmiesModificatorsProvider : BaseModifiersProvider, IWorldArmiesModificatorsProvider, IInitializable
{
    /// <summary>What makes the units of an army stronger is the same for all of them, and the world has thousands.</summary>
    private readonly Dictionary<(string OwnerKey, string CountryKey, string ArmyKey), List<ITagsFloatModificator>> _power = [];

    private WorldArmyModifiersInitializer _initializer = null!;

    protected override BaseModifiersInitializer Initializer => _initializer;
    protected override IReadOnlyList<string> BuyPriceTags => TagSets.BuyPrice;
    protected override IReadOnlyList<string> UpgradePriceTags => TagSets.UpgradePrice;

    public void Construct(WorldArmyModifiersInitializer initializer) => _initializer = initializer;

    /// <summary>Before the first army is looked at, so that none is refreshed with old numbers.</summary>
    public void Initialize()
    {
        WorldModificatorsManager.OnAddedModificator += ForgetPower;
        WorldModificatorsManager.OnRemovedModificator += ForgetPower;
    }

    public TaggedAdvencedFloat GetArmyUnitsPowerWithModificators(string ownerKey, string countryKey, string armyKey, float baseValue)
    {
        if (!_power.TryGetValue((ownerKey, countryKey, armyKey), out var modificators))
        {
            _power[(ownerKey, countryKey, armyKey)] = modificators =
            [
                .. WorldModificatorsManager.GetModificators(ownerKey, TagSets.ArmyPower, armyKey),
                .. GetCountryAllArmyModificators(ownerKey, TagSets.ArmyAttack, countryKey, armyKey),
                .. GetCountryAllArmyModificators(ownerKey, TagSets.ArmyDefence, countryKey, armyKey),
            ];
        }

        return GetValueWithModificators(baseValue, modificators);
    }

    public TaggedAdvencedFloat GetCountryArmyCapacityValueWithModificators(string playerKey, string countryKey, string armyKey, float baseValue) =>
        GetCountryArmyValueWithModificators(TagSets.ArmyCapacity, playerKey, countryKey, armyKey, baseValue);

    public TaggedAdvencedFloat GetCountryArmyReinforcementsCapacityValueWithModificators(string playerKey, string countryKey, string armyKey, float baseValue) =>
        GetCountryArmyValueWithModificators(TagSets.ArmyReinforcement, playerKey, countryKey, armyKey, baseValue);

    public TaggedAdvencedFloat GetCountryArmyMedicineValueWithModificators(string playerKey, string countryKey, string armyKey, float baseValue) =>
        GetCountryArmyValueWithModificators(TagSets.ArmyMedicine, playerKey, countryKey, armyKey, baseValue);

    public TaggedAdvencedFloat GetCountryArmyUnitMedicineCapacityValueWithModificators(string playerKey, string countryKey, string armyKey, float baseValue) =>
        GetCountryArmyValueWithModificators(TagSets.ArmyMedicineCapacity, playerKey, countryKey, armyKey, baseValue);

    public TaggedAdvencedFloat GetCountryArmyUniRadiusAttackValueWithModificators(string playerKey, string countryKey, string armyKey, float baseValue) =>
        GetCountryArmyValueWithModificators(TagSets.ArmyAttackRadius, playerKey, countryKey, armyKey, baseValue);

    public float GetAirDefenseEffeciencyWithModificators(string playerKey, string armyKey, float baseValue) =>
        AdvancedFloatTool.CalculateWithModificators(baseValue, WorldModificatorsManager.GetModificators(playerKey, [.. TagSets.AirDefence, armyKey]));

    public float GetCountryColonyPowerPercentageValueWithModifiers(string playerKey, string countryKey, float baseValue) =>
        AdvancedFloatTool.CalculateWithModificators(baseValue, WorldModificatorsManager.GetModificators(playerKey, ColonyShareOf(countryKey)));

    public void AddCountryColonyPowerPercentageValueWithModifiers(string playerKey, string countryKey, float value) =>
        WorldModificatorsManager.AddModificator(
            playerKey, new TagsFloatModificator(FloatModificatorOperation.Multiply, value, 0, ColonyShareOf(countryKey)), isCanDublicate: true);

    private void ForgetPower(string ownerKey, ITagsFloatModificator modificator)
    {
        if (_power.Count > 0 && modificator.TagsSet.Contains(Tags.Army))
            _power.Clear();
    }

    private static List<string> ColonyShareOf(string countryKey) => [countryKey, Tags.Colonized, .. TagSets.ColonyShare];

    private TaggedAdvencedFloat GetCountryArmyValueWithModificators(
        IReadOnlyList<string> tags, string playerKey, string countryKey, string armyKey, float baseValue) =>
        GetValueWithModificators(baseValue, GetCountryAllArmyModificators(playerKey, tags, countryKey, armyKey));

    private List<ITagsFloatModificator> GetCountryAllArmyModificators(string playerKey, IReadOnlyList<string> tags, string countryKey, string armyKey) =>
    [
        .. WorldModificatorsManager.GetModificators(playerKey, tags),
        .. WorldModificatorsManager.GetModificators(playerKey, [.. tags, countryKey]),
        .. WorldModificatorsManager.GetModificators(playerKey, [.. tags, countryKey, armyKey]),
        .. WorldModificatorsManager.GetModificators(playerKey, [.. tags, armyKey]),
    ];
}

/// <summary>What armies cost more in colonies. Better units cost more only where a custom game wants it.</summary>
public sealed class WorldArmyModifiersInitializer : BaseModifiersInitializer
{
    public override void InitializeModifiers(IReadOnlyList<string> buyPriceTags, IReadOnlyList<string> upgradePriceTags) =>
        AddModifiersWithTags(buyPriceTags, GetPriceForDifficulty(GameplaySettingsDataManager.GetColonizedArmyUnitBuyPrice));

    public override void CustomInit(IReadOnlyList<string> buyPriceTags, IReadOnlyList<string> upgradePriceTags, CustomData customData)
    {
        ModifyModifiersWithTags(buyPriceTags, customData.ColonizedArmyBuyPrice);
        ModifyModifiersWithTags(upgradePriceTags, customData.ColonizedArmyUpgradePrice);
    }
}
