using Game.Configuration.Keys;
using Game.Economy.Prices;
using Game.NewGame.CustomGames;

namespace Game.Military.Armies;

/// <summary>Works out the prices of armies. Nearly everything else that a player buys follows them.</summary>
public interface IWorldArmiesModificatorsProvider : IBaseModifiersProvider;

/// <inheritdoc cref="IWorldArmiesModificatorsProvider"/>
public sealed class WorldArmiesModificatorsProvider : BaseModifiersProvider, IWorldArmiesModificatorsProvider
{
    private WorldArmyModifiersInitializer _initializer = null!;

    protected override BaseModifiersInitializer Initializer => _initializer;
    protected override IReadOnlyList<string> BuyPriceTags => TagSets.BuyPrice;
    protected override IReadOnlyList<string> UpgradePriceTags => TagSets.UpgradePrice;

    public void Construct(WorldArmyModifiersInitializer initializer) => _initializer = initializer;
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
