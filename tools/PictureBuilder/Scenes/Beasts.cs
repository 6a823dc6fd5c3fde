/*
 * Builds side views of four-legged animals from vector shapes and offers them by name in Things,
 * as actions that paint into a Scene. Most entries copy a base animal, change some measures and
 * call Paint, which lays the parts from back to front. The hooks Behind, Marks, Face and Horns
 * receive the Beast being painted and draw in the frame that holds at that moment. Elephant,
 * giraffe and llama are fixed drawings that bypass Beast. The ground lies at y 0, and heights
 * above it are negative.
 */
using SkiaSharp;

namespace PictureBuilder.Scenes;

/// <summary>
/// How an animal on four legs is built, seen from its right side. One unit is about 2.3 cm, so that animals stand in the right size beside
/// each other.
/// </summary>
public sealed record Beast(float Tall, float Long, float Deep, SKPoint Head, float HeadLong, float HeadDeep, float Muzzle, float Nod,
    float Leg, string Coat)
{
    private static readonly SKColor Shade = SKColor.Parse("#241C22");

    /// <summary>
    /// Null gives the near feet the colour of the coat. The far feet take the shaded coat in either
    /// case.
    /// </summary>
    public string? Feet { get; init; }

    /// <summary>How much higher than the shoulders the rump is.</summary>
    public float Rump { get; init; }

    /// <summary>How far the neck bends up, or down if below 0.</summary>
    public float Crest { get; init; } = 3;

    /// <summary>
    /// A share of Deep, not a length: the horse's 0.4 of 29 gives Body 11.6 for placing the throat,
    /// so a deeper body thickens the neck too.
    /// </summary>
    public float NeckThin { get; init; } = 0.42f;
    public float Ear { get; init; } = 8;
    /// <summary>
    /// Chooses more than the ears: PaintHead also uses it to put a strong dark nose at the tip of
    /// the head instead of a fainter, larger patch on the muzzle.
    /// </summary>
    public bool HasRoundEars { get; init; }
    /// <summary>
    /// The colour of the tuft on a hanging tail. Null leaves the tuft out, and a cat tail ignores
    /// it.
    /// </summary>
    public string? Tail { get; init; }
    /// <summary>
    /// For a hanging tail, how far its end lies below the rump. A cat tail uses it for the reach
    /// backwards, 0.9 of it at the tip, while the height of that tip follows from the legs.
    /// </summary>
    public float TailLong { get; init; } = 30;
    public bool HasCatTail { get; init; }
    public string? TailRings { get; init; }

    /// <summary>What stands out behind the body: humps and manes.</summary>
    public Action<Scene, Beast>? Behind { get; init; }

    /// <summary>Marks on the coat; only what lies on the body shows.</summary>
    public Action<Scene, Beast>? Marks { get; init; }

    /// <summary>What lies on the head; there x runs from its back to the nose.</summary>
    public Action<Scene, Beast>? Face { get; init; }

    /// <summary>Horns, drawn upright from where they grow.</summary>
    public Action<Scene, Beast>? Horns { get; init; }

    /// <summary>
    /// Paints from back to front, so the order of the calls decides what hides what. Here x runs
    /// from the rump at 0 to the chest at Long, and Behind and Marks rely on that frame, which
    /// lasts until the method ends.
    /// </summary>
    public void Paint(Scene s)
    {
        // The position of an animal is that of its middle.
        using var _ = s.At(-Long * 0.58f, 0);
        // The height of the belly above the ground, which the legs must span: 66 - 29 = 37 for the
        // horse.
        float free = Tall - Deep;
        var coat = SKColor.Parse(Coat);
        Dye near = Coat, far = Light.Mix(coat, Shade, 0.42f).ToString(), feet = Feet ?? Coat;
        s.Oval("#1C2622", Long * 0.5f, 1, Long * 0.62f, 4.4f, 0.3f);
        FrontLeg(s, Long * 0.93f, free, far, far);
        HindLeg(s, Long * 0.2f, free, far, far);
        // The tail comes before the body, so its root disappears under the rump. The rings follow
        // the same path, at 4.2 against 4, so that they cover its full width.
        if (HasCatTail)
        {
            using var tail = SKPath.ParseSvgPathData($"M{Long * 0.03f},{-Tall - Rump + Deep * 0.22f}" +
                $"C{-TailLong * 0.5f},{-Tall + Deep * 0.2f} {-TailLong * 0.2f},{-free * 0.5f} {-TailLong * 0.6f},{-free * 0.6f}" +
                $"Q{-TailLong * 0.85f},{-free * 0.7f} {-TailLong * 0.9f},{-free - 4}");
            s.Line(near, 4, tail);
            if (TailRings != null)
                s.Line(TailRings, 4.2f, tail, 1, 3, 6);
        }
        else
            s.Line(far, 2.6f, $"M{Long * 0.01f},{-Tall - Rump + Deep * 0.14f}" +
                $"Q{-Long * 0.1f},{-Tall + TailLong * 0.4f} {-Long * 0.03f},{-Tall - Rump + TailLong}");
        if (Tail is { } tuft && !HasCatTail)
            s.Soft(tuft, -Long * 0.03f - 2, -Tall - Rump + TailLong * 0.6f, -Long * 0.03f + 3, -Tall - Rump + TailLong * 0.8f,
                -Long * 0.03f, -Tall - Rump + TailLong + 9, -Long * 0.03f - 4, -Tall - Rump + TailLong * 0.9f);
        Behind?.Invoke(s, this);

        using var body = Body();
        s.Fill(near, body);
        // The near legs go on before the marks: stripes and patches run across the part that
        // overlaps the body, while the part below the belly stays plain. They stand a little
        // behind the far legs, so that both pairs show.
        HindLeg(s, Long * 0.08f, free, near, feet);
        FrontLeg(s, Long * 0.83f, free, near, feet);
        // The clip lets Marks draw past the outline. The shading of the belly is laid last, so
        // that a pattern darkens together with the coat.
        using (s.Inside(body))
        {
            Marks?.Invoke(s, this);
            s.Soft(Shade.WithAlpha(44), -9, -free - Deep * 0.3f, Long * 0.3f, -free - Deep * 0.22f, Long * 0.7f, -free - Deep * 0.26f,
                Long * 1.2f, -free - Deep * 0.5f, Long * 1.2f, 9, -9, 9);
        }

        PaintHead(s, near, far);
    }

    /// <summary>
    /// Goes clockwise from the rump along the back to the head, down the throat and back along the
    /// belly. The caller must dispose the path. The head point has to agree with those in PaintHead
    /// and Mane, or head, neck and hair come apart.
    /// </summary>
    private SKPath Body()
    {
        // Crest lifts the middle of the neck above the straight line from shoulder to head. Below
        // 0 it lowers it, and the throat drops by 0.8 of the amount. The camel's -15 puts the
        // middle at y (-78 - 92) / 2 + 15 = -70, lower than both ends, and its throat 12 lower.
        float x = Long + Head.X, y = -Tall - Head.Y, free = Tall - Deep, neck = Deep * NeckThin;
        return Scene.SoftPath(
            Long * 0.01f, -Tall - Rump + Deep * 0.12f, Long * 0.15f, -Tall - Rump, Long * 0.46f, -Tall + Deep * 0.07f, Long * 0.76f, -Tall,
            (Long * 0.76f + x) / 2 - Crest * 0.4f, (-Tall + y) / 2 - Crest, x, y,
            x + neck * 0.5f,
            y + neck * 0.9f,
            (Long + x + neck * 0.4f) / 2,
            (-Tall + Deep * 0.3f + y + neck) / 2 + MathF.Max(0, -Crest * 0.8f),
            Long * 1.01f, -Tall + Deep * 0.45f, Long * 0.92f, -free - Deep * 0.06f, Long * 0.5f, -free + Deep * 0.02f, Long * 0.24f,
                -free - Deep * 0.1f,
            Long * 0.03f, -free - Deep * 0.1f, -Long * 0.03f, -Tall + Deep * 0.42f);
    }

    /// <summary>
    /// The leg stands at x and starts 0.4 of Deep above the belly, inside the body, so no gap opens
    /// at the joint. Its widths are multiples of Leg, and the foot covers the lowest tenth of free,
    /// 3.7 for the horse.
    /// </summary>
    private void FrontLeg(Scene s, float x, float free, Dye colour, Dye foot)
    {
        float w = Leg;
        s.Soft(colour, x - w * 1.5f, -free - Deep * 0.4f, x + w * 1.4f, -free - Deep * 0.4f, x + w * 0.95f, -free * 0.8f, x + w * 0.62f,
            -free * 0.46f, x + w * 0.42f, -free * 0.2f, x + w * 0.7f, 0, x + w * 0.7f, 0, x - w * 0.55f, 0, x - w * 0.55f, 0, x - w * 0.42f,
            -free * 0.2f, x - w * 0.56f, -free * 0.46f, x - w * 1.05f, -free * 0.85f);
        s.Poly(foot, x - w * 0.5f, -free * 0.1f, x + w * 0.5f, -free * 0.1f, x + w * 0.72f, 0, x - w * 0.56f, 0);
    }

    /// <summary>
    /// Works like FrontLeg, but the thigh takes its width from Long and the lower leg from Leg, so
    /// a longer animal gets a heavier haunch without thicker shanks.
    /// </summary>
    private void HindLeg(Scene s, float x, float free, Dye colour, Dye foot)
    {
        float w = Leg, l = Long;
        s.Soft(colour, x - l * 0.09f, -free - Deep * 0.5f, x + l * 0.14f, -free - Deep * 0.4f, x + l * 0.15f, -free * 0.96f, x + w * 0.75f,
            -free * 0.62f, x + w * 0.36f, -free * 0.42f, x + w * 0.5f, -free * 0.14f, x + w * 0.95f, 0, x + w * 0.95f, 0, x - w * 0.32f, 0,
            x - w * 0.32f,
            0,
            x - w * 0.4f,
            -free * 0.2f,
            x - w * 0.95f,
            -free * 0.5f,
            x - w * 0.8f,
            -free * 0.8f,
            x - l * 0.1f,
            -free * 1.05f);
        s.Poly(foot, x - w * 0.38f, -free * 0.1f, x + w * 0.55f, -free * 0.1f, x + w * 0.98f, 0, x - w * 0.34f, 0);
    }

    /// <summary>
    /// Moves the origin to the back of the head and turns it by Nod; a larger Nod lowers the nose.
    /// The far ear goes first and the near one last, with head, eye, Face and Horns between them.
    /// </summary>
    private void PaintHead(Scene s, Dye coat, Dye dark)
    {
        float l = HeadLong, d = HeadDeep, m = Muzzle;
        using (s.At(Long + Head.X, -Tall - Head.Y, 1, Nod))
        {
            Ears(dark, -0.04f, 0.9f);
            s.Soft(coat, -l * 0.12f, d * 0.1f, l * 0.06f, -d * 0.36f, l * 0.3f, -d * 0.42f, l * 0.66f, -m * 0.42f, l * 0.94f, -m * 0.4f,
                l * 1.02f, m * 0.05f, l * 0.96f, m * 0.52f, l * 0.74f, m * 0.62f, l * 0.4f, d * 0.58f, l * 0.06f, d * 0.7f);
            s.Soft(Shade.WithAlpha(HasRoundEars ? (byte)200 : (byte)100), l * (HasRoundEars ? 0.9f : 0.8f),
                m * (HasRoundEars ? -0.02f : 0.54f), l * 0.86f, -m * 0.2f, l * 0.97f, -m * 0.38f, l * 1.02f, m * 0.02f);
            s.Dot("#1C1618", l * 0.38f, -d * 0.1f, MathF.Max(1.1f, d * 0.085f));
            Face?.Invoke(s, this);
            // Turning back by Nod cancels the tilt of the head, so horns keep their direction
            // however low the nose hangs.
            using (s.At(l * 0.1f, -d * 0.3f, 1, -Nod))
                Horns?.Invoke(s, this);
            Ears(coat, 0.05f, 1);
        }

        // Draws one ear at a share of the head's length, with k as its size. A pointed ear is
        // drawn along x and turned by -Nod - 112: the first part cancels the tilt of the head, the
        // rest points the ear up and a little back.
        void Ears(Dye colour, float at, float k)
        {
            if (HasRoundEars)
                s.Dot(colour, l * (at + 0.04f), -d * 0.42f, Ear * 0.42f * k);
            else
                using (s.At(l * at, -d * 0.3f, k, -Nod - 112))
                    s.Fill(colour, $"M0,{-Ear * 0.24f}Q{Ear * 0.6f},{-Ear * 0.4f} {Ear},0Q{Ear * 0.5f},{Ear * 0.4f} 0,{Ear * 0.24f}Z");
        }
    }
}

