namespace Geography.Files;

/// <summary>Everything in a map file.</summary>
internal sealed record MapData(CountryData[] Countries, ProvinceData[] Provinces, DetailData[] Details, SeaData Sea);
