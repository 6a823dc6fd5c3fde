/*
 * Turns a country into a recorded picture of 1600 by 900, painted from back to front so that each
 * layer covers the feet of the one behind it. The constructor settles the mood, the horizon and
 * the curve of the near ground, and Paint then runs the layers in a fixed order. The country's
 * labels, asked through Has, decide which layers and landmarks appear, while the mood gives the
 * colours. One Sheet supplies the varying numbers and is handed on to Landmarks and Plants, so
 * they draw on the same canvas.
 */
using ContentBuilder.Sources;
using SkiaSharp;

namespace ContentBuilder.Painting;

/// <summary>Paints a country as a wide view in layers, from what its sheet says it is known for.</summary>
public sealed class Landscape
{
    private const int Width = 1600;
    private const int Height = 900;

    /// <summary>
    /// Compared as whole strings with the country's Subregion, so a changed spelling silently drops
    /// the region. Both region lists matter only for the choice of plant.
    /// </summary>
    private static readonly string[] WarmRegions =
    [
        "South-Eastern Asia", "Southern Asia", "Caribbean", "Central America", "Middle Africa", "Western Africa", "Eastern Africa", "Melanesia", "Micronesia",
    ];

    private static readonly string[] SouthernRegions = ["Southern Europe", "Western Asia", "Northern Africa"];

    private readonly Country _country;
    private readonly Sheet _sheet;
    private readonly SKCanvas _canvas;
    private readonly Mood _mood;
    /// <summary>
    /// The y of the horizon, between 468 and 540; the distant layers are placed relative to it.
    /// </summary>
    private readonly float _horizon;
    /// <summary>
    /// Kept for the whole picture so that GroundAt gives the same curve to landmarks, trees and the
    /// ground itself.
    /// </summary>
    private readonly float _groundPhase;

    private Landscape(SKCanvas canvas, Country country)
    {
        _country = country;
        _canvas = canvas;
        _sheet = new Sheet(canvas, country.Key);
        // MoodOf asks the labels and may ask the sheet, so the country and the sheet must be set
        // before this.
        _mood = MoodOf();
        _horizon = Height * _sheet.Between(0.52f, 0.6f);
        _groundPhase = _sheet.Between(0, 6);
    }

    public static SKPicture Paint(Country country)
    {
        using var recorder = new SKPictureRecorder();
        // The canvas belongs to the recorder and is good only until EndRecording, so the Landscape
        // is used up here and not kept. The caller receives the picture and has to dispose of it.
        new Landscape(recorder.BeginRecording(new SKRect(0, 0, Width, Height)), country).Paint();
        return recorder.EndRecording();
    }

    /// <summary>
    /// True when at least one of the traits is among the labels; one match is enough.
    /// </summary>
    private bool Has(params string[] traits) => traits.Any(_country.Labels.Contains);

    /// <summary>
    /// The first match wins, so the order is a ranking: a country with both frost and banks is
    /// painted in Frost. The chance of an evening is tried only when no label above has decided.
    /// </summary>
    private Mood MoodOf()
    {
        if (Has("frost"))
            return Mood.Frost;
        if (Has("desert"))
            return Mood.Desert;
        if (Has("rainforest"))
            return Mood.Tropics;
        if (Has("crowds", "banks"))
            return Mood.City;
        if (_sheet.Chance(3))
            return Mood.Evening;
        return Has("islands", "coast", "harbour", "lakes") ? Mood.Sea : Mood.Meadow;
    }

    private void Paint()
    {
        PaintSky();

        if (Has("volcanoes"))
            PaintVolcano();
        // Frost brings mountains even without the label for them. They come after the volcano and
        // so stand in front of it.
        if (Has("mountains", "frost"))
            PaintMountains();

        // The ridge lies 10 to 44 pixels above the horizon and is filled down to the lower edge,
        // which hides the feet of the mountains at horizon + 12.
        PaintRidge(_horizon - 10, 34, 0.25f, 3);

        if (Has("crowds", "banks", "science"))
            PaintSkyline();

        // Water and land exclude each other: a country with rivers and harvest gets water, and its
        // rows of crops are not painted.
        if (Has("islands", "coast", "lakes", "rivers", "fishing", "harbour"))
            PaintWater();
        else
            PaintLand();

        PaintForeground();
        PaintEdges();
    }

