using Foundation.Randoms;
using Game.Configuration;

namespace Game.World.Countries;

/// <inheritdoc cref="ICountriesLabelsDataManager"/>
public sealed class CountriesLabelsDataManager : BaseRemoteDataManager<CountriesLabelsSettingsData>, ICountriesLabelsDataManager
{
    private IRandomSource _random = null!;

    public void Construct(IRandomSource random) => _random = random;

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
