using Foundation.Values;

namespace Engine.Widgets;

/// <summary>A picture or text whose colour a control can fade when its state changes.</summary>
public interface ITinted
{
    /// <summary>Multiplied with its own colour, alpha included; white changes nothing.</summary>
    Colour Tint { get; set; }
}