    private void PaintSky()
    {
        // The fade ends 20 below the horizon, so the lightest colour lies behind the ridge line.
        using var sky = Sheet.Fade(new(0, 0), new(0, _horizon + 20), [_mood.Zenith, _mood.Sky, _mood.Horizon], [0, 0.6f, 1]);
        _canvas.DrawRect(0, 0, Width, Height, sky);

        // Stars only for the darker or colder moods, in the upper 45 percent of the sky. Mood is a
        // record, so this compares colours and not references.
        if (_mood == Mood.City || _mood == Mood.Evening || _mood == Mood.Frost)
            for (var i = 0; i < 70; i++)
                Dot(_sheet.Between(0, Width), _sheet.Between(0, _horizon * 0.45f), _sheet.Between(0.8f, 2), SKColors.White.WithAlpha(110));

        var sun = new SKPoint(Width * _sheet.Between(0.2f, 0.8f), _horizon - _sheet.Between(40, 190));
        // The glow covers the whole sheet and fades out at 520 from the sun; the disc follows, so
        // it stays crisp on top.
        using var glow = Sheet.Glow(sun, 520, [_mood.Sun.WithAlpha(150), _mood.Sun.WithAlpha(40), _mood.Sun.WithAlpha(0)], [0, 0.35f, 1]);
        _canvas.DrawRect(0, 0, Width, Height, glow);
        Dot(sun.X, sun.Y, _sheet.Between(34, 54), _mood.Sun);

        for (var i = 0; i < 5; i++)
            PaintCloud(_sheet.Between(0, Width), _sheet.Between(60, _horizon - 160), _sheet.Between(140, 420));

        PaintBirds(sun.X + _sheet.Between(-380, 380), sun.Y - _sheet.Between(20, 140));
    }

    private void PaintCloud(float x, float y, float length)
    {
        using var fill = Sheet.Fill(Mood.Mix(_mood.Sky, _mood.Sun, 0.45f).WithAlpha(46));
        // Four thin strips, 7 high and 9 apart, each with its own length and shifted sideways by
        // up to 0.3 of the cloud's length, which gives a ragged outline.
        for (var i = 0; i < 4; i++)
            _canvas.DrawRoundRect(x + _sheet.Between(-0.3f, 0.3f) * length, y + i * 9, length * _sheet.Between(0.4f, 1), 7, 4, 4, fill);
    }

    private void PaintBirds(float x, float y)
    {
        using var line = Sheet.Line(_mood.Near.WithAlpha(170), 2.4f);
        for (var i = 0; i < 7; i++)
        {
            var left = x + i * 26 + _sheet.Between(-8, 8);
            // The fourth bird flies highest and the outer two 27 lower, so the flock forms a
            // wedge; the small shifts keep it from looking ruled.
            var top = y + MathF.Abs(i - 3) * 9 + _sheet.Between(-4, 4);
            var wings = new SKPath();
            wings.MoveTo(left - 9, top - 5);
            wings.QuadTo(left - 4, top - 7, left, top);
            wings.QuadTo(left + 4, top - 7, left + 9, top - 5);
            _canvas.DrawPath(wings, line);
        }
    }

    private void PaintMountains()
    {
        for (var layer = 0; layer < 2; layer++)
        {
            // The far layer is paler: it takes land at 0.1 with 0.35 of the horizon mixed in, the
            // near one land at 0.32 with 0.15.
            var colour = Mood.Mix(_mood.Land(0.1f + 0.22f * layer), _mood.Horizon, 0.35f - 0.2f * layer);
            var height = (layer == 0 ? 270 : 175) * _sheet.Between(0.85f, 1.15f);

            // Starts left of the picture and moves on by 0.4 to 0.62 of the last peak's width, so
            // neighbours overlap and no gap opens between them.
            for (var x = -_sheet.Between(40, 220); x < Width + 200;)
            {
                var width = height * _sheet.Between(1.5f, 2.4f);
                PaintPeak(x + width / 2, _horizon + 12, width, height * _sheet.Between(0.55f, 1), colour, layer == 0 || Has("frost"));
                x += width * _sheet.Between(0.4f, 0.62f);
            }
        }
    }

