using System.Numerics;
using Client.Map.Ground;
using Client.Map.Marks;
using Client.Views.Facts;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Engine.Widgets.Texts;
using Foundation.Values;
using Geography;
using SkiaSharp;

namespace Client.Map;

/// <summary>
/// The name of a country, written on its land. Where the land is too small on the screen, the name is hidden until the camera comes closer,
/// except for names that must always be readable.
/// </summary>
public sealed class CountryName : NameOnLand
{
    /// <summary>The height of letters in the units of this object. Its scale makes the size on the screen.</summary>
    public const float LetterHeight = NameFitting.Measure;

    /// <summary>Heights of letters in pixels and in units of the screen: none are smaller than either.</summary>
    private const float SmallestPixels = 11;
    private const float Smallest = 13;

    /// <summary>Names grow with their country up to this height, then only by <see cref="GrowthOfLarge"/> of it.</summary>
    private const float Large = 21;
    private const float Largest = 40;
    private const float GrowthOfLarge = 0.4f;

    /// <summary>Square units of the map. From afar, the names of such countries may stand out of their land, as in an atlas.</summary>
    private const float LargeLand = 70;

    /// <summary>The same for the largest ones, such as India, whose letters stand farther apart.</summary>
    private const float HugeLand = 250;

    /// <summary>The letters that fit into the land, as a share of the smallest ones, down to which these are written there.</summary>
    private const float LeastFit = 0.36f;

    /// <summary>The same for all others, whose names may only reach a little beyond their borders.</summary>
    private const float LeastFitOfSmall = 0.62f;

    /// <summary>How much of its place a name fills, so that it keeps off the borders.</summary>
    private const float Share = 0.92f;

    /// <summary>Units of the screen for each unit of the map, from where the whole world is seen.</summary>
    private const float UnitOfWorld = 5;

    /// <summary>The smallest letters in a small window, where they take the most land.</summary>
    private const float SmallestInSmallWindow = 16.5f;

    /// <summary>What stands before the name, as multiples of its letters: a foreign ruler's flag, and the sign of a relation.</summary>
    private const float FlagWidth = 1.35f;
    private const float FlagHeight = 0.95f;
    private const float SignSize = 1.1f;
    private const float Gap = 0.3f;

    /// <summary>The letters of the ruler's line, as a share of those of the name, and the most for small ones.</summary>
    private const float RulerSize = 0.6f;
    private const float LargestRuler = 0.8f;

    /// <summary>Their least height in units of the screen.</summary>
    private const float SmallestRuler = 10;

    /// <summary>Where a panel covers its usual place, its letters may shrink to this share to fit beside it.</summary>
    private const float LeastShare = 0.6f;

    /// <summary>The zoom from which on only enemies have a sign.</summary>
    private const float ZoomOfWorld = 0.25f;

    private static readonly Colour Light = Colour.Parse("#F7F8FA");
    private static readonly Colour Dark = Colour.Parse("#26303F");

    /// <summary>For great empires, whose name is known before anybody has been there.</summary>
    private static readonly Colour OfHearsay = Colour.Parse("#A3B7CF");

    /// <summary>Places for a name whose usual one is taken.</summary>
    private static readonly Vector2[] Beside =
        [new(0.5f, 0), new(0.5f, 1), new(0.5f, -0.5f), new(0.5f, 1.5f), new(0.3f, 0), new(0.7f, 0), new(0.3f, 1), new(0.7f, 1)];

    private readonly MapGround _ground;
    private readonly MapCountry _country;
    private readonly string _name;
    private Stage _stage = null!;
    private string _lines = "";
    private float _fit;

    /// <summary>The same without what stands before the name, which may reach out of the land.</summary>
    private float _fitOfName;
    private (int Size, TextInk Ink, string Lines, CountryRuler? Ruler, bool NamesRuler, float Before, Standing Standing) _drawn;
    private SKImage? _picture;
    private SKImage? _line;

