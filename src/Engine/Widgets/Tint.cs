using Foundation.Values;

namespace Engine.Widgets;

/// <summary>A picture or text whose colour a control can fade when its state changes.</summary>
public interface ITinted
{
    /// <summary>Multiplied with its own colour, alpha included; white changes nothing.</summary>
    Colour Tint { get; set; }
}

internal static class ColourExtensions
{
    /// <summary>One colour seen through another.</summary>
    public static Colour Times(this Colour colour, Colour tint) => tint == Colour.White ? colour : new Colour(
        (byte)(colour.Red * tint.Red / 255),
        (byte)(colour.Green * tint.Green / 255),
        (byte)(colour.Blue * tint.Blue / 255),
        (byte)(colour.Alpha * tint.Alpha / 255));
}
