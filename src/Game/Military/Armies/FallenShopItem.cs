using Game.Economy.Shops;
using Game.World.Countries;

namespace Game.Military.Armies;

/// <summary>New units in the places of those who have fallen in a country, or of some of them.</summary>
public sealed record FallenShopItemData(string CountryKey, int Count) : CountryShopItemData(CountryKey);

/// <summary>Gives the player back the army that he had. For less money it becomes smaller, but stays the same mix.</summary>
public sealed class FallenShopItemHandler : BaseRecruiter<FallenShopItemData>
{
    /// <summary>Beds, boots and tanks are there already. So a war that was won is worth its losses.</summary>
    internal const float ShareOfPrice = 0.5f;

    private IWorldCountriesManager _countries = null!;

    public void Construct(IWorldCountriesManager countries) => _countries = countries;

    /// <summary>All whose places are still empty, and could be filled.</summary>
    public IReadOnlyList<Recruits> FindFallen(string countryKey)
    {
        var fallen = new List<Recruits>();
        if (_countries.GetCountryData(countryKey) is not { } country)
            return fallen;

        foreach (var army in country.Armies.GetAllAbstractArmies())
        {
            var room = FreePlacesIn(country, army);
            foreach (var unit in Armies.GetGameArmyData(country, army)?.GetUnlockedUnits() ?? [])
                if (Math.Min(army.GetCountryArmyUnit(unit.Key)?.FallenCount ?? 0, room) is > 0 and var count)
                {
                    fallen.Add(new Recruits(unit, count));
                    room -= count;
                }
        }

        return fallen;
    }

    public override IReadOnlyList<Recruits> FindRecruits(FallenShopItemData item)
    {
        var fallen = FindFallen(item.CountryKey);
        var (all, seen, taken) = (fallen.Sum(kind => kind.Count), 0L, 0);
        var recruits = new List<Recruits>();
        foreach (var kind in fallen)
        {
            seen += kind.Count;
            var count = (int)(seen * Math.Min(item.Count, all) / all) - taken;
            taken += count;
            if (count > 0)
                recruits.Add(kind with { Count = count });
        }

        return recruits;
    }

    protected override Offer Look(FallenShopItemData item, IReadOnlyList<CountryShopItemData> before) =>
        FindRecruits(item) is { Count: > 0 } recruits ? OfferFor(item.CountryKey, recruits, before, ShareOfPrice) : Offer.Highest;
}
