using Foundation.Values;

namespace Game.World.Players;

/// <inheritdoc cref="IColorData"/>
public sealed class ColorData : IColorData
{
    public string Hex { get; set; } = "";
    public Colour? Color { get; set; }
}
