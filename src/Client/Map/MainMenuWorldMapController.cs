using Client.Map.Ground;
using Engine.Objects;
using Foundation.Time;
using Foundation.Values;

namespace Client.Map;

/// <summary>The bare world behind the main menu, on which single countries can be shown.</summary>
public sealed class MainMenuWorldMapController : Component
{
    private readonly Dictionary<string, CountryOutline> _outlines = [];

    public required GameMap WorldMap { get; init; }

    public void Init() => HideAllCountries();

    public void HideAllCountries()
    {
        foreach (var country in WorldMap.World.Countries)
        {
            HideCountry(country.Name);
            HideCountryOutline(country.Name);
        }
    }

    public void ShowCountry(string countryName, Colour color)
    {
        if (WorldMap.World.Find(countryName) is { } country)
            WorldMap.Ground.SetColour(country, color);
    }

    public void HideCountry(string countryName) => ShowCountry(countryName, Colour.Clear);

    public void ShowCountryOutline(string countryName, Colour color)
    {
        HideCountryOutline(countryName);
        if (WorldMap.World.Find(countryName) is not { } country)
            return;

        var outline = WorldMap.Ground.AddOutline(country, new OutlineStyle { Colour = color, Width = 0.5f });
        outline.IsShown = true;
        _outlines[countryName] = outline;
    }

    public void HideCountryOutline(string countryName)
    {
        if (_outlines.Remove(countryName, out var outline))
            outline.IsShown = false;
    }

    public void ZoomToCountry(string countryName)
    {
        if (WorldMap.World.Find(countryName) is { } country)
            WorldMap.Camera.FlyTo(country, 0, WorldMap.Camera.ZoomExtentsOf(country)).Forget();
    }

    protected override void WhenStarted() => HideAllCountries();
}