/// <summary>The animals on four legs.</summary>
internal static class Beasts
{
    /// <summary>
    /// Base for the horses, zebra, donkey and okapi. A copy keeps what it does not name, and Mane
    /// fixes its colour when it is called, so a copy with other hair must replace Behind as well as
    /// Tail. The back of the head lies at (68 + 13, -66 - 25) = (81, -91).
    /// </summary>
    private static readonly Beast Horse = new(66, 68, 29, new(13, 25), 27, 13, 8, 52, 4.6f, "#A8653C")
    {
        Feet = "#3A2622", Tail = "#3A2622", TailLong = 34, Crest = 5, NeckThin = 0.4f,
        Behind = Mane("#3A2622"),
    };

    private static readonly Beast Cow = new(60, 74, 34, new(15, 3), 24, 14, 10, 42, 4.8f, "#8F5A3C")
    {
        Feet = "#4A322A", Tail = "#4A322A", TailLong = 34, Crest = 2, NeckThin = 0.56f,
        Horns = Horn("#E9DCC0", 10, 2.4f, -6),
    };

    private static readonly Beast Sheep = new(32, 42, 22, new(9, 5), 13, 8, 5.4f, 46, 2.8f, "#F1E9DA")
    {
        Feet = "#4A423E", TailLong = 8, NeckThin = 0.6f, Ear = 6,
        Behind = Wool("#F1E9DA"),
        Face = (s, _) => s.Soft("#4A423E", 1, -3, 7, -3.4f, 13, -1, 12, 3, 6, 4.4f, 1, 3),
    };

