using Foundation.Values;

namespace Engine.Widgets;

/// <summary>The look of the whole game in one place: a dark, calm frame, and one gold accent for what the player can do now.</summary>
public static class Theme
{
    // Letters and signs
    public static readonly Colour Bright = Colour.Parse("#E9EEF5");
    public static readonly Colour Pale = Colour.Parse("#B9C6D8");
    public static readonly Colour Muted = Colour.Parse("#94A3B8");
    public static readonly Colour Faint = Colour.Parse("#66707F");
    public static readonly Colour Gold = Colour.Parse("#E8B54A");
    public static readonly Colour Good = Colour.Parse("#5FC38F");
    public static readonly Colour Bad = Colour.Parse("#E2685F");
    public static readonly Colour Info = Colour.Parse("#5B9BE6");

    /// <summary>Letters on gold.</summary>
    public static readonly Colour Ink = Colour.Parse("#241A05");

    // Surfaces, from the deepest to the highest
    public static readonly Colour Sea = Colour.Parse("#0E1C2C");
    public static readonly Colour Well = Colour.Parse("#0A111B");
    public static readonly Colour Panel = Colour.Parse("#121A26F5");
    public static readonly Colour Stripe = Colour.Parse("#1A2433");
    public static readonly Colour Raised = Colour.Parse("#1B2635");
    public static readonly Colour Hover = Colour.Parse("#243245");
    public static readonly Colour Veil = Colour.Parse("#070C13B8");

    // Lines
    public static readonly Colour Edge = Colour.Parse("#2F3D52");
    public static readonly Colour EdgeBright = Colour.Parse("#4A5D78");
    public static readonly Colour Divider = Colour.Parse("#26344A");

    // Room between things
    public const float TinyGap = 4;
    public const float SmallGap = 8;
    public const float Gap = 14;
    public const float BigGap = 24;
    public const float Margin = 24;

    // Corners
    public const float SmallRadius = 6;
    public const float Radius = 10;
    public const float PanelRadius = 14;

    // Heights that many things share
    public const float ControlHeight = 44;
    public const float RowHeight = 68;
    public const float IconSize = 26;

    // Seconds. Screens stand within 0.15 s; nothing the player waits for is longer.
    public const float QuickFade = 0.08f;
    public const float Fade = 0.12f;
    public const float Slide = 0.15f;
}
