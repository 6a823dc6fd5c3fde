using Client.Map.Ground;

namespace Client.Map.Outlines;

/// <summary>A kind of line around countries.</summary>
public sealed record WorldMapCountryOutlineSettingsData(string Name, OutlineStyle Style);