    private static readonly Beast Goat = new(32, 38, 17, new(9, 9), 13, 7, 4.6f, 46, 2.5f, "#B98A5C")
    {
        Feet = "#4A322A", TailLong = 4,
        Horns = (s, _) => s.Line("#4A3A34", 2.2f, "M0,0Q-3,-11 -12,-14"),
    };

    /// <summary>
    /// Has no horns of its own; the entries copied from it bring theirs. Its pale belly carries
    /// over unless a copy replaces Marks or sets it to null.
    /// </summary>
    private static readonly Beast Antelope = new(46, 48, 22, new(12, 18), 18, 8.6f, 5.4f, 46, 2.9f, "#C99A62")
    {
        Feet = "#3A2A26", TailLong = 18, Tail = "#3A2A26",
        Marks = Belly("#F4E9D4"),
    };

    /// <summary>
    /// Base for bear, rhino, tapir and capybara as well as the cats. They inherit the round ears,
    /// strong nose, thick tail and pale belly, so whatever does not fit has to be overruled by
    /// name, as the rhino does with HasRoundEars.
    /// </summary>
    private static readonly Beast Cat = new(39, 60, 21, new(9, 5), 17, 17, 10.5f, 14, 4.8f, "#E59A45")
    {
        HasRoundEars = true, Ear = 9, TailLong = 40, HasCatTail = true, NeckThin = 0.66f, Crest = 1,
        Marks = Belly("#F8E6C8"),
    };

