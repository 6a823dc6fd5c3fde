using Foundation.Values;

namespace Game.World.Players;

/// <summary>A colour that a player can have, known by its hex text.</summary>
public interface IColorData
{
    string Hex { get; }
    Colour? Color { get; }
}
