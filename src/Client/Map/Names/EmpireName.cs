using System.Numerics;
using Client.Map.Ground;
using Engine.Display;
using Geography;
using SkiaSharp;

namespace Client.Map.Names;

/// <summary>
/// From afar, the name of a great empire stands in wide letters across its land, instead of those of all countries that it holds.
/// </summary>
public sealed class EmpireName : NameOnLand
{
    /// <summary>The zoom from which on it is read.</summary>
    public const float NearestZoom = 0.36f;

    /// <summary>Up to here, its countries have their own names. At the same zoom, both would be read.</summary>
    public const float FarthestZoomOfCountries = NearestZoom - 0.001f;

    /// <summary>Units of the map. On land with less room for the letters, each country has its own name.</summary>
    public const float LeastHeight = 3;

    /// <summary>Heights of letters in units of the screen.</summary>
    private const float Smallest = 14;
    private const float SmallestOnFineScreen = 10;
    private const float Largest = 38;

    /// <summary>In pixels.</summary>
    private const float SmallestSeen = 13;

    /// <summary>How much of the land's width the name fills.</summary>
    private const float Share = 0.8f;

    /// <summary>Where little of its land can be seen, it may shrink to this share of the land's width.</summary>
    private const float LeastShare = 0.3f;

    private const float Spacing = 0.32f;

    private readonly MapGround _ground;
    private readonly NamePicture _picture = new(static size => NameFitting.Style(size, Spacing));
    private readonly string _lines;
    private Stage _stage = null!;

    public EmpireName(MapGround ground, MapCountry home, string name)
    {
        (_ground, Country, AtDepth, Zooms) = (ground, home, MapDepth.Names, (NearestZoom, float.MaxValue));
        (_lines, _, var size) = NameFitting.Fit(name, 4, 1, Spacing);
        (Width, Height) = (size.X, size.Y);
        Hide();
    }

    public override string VisibleText => _lines;

    /// <summary>Whether it is read from every distance, however small the land is.</summary>
    public bool IsAlwaysRead { get; init; }

    /// <summary>The width of the name, as a multiple of its height.</summary>
    public float Shape => Width!.Value / Height!.Value;

    /// <summary>The countries across which it stands, if there are any for it.</summary>
    internal EmpireLand? Empire
    {
        get;
        set
        {
            field = value;
            if (value is not null)
                UsualLand = value.Places[0];
        }
    }

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = base.PaintBounds;
            bounds.Inflate(NameFitting.LetterHeight / 4, NameFitting.LetterHeight / 4);
            return bounds;
        }
    }

    protected override void AttachedToScene()
    {
        _stage = Scene!.Container.Get<Stage>();
        base.AttachedToScene();
    }

    protected internal override float ScaleAt(float unit) => IsAlwaysRead || Fits(unit)
        ? Math.Clamp(LettersAt(unit), IsAlwaysRead ? SmallestAlwaysRead : Smallest, Largest) / NameFitting.LetterHeight
        : 0;

    protected internal override bool CanBeSeenIn(in MapRect view, float unit) => Empire?.Bounds.Overlaps(view) == true;

    protected override MapLabelPlace? FindLand(float unit, FreeRoom room)
    {
        const float smaller = 0.8f;
        const float priceOfDistance = 0.5f;
        var (best, most) = ((MapLabelPlace?)null, 0f);
        foreach (var place in Empire!.Places)
        {
            var nearness = 1 - priceOfDistance * Vector2.Distance(place.Position, room.View.Center) / room.View.Width;
            for (var share = 1f; share > LeastShare; share *= smaller)
            {
                StandOn(place with { Width = place.Width * share });
                var worth = ScaleAt(unit) * nearness;
                if (worth <= most || !Fits(unit))
                    break;

                if (AreaAt(unit) is var area && room.Has(area) && !IsAbroad(area))
                    (best, most) = (Land, worth);
            }
        }

        return best;
    }

    /// <summary>Whether a letter would stand in a foreign country.</summary>
    private bool IsAbroad(in MapRect area)
    {
        const int letters = 12;
        const int rows = 2;
        foreach (var land in GetInParents<GameMap>()!.World.CountriesBelow(area, letters, rows))
            if (land is not null && !Empire!.Countries.Contains(land))
                return true;

        return false;
    }

    protected override void Paint(Painter painter)
    {
        var size = (int)MathF.Round(NameFitting.LetterHeight * painter.PixelsPerUnit);

        // The home may be unexplored, and this land not. On narrow land, the middle of the name may lie abroad.
        var land = GetInParents<GameMap>()!.World.CountryAt(Place);
        var below = land is not null && Empire?.Countries.Contains(land) == true ? land : Country!;
        _picture.Paint(painter, Size, new WrittenName(_lines, size, NameLook.InkOn(_ground, below, below: null, size)));
    }

    /// <summary>On small land, such letters reach beyond it.</summary>
    private float SmallestAlwaysRead => Math.Clamp(SmallestSeen / _stage.PixelsPerUnit, SmallestOnFineScreen, Smallest);

    private bool Fits(float unit) => LettersAt(unit) > Smallest;

    /// <returns>The height of letters that fill the land, in units of the screen.</returns>
    private float LettersAt(float unit) => Land.Width * Share * unit / Width!.Value * NameFitting.LetterHeight;
}
