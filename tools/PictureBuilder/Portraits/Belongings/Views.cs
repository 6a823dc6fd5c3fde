/*
 * Paints the scenery behind a sitter, with a small method for each view. All maps a name to a
 * Thing that holds the drawing routine, so nothing is painted until that routine is called with an
 * easel and an accent colour. The views share one coordinate space, in which y grows downwards and
 * shapes run past the edges, from about -20 to 640 across and down to 760. Each method works from
 * back to front, because a later call covers an earlier one, so the order of the calls is part of
 * the picture. Pine, Sparks and Peaks serve several views, and a change to one of them shows in
 * each of these.
 */
namespace PictureBuilder.Portraits.Belongings;

/// <summary>What lies behind a person: mountains, water, weather, buildings. Quiet enough that the face stays the brightest.</summary>
public static class Views
{
    /// <summary>
    /// Shared by the caps in Peaks and the snow on the pine in Snowfall, so a new value changes
    /// both.
    /// </summary>
    private static readonly Ink Snow = ((Ink)"#EEF0F2").Sheer(0.8f);
    private static readonly Ink Far = ((Ink)"#C9D3DE").Sheer(0.26f);
    /// <summary>
    /// The dark ground of several views. Tree, Windmill and Chimneys paint it last because their
    /// trunk, tower and stacks run down to 760 and need their feet hidden.
    /// </summary>
    private static readonly Ink Near = ((Ink)"#0E1622").Sheer(0.42f);
    /// <summary>
    /// Light in a window, used for the opening in the cliff and for the lit panes of the towers.
    /// </summary>
    private static readonly Ink Window = "#F4C65E";

    /// <summary>
    /// The names are matched with exact case, and a name entered twice doesn't fail: the later
    /// entry replaces the earlier one. A view that has no use for the accent colour drops it in its
    /// lambda, while one that takes it is entered as the method itself. IsOfNight makes Casting
    /// choose a dark blue wall instead of drawing one, so set it for views that need a night sky.
    /// </summary>
    public static readonly Dictionary<string, Thing> All = new()
    {
        ["peaks"] = new(Way.Behind, (easel, _) => Peaks(easel)),
        ["cliff"] = new(Way.Behind, (easel, _) => Cliff(easel)),
        ["volcano"] = new(Way.Behind, (easel, _) => Volcano(easel)),
        ["dunes"] = new(Way.Behind, (easel, _) => Dunes(easel)),
        ["waves"] = new(Way.Behind, (easel, _) => Waves(easel)),
        ["waterfall"] = new(Way.Behind, (easel, _) => Waterfall(easel)),
        ["river"] = new(Way.Behind, (easel, _) => River(easel)),
        ["forest"] = new(Way.Behind, (easel, _) => Forest(easel)),
        ["tree"] = new(Way.Behind, (easel, _) => Tree(easel)),
        ["palms"] = new(Way.Behind, (easel, _) => Palms(easel)),
        ["moon"] = new(Way.Behind, (easel, _) => Moon(easel), IsOfNight: true),
        ["sun"] = new(Way.Behind, (easel, _) => Sun(easel)),
        ["stars"] = new(Way.Behind, (easel, _) => Stars(easel), IsOfNight: true),
        ["aurora"] = new(Way.Behind, (easel, _) => Aurora(easel), IsOfNight: true),
        ["lightning"] = new(Way.Behind, (easel, _) => Lightning(easel)),
        ["rain"] = new(Way.Behind, (easel, _) => Rain(easel)),
        ["snow"] = new(Way.Behind, (easel, _) => Snowfall(easel)),
        ["lighthouse"] = new(Way.Behind, Lighthouse),
        ["towers"] = new(Way.Behind, (easel, _) => Towers(easel)),
        ["bridge"] = new(Way.Behind, (easel, _) => Bridge(easel)),
        ["door"] = new(Way.Behind, Door),
        ["shutters"] = new(Way.Behind, Shutters),
        ["windmill"] = new(Way.Behind, (easel, _) => Windmill(easel)),
        ["chimneys"] = new(Way.Behind, (easel, _) => Chimneys(easel)),
        ["shelves"] = new(Way.Behind, Shelves),
        ["lanterns"] = new(Way.Behind, Lanterns, IsOfNight: true),
        ["flags"] = new(Way.Behind, Flags),
        ["ropeway"] = new(Way.Behind, Ropeway),
    };

