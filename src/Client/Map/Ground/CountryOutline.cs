using Engine.Objects;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Geography;

namespace Client.Map.Ground;

/// <summary>A line around all land of a country, which can be switched on and off quickly.</summary>
public sealed class CountryOutline(MapCountry country, OutlineStyle style)
{
    internal event Action<CountryOutline>? OnSwitched;

    public MapCountry Country => country;

    public OutlineStyle Style => style;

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

    /// <summary>How many dashes have passed a point, for a line that runs.</summary>
    internal float Shift { get; set; }
}

/// <summary>How a line around a country looks.</summary>
public sealed record OutlineStyle
{
    public required Colour Colour { get; init; }

    /// <summary>In units of the map. On the screen it stays between a thin and a bold line, however near the camera is.</summary>
    public float Width { get; init; } = 0.1f;

    /// <summary>How far its light falls on the country, in units of the screen.</summary>
    public float Glow { get; init; }

    /// <summary>Length of a dash with its gap, in units of the screen; 0 is an unbroken line.</summary>
    public float Dash { get; init; }

    /// <summary>How many dashes run past a point in a second.</summary>
    public float Speed { get; init; }
}

/// <summary>Lets the dashes of outlines run, in a pause as well.</summary>
internal sealed partial class RunningOutlines(MapGround ground) : Component
{
    [Service] private Clock _clock;

    protected override void EachFrame()
    {
        foreach (var outline in ground.Outlines)
        {
            if (outline.Style is not { Speed: not 0, Dash: > 0 })
                continue;

            outline.Shift += outline.Style.Speed * _clock.UnscaledDeltaTime;
            ground.RedrawOutline(outline);
        }
    }
}
