using Engine.Widgets;
using Foundation.Values;
using Geography;

namespace Client.Map.Ground;

/// <summary>The colours of all land and its borders as pixels, when each of them last changed, and which lands have one ruler.</summary>
internal sealed class GroundColours
{
    /// <summary>Land without an owner, water, then all provinces.</summary>
    private const int BeforeProvinces = 2;

    /// <summary>Land that is darker has light borders. Of the light of the brightest land, from 0 to 255.</summary>
    private const int Dark = 90;

    /// <summary>Dark lines are seen on light land, and light ones on dark land.</summary>
    private static readonly uint Line = Pixels.Of(Theme.Border);
    private static readonly uint LineOfDarkLand = Pixels.Of(Theme.NightBorder);
    private static readonly uint White = Pixels.Of(Theme.Paper);

    private readonly uint[] _pixels;
    private readonly int[] _changed;

    /// <summary>The ruler of each land, or 0.</summary>
    private readonly int[] _rulers;
    private readonly Shine[] _shines;
    private readonly bool[] _areTiny;

    public GroundColours(IReadOnlyList<MapProvince> provinces)
    {
        var count = provinces.Count + BeforeProvinces;
        (_pixels, _changed, _rulers, _shines) = (new uint[count], new int[count], new int[count], new Shine[count]);
        _areTiny = [.. new bool[BeforeProvinces], .. provinces.Select(province => MapMark.IsTiny(province.Country))];
    }

    private enum Shine : byte
    {
        Water,
        Dark,
        Light,
        Player,
    }

    /// <summary>Grows with every change, so that a tile can tell which of its colours are out of date.</summary>
    public int Version { get; private set; } = 1;

    public uint Of(short land) => _pixels[land + BeforeProvinces];

    /// <summary>Whether it gets lighter towards its borders, as dark land does, and that of the player.</summary>
    public bool Shines(short land) => _shines[land + BeforeProvinces] != Shine.Light;

    /// <summary>Whether its mountains only whisper, as on all land that is played on.</summary>
    public bool IsPlain(short land) => _shines[land + BeforeProvinces] != Shine.Dark;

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
        FindShine(land, colour);
        return true;
    }

    /// <summary>Whether a line parts two lands. In the dark, that around a tiny country would be a ring without a meaning.</summary>
    public bool HasLine(short land, short other) =>
        _shines[land + BeforeProvinces] != Shine.Dark
        || _shines[other + BeforeProvinces] != Shine.Dark
        || !(_areTiny[land + BeforeProvinces] || _areTiny[other + BeforeProvinces]);

    /// <summary>The colour of the line between two lands.</summary>
    public uint LineOf(short land, short other)
    {
        var (one, two) = (_shines[land + BeforeProvinces], _shines[other + BeforeProvinces]);
        if (one < two)
            (one, two, land) = (two, one, other);

        // The player's land has a bright edge beside all that is dark. At the sea it is weaker: small islands would turn white.
        return one == Shine.Dark ? LineOfDarkLand
            : one == Shine.Player && two <= Shine.Dark ? Pixels.Mix(Of(land), White, two == Shine.Water ? 110u : 180)
            : Line;
    }

    /// <summary>What the border of a country looks like.</summary>
    public BorderLine LineBetween(int left, int right)
    {
        var (one, other) = (_rulers[left + BeforeProvinces], _rulers[right + BeforeProvinces]);
        var isCoast = left == MapBorder.Water || right == MapBorder.Water;
        return one != other && (one == MapGround.Player || other == MapGround.Player) ? isCoast ? BorderLine.PlayerCoast : BorderLine.Player
            : isCoast ? BorderLine.Coast
            : one != other ? BorderLine.Empires
            : one == 0 ? BorderLine.Countries
            : BorderLine.OneRuler;
    }

    /// <summary>Whether another ruler holds each country around it.</summary>
    public bool IsAlone(MapCountry country)
    {
        var ruler = RulerOf(country);
        foreach (var neighbour in country.Neighbours)
            if (ruler != 0 && RulerOf(neighbour) == ruler)
                return false;

        return true;
    }

    public void SetRuler(int province, int ruler)
    {
        _rulers[province + BeforeProvinces] = ruler;
        var pixel = _pixels[province + BeforeProvinces];
        FindShine(province, new Colour((byte)(pixel >> 16), (byte)(pixel >> 8), (byte)pixel));
    }

    private int RulerOf(MapCountry country) => _rulers[country.Provinces[0].WorldIndex + BeforeProvinces];

    private void FindShine(int land, Colour colour) => _shines[land + BeforeProvinces] =
        land == MapBorder.Water ? Shine.Water
        : _rulers[land + BeforeProvinces] == MapGround.Player ? Shine.Player
        : colour.Red * 3 + colour.Green * 6 + colour.Blue < Dark * 10 ? Shine.Dark
        : Shine.Light;
}