    /// <summary>
    /// Also the backdrop of Ropeway, whose cable and cabin are placed over these summits. Moving a
    /// peak here moves it there too.
    /// </summary>
    private static void Peaks(Easel e)
    {
        e.Shape("M-20 620L60 300L120 390L170 320L280 620Z", Far);
        e.Shape("M300 640L470 190L528 300L560 260L640 430V640Z", ((Ink)"#7E93AC").Sheer(0.75f));
        // The dark side starts at the summit 470 190 and retraces the right outline of the
        // mountain before it. Change both paths together, or the shade leaves the rock.
        e.Shape("M470 190L528 300L560 260L640 430V640H520Q530 420 470 190Z", ((Ink)"#3E5068").Sheer(0.6f));
        // The cap runs from the summit to 528 300, both of them corners of the mountain's outline,
        // and comes last so that it lies over light and dark side alike.
        e.Shape("M470 190L434 286L452 274L470 300L488 272L508 292L528 300Z", Snow);
        e.Shape("M60 300L40 380L62 362L84 374L92 348Z", Snow);
    }

    private static void Cliff(Easel e)
    {
        Ink stone = "#B9805A";
        e.Shape("M412 700L424 300L470 268L476 214L546 196L620 220V700Z", stone.Sheer(0.85f));
        // Shares the crest 546 196 and the whole right edge with the rock before it, so that only
        // the left border of this darker face shows as a new edge.
        e.Shape("M500 700L512 330L546 196L620 220V700Z", stone.Dark(0.34f).Sheer(0.7f));
        e.Line("M424 350H510M418 430H506M416 520H504M470 268L512 280", stone.Dark(0.3f), 5);
        e.Shape("M-20 700V380L40 350L90 372L120 700Z", stone.Dark(0.3f).Sheer(0.7f));
        e.Box(448, 372, 27, 34, "#4A3230", 8);
        // The pane, 454 to 469 across, lies within the box of 448 to 475 and has to follow it, or
        // the box would cover it.
        e.Flat(454, 384, 15, 22, Window, 5);
    }

    private static void Volcano(Easel e)
    {
        e.Glow(500, 230, 190, ((Ink)"#F08A3C").Sheer(0.5f));
        // The smoke comes before the cone, so that the mountain stands in front of it. Each puff
        // is a little flatter than wide, by the factor 0.8.
        foreach (var (x, y, r) in new[] { (520f, 170f, 34f), (552f, 130f, 42f), (508f, 112f, 30f), (566f, 76f, 40f) })
            e.Oval(x, y, r, r * 0.8f, ((Ink)"#8A8490").Sheer(0.75f));
        e.Shape("M330 680L462 244Q500 262 538 244L660 680Z", "#5A4650");
        e.Shape("M500 256Q520 254 538 244L660 680H560Q560 420 500 256Z", "#3A2C3A");
        // The upper edge repeats the curve of the crater rim, 462 244 to 538 244, so the lava
        // starts exactly at the lip. If the cone moves, this path has to move with it.
        e.Shape("M462 244Q500 262 538 244L528 292L516 276L506 340L494 290L482 316L474 270Z", "#EE7A34");
        e.Shape("M-40 680L60 400L90 404L190 680Z", ((Ink)"#3A2C3A").Sheer(0.6f));
    }

    private static void Dunes(Easel e)
    {
        e.Ball(494, 190, 50, 50, "#F2D08A", 0.06f);
        e.Shape("M-20 420Q110 330 260 430Q420 330 620 380V760H-20Z", ((Ink)"#D9A15C").Sheer(0.8f));
        // Starts at 620 380, where the crest of the dune ends on the right, so that the dark slope
        // joins it without a gap.
        e.Shape("M620 380Q520 352 440 382Q500 420 460 500Q540 460 620 480Z", ((Ink)"#8A5340").Sheer(0.7f));
        e.Shape("M-20 500Q80 430 190 520Q90 540 60 620H-20Z", ((Ink)"#8A5340").Sheer(0.6f));
    }

