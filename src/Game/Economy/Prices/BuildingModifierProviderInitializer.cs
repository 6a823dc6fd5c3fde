using Game.NewGame.CustomGames;

namespace Game.Economy.Prices;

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