    /// <summary>A peak with a lit and a shaded side, and snow where it is high.</summary>
    private void PaintPeak(float x, float foot, float width, float height, SKColor colour, bool snow)
    {
        var top = new SKPoint(x, foot - height);
        var ridge = new List<SKPoint> { top };
        // Four points that swing left and right of the middle on the way down, the last at foot
        // level. With the right corner they enclose the shaded side.
        for (var i = 1; i <= 4; i++)
            ridge.Add(new SKPoint(x + width * 0.08f * (i % 2 == 0 ? 1 : -0.6f) * _sheet.Between(0.5f, 1), foot - height * (1 - i / 4f)));

        Fill(colour, top, new(x + width / 2, foot), new(x - width / 2, foot));
        Fill(Mood.Mix(colour, _mood.Near, 0.28f), [.. ridge, new(x + width / 2, foot)]);

        if (!snow || height < 120)
            return;

        // The snow line lies 0.3 of the way down, where the slope is 0.3 of the half width from
        // the middle. The cap therefore ends exactly on the flanks: a peak 200 high and 400 wide
        // gives 60 down and 60 to either side.
        var line = height * 0.3f;
        var side = width / 2 * 0.3f;
        var cap = new List<SKPoint> { top, new(x + side, top.Y + line) };
        // Five points from right to left make the lower edge jagged, in turn higher and lower than
        // the snow line. The swing scales with height and is 22 up and 12 down at 250.
        for (var i = 1; i < 6; i++)
            cap.Add(new SKPoint(x + side - 2 * side * i / 6, top.Y + line + (i % 2 == 0 ? 12 : -22) * height / 250));
        cap.Add(new SKPoint(x - side, top.Y + line));
        Fill(Mood.Mix(SKColors.White, _mood.Horizon, 0.3f).WithAlpha(225), [.. cap]);
    }

    private void PaintVolcano()
    {
        var x = Width * _sheet.Between(0.25f, 0.75f);
        var width = _sheet.Between(560, 760);
        var height = _sheet.Between(230, 290);
        var cone = new SKPath();
        cone.MoveTo(x - width / 2, _horizon + 12);
        cone.CubicTo(x - width * 0.2f, _horizon - height * 0.2f, x - 60, _horizon - height * 0.8f, x - 38, _horizon - height);
        // The control point lies 22 below the rim, which makes the crater dip by 11 in the middle.
        cone.QuadTo(x, _horizon - height + 22, x + 38, _horizon - height);
        cone.CubicTo(x + 60, _horizon - height * 0.8f, x + width * 0.2f, _horizon - height * 0.2f, x + width / 2, _horizon + 12);

        // The smoke drifts with the square of i, so it rises steeply first and then bends away:
        // the last puff is about 205 to the right. It is painted before the cone, which covers its
        // root.
        for (var i = 0; i < 9; i++)
            Dot(x + i * i * 3.2f, _horizon - height - 12 - i * 17, 14 + i * 6, Mood.Mix(_mood.Sky, _mood.Sun, 0.5f).WithAlpha((byte)(100 - i * 10)));

        using var fill = Sheet.Fill(Mood.Mix(_mood.Land(0.25f), _mood.Horizon, 0.25f));
        _canvas.DrawPath(cone, fill);
    }

    /// <summary>
    /// Here y is the lowest possible line, and the ridge rises above it by at most height. A new
    /// phase for each call keeps ridges from running parallel.
    /// </summary>
    private void PaintRidge(float y, float height, float nearness, float waves)
    {
        var phase = _sheet.Between(0, 6);
        PaintGround(x => y - height * Wave(x, waves, phase), _mood.Land(nearness));
    }

    /// <summary>
    /// Stays between 0 and 1, because the two sines add at most 0.5 to the middle of 0.5; callers
    /// rely on this to bound their heights. One unit of waves is half a turn, so 3 gives one and a
    /// half swings across the picture.
    /// </summary>
    private static float Wave(float x, float waves, float phase)
    {
        var at = x / Width * waves * MathF.PI + phase;
        return 0.5f + 0.3f * MathF.Sin(at) + 0.2f * MathF.Sin(at * 2.7f + 1);
    }

