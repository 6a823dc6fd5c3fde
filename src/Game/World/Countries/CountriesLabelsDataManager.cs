using Foundation.Randoms;
using Foundation.Services;
using Foundation.Values;
using Game.Configuration;
using Game.Configuration.Checks;
using Newtonsoft.Json;

namespace Game.World.Countries;

/// <summary>All traits that countries can have.</summary>
public sealed class CountriesLabelsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<CountryLabelData> Labels { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => Labels is { Count: > 0 };
}

/// <summary>A trait of a country, shown as a small picture.</summary>
public interface ICountryLabelData
{
    string Key { get; }
    string Name { get; }
    Picture? Icon { get; }
    string Description { get; }
}

/// <inheritdoc cref="ICountryLabelData"/>
public sealed class CountryLabelData : ICountryLabelData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public string Description { get; set; } = "";
}

/// <summary>The traits that countries can have.</summary>
public interface ICountriesLabelsDataManager : IRemoteDataManager
{
    ICountryLabelData? GetLabelData(string key);

    /// <summary>The labels of the keys, in their order, without unknown ones.</summary>
    List<ICountryLabelData> GetLabelsData(IEnumerable<string> keys);

    /// <summary>Different labels, fewer when there aren't enough.</summary>
    List<ICountryLabelData> GetRandomLabelsData(int count);
}

/// <inheritdoc cref="ICountriesLabelsDataManager"/>
public sealed partial class CountriesLabelsDataManager : BaseRemoteDataManager<CountriesLabelsSettingsData>, ICountriesLabelsDataManager
{
    [Service] private IRandomSource _random;

    // The extension has a capital letter in this one file.
    public override string GetSaveFileName() => "CountriesLabels.Json";

    public ICountryLabelData? GetLabelData(string key) => CurrentSettingsData.Labels.Find(label => label.Key == key);

    public List<ICountryLabelData> GetLabelsData(IEnumerable<string> keys) => [.. keys.Select(GetLabelData).OfType<ICountryLabelData>()];

    public List<ICountryLabelData> GetRandomLabelsData(int count) => [.. _random.Draw(CurrentSettingsData.Labels, count)];

    public override void CheckAndUpdatedSettingsData()
    {
        foreach (var label in CurrentSettingsData.Labels)
            label.Icon = Pictures.Get(label.Key, "label");
    }
}

/// <summary>Checks the traits of countries.</summary>
public sealed class CountriesLabelsCheck : ContentCheck
{
    protected override string FileName => "JSON/CountriesLabels.Json";

    protected override void Check()
    {
        var labels = Content.Read<CountriesLabelsSettingsData>(FileName).Labels;
        RequireUnique(labels.Select(label => label.Key));
        foreach (var label in labels)
        {
            Require(label.Name.Length > 0 && label.Description.Length > 0, label.Key, "needs a name and a description");
            RequirePicture(label.Key);
        }
    }
}
