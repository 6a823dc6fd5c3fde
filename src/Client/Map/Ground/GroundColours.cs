using Engine.Widgets;
using Foundation.Values;

namespace Client.Map.Ground;

/// <summary>The colours of all land as pixels, when each of them last changed, and which lands have one ruler.</summary>
internal sealed class GroundColours
{
    /// <summary>Land without an owner, water, then all provinces.</summary>
    private const int BeforeProvinces = 2;

    private readonly uint[] _pixels;
    private readonly int[] _changed;

    /// <summary>The ruler of each province, or 0.</summary>
    private readonly int[] _rulers;

    public GroundColours(int provinces)
    {
        _pixels = new uint[provinces + BeforeProvinces];
        _changed = new int[provinces + BeforeProvinces];
        _rulers = new int[provinces];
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

    /// <summary>Whether a border parts two countries of one ruler.</summary>
    public bool HaveOneRuler(int left, int right) => left >= 0 && right >= 0 && _rulers[left] != 0 && _rulers[left] == _rulers[right];

    public void SetRuler(int province, int ruler) => _rulers[province] = ruler;
}
