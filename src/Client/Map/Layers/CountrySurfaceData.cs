using Client.Map.Ground;
using Foundation.Values;
using Geography;

namespace Client.Map.Layers;

/// <summary>What covers the land of a country: its colour, and whatever sweeps over it for a while.</summary>
public sealed class CountrySurfaceData(MapGround ground, MapCountry country)
{
    private readonly List<CountryFill> _surfaces = [];

    public string CountryName => country.Name;

    public int CountryIndex => country.Index;

    /// <summary>What lies over the country's own colour, the lowest first.</summary>
    public IReadOnlyList<CountryFill> Surfaces => _surfaces;

    /// <summary>Reaches also what lies over the country.</summary>
    public Colour Color
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            ground.SetColour(country, value);
            foreach (var surface in _surfaces)
                surface.Colour = value;
        }
    }

    /// <summary>Lays a further colour over the country. Nothing is seen of it before it is filled.</summary>
    public CountryFill CreateSurface(Colour color)
    {
        var surface = ground.AddFill(country);
        surface.Colour = color;
        _surfaces.Add(surface);
        return surface;
    }

    public void RemoveSurface(CountryFill surface)
    {
        if (_surfaces.Remove(surface))
            ground.RemoveFill(surface);
    }
}