    private static void Waves(Easel e)
    {
        Ink water = "#3F86A4";
        // T mirrors the last control point, which makes crest and trough take turns: after the
        // control point 60 420, the next one is 220 500, as far below the line as the first was
        // above it.
        e.Shape("M-20 460Q60 420 140 460T300 460T460 460T640 450V760H-20Z", water.Dark(0.2f));
        e.Form("M400 560C420 380 500 290 600 300C560 320 548 360 566 392C590 380 606 386 640 400V760H400Z", water, 0.1f);
        e.Line("M426 470C450 370 520 306 596 302M440 520C460 420 510 350 556 334", "#DDEBEC", 9);
        foreach (var (x, y) in new[] { (566f, 398f), (588f, 386f), (548f, 372f), (612f, 392f) })
            e.Oval(x, y, 16, 13, "#E9F1F0");
        e.Line("M-10 500Q40 480 80 500T170 500M-10 560Q40 540 80 560T170 560", ((Ink)"#BFE0E6").Sheer(0.7f), 6);
    }

    private static void Waterfall(Easel e)
    {
        e.Shape("M400 760V300Q440 256 620 250V760Z", "#3E5648");
        e.Shape("M450 290Q500 272 556 278V760H440Z", "#CFE3E6");
        e.Line("M470 320V720M500 300V700M530 310V730", "#93BCC8", 8);
        e.Shape("M-20 760V340Q60 320 120 400L140 760Z", "#3E5648");
        foreach (var (x, y) in new[] { (440f, 560f), (480f, 590f), (530f, 570f), (570f, 590f) })
            e.Oval(x, y, 44, 30, ((Ink)"#EDF3F2").Sheer(0.6f));
        // Two tufts in one path, painted last to hide the upper corners of the fall. The gap
        // between them, from 470 to 560, leaves the lip of the water free.
        e.Shape("M400 310Q420 250 470 262Q450 300 400 310ZM560 262Q610 220 640 250V300Q590 300 560 262Z", "#6A8E5A");
    }

    private static void River(Easel e)
    {
        e.Shape("M-20 400Q150 340 300 380T620 350V760H-20Z", ((Ink)"#6A8A5E").Sheer(0.75f));
        // The river is 40 wide where it starts, between 560 and 600, and 200 wide at the bottom,
        // between 440 and 640. This widening alone gives the depth.
        e.Shape(
            "M560 352Q470 384 520 424Q590 470 470 530Q400 580 440 760H640V640Q540 600 600 540Q660 470 580 420Q548 390 600 354Z", "#8FC0CC");
        e.Line("M520 440Q570 470 520 510M500 560Q470 600 490 660", "#DDEFF0", 6);
        e.Shape("M20 376L52 290L84 376ZM80 374L106 306L132 374Z", "#3F5E48");
    }

    /// <summary>
    /// At moves the origin to the foot of the trunk and scales all that is drawn inside, so heights
    /// are negative here. The top tier ends at -244: with foot 620 and size 2.1, the tip lies at
    /// about 108.
    /// </summary>
    private static void Pine(Easel e, float x, float foot, float size, Ink colour) => e.At(x, foot, 0, size, () =>
    {
        e.Flat(-7, -30, 14, 34, "#4A3428");
        // Each tier is 13 narrower on either side and 58 higher than the last. Tier 0 spans -24 to
        // -128 and tier 1 -82 to -186, so they overlap by 46 and no trunk shows between them.
        // Working upwards lets each tier cover the tip below.
        for (var i = 0; i < 3; i++)
            e.Form($"M{-62 + i * 13} {-24 - i * 58}L0 {-128 - i * 58}L{62 - i * 13} {-24 - i * 58}Z", colour.Lit(i * 0.06f), 0.24f);
    });

    /// <summary>
    /// The two small trees come first, so that the taller ones beside them stand in front. The tree
    /// at 500 reaches 130 to either side and overlaps both neighbours.
    /// </summary>
    private static void Forest(Easel e)
    {
        Pine(e, 400, 560, 1.3f, "#34544C");
        Pine(e, 190, 560, 1.2f, "#34544C");
        Pine(e, 60, 600, 1.75f, "#42685A");
        Pine(e, 500, 620, 2.1f, "#4C7862");
        Pine(e, 590, 600, 1.5f, "#3C6052");
    }

