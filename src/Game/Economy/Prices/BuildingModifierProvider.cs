using Game.Configuration.Keys;
using Game.NewGame.CustomGames;

namespace Game.Economy.Prices;

/// <summary>Works out the prices of factories.</summary>
public interface IBuildingModifierProvider : IBaseModifiersProvider;

/// <inheritdoc cref="IBuildingModifierProvider"/>
public sealed class BuildingModifierProvider : BaseModifiersProvider, IBuildingModifierProvider
{
    private BuildingModifierProviderInitializer _initializer = null!;

    protected override BaseModifiersInitializer Initializer => _initializer;
    protected override IReadOnlyList<string> BuyPriceTags => TagSets.BuildingBuyPrice;
    protected override IReadOnlyList<string> UpgradePriceTags => TagSets.BuildingUpgradePrice;

    public void Construct(BuildingModifierProviderInitializer initializer) => _initializer = initializer;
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