    /// <summary>
    /// Maps a name to the action that paints the animal. The copies and the calls of Pick sit
    /// inside the lambdas, so they run when an animal is painted, not when the table is built, and
    /// the base animals stay unchanged.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene>> Things = new()
    {
        ["horse"] = s => (Horse with { Coat = s.Pick("#A8653C", "#8A4F34", "#C99A62", "#6A4434") }).Paint(s),
        ["white-horse"] = s => (Horse with { Coat = "#EFE6D8", Behind = Mane("#CFC2AE"), Tail = "#CFC2AE", Feet = "#8A7E72" }).Paint(s),
        ["zebra"] = s => (Horse with
        {
            Tall = 58, Long = 62, Coat = "#F4EEE2",
            Behind = Mane("#2A2426"),
            Tail = "#2A2426",
            Marks = ZebraStripes,
        }).Paint(s),
        ["donkey"] = s => (Horse with
        {
            Tall = 46, Long = 50, Deep = 23, Head = new(9, 14), HeadLong = 21, HeadDeep = 11, Muzzle = 7, Leg = 3.4f, Ear = 15,
            Coat = "#9A8C82",
            Behind = Mane("#4A423E"),
            Tail = "#4A423E",
        }).Paint(s),
        ["cow"] = s => (Cow with { Coat = s.Pick("#8F5A3C", "#A86B42", "#6F4636") }).Paint(s),
        ["spotted-cow"] = s => (Cow with
        {
            Coat = "#F4EEE2",
            Marks = (t, b) =>
            {
                // These patches are in plain units, not shares of the body, and fit the cow's Long
                // of 74 and Tall of 60. The clip cuts what rises above the back; a copy with other
                // measures needs other numbers.
                t.Soft("#4A3A36", 4, -62, 26, -66, 30, -44, 10, -40);
                t.Soft("#4A3A36", 42, -64, 60, -62, 62, -36, 46, -34);
            },
        }).Paint(s),
        ["zebu"] = s => (Cow with
        {
            Coat = s.Pick("#EDE4D4", "#D9C8B0", "#B98A62"),
            Behind = (t, b) => t.Soft(b.Coat, 40, -58, 48, -74, 58, -75, 66, -58),
            Horns = Horn("#5A4A42", 14, 2.8f, -50),
        }).Paint(s),
        ["long-horned-cow"] = s => (Cow with
        {
            Coat = s.Pick("#9A4F30", "#7F4230", "#C98A58"),
            Horns = (t, _) =>
            {
                t.Line("#D9CDB4", 4, "M2,0C10,-12 20,-28 12,-52");
                t.Line("#F4ECD8", 4.8f, "M0,0C-14,-10 -26,-28 -16,-54");
            },
        }).Paint(s),
        ["buffalo"] = s => (Cow with
        {
            Tall = 62, Long = 80, Deep = 38, Head = new(15, -2), Coat = "#5A5560", Feet = "#3A363E", Tail = "#3A363E",
            Horns = (t, _) => t.Fill("#B8AE9E", "M3,-1C-4,-8 -18,-8 -28,-22C-26,-6 -12,4 0,4Z"),
        }).Paint(s),
        ["yak"] = s => (Cow with
        {
            Tall = 64, Long = 80, Deep = 40, Head = new(13, -8), Coat = "#3E3230", Feet = "#2A2222", Tail = "#2A2222", TailLong = 42,
            Crest = 6,
            Behind = (t, b) => t.Fill("#2E2524", "M0,-50Q-6,-24 2,-10L8,-18L14,-8L22,-17L29,-7L38,-16L46,-7L54,-16L62,-8L70,-18L78,-12" +
                "Q86,-30 80,-50Z"),
            Horns = (t, _) => t.Line("#D9CDB4", 3.2f, "M0,0C-10,-4 -12,-18 -2,-26"),
        }).Paint(s),
        ["bison"] = s => (Cow with
        {
            Tall = 74, Long = 80, Deep = 44, Rump = -14, Head = new(10, -18), HeadLong = 26, HeadDeep = 20, Coat = "#6A4432",
            Feet = "#3A2622", Crest = 2,
            Marks = (t, b) => t.Soft("#4A2F26", 44, -90, 40, -50, 50, -20, 110, -20, 110, -90),
            Horns = Horn("#D9CDB4", 9, 3, -70),
        }).Paint(s),
        ["sheep"] = s => Sheep.Paint(s),
        ["goat"] = s => (Goat with { Coat = s.Pick("#B98A5C", "#EDE4D4", "#6A5044") }).Paint(s),
        ["ibex"] = s => (Goat with
        {
            Tall = 38, Long = 44, Deep = 20, Coat = "#9A7654",
            Horns = (t, _) => t.Line("#5A463A", 3.6f, "M0,0C0,-20 -16,-32 -32,-20"),
        }).Paint(s),
        ["deer"] = s => (Antelope with { Coat = "#A86B42", Horns = Antlers("#D9C29A", 1) }).Paint(s),
        ["reindeer"] = s => (Antelope with
        {
            Tall = 48, Long = 54, Deep = 25, Coat = "#8F7A6C", Head = new(13, 10),
            Marks = (t, _) => t.Soft("#EDE4D8", 40, -70, 44, -34, 60, -24, 90, -30, 90, -70),
            Horns = Antlers("#C9B59A", 1.2f),
        }).Paint(s),
        ["moose"] = s => (Antelope with
        {
            Tall = 84, Long = 86, Deep = 42, Head = new(17, 5), HeadLong = 37, HeadDeep = 17, Muzzle = 14, Nod = 34, Leg = 5,
            Coat = "#6F4A36", Feet = "#B9A08A", Tail = null, TailLong = 6, Crest = 9, Rump = -6, NeckThin = 0.54f,
            Marks = null,
            Face = (t, _) => t.Soft("#5A3A2C", 8, 8, 14, 9, 24, 22, 18, 22),
            Horns = (t, _) =>
            {
                t.Soft("#A88C64", 2, 2, 8, -8, 24, -14, 34, -28, 30, -32, 34, -42, 26, -40, 24, -50, 16, -42, 8, -50, 6, -38, -2, -34, 4,
                    -20, -2, -6);
                t.Soft("#CDB086", 0, 2, -4, -10, -22, -16, -36, -32, -30, -35, -32, -46, -23, -42, -19, -54, -10, -44, -2, -52, 0, -38, 8,
                    -32, 2, -18, 5, -4);
            },
        }).Paint(s),
        ["okapi"] = s => (Horse with
        {
            Tall = 62, Long = 60, Deep = 28, Head = new(14, 24), HeadLong = 24, HeadDeep = 11, Muzzle = 7, Ear = 14, Rump = -6,
            Coat = "#6A3A30", Feet = "#F4EBDC", Tail = "#3A2622", TailLong = 20,
            Behind = null,
            Marks = (t, _) => t.Line("#F4EBDC", 2.2f, "M-4,-44L14,-46M-5,-38L15,-41M-5,-32L14,-36"), Face = (t, _) => t.Soft("#EDE0CC", 6,
                0, 14, -3, 16, 3, 10, 6),
        }).Paint(s),
        ["gazelle"] = s => (Antelope with
        {
            Tall = 36, Long = 40, Deep = 17, HeadLong = 14, HeadDeep = 7, Muzzle = 4.4f, Leg = 2.2f, Coat = "#D2955A",
            Marks = (t, b) => { Belly("#FBF3E4")(t, b); t.Line("#5A3A2C", 4, "M2,-23Q20,-20 38,-25"); },
            Horns = (t, _) => t.Line("#3A2A26", 1.8f, "M0,0Q-7,-8 -5,-18"),
        }).Paint(s),
        ["oryx"] = s => (Antelope with
        {
            Tall = 54, Long = 58, Deep = 27, Head = new(12, 14), HeadLong = 20, HeadDeep = 10, Muzzle = 6.4f, Leg = 3.4f,
            Coat = "#CBBBA6", Feet = "#2E2628", Tail = "#2E2628", TailLong = 30,
            Marks = (t, _) => { t.Soft("#F8F2E6", -4, -25, 58, -25, 60, -10, -4, -10); t.Line("#2E2628", 4, "M-2,-28Q28,-24 60,-31"); },
            Horns = (t, _) => t.Line("#2E2628", 2.6f, "M0,0L-26,-42M3,0L-18,-46"),
        }).Paint(s),
        ["white-oryx"] = s => (Antelope with
        {
            Tall = 50, Long = 54, Deep = 25, Head = new(12, 13), HeadLong = 18, HeadDeep = 10, Muzzle = 6.4f, Leg = 3.2f,
            Coat = "#F6EFE2", Feet = "#7A5A48", Tail = "#5A463C", TailLong = 28,
            Marks = null,
            Horns = (t, _) => t.Line("#4A3A34", 2.4f, "M0,0Q-12,-26 -30,-38M3,0Q-6,-28 -22,-43"),
        }).Paint(s),
        ["kob"] = s => (Antelope with
        {
            Coat = "#B97A42",
            Horns = (t, _) => t.Line("#3A2A26", 2.6f, "M0,0Q-12,-8 -9,-18Q-7,-24 -10,-30"),
        }).Paint(s),
        ["saiga"] = s => (Antelope with
        {
            Tall = 34, Long = 42, Deep = 19, Head = new(9, 4), HeadLong = 16, HeadDeep = 9, Muzzle = 9, Leg = 2.2f, Coat = "#D0A878",
            Horns = (t, _) => t.Line("#E9C98A", 2.2f, "M0,0Q-5,-10 -1,-20"),
        }).Paint(s),
        ["camel"] = s => Camel(s, s.Pick("#B98650", "#A5703F", "#C79A60"), 1),
        ["bactrian-camel"] = s => Camel(s, s.Pick("#A8754A", "#BF8C5C"), 2),
        ["tiger"] = s => (Cat with
        {
            TailRings = "#3A2622",
            Face = (t, b) =>
            {
                t.Soft("#FBEBD2", 9, 3, 15, 0, 17, 4, 14, 8, 6, 11, 2, 6);
                t.Line("#3A2622", 1.6f, "M1,-6l4,3M0,-1l4,1M4,-8l2,4M1,5l4,-1");
                t.Soft("#3A2622", 15, -3, 18, -1, 17, 2, 15, 1);
            },
            Marks = (t, b) => { Belly("#FBEBD2")(t, b); TigerStripes(t, b); },
        }).Paint(s),
        ["jaguar"] = s => (Cat with
        {
            Tall = 32, Long = 56, Deep = 16, Coat = "#DDA85C",
            Marks = (t, b) => { Belly("#FBEBD2")(t, b); Spots(t, b, "#4A3028"); },
        }).Paint(s),
        ["snow-leopard"] = s => (Cat with
        {
            Tall = 32, Long = 56, Deep = 17, Coat = "#D9D6D0", TailRings = "#8A8890", TailLong = 52,
            Marks = (t, b) => Spots(t, b, "#5A5860"),
        }).Paint(s),
        ["lion"] = s => (Cat with
        {
            Tall = 46, Long = 72, Deep = 24, Coat = "#D2A058", Head = new(10, 6),
            Marks = (t, b) => t.Soft("#8A5434", 56, -66, 52, -44, 62, -24, 100, -20, 110, -70),
            Face = (t, b) =>
            {
                // The mane covers the head and eye that PaintHead has just drawn, so a smaller
                // face in the colour of the coat and a new eye must follow. The near ear comes
                // after Face and stays visible.
                t.Soft("#8A5434", -12, -14, 4, -15, 10, -10, 4, 0, 8, 12, 2, 24, -12, 22, -18, 4);
                t.Soft(b.Coat, 2, -8, 10, -7, 16, -3, 17, 4, 12, 8, 4, 8, 0, 0);
                t.Dot("#1C1618", 8, -2, 1.4f);
            },
        }).Paint(s),
        ["lioness"] = s => (Cat with { Tall = 42, Long = 70, Deep = 21, Coat = "#D2A058" }).Paint(s),
        ["bear"] = s => (Cat with
        {
            HasCatTail = false, Tall = 52, Long = 78, Deep = 36, Head = new(8, -8), HeadLong = 25, HeadDeep = 21, Muzzle = 12, Nod = 20,
            Leg = 8, Coat = "#7A4E36", TailLong = 4, Rump = -4, Crest = 5, NeckThin = 0.3f,
            Marks = null,
            Feet = "#4A3026",
            Behind = (t, b) => t.Oval(b.Coat, 80, -32, 17, 17),
        }).Paint(s),
        ["rhino"] = s => (Cat with
        {
            HasCatTail = false, Tall = 70, Long = 108, Deep = 48, Head = new(15, -16), HeadLong = 38, HeadDeep = 21, Muzzle = 16,
            Nod = 30, Leg = 8, Coat = "#8F8C92", HasRoundEars = false, Ear = 12, TailLong = 30, NeckThin = 0.56f,
            Marks = null,
            Face = (t, _) =>
            {
                // These horns belong to Face, not Horns, because they grow near the nose, from x
                // 28 and 19 on a head 38 long, and have to tilt with it.
                t.Fill("#D2CCC2", "M28,-5Q33,-22 42,-28Q41,-12 38,-3Z");
                t.Fill("#D2CCC2", "M19,-7Q22,-14 27,-17Q28,-10 27,-5Z");
            },
        }).Paint(s),
        ["tapir"] = s => (Cat with
        {
            HasCatTail = false, Tall = 44, Long = 72, Deep = 31, Head = new(11, -3), HeadLong = 25, HeadDeep = 15, Muzzle = 8, Nod = 36,
            Leg = 5, Coat = "#4A4246", TailLong = 4,
            Marks = (t, _) => t.Soft("#EDE6DA", 2, -50, 36, -52, 38, -8, 0, -8),
        }).Paint(s),
        ["capybara"] = s => (Cat with
        {
            HasCatTail = false, Tall = 24, Long = 44, Deep = 18, Head = new(7, 3), HeadLong = 16, HeadDeep = 10, Muzzle = 9, Nod = 12,
            Leg = 3.2f, Coat = "#A06F48", Ear = 5, TailLong = 1,
            Marks = null,
        }).Paint(s),
        ["elephant"] = s => Elephant(s, "#7A7078", "#5C545E", "#938890"),
        ["giraffe"] = Giraffe,
        ["llama"] = s => Llama(s, "#F4E3C6", "#B79A7C", "#C8483F", "#F2C14E", "#3F8F94"),
        ["brown-llama"] = s => Llama(s, "#A8714E", "#6A4434", "#3F7FAE", "#F2C14E", "#E2584A"),
        ["vicuna"] = s => Llama(s, "#C98F5C", "#8F5F40", "#C98F5C", "#C98F5C", "#C98F5C"),
    };

