using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.Economy.Prices;
using Game.NewGame;
using Game.NewGame.CustomGames;
using Game.World;
using Game.World.Effects;
using Game.World.Players;

namespace Toolbox.World;

/// <summary>
/// Works out the prices of one kind of thing from modifiers alone. <see cref="PriceCalculatorService"/> has the prices that the player
/// pays.
/// </summary>
public interface IBaseModifiersProvider : ICustomDataHandler
{
    void Init();

    TaggedAdvencedFloat GetBuyPriceModifiers(string ownerKey, float baseValue, bool isColonizedCountry, string countryKey);

    TaggedAdvencedFloat GetUpgradePriceModifiers(string ownerKey, float baseValue, bool isColonizedCountry, string countryKey);
}

/// <inheritdoc cref="IBaseModifiersProvider"/>
public abstract partial class BaseModifiersProvider : IBaseModifiersProvider
{
    [Service] private ICountryPricesModifierProvider _countryPrices;

    [Service] protected IWorldModificatorsManager WorldModificatorsManager { get; private set; }

    protected abstract BaseModifiersInitializer Initializer { get; }
    protected abstract IReadOnlyList<string> BuyPriceTags { get; }
    protected abstract IReadOnlyList<string> UpgradePriceTags { get; }

    public void Init() => Initializer.InitializeModifiers(BuyPriceTags, UpgradePriceTags);

    public void CustomInit(CustomData customData) => Initializer.CustomInit(BuyPriceTags, UpgradePriceTags, customData);

    public TaggedAdvencedFloat GetBuyPriceModifiers(string ownerKey, float baseValue, bool isColonizedCountry, string countryKey) =>
        GetPriceWithModifiers(ownerKey, baseValue, isColonizedCountry, BuyPriceTags, countryKey);

    public TaggedAdvencedFloat GetUpgradePriceModifiers(string ownerKey, float baseValue, bool isColonizedCountry, string countryKey) =>
        GetPriceWithModifiers(ownerKey, baseValue, isColonizedCountry, UpgradePriceTags, countryKey);

    protected static TaggedAdvencedFloat GetValueWithModificators(float baseValue, List<ITagsFloatModificator> modificators) =>
        AdvancedFloatTool.GetValueWithModificators(baseValue, modificators, sameModificatorsApplied: true);

    private TaggedAdvencedFloat GetPriceWithModifiers(
        string ownerKey, float baseValue, bool isColonizedCountry, IReadOnlyList<string> priceTags, string countryKey)
    {
        var modificators = isColonizedCountry
            ? WorldModificatorsManager.GetModificators(ownerKey, priceTags, Tags.Colonized)
            : WorldModificatorsManager.GetModificators(ownerKey, priceTags);
        return GetValueWithModificators(baseValue * _countryPrices.GetPriceModifierBasedOnBaseIncome(countryKey), modificators);
    }
}

/// <summary>Makes things dearer in the colonies of the player, as the difficulty or the custom game wants it.</summary>
public abstract partial class BaseModifiersInitializer
{
    [Service] private IWorldModificatorsManager _store;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldDataManager _worldDataManager;

    [Service] protected IGameplaySettingsDataManager GameplaySettingsDataManager { get; private set; }

    public abstract void InitializeModifiers(IReadOnlyList<string> buyPriceTags, IReadOnlyList<string> upgradePriceTags);

    /// <summary>Comes after <see cref="InitializeModifiers"/>.</summary>
    public abstract void CustomInit(IReadOnlyList<string> buyPriceTags, IReadOnlyList<string> upgradePriceTags, CustomData customData);

    /// <param name="surcharge">A share of the price.</param>
    protected void AddModifiersWithTags(IReadOnlyList<string> tags, float surcharge) =>
        _store.AddModificator(_players.GetMyPlayerData().Key, SurchargeOn(tags, surcharge), isCanDublicate: false);

    /// <summary>Adds a custom game's surcharge to that of the difficulty.</summary>
    protected void ModifyModifiersWithTags(IReadOnlyList<string> tags, float surcharge) =>
        _store.AddOrUpdateModifier(_players.GetMyPlayerData().Key, SurchargeOn(tags, surcharge), mergeModificatorValues: false);

    /// <summary>Asks for a price at the difficulty of the current world.</summary>
    protected float GetPriceForDifficulty(Func<string, float> price) =>
        price(_worldDataManager.GetCurrentWorldData()?.Difficulty?.DifficultyKey ?? DifficultyKeys.Normal);

    private static TagsFloatModificator SurchargeOn(IReadOnlyList<string> tags, float surcharge) =>
        new(FloatModificatorOperation.Multiply, surcharge, 0, [.. tags, Tags.Colonized]);
}

/// <summary>Works out the prices of factories.</summary>
public interface IBuildingModifierProvider : IBaseModifiersProvider;

/// <inheritdoc cref="IBuildingModifierProvider"/>
public sealed partial class BuildingModifierProvider : BaseModifiersProvider, IBuildingModifierProvider
{
    [Service] private BuildingModifierProviderInitializer _initializer;

    protected override BaseModifiersInitializer Initializer => _initializer;
    protected override IReadOnlyList<string> BuyPriceTags => TagSets.BuildingBuyPrice;
    protected override IReadOnlyList<string> UpgradePriceTags => TagSets.BuildingUpgradePrice;
}

/// <summary>What factories cost more in colonies.</summary>
public sealed class BuildingModifierProviderInitializer : BaseModifiersInitializer
{
    public override void InitializeModifiers(IReadOnlyList<string> buyPriceTags, IReadOnlyList<string> upgradePriceTags)
    {
        AddModifiersWithTags(buyPriceTags, GetPriceForDifficulty(GameplaySettingsDataManager.GetColonizedBuildingBuyPrice));
        AddModifiersWithTags(upgradePriceTags, GetPriceForDifficulty(GameplaySettingsDataManager.GetBuildingUpgradePrice));
    }

    public override void CustomInit(IReadOnlyList<string> buyPriceTags, IReadOnlyList<string> upgradePriceTags, CustomData customData)
    {
        ModifyModifiersWithTags(buyPriceTags, customData.ColonizedBuildingBuyPrice);
        ModifyModifiersWithTags(upgradePriceTags, customData.ColonizedBuildingUpgradePrice);
    }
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