    private void PaintGround(Func<float, float> height, SKColor colour)
    {
        var points = new List<SKPoint> { new(0, Height) };
        // The step of 20 divides 1600 evenly, so the last point falls on the right edge. With
        // another width or step the outline could cut across that corner.
        for (var x = 0; x <= Width; x += 20)
            points.Add(new SKPoint(x, height(x)));
        Fill(colour, [.. points, new(Width, Height)]);
    }

    private void PaintSkyline()
    {
        var centre = Width * _sheet.Between(0.3f, 0.7f);
        var spread = Has("crowds") ? 620f : 340f;

        for (var i = 0; i < (Has("crowds") ? 46 : 22); i++)
        {
            var x = centre + _sheet.Between(-spread, spread);
            var near = 1 - MathF.Abs(x - centre) / spread;
            var width = _sheet.Between(18, 46);
            // Squaring makes the towers crowd in the centre: at the middle 60 to 230 are added to
            // the base of 30, halfway out only a quarter of that, and nothing at the rim.
            var height = 30 + near * near * _sheet.Between(60, 230);
            var top = _horizon + 6 - height;
            using var wall = Sheet.Fill(Mood.Mix(_mood.Land(0.42f), _mood.Horizon, _sheet.Between(0, 0.25f)));
            _canvas.DrawRect(x, top, width, height + 10, wall);

            if (_sheet.Chance(5))
                _canvas.DrawRect(x + width / 2 - 1.5f, top - 34, 3, 36, wall);

            using var light = Sheet.Fill(_mood.Sun.WithAlpha(150));
            // Rows are 20 apart but counted by 26, so the lowest window stays above the foot: a
            // height of 100 gives four rows, the last at 70 below the roof.
            for (var window = 0; window < height / 26; window++)
                if (!_sheet.Chance(3))
                    _canvas.DrawRect(x + 5 + (_sheet.Chance(2) ? (width - 16) * 0.5f : 0), top + 10 + window * 20, 5, 7, light);
        }
    }

    private void PaintWater()
    {
        using var water = Sheet.Fade(
            new(0, _horizon), new(0, Height), [Mood.Mix(_mood.Water, _mood.Horizon, 0.55f), _mood.Water, Mood.Mix(_mood.Water, _mood.Near, 0.75f)], [0, 0.3f, 1]);
        _canvas.DrawRect(0, _horizon, Width, Height - _horizon, water);

        for (var i = 0; i < 110; i++)
        {
            // The power pulls values towards the horizon, 0.5 becoming about 0.33, so glints lie
            // denser far away. The same depth makes near ones longer, thicker and fainter.
            var depth = MathF.Pow(_sheet.Between(0, 1), 1.6f);
            using var glint = Sheet.Fill(_mood.Horizon.WithAlpha((byte)(30 + 40 * (1 - depth))));
            _canvas.DrawRoundRect(_sheet.Between(-80, Width), _horizon + 6 + depth * (Height - _horizon), 30 + depth * 190, 1.5f + depth * 3, 2, 2, glint);
        }

        // Each island lies lower and is wider than the one before, so the nearest is painted last.
        if (Has("islands"))
            for (var i = 0; i < 4; i++)
                PaintIsland(_sheet.Between(60, Width - 60), _horizon + 4 + i * 17, 90 + i * 55);

        if (Has("harbour"))
            Landmarks.Cranes(_sheet, Width * _sheet.Between(0.1f, 0.6f), _horizon + 14, _mood.Land(0.55f));

        // Lakes and rivers alone bring water without boats. Boats come after islands and cranes
        // and grow from 26 to 60 as they come nearer.
        if (Has("harbour", "fishing", "islands", "coast"))
            for (var i = 0; i < 3; i++)
                Landmarks.Boat(
                    _sheet, _sheet.Between(300, Width - 300), _horizon + 30 + i * 42, 26 + i * 17,
                    _mood.Near, Mood.Mix(_mood.Sun, _mood.Horizon, 0.4f), Mood.Mix(_mood.Sun, _mood.Horizon, 0.75f));
    }