    /// <summary>
    /// The hook remembers the colour but reads the measures at painting time, so hair fits a copy
    /// with another Tall or Long. It belongs in Behind, where the body then hides its inner edge
    /// and leaves a fringe.
    /// </summary>
    private static Action<Scene, Beast> Mane(string colour) => (s, b) =>
    {
        float x = b.Long + b.Head.X, y = -b.Tall - b.Head.Y;
        s.Soft(colour, b.Long * 0.72f, -b.Tall - 1, (b.Long * 0.76f + x) / 2 - b.Crest - 3, (-b.Tall + y) / 2 - b.Crest * 1.8f, x - 2,
            y - 5, x + 6, y - 2, x + 4, y + 9, b.Long * 0.9f, -b.Tall + 8);
        // The second shape is the long hair of the tail, which ends 0.3 of Tall above the ground,
        // about 20 for the horse.
        s.Soft(colour, 2, -b.Tall + 2, -b.Long * 0.12f, -b.Tall + 10, -b.Long * 0.13f, -b.Tall * 0.36f, -b.Long * 0.05f, -b.Tall * 0.3f, 2,
            -b.Tall + 14);
    };

    /// <summary>
    /// Rows of dots along back and belly, partly hidden by the body that is painted next. The
    /// sheep's upper row is centred at y -29 with radius 6.4, so curls rise 3.4 above its shoulders
    /// at -32; i % 2 sets alternate dots 1 lower.
    /// </summary>
    private static Action<Scene, Beast> Wool(string colour) => (s, b) =>
    {
        for (var i = 0; i < 9; i++)
            s.Dot(colour, b.Long * (0.04f + i * 0.115f), -b.Tall + 3 + i % 2, 6.4f);
        for (var i = 0; i < 8; i++)
            s.Dot(colour, b.Long * (0.06f + i * 0.12f), -b.Tall + b.Deep - 2, 5.4f);
        s.Dot(colour, 0, -b.Tall + 11, 7);
    };

