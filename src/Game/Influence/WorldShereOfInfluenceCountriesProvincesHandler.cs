using System.Numerics;
using Foundation.Services;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Geography;

namespace Game.Influence;

/// <summary>The faith of a province.</summary>
/// <param name="PlayerOwnerKey">Empty for free people.</param>
/// <param name="SpreadValue">How firmly they do, from 0 to 1.</param>
public readonly record struct CountryProvinceSphereOfInfluenceData(int WorldProvinceIndex, string PlayerOwnerKey, float SpreadValue);

/// <summary>
/// Knows the faith of each province. Followers are counted by countries; a share of the people is shown as that share of the provinces.
/// </summary>
public interface IWorldShereOfInfluenceCountriesProvincesHandler : IWorldSphereOfInfluenceHandler
{
    /// <summary>As things stand now, in the order of the map.</summary>
    /// <returns>Nothing for a country that isn't on the map.</returns>
    ReadOnlySpan<CountryProvinceSphereOfInfluenceData> GetCountryProvinces(string countryKey);

    /// <summary>The provinces of a country that follow a player.</summary>
    List<CountryProvinceSphereOfInfluenceData> GetCountryProvincesByPlayerOwnerKey(string countryKey, string playerOwnerKey);
}

/// <inheritdoc cref="IWorldShereOfInfluenceCountriesProvincesHandler"/>
public sealed partial class WorldShereOfInfluenceCountriesProvincesHandler : IWorldShereOfInfluenceCountriesProvincesHandler, IDisposable
{
    /// <summary>
    /// A share of a small country's provinces: the first followers live in one province, where their gifts lie, but never in more than
    /// this. With fewer people than that, their faith is weaker.
    /// </summary>
    private const float Beginning = 0.2f;

    /// <summary>How wide the edge of a faith is on the map: 0 would draw a hard line around it.</summary>
    private const float Softness = 0.6f;

    private readonly Dictionary<string, CountryProvinces> _countries = [];
    private readonly List<(string Owner, float Share)> _faiths = [];
    [Service] private Lazy<WorldMap> _map;
    [Service] private IWorldCountriesManager _worldCountries;
    [Service] private IWorldPlayersManager _players;
    private IWorldSphereOfInfluenceManager? _manager;

    public void Init(IWorldSphereOfInfluenceManager manager)
    {
        Dispose();
        _manager = manager;
        _manager.OnUpdatedSphereOfInfluenceFollowersInCountry += Forget;
    }

    public void Dispose()
    {
        _manager?.OnUpdatedSphereOfInfluenceFollowersInCountry -= Forget;
        _countries.Clear();
    }

    public ReadOnlySpan<CountryProvinceSphereOfInfluenceData> GetCountryProvinces(string countryKey)
    {
        if (_manager is null)
            return [];

        if (!_countries.TryGetValue(countryKey, out var country))
        {
            if (_map.Value.FindByKey(countryKey) is not { } place)
                return [];

            country = _countries[countryKey] = new CountryProvinces(place);
        }

        // Divided when they are first read: few of the changed countries are ever shown.
        if (country.IsOld)
            Divide(country, _manager);

        return country.Provinces;
    }

    public List<CountryProvinceSphereOfInfluenceData> GetCountryProvincesByPlayerOwnerKey(string countryKey, string playerOwnerKey)
    {
        var own = new List<CountryProvinceSphereOfInfluenceData>();
        foreach (ref readonly var province in GetCountryProvinces(countryKey))
        {
            if (province.PlayerOwnerKey == playerOwnerKey)
                own.Add(province);
        }

        return own;
    }

    private void Forget(
        IWorldSphereOfInfluenceManager manager,
        PlayerCountryData country,
        PlayerCountrySphereOfInfluenceData sphere,
        int before,
        int now) =>
        _countries.GetValueOrDefault(country.Key)?.IsOld = true;

