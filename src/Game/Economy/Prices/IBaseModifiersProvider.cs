using Foundation.Numbers;
using Game.NewGame.CustomGames;

namespace Game.Economy.Prices;

/// <summary>Works out the prices of one kind of thing.</summary>
public interface IBaseModifiersProvider : ICustomDataHandler
{
    void Init();

    TaggedAdvencedFloat GetBuyPriceModifiers(string ownerKey, float baseValue, bool isColonizedCountry, string countryKey);

    TaggedAdvencedFloat GetUpgradePriceModifiers(string ownerKey, float baseValue, bool isColonizedCountry, string countryKey);
}