    /// <summary>
    /// Draws a pair, the far horn at x 7 before the near one at x 1. Unturned, a horn leans
    /// forward, its tip 0.7 of length across and 1.2 up. A negative turn swings it back: -6 leaves
    /// the cow's pointing forward, and -50 takes the zebu's past upright.
    /// </summary>
    private static Action<Scene, Beast> Horn(string colour, float length, float width, float turn) => (s, _) =>
    {
        foreach (var x in new[] { 7f, 1 })
            using (s.At(x, x > 1 ? 0 : -1, 1, turn))
                s.Fill(
                    colour,
                    $"M{-width * 0.8f},1C{-width * 0.4f},{-length * 0.5f} {length * 0.2f},{-length * 0.9f} {length * 0.7f},{-length * 1.2f}"
                        +
                        $"C{length * 0.7f},{-length * 0.7f} {length * 0.4f},{-length * 0.3f} {width * 0.9f},1Z");
    };

    /// <summary>
    /// One path holds both antlers: the near beam sweeps back with three tines, and from M3,0 on
    /// the far one leans forward. k scales the beams but not the stroke; at 1.2 the near tip rises
    /// to 50.4.
    /// </summary>
    private static Action<Scene, Beast> Antlers(string colour, float k) => (s, _) =>
        s.Line(colour, 2.4f, $"M0,0C{-16 * k},{-8 * k} {-24 * k},{-22 * k} {-14 * k},{-42 * k}M{-7 * k},{-5 * k}l{8 * k},{-9 * k}" +
            $"M{-16 * k},{-14 * k}l{10 * k},{-9 * k}M{-19 * k},{-26 * k}l{-8 * k},{-8 * k}M3,0" +
            $"C{4 * k},{-10 * k} {2 * k},{-24 * k} {10 * k},{-36 * k}M{4 * k},{-16 * k}l{9 * k},{-6 * k}");

