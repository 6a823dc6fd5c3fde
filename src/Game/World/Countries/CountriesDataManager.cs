using Foundation.Logging;
using Foundation.Randoms;
using Foundation.Services;
using Game.Configuration;
using Game.Configuration.Keys;
using Newtonsoft.Json;

namespace Game.World.Countries;

/// <summary>The catalogue of all countries that can be played.</summary>
public sealed class CountriesSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<CountrySettingsData> Countries { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => Countries is { Count: > 0 };
}

/// <summary>The catalogue of countries.</summary>
public interface ICountriesDataManager : IRemoteDataManager
{
    ICountrySettingsData? GetCountrySettingsDataByKey(string countryKey);

    /// <param name="countryName">As the map names the country.</param>
    ICountrySettingsData? GetCountrySettingsDataByName(string countryName);

    IReadOnlyList<ICountrySettingsData> GetAllCountriesSettingsData();
}

/// <inheritdoc cref="ICountriesDataManager"/>
public sealed partial class CountriesDataManager : BaseRemoteDataManager<CountriesSettingsData>, ICountriesDataManager
{
    private const int RandomLabels = 4;
    private const string DefaultDescription = "Nobody has written about this country yet.";

    private readonly Dictionary<string, CountrySettingsData> _byKey = [];
    private readonly Dictionary<string, CountrySettingsData> _byName = [];

    [Service] private ICountriesDataAssetCollection _assets;
    [Service] private ICountriesLabelsDataManager _labels;
    [Service] private IRandomSource _random;

    public override string GetSaveFileName() => "Countries.json";

    public ICountrySettingsData? GetCountrySettingsDataByKey(string countryKey) => _byKey.GetValueOrDefault(countryKey);

    public ICountrySettingsData? GetCountrySettingsDataByName(string countryName) => _byName.GetValueOrDefault(countryName);

    public IReadOnlyList<ICountrySettingsData> GetAllCountriesSettingsData() => CurrentSettingsData.Countries;

    public override void CheckAndUpdatedSettingsData()
    {
        var countries = CurrentSettingsData.Countries;
        countries.RemoveAll(country => CountryKeys.Deprecated.Contains(country.Key) || _assets.GetCountryAsset(country.Key) == null);

        _byKey.Clear();
        _byName.Clear();
        foreach (var country in countries)
        {
            Complete(country);
            if (!_byKey.TryAdd(country.Key, country) || !_byName.TryAdd(country.Name, country))
                LoggingSystem.LogError(
                    $"'{country.Key}' or its name '{country.Name}' stands twice in {GetSaveFileName()}; the first counts.",
                    LogChannel.Data);
        }
    }

    private void Complete(CountrySettingsData country)
    {
        country.Asset = _assets.GetCountryAsset(country.Key)!;
        country.Flag = country.Asset.Flag ?? Pictures.Get(country.Key, "flag");
        foreach (var industry in country.Asset.OverrideIndustries)
            industry.IndustryImage ??= Pictures.Find(industry.IndustryName);

        country.CountryTitleFullImage = country.Asset.CountryTitleFullImage is { } scene
            ? scene with { Middle = country.Asset.CountryTitleStripMiddle }
            : _random.Draw(_assets.DefaultCountryTitleFullImages, 1).FirstOrDefault() ?? country.CountryWorldMapImage;

        if (country.Tags.Count == 0)
            country.Tags = country.Asset.Tags;
        if (country.Description.Length == 0)
            country.Description = DefaultDescription;
        if (country.Labels.Count == 0)
            country.Labels = [.. _labels.GetRandomLabelsData(RandomLabels).Select(label => label.Key)];
    }
}