    /// <summary>
    /// Each faith takes the provinces nearest to its origin: for a neighbour its border, for the country itself the capital. The smallest
    /// faiths choose first, or only scattered corners would be left for them.
    /// </summary>
    private void Divide(CountryProvinces country, IWorldSphereOfInfluenceManager manager)
    {
        country.IsOld = false;
        country.Clear();
        if (_worldCountries.GetCountryData(country.Place.Key) is not { CurrentPopulation: > 0 and var people } data)
            return;

        _faiths.Clear();
        foreach (var sphere in manager.GetTargetCountrySpheresOfInfluence(data))
        {
            if (sphere.CountFollowers > 0)
                _faiths.Add((sphere.OwnerKey, Math.Min(sphere.CountFollowers / (float)people, 1)));
        }

        // Equal ones keep their order, so that nothing flickers between them.
        _faiths.Sort(static (a, b) => a.Share != b.Share ? a.Share.CompareTo(b.Share) : string.CompareOrdinal(a.Owner, b.Owner));
        foreach (var (owner, share) in _faiths)
            country.Spread(owner, share, HomeOf(owner) ?? country.Place);

        // Only after all land is divided: weakened earlier, a new faith would lose its provinces to the others.
        foreach (var (owner, share) in _faiths)
            country.Weaken(owner, share);
    }

    private MapCountry? HomeOf(string player) =>
        _players.GetPlayerData(player) is { } data ? _map.Value.FindByKey(data.BaseCountryKey) : null;

    private sealed class CountryProvinces(MapCountry place)
    {
        private readonly CountryProvinceSphereOfInfluenceData[] _provinces =
            new CountryProvinceSphereOfInfluenceData[place.Provinces.Count];
        private readonly Dictionary<MapCountry, int[]> _nearest = [];

        public MapCountry Place => place;

        public ReadOnlySpan<CountryProvinceSphereOfInfluenceData> Provinces => _provinces;

        public bool IsOld { get; set; } = true;

        private float SmallestSize => Math.Min(Beginning * _provinces.Length, 1);

        public void Clear()
        {
            for (var i = 0; i < _provinces.Length; i++)
                _provinces[i] = new CountryProvinceSphereOfInfluenceData(place.Provinces[i].WorldIndex, "", 0);
        }

        /// <summary>Strong near its origin, and weaker towards the end, over as many provinces as its share is worth.</summary>
        /// <param name="share">Of the country's people, from 0 to 1.</param>
        public void Spread(string owner, float share, MapCountry home)
        {
            var size = Math.Max(share * _provinces.Length, SmallestSize);
            var fading = 1 + Softness * Math.Min(size, _provinces.Length - size);
            var end = size + (fading - 1) / 2;
            var taken = 0;
            foreach (var i in NearestTo(home))
            {
                var value = Math.Min((end - taken) / fading, 1);
                if (value <= 0)
                    return;

                // A province changes its faith only if this one is more than twice as strong there.
                ref var province = ref _provinces[i];
                if (province.SpreadValue * 2 >= value)
                    continue;

                province = province with { PlayerOwnerKey = owner, SpreadValue = value };
                taken++;
            }
        }

        /// <summary>A faith with too few people for one province spreads more weakly, in proportion to its share.</summary>
        public void Weaken(string owner, float share)
        {
            var firmness = share * _provinces.Length / SmallestSize;
            if (firmness >= 1)
                return;

            foreach (ref var province in _provinces.AsSpan())
                if (province.PlayerOwnerKey == owner)
                    province = province with { SpreadValue = province.SpreadValue * firmness };
        }

        private int[] NearestTo(MapCountry home)
        {
            if (_nearest.TryGetValue(home, out var order))
                return order;

            order = [.. Enumerable.Range(0, _provinces.Length)];
            var distances = Array.ConvertAll(order, i => Vector2.DistanceSquared(place.Provinces[i].Center, home.CapitalPosition));
            Array.Sort(distances, order);
            return _nearest[home] = order;
        }
    }
}
