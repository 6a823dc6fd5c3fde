using Geography;

namespace Client.Map.Ground;

/// <summary>A line around all land of a country, which can be switched on and off at no cost.</summary>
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

    /// <summary>How many dashes have run past a point so far.</summary>
    internal float Shift { get; set; }
}
