using Game.Configuration;

namespace Game.World.Countries;

/// <summary>The traits that countries can have.</summary>
public interface ICountriesLabelsDataManager : IRemoteDataManager
{
    ICountryLabelData? GetLabelData(string key);

    /// <summary>The labels of the keys, in their order, without those that nobody knows.</summary>
    List<ICountryLabelData> GetLabelsData(IEnumerable<string> keys);

    /// <summary>Different labels, fewer when there aren't so many.</summary>
    List<ICountryLabelData> GetRandomLabelsData(int count);
}