    /// <summary>
    /// The island reaches width to either side of x, so it is twice as wide as the argument says.
    /// </summary>
    private void PaintIsland(float x, float y, float width)
    {
        var path = new SKPath();
        path.MoveTo(x - width, y);
        path.CubicTo(x - width * 0.6f, y - width * 0.1f, x - width * 0.4f, y - width * 0.42f, x - width * 0.05f, y - width * 0.36f);
        path.CubicTo(x + width * 0.3f, y - width * 0.3f, x + width * 0.5f, y - width * 0.06f, x + width, y);
        using var fill = Sheet.Fill(_mood.Land(0.3f));
        _canvas.DrawPath(path, fill);
    }

    private void PaintLand()
    {
        PaintRidge(_horizon + 50, 40, 0.34f, 2.2f);

        // Crops go before desert, so a dry country known for spices shows rows and no dunes.
        if (Has("vineyards", "harvest", "coffee", "orchards", "spices"))
            PaintRows();
        else if (Has("desert"))
            PaintDunes();
        else
            PaintRidge(_horizon + 120, 50, 0.48f, 1.7f);
    }

    /// <summary>Rows of crops that run towards the horizon.</summary>
    private void PaintRows()
    {
        var vanishing = new SKPoint(Width * _sheet.Between(0.35f, 0.65f), _horizon + 30);
        _canvas.Save();
        // The strips meet at a point 40 above this edge; the clip hides where they run together.
        // Restore must follow, or the foreground and the edges would be cut off too.
        _canvas.ClipRect(new SKRect(0, _horizon + 70, Width, Height));
        Fill(_mood.Land(0.42f), new(0, _horizon), new(Width, _horizon), new(Width, Height), new(0, Height));

        // The strips reach 3380 to either side at the lower edge, far outside the picture, because
        // the outer ones enter it only higher up. Each is 62 wide on a step of 130, and the ground
        // shows between.
        for (var i = -26; i <= 26; i++)
        {
            var x = vanishing.X + i * 130;
            Fill(Mood.Mix(_mood.Land(0.55f), _mood.Horizon, i % 2 == 0 ? 0.18f : 0.06f), vanishing, new(x, Height), new(x + 62, Height));
        }

        _canvas.Restore();
    }

    private void PaintDunes()
    {
        for (var i = 0; i < 3; i++)
        {
            // Each dune starts 80 lower and takes a nearer land colour, so the later ones cover
            // the earlier.
            var y = _horizon + 70 + i * 80;
            var crest = Width * _sheet.Between(0.2f, 0.8f);
            var top = y - _sheet.Between(50, 110);
            var dune = new SKPath();
            dune.MoveTo(-200, y + 60);
            dune.QuadTo(crest * 0.6f, y + 20, crest, top);
            dune.CubicTo(crest + 60, y - 10, crest + 260, y + 50, Width + 200, y + 40);
            dune.LineTo(Width + 200, Height);
            dune.LineTo(-200, Height);
            using var sand = Sheet.Fill(Mood.Mix(_mood.Land(0.2f + 0.2f * i), _mood.Horizon, 0.15f));
            _canvas.DrawPath(dune, sand);

            var side = new SKPath();
            side.MoveTo(crest, top);
            // Repeats the right slope of the dune above, so the shade begins exactly on the crest
            // line; the two curves must be changed together.
            side.CubicTo(crest + 60, y - 10, crest + 260, y + 50, Width + 200, y + 40);
            side.LineTo(Width + 200, y + 240);
            side.CubicTo(crest + 300, y + 200, crest - 60, y + 130, crest, top);
            using var shade = Sheet.Fill(_mood.Near.WithAlpha(60));
            _canvas.DrawPath(side, shade);
        }
    }

    /// <summary>
    /// Lies between 750 and 840, since Wave runs from 0 to 1 and higher values lift the ground.
    /// </summary>
    private float GroundAt(float x) => Height - 60 - 90 * Wave(x, 1.4f, _groundPhase);

