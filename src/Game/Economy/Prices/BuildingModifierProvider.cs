using Game.Configuration.Keys;

namespace Game.Economy.Prices;

/// <inheritdoc cref="IBuildingModifierProvider"/>
public sealed class BuildingModifierProvider : BaseModifiersProvider, IBuildingModifierProvider
{
    private BuildingModifierProviderInitializer _initializer = null!;

    protected override BaseModifiersInitializer Initializer => _initializer;
    protected override IReadOnlyList<string> BuyPriceTags => TagSets.BuildingBuyPrice;
    protected override IReadOnlyList<string> UpgradePriceTags => TagSets.BuildingUpgradePrice;

    public void Construct(BuildingModifierProviderInitializer initializer) => _initializer = initializer;
}