    private static void Tree(Easel e)
    {
        Ink crown = "#6E9455";
        e.Form("M470 760Q486 560 462 420L500 440L512 380L530 440L566 410Q540 560 560 760Z", "#6B4A34", 0.3f);
        // The higher a ball of leaves, the lighter it is: y 262 gives 0.12, y 370 gives 0. The
        // large ball in the middle comes last and ties the others together.
        foreach (var (x, y, r) in new[] { (440f, 370f, 62f), (584f, 372f, 66f), (464f, 280f, 74f), (560f, 262f, 76f), (516f, 350f, 82f) })
            e.Ball(x, y, r, r * 0.84f, crown.Lit((370 - y) / 900), 0.18f);
        e.Shape("M-20 620Q120 560 300 600T620 590V760H-20Z", Near);
    }

    private static void Palms(Easel e)
    {
        foreach (var (x, top, size) in new[] { (500f, 250f, 1.2f), (60f, 330f, 0.85f) })
        {
            // The trunk is drawn outside At, so its width has to be scaled by hand. It ends at x
            // and top, exactly where the crown has its origin.
            e.Line($"M{x + 26} 760Q{x + 30} 520 {x} {top}", "#7A5A3E", 19 * size);
            e.At(x, top, 0, size, () =>
            {
                // Every leaf is drawn upright and then turned about the top of the trunk. The four
                // turned by up to 20 degrees are light, the three beyond that dark, which puts the
                // shade on the right. The nuts follow, to cover the point where the leaves meet.
                foreach (var turn in new[] { -118, -82, -44, -8, 30, 70, 108 })
                    e.At(0, 0, turn, 1, () => e.Form("M0 6Q-34 -60 10 -136Q24 -60 0 6Z", turn > 20 ? "#3F6E50" : "#5E9A66", 0.3f));
                e.Ball(-12, 12, 13, 13, "#8A5A34");
                e.Ball(12, 15, 13, 13, "#7A4C2C");
            });
        }
    }

    private static void Moon(Easel e)
    {
        e.Glow(478, 200, 200, ((Ink)"#E6EAF4").Sheer(0.45f));
        e.Ball(478, 200, 92, 92, "#EEE8D6", 0.1f);
        foreach (var (x, y, r) in new[] { (450f, 170f, 17f), (500f, 226f, 22f), (464f, 240f, 11f), (510f, 164f, 10f) })
            e.Oval(x, y, r, r * 0.9f, ((Ink)"#CFC7B2").Sheer(0.8f));
        Sparks(e, (90, 150, 9), (150, 90, 5), (60, 290, 6), (320, 60, 5));
    }

    private static void Sun(Easel e)
    {
        e.Glow(480, 230, 260, ((Ink)"#FFC36A").Sheer(0.55f));
        // Sixteen rays, 22.5 degrees apart, make the full 360. They start at 110 from the centre,
        // and the disc has a radius of 88, so a ring of 22 stays open between them.
        for (var i = 0; i < 16; i++)
            e.At(480, 230, i * 22.5f, 1, () => e.Shape("M-9 -110L0 -156L9 -110Z", "#F2B650"));
        e.Ball(480, 230, 88, 88, "#F6CE74", 0.1f);
        e.Shape("M-20 520Q130 470 300 510T620 490V760H-20Z", ((Ink)"#8A4A3A").Sheer(0.5f));
    }

    /// <summary>
    /// Draws four-pointed stars: tips at the full size, and between them corners at a quarter of
    /// it. For 90, 150 and size 9, the top tip is at 90 141 and the next corner at 92.25 147.75. A
    /// smaller quarter would make the points thinner.
    /// </summary>
    private static void Sparks(Easel e, params (float X, float Y, float Size)[] places)
    {
        foreach (var (x, y, r) in places)
            e.Shape(
                $"M{x} {y - r}L{x + r * 0.25f} {y - r * 0.25f}L{x + r} {y}L{x + r * 0.25f} {y + r * 0.25f}L{x} {y + r}L{x - r * 0.25f} "
                    + $"{y + r * 0.25f}L{x - r} {y}L{x - r * 0.25f} {y - r * 0.25f}Z",
                "#F4E3B8");
    }

