namespace Geography;

/// <summary>One shape of the map's sources and the country that it belongs to.</summary>
/// <param name="Key">Key of the country, the same for all its territories; empty for plain land.</param>
/// <param name="Name">For a country the text that the catalogue, the map and the labels share.</param>
/// <param name="Code">Three letters that name the shape in the map's sources.</param>
public sealed record CountryTableRow(string Key, string Name, string Code, LandRole Role);
