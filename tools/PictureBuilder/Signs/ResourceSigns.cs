/*
 * Records each resource icon as drawing steps, not pixels, and writes one .skp file per resource.
 * Paint walks the table that pairs a resource key with a drawing method, gives that method a fresh
 * Easel over a 64 by 64 canvas, and saves the recording under the key's name. The drawing methods
 * share no state; each paints from back to front, so the order of its calls decides what covers
 * what.
 */
using PictureBuilder.Portraits;
using Game.Configuration.Keys;
using SkiaSharp;

namespace PictureBuilder.Signs;

/// <summary>
/// Draws the icons of the resources. Each has a simple outline and a colour of its own, so that it can be told from the others even at the
/// size of a letter.
/// </summary>
public static class ResourceSigns
{
    /// <summary>
    /// The signs give their coordinates as plain numbers for this square, so a change here moves
    /// the bounds without scaling them.
    /// </summary>
    private const float Size = 64;

    private static readonly Dictionary<string, Action<Easel>> All = new()
    {
        [ResourceKeys.Food] = Wheat,
        [ResourceKeys.Steel] = Girder,
        [ResourceKeys.Plastic] = Bottle,
        [ResourceKeys.Copper] = Coil,
        [ResourceKeys.Oil] = Barrel,
        [ResourceKeys.Aluminum] = Can,
        [ResourceKeys.Gas] = Flame,
        [ResourceKeys.Lithium] = Battery,
        [ResourceKeys.Gold] = Bars,
        [ResourceKeys.Titanium] = Nut,
        [ResourceKeys.Uranium] = Atom,
        [ResourceKeys.AICore] = Chip,
    };

    public static void Paint(string pictures)
    {
        var folder = Directory.CreateDirectory(Path.Combine(pictures, "resources")).FullName;
        foreach (var (resource, draw) in All)
        {
            using var recorder = new SKPictureRecorder();
            // The canvas belongs to the recorder and takes strokes only until EndRecording, so the
            // sign must be complete before that call.
            draw(new Easel(recorder.BeginRecording(SKRect.Create(Size, Size))));
            using var picture = recorder.EndRecording();
            using var steps = picture.Serialize();
            File.WriteAllBytes(Path.Combine(folder, resource + ".skp"), steps.ToArray());
        }
    }

    private static void Wheat(Easel e)
    {
        Ink corn = "#DDB65C";
        e.Line("M32 62V30", corn.Dark(0.2f), 5);
        e.Form("M32 2Q42 12 32 24Q22 12 32 2Z", corn);
        // Each round sets a pair of grains 12 lower, joined to the stalk at 34, 46 and 58. The
        // right grain mirrors the left about x = 32 (30 and 34, 8 and 56). Whole numbers keep a
        // culture's decimal comma out of the path.
        for (var i = 0; i < 3; i++)
        {
            e.Form($"M30 {34 + i * 12}Q8 {32 + i * 12} 9 {14 + i * 12}Q28 {16 + i * 12} 30 {34 + i * 12}Z", corn);
            e.Form($"M34 {34 + i * 12}Q56 {32 + i * 12} 55 {14 + i * 12}Q36 {16 + i * 12} 34 {34 + i * 12}Z", corn.Dark(0.16f));
        }
    }

    private static void Girder(Easel e)
    {
        Ink steel = "#9DB4CF";
        e.Form("M6 8H58V22H40V42H58V56H6V42H24V22H6Z", steel, 0.12f, 0.34f);
    }

    private static void Bottle(Easel e)
    {
        Ink plastic = "#DD8FB4";
        e.Box(23, 2, 18, 10, plastic.Dark(0.3f), 2);
        e.Form("M25 14H39V20Q50 26 50 36V56Q50 62 44 62H20Q14 62 14 56V36Q14 26 25 20Z", plastic, 0.2f);
        e.Flat(14, 36, 36, 14, "#F6DCE6");
    }

