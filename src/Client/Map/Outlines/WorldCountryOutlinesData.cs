using Client.Map.Ground;
using Geography;

namespace Client.Map.Outlines;

/// <summary>The lines around one country, of which at most one is shown.</summary>
public sealed class WorldCountryOutlinesData(MapCountry country)
{
    public int CountryIndex => country.Index;

    public string CountryName => country.Name;

    /// <summary>The name of the style that is shown; empty when there is none.</summary>
    public string CurrentActiveOutline { get; private set; } = "";

    public Dictionary<string, CountryOutline> AllOutlines { get; } = [];

    public void ActiveOutline(string name)
    {
        // The map may have taken all light away in the meantime.
        if (name == CurrentActiveOutline && AllOutlines.GetValueOrDefault(name)?.IsShown != false)
            return;

        DisableAll();
        if (AllOutlines.TryGetValue(name, out var outline))
            outline.IsShown = true;

        CurrentActiveOutline = name;
    }

    public void DisableAll()
    {
        if (AllOutlines.TryGetValue(CurrentActiveOutline, out var outline))
            outline.IsShown = false;

        CurrentActiveOutline = "";
    }
}
