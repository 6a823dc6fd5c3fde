using Engine.Widgets;
using Foundation.Values;

namespace Client.Map.Ground;

/// <summary>The colours of all land as pixels, and when each of them last changed.</summary>
internal sealed class GroundColours
{
    /// <summary>Land without an owner, water, then all provinces.</summary>
    private const int BeforeProvinces = 2;

    private readonly uint[] _pixels;
    private readonly int[] _changed;

    public GroundColours(int provinces)
    {
        _pixels = new uint[provinces + BeforeProvinces];
        _changed = new int[provinces + BeforeProvinces];
    }

    /// <summary>Grows with every change, so that a tile can tell which of its colours are out of date.</summary>
    public int Version { get; private set; } = 1;

    /// <summary>Of all borders.</summary>
    public uint Line { get; } = Pixels.Of(Theme.Border);

    public uint Of(short land) => _pixels[land + BeforeProvinces];

    public int ChangeOf(short land) => _changed[land + BeforeProvinces];

    /// <returns>False when it had this colour already.</returns>
    public bool Set(int land, Colour colour)
    {
        var pixel = Pixels.Of(colour);
        ref var own = ref _pixels[land + BeforeProvinces];
        if (own == pixel)
            return false;

        own = pixel;
        _changed[land + BeforeProvinces] = ++Version;
        return true;
    }
}