    private static void Coil(Easel e)
    {
        Ink copper = "#DB8450";
        e.Box(8, 4, 48, 9, copper.Dark(0.3f), 3);
        e.Box(8, 51, 48, 9, copper.Dark(0.3f), 3);
        for (var i = 0; i < 4; i++)
            e.Box(14, 15 + i * 9, 36, 7, copper, 3.5f, 0.4f);
    }

    private static void Barrel(Easel e)
    {
        Ink tin = "#C9625C";
        e.Box(11, 3, 42, 58, tin, 5, 0.2f);
        e.Flat(7, 17, 50, 6, tin.Dark(0.36f), 3);
        e.Flat(7, 41, 50, 6, tin.Dark(0.36f), 3);
        e.Shape("M32 24Q40 33 32 39Q24 33 32 24Z", "#F8E3DC");
    }

    private static void Can(Easel e)
    {
        Ink tin = "#D6DEE8";
        e.Form("M20 2H44L50 11V53L44 62H20L14 53V11Z", tin, 0.16f, 0.34f);
        e.Flat(14, 22, 36, 18, "#6E86A6");
    }

    private static void Flame(Easel e)
    {
        Ink gas = "#6AA7EE";
        e.Form(
            "M34 2C38 18 56 24 54 44C52 56 43 62 32 62C21 62 11 55 11 42C11 30 20 28 21 16C27 20 29 24 29 28C34 20 35 12 34 2Z",
            gas,
            0.18f);
        e.Shape("M32 34C36 42 43 44 41 52C40 57 36 59 32 59C27 59 23 56 23 51C23 44 30 42 32 34Z", "#DCEBFF");
    }

    private static void Battery(Easel e)
    {
        Ink green = "#79C28C";
        e.Flat(24, 2, 16, 8, green.Dark(0.3f), 2);
        e.Box(13, 9, 38, 53, green, 6, 0.2f);
        e.Shape("M36 15L20 39H30L27 56L44 31H34Z", "#F2FBEF");
    }

    private static void Bars(Easel e)
    {
        Ink gold = "#F2C341";
        // A bar is 30 wide, so the lower two fill 1 to 31 and 33 to 63, and the upper one, at 17
        // to 47, sits midway above the gap.
        foreach (var (x, y) in new[] { (17f, 8f), (1f, 34f), (33f, 34f) })
            e.At(x, y, 0, 1, () =>
            {
                e.Shape("M7 0H23L30 22H0Z", gold);
                e.Shape("M23 0L30 22H22L18 0Z", gold.Dark(0.3f));
            });
    }

    private static void Nut(Easel e)
    {
        Ink metal = "#7FBDBB";
        e.Form("M18 5H46L61 32L46 59H18L3 32Z", metal, 0.18f);
        e.Oval(32, 32, 13, 13, "#172230");
    }

    private static void Atom(Easel e)
    {
        Ink glow = "#B9D648";
        // The blade is drawn around the origin, since At moves and turns it. Its corners lie about
        // 30 and 11 from there and 30 degrees to either side of upright, so turns of 120 degrees
        // leave gaps as wide as the blades.
        for (var i = 0; i < 3; i++)
            e.At(32, 33, i * 120, 1, () => e.Form("M-15 -26A30 30 0 0 1 15 -26L5.5 -9.5A11 11 0 0 0 -5.5 -9.5Z", glow, 0.16f));
        e.Oval(32, 33, 6, 6, glow);
    }

    private static void Chip(Easel e)
    {
        Ink violet = "#A993F0";
        // Each line crosses the whole chip; the body painted next hides all but 7 at either end (3
        // to 10 and 54 to 61), and these ends are the pins.
        foreach (var place in new[] { 18, 32, 46 })
            e.Line($"M{place} 3V61M3 {place}H61", violet.Dark(0.3f), 5);
        e.Box(10, 10, 44, 44, violet, 5, 0.14f);
        e.Flat(22, 22, 20, 20, "#F1EDFF", 3);
    }
}