    private static void Stars(Easel e)
    {
        // Joins the first five stars of the list that follows and then returns to 508 270, which
        // closes the triangle at the end. The coordinates stand in both places and have to be
        // changed in both.
        e.Line("M470 130L536 190L508 270L562 330L470 340L508 270", ((Ink)"#F4E3B8").Sheer(0.4f), 3);
        Sparks(
            e,
            (470, 130, 24),
            (536, 190, 18),
            (508, 270, 28),
            (562, 330, 19),
            (470, 340, 15),
            (90, 140, 20),
            (140, 230, 12),
            (56, 280, 16),
            (110, 380, 10),
            (330, 60, 11),
            (220, 80, 9));
    }

    private static void Aurora(Easel e)
    {
        // A curtain of light: bright at the hem, and ever fainter upwards.
        (float X, float Y)[] hem =
        [
            (-30, 380),
            (40, 420),
            (110, 350),
            (180, 290),
            (300, 330),
            (410, 400),
            (480, 330),
            (540, 300),
            (590, 370),
            (640, 350),
        ];
        // All six bands start at the hem and reach up to different heights, so they lie over each
        // other at the bottom and only the sixth is left at the top. at * 5 % 3 * 8 gives 0, 16, 8
        // in turn, which makes the upper edge jagged: point 1 rises by 6 * 54 = 324 in the last
        // band, from 420 to 96.
        for (var i = 1; i <= 6; i++)
            e.Shape(
                Easel.Band(hem, [.. hem.Select((point, at) => (point.X + i * 5, point.Y - i * (38 + at * 5 % 3 * 8)))]),
                ((Ink)"#6CF0A0").Mix("#6A7CE0", i / 7f).Sheer(0.22f));
        e.Line(Easel.Smooth(hem, closed: false), ((Ink)"#C8FBDC").Sheer(0.75f), 5);
        Sparks(e, (560, 90, 8), (200, 90, 7), (330, 50, 9), (40, 120, 6));
        e.Shape("M-20 590L70 500L130 560L400 540L500 480L620 570V760H-20Z", Near);
    }

    private static void Lightning(Easel e)
    {
        foreach (var (x, y, r) in new[]
        {
            (420f, 150f, 50f),
            (480f, 120f, 66f),
            (554f, 150f, 60f),
            (500f, 170f, 58f),
            (60f, 170f, 52f),
            (120f, 150f, 44f),
        })
            e.Ball(x, y, r, r * 0.7f, "#6C7890", 0.2f);
        e.Glow(500, 320, 190, ((Ink)"#F8E08A").Sheer(0.4f));
        // The bolt begins at y 190, within the lowest cloud, which reaches down to about 210. Thus
        // no sky shows between the two.
        e.Form("M494 190H546L512 290H556L466 460L490 326H450Z", "#F8D45E", 0.16f, 0.2f);
    }

    private static void Rain(Easel e)
    {
        foreach (var (x, y, r) in new[] { (430f, 130f, 54f), (500f, 110f, 66f), (566f, 140f, 56f), (70f, 150f, 58f), (130f, 130f, 44f) })
            e.Ball(x, y, r, r * 0.7f, "#8494A8", 0.2f);
        for (var i = 0; i < 16; i++)
        {
            // Remainders scatter the drops without dice, so the rain is the same each time. The
            // first eight fall on the right, between 440 and 589, the others on the left, between
            // 24 and 153. Drop 4 gets 440 + 188 % 150 = 478.
            var x = i < 8 ? 440 + i * 47 % 150 : 24 + i * 37 % 130;
            e.Line($"M{x} {220 + i * 67 % 300}l-9 40", "#BFD8EA", 5);
        }
    }

    private static void Snowfall(Easel e)
    {
        Pine(e, 520, 640, 1.9f, "#5A7C84");
        Pine(e, 66, 620, 1.4f, "#4A6A74");
        // Fixed coordinates made for the pine at 520 with foot 640 and size 1.9. Its two lower
        // tiers have their tips at about 397 and 287, and the snow starts at 396 and 292. Move or
        // scale that pine, and this path no longer fits.
        e.Shape("M458 516L520 396L582 516Q550 500 520 520Q490 500 458 516ZM476 420L520 292L564 420Q540 408 520 420Q500 408 476 420Z", Snow);
        // A fixed seed, so that the flakes lie in the same places every time. Another draw within
        // the loop would move all flakes after it.
        var dice = new Dice("snow");
        for (var i = 0; i < 34; i++)
        {
            var size = dice.Between(3, 8);
            // Even flakes go to the right and odd ones to the left, which keeps the middle clear
            // for the face. The height isn't drawn but grows by 17 a flake, from 20 to 581, so
            // that the snow is evenly spread.
            e.Oval(i % 2 == 0 ? dice.Between(410, 590) : dice.Between(10, 190), 20 + i * 17, size, size, ((Ink)"#F2F4F6").Sheer(0.85f));
        }
    }