    /// <summary>
    /// Colours a strip along the underside. It runs 6 below the belly line and counts on the clip
    /// around Marks to cut it off there. For the antelope that line lies at -(46 - 22) = -24.
    /// </summary>
    private static Action<Scene, Beast> Belly(string colour) => (s, b) =>
    {
        var y = -(b.Tall - b.Deep);
        s.Soft(colour, b.Long * 0.2f, y - b.Deep * 0.02f, b.Long * 0.5f, y - b.Deep * 0.12f, b.Long * 0.86f, y - b.Deep * 0.06f, b.Long,
            y + 6, b.Long * 0.2f, y + 6);
    };

    /// <summary>
    /// Fifteen stripes stand 6 apart from x -2 to 82, past the 62 of the body so that they climb
    /// the neck. The first four bend back at the foot, over the haunch, and from the tenth on they
    /// lean forward at the top. The clip trims their ends.
    /// </summary>
    private static void ZebraStripes(Scene s, Beast b)
    {
        for (var i = 0; i < 15; i++)
        {
            var x = -2 + i * 6f;
            s.Line("#2A2426", 2.6f, $"M{x + (i > 8 ? 6 : -3)},-96Q{x + 3},-44 {x + (i < 4 ? -10 : 0)},-22");
        }
    }

    /// <summary>
    /// Twelve wedges hang from above the back at y -39. They end by turns at -21 and -27, clear of
    /// the belly at -18, where the pale strip shows.
    /// </summary>
    private static void TigerStripes(Scene s, Beast b)
    {
        for (var i = 0; i < 12; i++)
        {
            var x = 2 + i * 6.2f;
            s.Fill("#3A2622", $"M{x - 1.6f},-48Q{x + 1},-32 {x + 2.4f},{(i % 2 == 0 ? -21 : -27)}Q{x + 3.4f},-36 {x + 2},-48Z");
        }
    }

    /// <summary>
    /// Scatters dots without chance: the remainders wrap x and y at different lengths, which breaks
    /// up the rows. For the jaguar, i = 9 gives x 65.7 % 64 = 1.7 and y -35 + 42.3 % 15.2 = -23.1.
    /// </summary>
    private static void Spots(Scene s, Beast b, string colour)
    {
        for (var i = 0; i < 40; i++)
            s.Dot(colour, i * 7.3f % (b.Long + 8), -b.Tall - 3 + i * 4.7f % (b.Deep * 0.95f), 1.5f);
    }

    /// <summary>
    /// A value of humps other than 1 gives two. The humps are painted in Behind and reach down to y
    /// -60 or so, well into the body, which then covers their lower parts.
    /// </summary>
    private static void Camel(Scene s, string coat, int humps) =>
        new Beast(78, 66, 32, new(30, 14), 23, 11.6f, 8.4f, 14, 4.6f, coat)
        {
            Crest = -15, NeckThin = 0.4f, Ear = 6, TailLong = 26, Tail = "#7A563C", Rump = -5,
            Behind = (t, b) =>
            {
                if (humps == 1)
                    t.Soft(b.Coat, 8, -72, 18, -84, 32, -102, 44, -99, 52, -80, 60, -72, 40, -60, 16, -60);
                else
                {
                    t.Soft(b.Coat, 4, -70, 8, -86, 16, -97, 25, -92, 30, -74, 24, -62);
                    t.Soft(b.Coat, 36, -72, 40, -88, 48, -98, 56, -92, 60, -74, 50, -62);
                    
                }
            },
        }.Paint(s);

    /// <summary>
    /// A fixed drawing: with the origin at -92 and a scale of 2, its x 46 falls on the animal's
    /// position. The dark far legs come first. One path then holds body, trunk and near legs, so
    /// ear, tusk and eye have to follow it.
    /// </summary>
    private static void Elephant(Scene s, Dye skin, Dye dark, Dye ear)
    {
        using (s.At(-92, 0, 2))
        {
            s.Oval("#1C2622", 48, 1, 44, 3, 0.3f);
            s.Fill(dark, "M28,-26V0H38L40,-24ZM66,-28L67,0H76L75,-30Z");
            s.Fill(skin, "M6,-40C6,-58 28,-66 50,-61C58,-68 74,-66 80,-54C85,-43 83,-28 88,-12Q89,-5 95,-6L95,-2Q84,0 82,-10" +
                "C79,-20 78,-28 73,-34L66,-32L64,0H53L52,-24C44,-19 36,-19 28,-22L26,0H15L13,-24C8,-28 5,-34 6,-40Z");
            s.Fill(ear, "M60,-60C48,-60 46,-40 55,-32C65,-34 70,-50 60,-60Z");
            s.Fill("#FBF0DC", "M78,-32Q84,-28 90,-30Q84,-24 77,-27Z");
            s.Dot("#241C22", 75, -49, 1.1f);
            s.Line(skin, 2, "M7,-44Q2,-34 4,-24");
        }
    }

