using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.NewGame.CustomGames;
using Game.World.Effects;

namespace Game.Economy.Prices;

/// <summary>Works out the prices of one kind of thing.</summary>
public interface IBaseModifiersProvider : ICustomDataHandler
{
    void Init();

    TaggedAdvencedFloat GetBuyPriceModifiers(string ownerKey, float baseValue, bool isColonizedCountry, string countryKey);

    TaggedAdvencedFloat GetUpgradePriceModifiers(string ownerKey, float baseValue, bool isColonizedCountry, string countryKey);
}

/// <inheritdoc cref="IBaseModifiersProvider"/>
public abstract class BaseModifiersProvider : IBaseModifiersProvider
{
    private ICountryPricesModifierProvider _countryPrices = null!;

    protected IWorldModificatorsManager WorldModificatorsManager { get; private set; } = null!;

    protected abstract BaseModifiersInitializer Initializer { get; }
    protected abstract IReadOnlyList<string> BuyPriceTags { get; }
    protected abstract IReadOnlyList<string> UpgradePriceTags { get; }

    public void Construct(IWorldModificatorsManager store, ICountryPricesModifierProvider countryPrices)
    {
        WorldModificatorsManager = store;
        _countryPrices = countryPrices;
    }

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