    private static void Lighthouse(Easel e, Ink bright)
    {
        // Both beams start at 500 214, within the lamp room, and come first, so that tower and
        // lamp cover the point where they meet.
        e.Shape("M500 214L-20 90V250ZM500 214L640 150V290Z", ((Ink)"#FFE3A0").Sheer(0.3f));
        e.Form("M466 760L478 250H530L546 760Z", "#EDE4D4", 0.26f);
        // The stripes widen with the tower. Its left edge moves out by 12 and its right edge by 16
        // over a height of 510, which is about 0.024 and 0.03 for each unit. At y 540, a stripe
        // thus runs from about 470 to 539. A new outline needs new factors.
        foreach (var y in new[] { 300, 420, 540 })
            e.Form(
                $"M{476 - (y - 300) * 0.024f} {y}H{532 + (y - 300) * 0.03f}L{535 + (y - 300) * 0.03f} {y + 56}H{474 - (y - 300) * 0.024f}Z",
                bright,
                0.26f);
        e.Flat(464, 240, 80, 14, "#3A3F4A", 4);
        e.Flat(482, 192, 44, 48, "#FFE9A8", 3);
        e.Form("M472 194L504 156L536 194Z", bright.Dark(0.2f));
    }

    private static void Towers(Easel e)
    {
        foreach (var (x, top, width, colour) in new[]
        {
            (420f, 330f, 60f, "#44566E"),
            (540f, 270f, 70f, "#4C607A"),
            (474f, 170f, 64f, "#5E7694"),
            (20f, 300f, 62f, "#4C607A"),
            (92f, 390f, 58f, "#44566E"),
        })
        {
            e.Box(x, top, width, 500, colour, 3, 0.3f);
            // Two columns and seven rows of windows: i % 2 gives the column, i / 2 the row.
            // Windows 0, 5 and 10 are left out, 4, 8 and 12 are pale, and the other eight are lit.
            // The right column ends at x + 42, so a tower must be wider than that.
            for (var i = 0; i < 14; i++)
                if (i * 7 % 5 != 0)
                    e.Flat(x + 10 + i % 2 * 20, top + 22 + i / 2 * 34, 12, 17, i * 3 % 4 == 0 ? ((Ink)"#8FA6C0").Sheer(0.5f) : Window);
        }

        // The mast stands on the middle tower: 474 plus half of its width of 64 is 506, and 170 is
        // its top.
        e.Line("M506 170V100", "#5E7694", 6);
    }

    private static void Bridge(Easel e)
    {
        Ink stone = "#C2A584";
        e.Shape("M-20 560H640V760H-20Z", ((Ink)"#4F8CA4").Sheer(0.7f));
        // The arches are notches in the outline instead of shapes painted on the stone. That is
        // why the water, painted before, shows through them.
        var arch = Easel.Path("M-20 440Q300 250 640 420V600H590Q570 440 500 430Q420 440 410 600H190Q180 450 100 450Q30 460 20 600H-20Z");
        e.Form(arch, stone, 0.05f);
        // Follows the same curve as the top edge of the stone, so both have to be changed
        // together.
        e.Line("M-20 440Q300 250 640 420", stone.Lit(0.4f), 13);
        e.Line("M440 470l-24 -12M500 446V424M556 474l22 -14", stone.Dark(0.3f), 5);
    }