    /// <summary>The ruler is named from so many units of the screen for each unit of the map. Other windows have other letters.</summary>
    private (float PixelsPerUnit, float Unit) _nearRuler;

    /// <param name="name">In the player's language.</param>
    /// <param name="land">Its place, if not the automatic one.</param>
    public CountryName(MapGround ground, MapCountry country, string? name = null, MapLabelPlace? land = null)
    {
        (_ground, _country, _name, Country) = (ground, country, name ?? country.Name, country);
        (AtDepth, StandsForCountry) = (MapDepth.Names, true);
        UsualLand = land ?? country.LabelPlace;
        if (IsTiny(country))
            Pivot = new Vector2(0.5f, -0.8f);
        else
            OtherPivots = [.. Beside.Where(IsOnLand)];
    }

    public bool IsOfLargeLand => _country.MainRegion.Area > LargeLand;

    /// <summary>
    /// His flag flies before the name, that of the player only from near. Where there is room, he is named above it.
    /// </summary>
    public CountryRuler? Ruler
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Fit();
            Redraw();
        }
    }

    /// <summary>A friend or an enemy has a sign before the name.</summary>
    public Standing Standing
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Fit();
            Redraw();
        }
    }

    /// <summary>The player's home: from afar, its pin says the name.</summary>
    public bool IsHome { get; init; }

    public override string VisibleText => NamesRuler ? $"{Ruler!.Name}\n{_name}" : _name;

    public override SKRect PaintBounds
    {
        get
        {
            // The edge around the letters is never thinner than a pixel, however small they are.
            var bounds = base.PaintBounds;
            bounds.Inflate(LetterHeight / 4, LetterHeight / 4);
            if (FliesFlagOfPlayer)
                bounds.Inflate((FlagWidth + Gap) * LetterHeight / 2, 0);
            if (NamesRuler)
                bounds.Inflate(Ruler!.Size.X * LetterHeight, Ruler.Size.Y * LetterHeight);

            return bounds;
        }
    }

    /// <summary>The room before the letters of the name, as a multiple of them.</summary>
    private float Before => (Relations.SignOf(Standing) is null ? 0 : SignSize + Gap) + RoomOfFlag;

    /// <summary>The same without a sign that isn't seen now, and with the flag of the player where it flies.</summary>
    private float BeforeNow => (HasSign ? Before : RoomOfFlag) + (FliesFlagOfPlayer ? FlagWidth + Gap : 0);

    private float RoomOfFlag => Ruler is { IsPlayer: false, Flag: not null } ? FlagWidth + Gap : 0;

    private bool NamesRuler => Ruler is not null && GetInParents<GameMap>() is { } map && NamesRulerAt(map.Room.Unit);

    private bool FliesFlagOfPlayer => Ruler is not null && GetInParents<GameMap>() is { } map && FliesFlagOfPlayerAt(map.Room.Unit);

    private bool HasSign =>
        !_ground.ShowsProvinces && (Standing == Standing.Enemy || GetInParents<GameMap>() is not { Camera.Zoom: > ZoomOfWorld });

    private float Spacing => _country.MainRegion.Area > HugeLand ? 0.2f : NameFitting.UsualSpacing;

    private float SmallestSeen => Math.Max(Smallest, SmallestPixels / _stage.PixelsPerUnit);

    protected internal override bool CanMove => !IsTiny(_country);

    protected override void AttachedToScene()
    {
        base.AttachedToScene();
        _stage = Scene!.Container.Get<Stage>();
    }

    protected internal override float ScaleAt(float unit)
    {
        if (IsHome && HomePin.IsNeeded(_country, unit))
            return 0;

        return LettersAt(unit) / LetterHeight;
    }

    /// <summary>The line of the ruler, and the name with the player's flag before it.</summary>
    protected internal override MapRect AboveAt(float unit)
    {
        var name = FliesFlagOfPlayerAt(unit)
            ? MapRect.At(Vector2.Zero, new Vector2(Width!.Value / LetterHeight + FlagWidth + Gap, 1) * LettersAt(unit))
            : default;
        return NamesRulerAt(unit) ? name.Union(LineAt(Ruler!, unit)) : name;
    }

    protected internal override bool CanBeSeenIn(in MapRect view, float unit) =>
        base.CanBeSeenIn(view, unit) && (IsElsewhere || ScaleAt(unit) > 0);

    protected override void Paint(Painter painter)
    {
        var size = (int)MathF.Round(LetterHeight * painter.PixelsPerUnit);
        var (namesRuler, ink) = (NamesRuler, InkOn(_ground, _country, size));
        Draw(size, ink, namesRuler);

        var canvas = painter.Canvas;
        var middle = canvas.TotalMatrix.MapPoint(Size.X / 2, Size.Y / 2);
        canvas.ResetMatrix();
        var top = MathF.Round(middle.Y - _picture!.Height / 2f);
        canvas.DrawImage(_picture, MathF.Round(middle.X - _picture.Width / 2f), top);
        if (namesRuler)
            canvas.DrawImage(_line, MathF.Round(middle.X + (BeforeNow * size - _line!.Width) / 2), top + 2 * MarginOf(ink) - _line.Height);
    }

    /// <returns>The height of the letters in units of the screen, or 0 where there is no room for them.</returns>
    private float LettersAt(float unit)
    {
        var height = _fit * unit;
        if (height < SmallestSeen)
            return Rank >= MapRank.Named || HasRoom(unit) ? SmallestSeen : 0;

        // Large countries have larger names, up to a limit.
        return Math.Min(height, Math.Min(Large + Math.Max(height - Large, 0) * GrowthOfLarge, Largest));
    }

    /// <summary>With as much room below it as it fills above.</summary>
    protected override MapRect AreaAt(float unit)
    {
        var area = base.AreaAt(unit);
        var above = NamesRulerAt(unit) ? LineAt(Ruler!, unit).Height : 0;
        return MapRect.At(Place, new Vector2(area.Width, area.Height + 2 * above / unit));
    }

    private bool NamesRulerAt(float unit)
    {
        if (Ruler is null)
            return false;

        if (_nearRuler.PixelsPerUnit != _stage.PixelsPerUnit)
            _nearRuler = (_stage.PixelsPerUnit, FindNearRuler(GetInParents<GameMap>()!.World));

        return unit >= _nearRuler.Unit;
    }

    private bool FliesFlagOfPlayerAt(float unit) => Ruler is { IsPlayer: true, Flag: not null } && unit >= Ruler.Nearness;

    /// <returns>The height of the letters in the ruler's line, in the same units as those of the name.</returns>
    private float RulerLettersAbove(float letters) =>
        Math.Max(letters * RulerSize, Math.Max(SmallestRuler, SmallestPixels / _stage.PixelsPerUnit));

    private MapRect LineAt(CountryRuler ruler, float unit)
    {
        var letters = LettersAt(unit);
        var line = ruler.Size * RulerLettersAbove(letters);
        var before = Before + (FliesFlagOfPlayerAt(unit) ? FlagWidth + Gap : 0);
        return MapRect.At(new Vector2(before * letters, Height!.Value * letters / LetterHeight + line.Y) / 2, line);
    }

    /// <summary>The farthest distance up to which the line can be read and lies on the land.</summary>
    private float FindNearRuler(WorldMap map)
    {
        var farthest = float.MaxValue;
        for (var step = 0; step < MapReach.Steps; step++)
        {
            var unit = MapReach.UnitAt(step);
            var letters = LettersAt(unit);
            if (unit < Ruler!.Nearness || RulerLettersAbove(letters) > letters * LargestRuler)
                break;

            var line = LineAt(Ruler, unit);
            if (!IsOwn(map, MapRect.At(Place + line.Center / unit, new Vector2(line.Width, line.Height) / unit)))
                break;

            farthest = unit;
        }

        return farthest;
    }

    protected override void StandOn(MapLabelPlace land)
    {
        base.StandOn(land);
        Fit();
    }

    /// <returns>The free place that is nearest to the middle of its visible land, for letters that are as large as possible.</returns>
    protected override MapLabelPlace? FindLand(float unit, FreeRoom room)
    {
        const int columns = 18;
        const int rows = 12;
        const float smaller = 0.8f;
        const float grown = 1.2f;
        var (map, usual) = (GetInParents<GameMap>()!.World, AreaAt(unit));
        var size = new Vector2(usual.Width, usual.Height);
        var (land, view) = (_country.MainRegion.Bounds, room.View);
        var seen = new MapRect(
            Math.Max(land.Left, view.Left),
            Math.Max(land.Bottom, view.Bottom),
            Math.Min(land.Right, view.Right),
            Math.Min(land.Top, view.Top));
        Span<Vector2> places = stackalloc Vector2[columns * rows];
        var (count, middle) = (0, Vector2.Zero);
        for (var i = 0; i < places.Length; i++)
        {
            var place = seen.PlaceAt(i, columns, rows);
            if (!room.Has(MapRect.At(place, Vector2.Zero)) || map.CountryAt(place) != _country)
                continue;

            places[count++] = place;
            middle += place;
        }

        middle /= count;
        for (var share = 1f; share > LeastShare && count > 0; share *= smaller)
        {
            var (best, least) = (Vector2.Zero, float.MaxValue);
            foreach (var place in places[..count])
            {
                var area = MapRect.At(place, size * share);
                var distance = Vector2.Distance(place, middle);
                if (distance < least && room.Has(area) && IsOwn(map, area))
                    (best, least) = (place, distance);
            }

            if (least == float.MaxValue)
                continue;

            // From nearer or farther, the letters are as large as they are at the usual place.
            var found = size * share;
            while (share == 1 && found.X * grown < UsualLand.Width && IsOwn(map, MapRect.At(best, found * grown)))
                found *= grown;

            return new MapLabelPlace(best, found.X, found.Y);
        }

        return null;
    }

    private bool IsOwn(WorldMap map, MapRect area)
    {
        for (var i = 0; i < 7 * 3; i++)
            if (map.CountryAt(area.PlaceAt(i, 7, 3)) != _country)
                return false;

        return true;
    }

    /// <summary>Whether the name lies on its land from where its letters fill that, or from afar on a large one.</summary>
    private bool IsOnLand(Vector2 pivot)
    {
        var size = new Vector2(Width!.Value, Height!.Value) * (IsOfLargeLand ? SmallestInSmallWindow / UnitOfWorld : _fit) / LetterHeight;
        var (land, middle, end) = (_country.MainRegion, Place + (new Vector2(0.5f) - pivot) * size, new Vector2(size.X * 0.4f, 0));
        return land.Contains(middle) && land.Contains(middle - end) && land.Contains(middle + end);
    }

    /// <summary>Whether the smallest letters may be written on the land.</summary>
    private bool HasRoom(float unit) => _fitOfName * unit >= SmallestSeen * (IsOfLargeLand ? LeastFit : LeastFitOfSmall);

    /// <summary>On the map of faiths, the letters keep one colour: the provinces below them change all the time.</summary>
    internal static TextInk InkOn(MapGround ground, MapCountry country, float size) =>
        ground.ColourOf(country) == Theme.UnknownLand ? new TextInk(OfHearsay, Dark.WithOpacity(0.5f), Math.Max(1.5f, size * 0.11f))
        : ground.ShowsProvinces ? new TextInk(Dark, Colour.White.WithOpacity(0.45f), Math.Max(2, size * 0.08f))
        : InkOn(ground.ColourOf(country), size);

    /// <summary>Lakes, borders and pale neighbours may lie below the letters, so they have an edge.</summary>
    internal static TextInk InkOn(Colour land, float size) => IsPale(land)
        ? new TextInk(Dark, land.WithOpacity(0.9f), Math.Max(2.5f, size * 0.1f))
        : new TextInk(Light, land.Towards(Dark, 0.7f).WithOpacity(0.85f), Math.Max(1.5f, size * 0.08f));

    /// <summary>What pictures of letters need around these for their edge.</summary>
    internal static float MarginOf(TextInk ink) => MathF.Ceiling(ink.OutlineWidth) + 1;

    private static bool IsPale(Colour colour) => (colour.Red * 3 + colour.Green * 6 + colour.Blue) * colour.Alpha > 1820 * 255;

    /// <summary>White on a disc in the colour of the relation, which tells it even where the sign is tiny.</summary>
    private static void DrawSign(SKCanvas canvas, Picture picture, Colour colour, SKRect place)
    {
        canvas.DrawOval(place, Brushes.Fill(colour.Towards(Theme.Panel, 0.25f)));
        place.Inflate(-place.Width * 0.16f, -place.Height * 0.16f);
        PictureLibrary.Find(picture)?.Draw(canvas, place, Colour.White);
    }

    /// <summary>On a pole, so that nobody takes it for the country's own.</summary>
    private static void DrawFlag(SKCanvas canvas, Picture flag, TextInk ink, SKRect place)
    {
        var pole = Math.Max(1, MathF.Round(place.Height * 0.12f));
        var cloth = SKRect.Create(place.Left + pole, place.Top, place.Width - pole, place.Height);
        canvas.DrawRect(SKRect.Inflate(cloth, 1, 1), Brushes.Fill(Theme.Border.WithOpacity(0.7f)));
        PictureLibrary.Find(flag)?.Draw(canvas, cloth, Colour.White);
        canvas.DrawRect(SKRect.Create(place.Left, place.Top - pole, pole, place.Height * 1.6f), Brushes.Fill(ink.Colour));
    }

    private void Fit()
    {
        (_lines, _fit, var size) = NameFitting.Fit(_name, Land.Width, Land.Height, Spacing);
        _fitOfName = _fit * Share;
        if (Before > 0)
        {
            size.X += Before * LetterHeight;
            _fit = Math.Min(_fit, LetterHeight * Land.Width / size.X);
        }

        _fit *= Share;
        (Width, Height, _nearRuler) = (size.X, size.Y, default);
    }

    private void Draw(int size, TextInk ink, bool namesRuler)
    {
        var beforeNow = BeforeNow;
        if (_drawn == (size, ink, _lines, Ruler, namesRuler, beforeNow, Standing))
            return;

        _drawn = (size, ink, _lines, Ruler, namesRuler, beforeNow, Standing);
        _picture?.Dispose();
        _line?.Dispose();
        _line = namesRuler ? Ruler!.Draw(RulerLettersAbove(size / _stage.PixelsPerUnit) * _stage.PixelsPerUnit, ink) : null;
        using var name = TextLayout.Create(_lines, NameFitting.Style(size, Spacing), TextBox.Free with { Align = TextAlign.Middle });
        var margin = MarginOf(ink);
        var before = MathF.Round(beforeNow * size);
        var info = new SKImageInfo(
            (int)(before + name.Width + 2 * margin), (int)(name.Height + 2 * margin), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        var canvas = surface.Canvas;
        canvas.Clear();
        var left = margin;
        if (HasSign && Relations.SignOf(Standing) is var (picture, colour))
        {
            var signSize = MathF.Round(SignSize * size);
            DrawSign(canvas, picture, colour, SKRect.Create(left, MathF.Round((info.Height - signSize) / 2), signSize, signSize));
            left += MathF.Round((SignSize + Gap) * size);
        }

        if (RoomOfFlag > 0 || FliesFlagOfPlayer)
        {
            var flagSize = new SKSize(MathF.Round(FlagWidth * size), MathF.Round(FlagHeight * size));
            var place = SKRect.Create(new SKPoint(left, MathF.Round((info.Height - flagSize.Height) / 2)), flagSize);
            DrawFlag(canvas, Ruler!.Flag!, ink, place);
        }

        name.Draw(canvas, margin + before, margin, ink);
        _picture = surface.Snapshot();
    }
}
