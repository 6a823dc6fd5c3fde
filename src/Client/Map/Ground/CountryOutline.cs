using Foundation.Values;
using Geography;

namespace Client.Map.Ground;

/// <summary>A line around all land of a country, which can be switched on and off quickly.</summary>
public sealed class CountryOutline(MapCountry country, OutlineStyle style)
{
    internal event Action<CountryOutline>? OnSwitched;

    public MapCountry Country => country;

    public OutlineStyle Style => style;

    /// <summary>At first that of its style. Change it only while the line is hidden.</summary>
    public Colour Colour { get; set; } = style.Colour;

    public bool IsShown
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            OnSwitched?.Invoke(this);
        }
    }
}

/// <summary>How a line around a country looks.</summary>
public sealed record OutlineStyle
{
    public required Colour Colour { get; init; }

    /// <summary>In units of the map. On the screen it stays between a thin and a bold line, however near the camera is.</summary>
    public float Width { get; init; } = 0.1f;

    /// <summary>How far its light falls on the country, in units of the screen.</summary>
    public float Glow { get; init; }

    /// <summary>Whether it leaves out the coasts, which are clear already.</summary>
    public bool IsOnLand { get; init; }
}