    private static void Door(Easel e, Ink bright)
    {
        e.Form("M404 760V300Q404 180 500 176Q596 180 596 300V760Z", "#D6BC94", 0.08f);
        e.Shape("M424 760V306Q424 200 500 196Q576 200 576 306V760Z", "#F6D68A");
        // The leaf hangs at x 596 on the right and reaches to 524 in the opening. Its free edge is
        // 40 higher than the hinge side, which makes it seem to swing towards the viewer. To its
        // left, the light stays visible from 424 to 524.
        e.Form("M596 760V290L524 250V760Z", bright, 0.16f);
        e.Line("M542 270V750M562 280V750M580 292V750", bright.Dark(0.28f), 4);
        e.Ball(536, 500, 9, 9, "#E9C070");
        e.Glow(470, 400, 150, ((Ink)"#FFF0C0").Sheer(0.5f));
    }

    private static void Shutters(Easel e, Ink bright)
    {
        e.Box(440, 210, 130, 220, "#F0E6D2", 4, 0.06f);
        e.Flat(456, 226, 98, 190, "#9CC7DA", 2);
        e.Line("M505 226V416M456 316H554", "#F0E6D2", 7);
        // The shutters end at 454 and begin at 556, so they cover the sides of the frame but leave
        // the pane, 456 to 554, free.
        foreach (var x in new[] { 408, 556 })
        {
            e.Box(x, 206, 46, 228, bright, 3);
            for (var i = 0; i < 9; i++)
                e.Line($"M{x + 9} {226 + i * 23}H{x + 37}", bright.Dark(0.3f), 5);
        }

        e.Box(430, 430, 150, 30, "#B9683F", 4);
        // The flowers follow the box, because they hang over its upper edge at y 430.
        foreach (var (x, y) in new[] { (446f, 424f), (478f, 416f), (510f, 424f), (542f, 416f), (566f, 426f) })
            e.Ball(x, y, 16, 15, "#D9583C");
    }

    private static void Windmill(Easel e)
    {
        e.Form("M462 760L480 330H540L560 760Z", "#D9CBB2", 0.3f);
        e.Form("M472 336Q510 262 548 336Z", "#8A4A3A");
        // One sail is drawn upright and turned four times by 90 degrees. The extra 24 keeps the
        // cross from standing straight. The hub comes after the loop, to cover the point where the
        // spars meet.
        for (var i = 0; i < 4; i++)
            e.At(508, 316, i * 90 + 24, 1, () =>
            {
                e.Line("M0 0V-176", "#5A4434", 7);
                e.Shape("M4 -36H42V-172H4Z", ((Ink)"#F0E6D2").Sheer(0.9f));
                e.Line("M4 -70H42M4 -104H42M4 -138H42M23 -36V-172", "#8A6A4C", 3);
            });
        e.Ball(508, 316, 11, 11, "#5A4434");
        e.Shape("M-20 600Q140 540 300 590T620 590V760H-20Z", Near);
    }

    private static void Chimneys(Easel e)
    {
        foreach (var (x, top, smoke) in new[] { (440f, 330f, 0.8f), (524f, 270f, 1.1f), (50f, 350f, 0.9f) })
        {
            e.Form($"M{x - 12} 760L{x} {top}H{x + 36}L{x + 50} 760Z", "#9A5A48", 0.34f);
            e.Flat(x - 5, top, 46, 18, "#E9DFCB", 3);
            // The origin lies above the middle of the stack, which is 36 wide at the top. The
            // puffs grow larger and lighter as they rise, and the scale changes their size and
            // distance together.
            e.At(x + 18, top - 20, 0, smoke, () =>
            {
                e.Ball(4, -14, 25, 21, "#B4B9C4", 0.16f);
                e.Ball(26, -54, 33, 27, "#C4C8D0", 0.16f);
                e.Ball(4, -100, 38, 31, "#D3D6DC", 0.16f);
            });
        }

        e.Shape("M-20 640L60 600V640L140 600V640L420 600V640L500 600V640L620 600V760H-20Z", Near);
    }