    private void PaintForeground()
    {
        // Decided once and first, because both the place of the landmark and that of the trees
        // depend on it.
        var treesOnLeft = _sheet.Chance(2);
        var dark = Mood.Mix(_mood.Near, SKColors.Black, 0.25f);
        var built = Mood.Mix(_mood.Near, _mood.Horizon, 0.12f);

        // Landmarks keep to the side that the trees leave free.
        var free = treesOnLeft ? Width * _sheet.Between(0.56f, 0.72f) : Width * _sheet.Between(0.08f, 0.2f);

        // At most one of these is painted, the first that fits. The amount added to free takes the
        // ground height near the middle of the landmark, since its foot is level while the ground
        // is not. The lighthouse is moved itself, because its x is its middle.
        if (Has("ruins"))
            Landmarks.Columns(_sheet, free, GroundAt(free + 90), Mood.Mix(_mood.Near, _mood.Horizon, 0.3f));
        else if (Has("factories", "mines"))
            Landmarks.Factory(_sheet, free, GroundAt(free + 120), built, _mood.Sun);
        else if (Has("steppe"))
            Landmarks.Tents(_sheet, free, GroundAt(free + 180), built, _mood.Sun);
        else if (Has("coast", "islands", "harbour") && !Has("rainforest"))
            Landmarks.Lighthouse(_sheet, free + 160, GroundAt(free + 160), built, _mood.Sun);
        else if (Has("crafts", "kitchen", "music", "herds"))
            Landmarks.Village(_sheet, free, GroundAt(free + 170), built, _mood.Sun);

        // Stands apart from the choice above: the pump has its own place near the middle, so it
        // can appear beside another landmark.
        if (Has("oilfields"))
        {
            var x = Width * _sheet.Between(0.42f, 0.52f);
            Landmarks.Pump(_sheet, x, GroundAt(x), built);
        }

        // Must come after the landmarks, whose lower ends reach below the ground line and are
        // buried here, and before the trees, which stand on it.
        PaintGround(GroundAt, _mood.Land(0.9f));

        for (var i = 0; i < 13; i++)
        {
            // Between 0 and 0.4 and crowded towards 0, so most trees stand near the outer edge:
            // 0.5 from the sheet gives about 0.12. The same share makes trees smaller towards the
            // middle, from 1.1 down to 0.7 of their size.
            var share = MathF.Pow(_sheet.Between(0, 1), 1.7f) * 0.4f;
            var x = Width * (treesOnLeft ? share : 1 - share);
            PaintPlant(x, GroundAt(x) + _sheet.Between(4, 46), _sheet.Between(130, 300) * (1.1f - share), dark);
        }
    }

    private void PaintPlant(float x, float foot, float size, SKColor colour)
    {
        // Frost overrules a warm region and the rainforest label.
        var isWarm = (WarmRegions.Contains(_country.Subregion) || Has("rainforest")) && !Has("frost");

        if (Has("savanna"))
            Plants.Acacia(_sheet, x, foot, size * 0.9f, colour);
        else if (Has("desert") && !Has("steppe") || isWarm && Has("rainforest", "islands", "coast", "rivers"))
            Plants.Palm(_sheet, x, foot, size, colour);
        else if (Has("frost", "forests") || !isWarm && Has("mountains", "lakes") && !SouthernRegions.Contains(_country.Subregion))
            Plants.Pine(_sheet, x, foot, size, colour);
        else if (SouthernRegions.Contains(_country.Subregion))
            Plants.Cypress(_sheet, x, foot, size, colour);
        else
            Plants.Broadleaf(_sheet, x, foot, size * 0.8f, colour);
    }

    /// <summary>Darkens the edges, so that a title can stand on the picture.</summary>
    private void PaintEdges()
    {
        // Clear up to half of the radius of 1088, then darker. The lower corners lie about 941
        // from the centre, which gives an opacity near 110, so the full 150 is not reached inside
        // the picture.
        using var shade = Sheet.Glow(new(Width / 2f, Height * 0.45f), Width * 0.68f, [new SKColor(6, 12, 22, 0), new SKColor(6, 12, 22, 150)], [0.5f, 1]);
        _canvas.DrawRect(0, 0, Width, Height, shade);
    }

    private void Dot(float x, float y, float radius, SKColor colour)
    {
        using var fill = Sheet.Fill(colour);
        _canvas.DrawCircle(x, y, radius, fill);
    }

    private void Fill(SKColor colour, params SKPoint[] points)
    {
        using var fill = Sheet.Fill(colour);
        _canvas.DrawPath(Sheet.Shape(points), fill);
    }
}
