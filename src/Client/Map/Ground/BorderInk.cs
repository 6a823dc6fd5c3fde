using Engine.Widgets;

namespace Client.Map.Ground;

/// <summary>What a border parts, from the faintest line to the clearest.</summary>
internal enum BorderLine
{
    None,
    Provinces,

    /// <summary>The edges of lakes are weak: a line as strong as that of the coast would fill small ones.</summary>
    Shore,

    /// <summary>Where the sea before the player's land is narrow, the bright lines of both banks would look like a scratch.</summary>
    Narrows,

    /// <summary>Countries of one ruler: an empire is seen as one land.</summary>
    OneRuler,

    /// <summary>Countries without an empire.</summary>
    Countries,
    Coast,

    /// <summary>An empire and all others.</summary>
    Empires,

    PlayerCoast,

    /// <summary>The player's land and all others.</summary>
    Player,
}

internal static class BorderLines
{
    /// <summary>
    /// Whether the land changes its tone towards it. Around a lake that would be wider than most lakes, and make them look like cracks.
    /// </summary>
    public static bool IsSteep(this BorderLine line) => line >= BorderLine.Coast;
}

/// <summary>How strongly each kind of border covers the pixels near it, and how the land rises behind it.</summary>
internal sealed class BorderInk
{
    /// <summary>Pixels for each unit of the map from which on provinces are drawn too, on a screen of full size.</summary>
    private const float NearEnough = 55;

    /// <summary>Units of the screen. Narrower lakes would be mostly shore, and look like scratches.</summary>
    public const float NarrowestLakeOnScreen = 4.5f;

    /// <summary>Units of the screen. The lines of two coasts would fill narrower water.</summary>
    private const float NarrowestSeaOnScreen = 3;

    /// <summary>Units of the screen. The borders of smaller provinces would look like dirt.</summary>
    private const float SmallestProvinceOnScreen = 26;

    /// <summary>Units of the screen. A clear line around a smaller country would leave nothing of its colour but a dark speck.</summary>
    private const float SmallestCountryOnScreen = 8;

    /// <summary>
    /// Units of the screen for each one of the map between which the meridians fade. From near, a single one would look like a seam.
    /// </summary>
    private const float GridFades = 9;
    private const float GridIsGone = 14;

    /// <summary>Units of the screen for each one of the map.</summary>
    private const float RiversBegin = 16;
    private const float RiversAreClear = 45;

    /// <summary>For each kind of border, half its width and its strength.</summary>
    private readonly (float Half, float Strength)[] _lines = new (float, float)[(int)BorderLine.Player + 1];

    /// <param name="screenScale">Pixels of the window for each unit of the screen.</param>
    /// <param name="isAboutProvinces">Whether the map is about provinces, and not about countries.</param>
    public BorderInk(float pixelsPerUnit, float screenScale, bool isAboutProvinces)
    {
        // From far away, the many borders of small countries would merge into one dark spot.
        var zoom = Zoom = pixelsPerUnit / screenScale;
        var near = Math.Clamp((zoom - 3) / 22, 0, 1);

        // Where provinces have lines too, those of countries have to stand out among them.
        var close = Math.Clamp((zoom - 25) / 25, 0, 1);
        Set(BorderLine.Player, 1.8f + 0.6f * close, 0.95f);

        // From far away, islands are little more than their coasts: a clear line would make them look like snow.
        var clear = Math.Clamp((zoom - 9) / 5, 0, 1);
        Set(BorderLine.PlayerCoast, 1.3f + 0.5f * clear + 0.6f * close, 0.25f + 0.7f * clear);
        Set(BorderLine.Empires, 1.2f + 0.5f * near, 0.7f + 0.2f * near);
        Set(BorderLine.Coast, 1 + 0.1f * near, 0.45f + 0.25f * near);
        Set(BorderLine.Countries, 0.9f + 0.8f * near, 0.35f + 0.4f * near);
        Set(BorderLine.OneRuler, 0.8f + 0.8f * near + 0.5f * close, 0.12f + 0.32f * near + 0.31f * close);
        Set(BorderLine.Shore, 1 + 0.3f * close, 0.3f + 0.4f * close);
        var provinces = 0.45f * Math.Clamp((zoom - NearEnough) / 20, 0, 1);
        Set(BorderLine.Provinces, 1, isAboutProvinces ? Math.Max(provinces, 0.16f * Math.Clamp((zoom - 30) / 40, 0, 1)) : provinces);
        Reach = _lines[(int)BorderLine.Player].Half + 0.5f;
        Slope = screenScale * Math.Clamp(zoom * 0.4f, 5, 14);
        Shade = 0.06f + 0.04f * near;
        Grid = (byte)(Theme.Meridian.Alpha * Math.Clamp((GridIsGone - zoom) / (GridIsGone - GridFades), 0, 1));
        Rivers = isAboutProvinces ? 0 : Math.Max((zoom - RiversBegin) / (RiversAreClear - RiversBegin), 0);
        NarrowestLake = NarrowestLakeOnScreen * screenScale / pixelsPerUnit;
        NarrowestSea = NarrowestSeaOnScreen * screenScale / pixelsPerUnit;
        SmallestProvince = SmallestProvinceOnScreen * screenScale / pixelsPerUnit;
        SmallestCountry = SmallestCountryOnScreen * screenScale / pixelsPerUnit;

        void Set(BorderLine line, float width, float strength) =>
            _lines[(int)line] = (Math.Max(width * screenScale, 0.8f) / 2, strength * byte.MaxValue);
    }

    public static bool ShowsProvinces(float pixelsPerUnit, float screenScale) => pixelsPerUnit / screenScale > NearEnough;

    /// <summary>Units of the screen for each one of the map: how near the land is, whatever the screen.</summary>
    public float Zoom { get; }

    /// <summary>How far from a border pixels are touched by it.</summary>
    public float Reach { get; }

    /// <summary>The distance from a border at which the land begins to change its tone.</summary>
    public float Slope { get; }

    /// <summary>By how much the tone of the land changes up to its edge.</summary>
    public float Shade { get; }

    /// <summary>How clearly the meridians and parallels are seen, from 0 to 255.</summary>
    public byte Grid { get; }

    /// <summary>How near the land is to be seen with its rivers. At 0 there are none, at 1 even small ones are clear.</summary>
    public float Rivers { get; }

    /// <summary>How wide a lake has to be to be drawn, in units of the map.</summary>
    public float NarrowestLake { get; }

    /// <summary>How wide the sea has to be for the bright line of the player's coast, in units of the map.</summary>
    public float NarrowestSea { get; }

    /// <summary>How wide the provinces of a country have to be for lines between them, in units of the map.</summary>
    public float SmallestProvince { get; }

    /// <summary>How wide a country amid others has to be for a clear line around it, in units of the map.</summary>
    public float SmallestCountry { get; }

    /// <returns>From 0 to 255.</returns>
    public byte Of(BorderLine line, float distance)
    {
        var (half, strength) = _lines[(int)line];
        return (byte)(strength * Math.Clamp(half + 0.5f - distance, 0, 1));
    }
}