    private static void Giraffe(Scene s)
    {
        Dye coat = "#EDB267", dark = "#A8733F", patch = "#9A5A3A";
        using (s.At(-48, 0, 1.75f))
        {
            s.Oval("#1C2622", 24, 1, 26, 2.6f, 0.3f);
            s.Fill(dark, "M12,-34L14,-16L13,0L17,0L19,-17L21,-32ZM26,-32L27,-16L26,0L30,0L32,-17L34,-34Z");
            s.Fill(coat, "M78,-106L69,-114C66,-117 61,-117 58,-113C54,-98 45,-76 33,-60C25,-57 15,-54 9,-47C5,-43 5,-38 6,-33L5,-17L5,0" +
                "L9,0L10,-17L14,-32C20,-29 26,-29 31,-32L32,-16L32,0L36,0L37,-17L40,-38C46,-54 55,-76 62,-99C66,-100 71,-100 76,-101" +
                "Q79,-103 78,-106Z");
            s.Line(dark, 1.4f, "M7,-44Q2,-36 3,-24");
            // An entry gives a left corner and the width of a patch. No clip holds the patches, so
            // the numbers themselves must keep them on the coat. A width of 5 spreads 6.5 to the
            // right and reaches 5 below y.
            foreach (var (x, y, w) in new[]
            {
                (58f, -106f, 2.6f), (58, -99, 2.8f), (54, -95, 3), (55, -88, 3.2f), (51, -84, 3.6f), (50, -76, 4), (45, -73, 4), (45, -65,
                    4.4f), (40, -62, 4.4f), (40, -54, 4.8f), (34, -54, 4.4f),
                (34, -45, 5), (27, -53, 5), (26, -44, 5), (19, -50, 5), (18, -41, 5), (11, -46, 4.6f), (10, -38, 4.4f), (8, -28, 3), (34,
                    -35, 3.6f), (33, -26, 2.8f),
            })
                s.Poly(
                    patch,
                    x,
                    y,
                    x + w,
                    y - 1,
                    x + w * 1.3f,
                    y - 1 + w * 0.7f,
                    x + w * 0.6f,
                    y - 1 + w * 1.2f,
                    x - w * 0.1f,
                    y - 1 + w * 0.8f);
            s.Line(dark, 1.6f, "M63,-115L62,-122M67,-114L67,-121");
            s.Fill(dark, "M59,-112Q52,-117 48,-114Q52,-109 59,-109Z");
            s.Dot("#2A1A1E", 67.5f, -109.5f, 1.1f);
            s.Boxes("#6A4030", 5, -4, 4, 4, 32, -4, 4, 4);
        }
    }

    private static void Llama(Scene s, Dye coat, Dye dark, Dye band, Dye second, Dye third)
    {
        using var _ = s.At(-36, 0);
        s.Oval("#1C2622", 34, 1, 40, 4, 0.3f);
        s.Fill(dark, "M15,-30L17,0L22,0L24,-28ZM42,-28L43,0L48,0L51,-28Z");
        s.Fill(coat, "M76,-87C76,-92 69,-96 64,-97L65,-109C61,-108 59,-103 59,-98L56,-98L55,-108C51,-106 51,-100 52,-95" +
            "C49,-90 50,-84 50,-78C49,-70 49,-66 45,-62C36,-64 22,-65 13,-61C5,-59 2,-50 4,-42C2,-36 5,-30 9,-27L9,0L15,0L17,-25" +
            "C26,-20 40,-20 49,-25L51,0L57,0L58,-27C65,-34 67,-46 65,-56C67,-66 66,-74 66,-81C70,-80 76,-82 76,-87Z");
        // A pale sheen on chest and throat. Its front edge repeats the curve of the coat from (65,
        // -56) to (66, -81) without a clip, so both paths must change together.
        s.Fill("#FFFFFF", "M49,-25C58,-28 65,-40 65,-56C67,-66 66,-74 66,-81C62,-74 60,-50 49,-25Z", 0.25f);
        // A band equal to the coat means no blanket: the vicuna passes its coat colour for band,
        // second and third, and skips this block.
        if (band != coat)
        {
            s.Fill(band, "M16,-63C26,-65 36,-64 43,-62L44,-34Q30,-30 17,-34Z");
            s.Fill(second, "M16.3,-56Q30,-58 43.3,-56V-51Q30,-53 16.4,-51ZM16.6,-43Q30,-44 43.8,-43V-39Q30,-40 16.8,-39Z");
            s.Fill(third, "M16.4,-50Q30,-52 43.4,-50V-47Q30,-49 16.5,-47Z");
            s.Fill(band, "M50,-72Q58,-67 67,-71L66.5,-66Q58,-62 49,-67Z");
            s.Dot(second, 58, -63, 2.2f);
        }

        s.Dot("#2A2230", 66, -90, 1.4f);
        s.Fill(dark, "M72,-90Q76,-91 76,-87L72,-87Z");
    }
}
