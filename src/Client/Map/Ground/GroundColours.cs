using Foundation.Values;
using Geography;

namespace Client.Map.Ground;

/// <summary>What colour each land has, ready to be put into pixels, and when it got it.</summary>
internal sealed class GroundColours
{
    /// <summary>Land that belongs to nobody, water, then all provinces.</summary>
    private const int BeforeProvinces = 2;

    private readonly uint[] _pixels;
    private readonly int[] _changed;

    public GroundColours(int provinces)
    {
        _pixels = new uint[provinces + BeforeProvinces];
        _changed = new int[provinces + BeforeProvinces];
        for (var land = MapBorder.PlainLand; land < provinces; land++)
            Set(land, Colour.Black);
    }

    /// <summary>Grows with every change, so that a tile knows which of its lands are out of date.</summary>
    public int Version { get; private set; } = 1;

    public void Set(int land, Colour colour)
    {
        var pixel = ToPixel(colour);
        ref var own = ref _pixels[land + BeforeProvinces];
        if (own == pixel)
            return;

        own = pixel;
        _changed[land + BeforeProvinces] = ++Version;
    }

    /// <summary>Of all borders.</summary>
    public uint Line { get; } = ToPixel(Colour.Parse("#0B1622"));

    public uint Of(short land) => _pixels[land + BeforeProvinces];

    public int ChangeOf(short land) => _changed[land + BeforeProvinces];

    public static uint ToPixel(Colour colour) => 0xFF000000 | (uint)colour.Red << 16 | (uint)colour.Green << 8 | colour.Blue;
}
