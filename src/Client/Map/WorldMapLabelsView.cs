using Foundation.Values;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Geography;

namespace Client.Map;

/// <summary>
/// Writes the names of the countries that the player knows, with their rulers, as long as the camera is neither too near nor too far.
/// The homes of great empires are named at every distance.
/// </summary>
public sealed class WorldMapLabelsView : BaseWorldMapView
{
    private const int ColoniesOfEmpire = 3;

    /// <summary>Units that letters are high where a hand has placed a name at scale 1.</summary>
    private const float Lettering = 12;

    private static readonly (float, float) MiddleDistance = (0.156f, 0.5f);
    private static readonly (float, float) EveryDistance = (0, float.MaxValue);
    private static readonly Vector2Simplified Scales = new(0.1f, 0.7f);
    private static readonly Vector2Simplified ScalesWithoutArea = new(0.01f, 0.1f);

    private readonly Dictionary<string, CountryName> _countryLabelCache = [];
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private ICountriesDataManager _catalogue = null!;

    /// <summary>The names that a hand has placed. The map finds room for all others.</summary>
    public IReadOnlyList<MapLabel> MapLabels { get; init; } = [];

    public void Construct(IWorldCountriesManager countries, IWorldPlayersManager players, ICountriesDataManager catalogue) =>
        (_countries, _players, _catalogue) = (countries, players, catalogue);

    public CountryName? GetCountryLabel(string countryKey) => _countryLabelCache.GetValueOrDefault(countryKey);

    public override void Init()
    {
        foreach (var country in _countries.GetAllWorldCountriesData())
        {
            if (WorldMap.World.FindByKey(country.Key) is not { } place)
                continue;

            var label = new CountryName(WorldMap.Ground, place, PlaceByHand(place)) { Name = $"{place.Name}_CountryLabel" };
            _countryLabelCache[country.Key] = label;
            NameOwner(country, label);
            ShowOrHide(country);
            WorldMap.Add(label);
        }

        _countries.OnPlayerExploredCountry += ShowOrHide;
        _countries.OnPlayerUnexploredCountry += ShowOrHide;
        _countries.OnCountryOwnerChanged += ChangeOwner;
    }

    protected override void WhenDestroyed()
    {
        _countries.OnPlayerExploredCountry -= ShowOrHide;
        _countries.OnPlayerUnexploredCountry -= ShowOrHide;
        _countries.OnCountryOwnerChanged -= ChangeOwner;
    }

    private MapLabelPlace? PlaceByHand(MapCountry country)
    {
        if (MapLabels.FirstOrDefault(label => label.CountryKeyGuidAsset.Key == country.Key) is not { } label)
            return null;

        var limits = _catalogue.GetCountrySettingsDataByKey(country.Key)?.TotalAreaKm2 > 0 ? Scales : ScalesWithoutArea;
        var height = Lettering * Math.Clamp(label.Scale.X, limits.X, limits.Y);
        // No letter is wider than high, so the whole name has room in one line.
        return new MapLabelPlace(label.Position.GetVector2(), country.Name.Length * height, height);
    }

    private void ChangeOwner(PlayerCountryData country, PlayerData previousOwner, PlayerData newOwner)
    {
        if (GetCountryLabel(country.Key) is { } label)
            NameOwner(country, label);

        // Their homes may have become those of an empire, or ceased to be.
        ShowOrHide(country);
        ShowOrHide(_countries.GetCountryData(previousOwner.BaseCountryKey));
        ShowOrHide(_countries.GetCountryData(newOwner.BaseCountryKey));
    }

    private void NameOwner(PlayerCountryData country, CountryName label)
    {
        var owner = _countries.GetCountryOwner(country.Key)?.Nickname ?? "";
        label.Owner = owner == WorldMap.World.FindByKey(country.Key)!.Name ? "" : owner;
    }

    private void ShowOrHide(PlayerData player, PlayerCountryData country) => ShowOrHide(country);

    private void ShowOrHide(PlayerCountryData? country)
    {
        if (country is null || GetCountryLabel(country.Key) is not { } label)
            return;

        var me = _players.GetMyPlayerData();
        var isMine = me.IsPlayerCountry(country.Key);
        var isEmpire = _players.GetPlayerData(country.BaseOwnerPlayerKey)?.ColonizedCountriesKeys.Count > ColoniesOfEmpire;
        label.Zooms = isEmpire ? EveryDistance : MiddleDistance;
        label.Rank = isMine || isEmpire ? MapRank.First : MapRank.Usual;
        if (isMine || isEmpire || me.IsCountryExplored(country.Key))
            label.Show();
        else
            label.Hide();
    }
}
