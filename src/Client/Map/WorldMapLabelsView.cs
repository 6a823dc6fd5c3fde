using Client.Map.Marks;
using Client.Views.Facts;
using Foundation.Values;
using Game.World.Countries;
using Game.World.Records;
using Geography;

namespace Client.Map;

/// <summary>
/// Writes the names of the countries that the player knows, with their rulers, from wherever they can be read. The homes of great empires
/// are named at every distance.
/// </summary>
public sealed class WorldMapLabelsView : CountryMarksView<CountryName>
{
    /// <summary>Players with more colonies count as empires: the name of their home is visible from every distance.</summary>
    private const int ColoniesOfEmpire = 3;

    /// <summary>Units of the letters of names that were placed by hand at scale 1.</summary>
    private const float Lettering = 12;

    private static readonly Vector2Simplified Scales = new(0.1f, 0.7f);
    private static readonly Vector2Simplified ScalesWithoutArea = new(0.01f, 0.1f);

    /// <summary>Names with a place from the data. The map finds places for all others.</summary>
    public IReadOnlyList<MapLabel> MapLabels { get; init; } = [];

    public CountryName? GetCountryLabel(string countryKey) => Find(countryKey);

    protected override CountryName Compose(IGameCountryData country, MapCountry place) =>
        new(WorldMap.Ground, place, NameOf(country.Key), PlaceByHand(place))
        {
            Name = $"{place.Name}_CountryLabel",
            IsHome = country.Key == World.Me.BaseCountryKey,
        };

    protected override void Update(PlayerCountryData country, CountryName mark)
    {
        base.Update(country, mark);
        mark.Ruler = World.Countries.GetCountryOwner(country.Key) is { } owner && owner.BaseCountryKey != country.Key
            ? new CountryRuler(
                NameOf(owner.BaseCountryKey) ?? owner.Nickname,
                World.Countries.GetCountryGameData(owner.BaseCountryKey)?.Flag,
                IsPlayer: owner == World.Me)
            : null;
        mark.Standing = World.Countries.GetCountryGameData(country.Key) is { } data && CountryFacts.IsKnown.Read(World, data)
            ? CountryFacts.Standing.Read(World, data)
            : Standing.Stranger;

        var isEmpire = World.Players.GetPlayerData(country.BaseOwnerPlayerKey)?.ColonizedCountriesKeys.Count > ColoniesOfEmpire;
        if (isEmpire || IsAtWar(country))
        {
            mark.Rank = MapRank.Named;
            mark.Show();
        }

        // The capital of a small colony beside it must not hide the name of a large country from there on.
        if (mark is { Rank: MapRank.Usual, IsOfLargeLand: true })
            mark.Rank = MapRank.First;

        // All other marks make room for the name of the player's home.
        if (country.Key == World.Me.BaseCountryKey)
            mark.Rank = MapRank.Gift;
    }

    private string? NameOf(string countryKey) => World.Texts.GetCountryNameLocalization(countryKey);

    private MapLabelPlace? PlaceByHand(MapCountry country)
    {
        if (MapLabels.FirstOrDefault(label => label.CountryKeyGuidAsset.Key == country.Key) is not { } label)
            return null;

        var limits = World.Catalogue.GetCountrySettingsDataByKey(country.Key)?.TotalAreaKm2 > 0 ? Scales : ScalesWithoutArea;
        var height = Lettering * Math.Clamp(label.Scale.X, limits.X, limits.Y);
        // Letters are never wider than high, so the name fits into one line.
        return new MapLabelPlace(label.Position.GetVector2(), country.Name.Length * height, height);
    }
}