    private static void Shelves(Easel e, Ink bright)
    {
        // The 7 in the choice of a spine is the length of this list. If a colour is added or
        // removed, change it too, or the index leaves the list or misses the new colour.
        Ink[] spines = [bright, "#3C6E8F", "#D9B26A", "#7A3B46", "#5E7F5A", "#E3D3B4", "#8A5A38"];
        for (var row = 0; row < 4; row++)
        {
            var y = 170 + row * 130;
            for (var i = 0; i < 22; i++)
            {
                // Eleven books stand on the left, from -14 to 193, and eleven on the right, from
                // 400 on. Only the boards run through behind the sitter.
                var x = i < 11 ? -14 + i * 19 : 400 + (i - 11) * 19;
                // Heights run from 78 to 102 in steps of 6. The shelves are 130 apart and a board
                // is 13 thick, so even the tallest book leaves 15 free above it.
                var height = 78 + (i * 7 + row * 5) % 5 * 6;
                e.Flat(x, y - height, 17, height, spines[(i * 3 + row * 2) % 7].Dark(0.24f), 2);
                if ((i + row) % 3 == 0)
                    e.Line($"M{x + 4} {y - height + 18}H{x + 13}", ((Ink)"#F0DDB4").Sheer(0.7f), 4);
            }

            e.Flat(-20, y, 640, 13, "#4A3226");
        }
    }

    private static void Lanterns(Easel e, Ink bright)
    {
        // Position and size of each lantern. The glow is scaled with the rest, so small lanterns
        // give less light and seem farther away.
        foreach (var (x, y, size) in new[]
        {
            (500f, 200f, 1.2f),
            (560f, 360f, 0.7f),
            (90f, 180f, 0.9f),
            (50f, 350f, 0.6f),
            (430f, 90f, 0.55f),
            (210f, 70f, 0.5f),
        })
            e.At(x, y, 0, size, () =>
            {
                e.Glow(0, 0, 120, ((Ink)"#FFC66A").Sheer(0.5f));
                e.Form("M-36 -52Q0 -68 36 -52Q54 0 30 50H-30Q-54 0 -36 -52Z", bright.Mix("#F4B24A", 0.6f), 0.2f, 0.2f);
                e.Oval(0, 48, 30, 8, "#FFF0B8");
                e.Line("M-14 -58Q-22 0 -12 46M14 -58Q22 0 12 46", ((Ink)"#FFF0C8").Sheer(0.6f), 3);
            });
    }

    /// <summary>Strings of little flags in the wind.</summary>
    private static void Flags(Easel e, Ink bright)
    {
        Ink[] colours = [bright, "#F0E2C4", "#3F7FA6", "#D9A441", "#5E9A66"];
        foreach (var (x, y, toX, toY) in new[]
        {
            (330f, 40f, 630f, 170f),
            (250f, 40f, -30f, 190f),
            (420f, 250f, 640f, 330f),
            (170f, 290f, -40f, 360f),
        })
        {
            // The cord is a curve whose control point lies 40 below the middle of the straight
            // line. The flags are hung by the same curve, so the 40 and the 80 used for them
            // belong together.
            e.Line($"M{x} {y}Q{(x + toX) / 2} {(y + toY) / 2 + 40} {toX} {toY}", "#E6DFD0", 3);
            for (var i = 1; i < 8; i++)
            {
                var share = i / 8f;
                // At the given share, the cord hangs 2 * 40 * share * (1 - share) below the
                // straight line, which is 20 in the middle. The flags turn from 22 degrees at the
                // first to 10 at the last, mirrored when the cord runs left. The lambda reads i,
                // which the whole loop shares, so the colours rely on At running it at once.
                e.At(
                    x + (toX - x) * share,
                    y + (toY - y) * share + 80 * share * (1 - share),
                    (toX > x ? 1 : -1) * (24 - 16 * share),
                    1,
                    () =>
                        e.Form("M-14 0H14V44L0 38L-14 44Z", colours[i % colours.Length], 0.2f));
            }
        }
    }

    private static void Ropeway(Easel e, Ink bright)
    {
        Peaks(e);
        e.Line("M-20 420Q300 330 620 110", "#2B3240", 5);
        // At x 508, the cable passes at about y 183. The hanger crosses it there and ends at 222,
        // just inside the cabin, whose middle is 454 + 108 / 2 = 508. The cabin is painted
        // afterwards and hides that end.
        e.Line("M508 176V222", "#2B3240", 6);
        e.Box(454, 220, 108, 92, bright, 15, 0.16f);
        e.Flat(466, 234, 36, 34, "#D6E9F0", 5);
        e.Flat(512, 234, 36, 34, "#BFD8E2", 5);
        e.Line("M458 284H558", bright.Lit(0.6f), 6);
    }
}
