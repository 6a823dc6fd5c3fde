/*
 * Draws man-made things, from ruins to boats, as flat shapes onto the canvas of the sheet that the
 * caller passes in. Most methods take a left edge or middle x and a ground line called foot; y
 * grows downwards, so parts above the ground subtract from foot. Landscape calls them while it
 * builds its picture, some on the water and some just before the near ground is painted. Nothing
 * is kept between calls, and sizes that vary come from the sheet.
 */
using SkiaSharp;

namespace ContentBuilder.Painting;

/// <summary>What people have put into the land: each shows one trait of a country.</summary>
public static class Landmarks
{
    public static void Columns(Sheet sheet, float x, float foot, SKColor colour)
    {
        using var fill = Sheet.Fill(colour);
        for (var i = 0; i < 5; i++)
        {
            // The fourth column is the broken one, 50 to 90 high against 150. Adding 14 to the
            // height puts the lower end at foot + 14 whatever the height, so the ground can cover
            // it.
            var height = i == 3 ? sheet.Between(50, 90) : 150;
            sheet.Canvas.DrawRect(x + i * 44, foot - height, 19, height + 14, fill);
            sheet.Canvas.DrawRect(x + i * 44 - 5, foot - 6, 29, 20, fill);
            // Only a whole column gets a capital; the broken one stays below 100 and ends bare.
            if (height > 100)
                sheet.Canvas.DrawRect(x + i * 44 - 5, foot - height - 8, 29, 9, fill);
        }

        // The beam runs from x - 8 to x + 122, so it rests on the first three columns and stops
        // short of the broken one at x + 132.
        sheet.Canvas.DrawRect(x - 8, foot - 174, 130, 17, fill);
    }

    public static void Pump(Sheet sheet, float x, float foot, SKColor colour)
    {
        using var fill = Sheet.Fill(colour);
        using var beam = Sheet.Line(colour, 9);
        sheet.Canvas.DrawLine(x - 26, foot + 8, x, foot - 92, beam);
        sheet.Canvas.DrawLine(x + 26, foot + 8, x, foot - 92, beam);
        // The beam tilts up to the right and passes the top of the two legs almost exactly: above
        // x it is near foot - 93, and the legs meet at foot - 92. Moving one means moving the
        // other.
        sheet.Canvas.DrawLine(x - 84, foot - 74, x + 80, foot - 112, beam);
        sheet.Canvas.DrawLine(x - 62, foot - 78, x - 62, foot + 8, beam);
        // A pie slice from -80 degrees through 130 degrees clockwise, which gives the rounded head
        // at the raised end.
        sheet.Canvas.DrawArc(new SKRect(x + 44, foot - 140, x + 100, foot - 62), -80, 130, true, fill);
    }

    public static void Factory(Sheet sheet, float x, float foot, SKColor colour, SKColor smoke)
    {
        using var fill = Sheet.Fill(colour);
        sheet.Canvas.DrawRect(x, foot - 54, 190, 74, fill);
        // Four roof teeth of 47.5 fill the hall's width of 190. Their base lies one pixel below
        // the top of the wall, so no gap shows.
        for (var i = 0; i < 4; i++)
            sheet.Canvas.DrawPath(Sheet.Shape([new(x + i * 47.5f, foot - 53), new(x + i * 47.5f, foot - 82), new(x + (i + 1) * 47.5f, foot - 53)]), fill);

        for (var i = 0; i < 2; i++)
        {
            var chimney = x + 200 + i * 36;
            // The second chimney is 26 taller, and the same 26 is added to its height, so both end
            // at foot + 20.
            sheet.Canvas.DrawRect(chimney, foot - 150 - i * 26, 17, 170 + i * 26, fill);
            for (var puff = 0; puff < 6; puff++)
            {
                // Opacity falls from 64 to 24 over the six puffs while they grow and drift up to
                // the right; more than eight puffs would take the byte below zero.
                using var cloud = Sheet.Fill(smoke.WithAlpha((byte)(64 - puff * 8)));
                sheet.Canvas.DrawCircle(chimney + 9 + puff * 13, foot - 164 - i * 26 - puff * 15, 9 + puff * 4, cloud);
            }
        }
    }

    public static void Lighthouse(Sheet sheet, float x, float foot, SKColor colour, SKColor light)
    {
        using var fill = Sheet.Fill(colour);
        using var beam = Sheet.Glow(new SKPoint(x, foot - 196), 420, [light.WithAlpha(120), light.WithAlpha(0)], [0, 1]);
        using var lamp = Sheet.Fill(light);
        // Painted before the tower, which then covers the root of the beam. The glow reaches zero
        // at 420, the same distance at which the wedge ends, so its far edge is not seen.
        sheet.Canvas.DrawPath(Sheet.Shape([new(x, foot - 200), new(x - 420, foot - 262), new(x - 420, foot - 150)]), beam);
        sheet.Canvas.DrawPath(Sheet.Shape([new(x - 15, foot - 180), new(x + 15, foot - 180), new(x + 25, foot + 14), new(x - 25, foot + 14)]), fill);
        sheet.Canvas.DrawRect(x - 22, foot - 186, 44, 7, fill);
        sheet.Canvas.DrawRect(x - 11, foot - 210, 22, 25, lamp);
        sheet.Canvas.DrawPath(Sheet.Shape([new(x - 17, foot - 209), new(x + 17, foot - 209), new(x, foot - 230)]), fill);
    }

    public static void Cranes(Sheet sheet, float x, float foot, SKColor colour)
    {
        using var line = Sheet.Line(colour, 6);
        using var fill = Sheet.Fill(colour);
        for (var i = 0; i < 3; i++)
        {
            var left = x + i * 105;
            sheet.Canvas.DrawLine(left, foot + 6, left + 8, foot - 130, line);
            sheet.Canvas.DrawLine(left + 46, foot + 6, left + 38, foot - 130, line);
            // The arm is 136 wide but cranes stand 105 apart, so neighbouring arms overlap.
            sheet.Canvas.DrawLine(left - 66, foot - 112, left + 70, foot - 112, line);
            sheet.Canvas.DrawLine(left + 23, foot - 168, left - 62, foot - 114, line);
            sheet.Canvas.DrawLine(left + 23, foot - 168, left + 66, foot - 114, line);
            sheet.Canvas.DrawRect(left - 52, foot - 112 + sheet.Between(24, 60), 30, 15, fill);
        }
    }

    public static void Tents(Sheet sheet, float x, float foot, SKColor colour, SKColor light)
    {
        using var fill = Sheet.Fill(colour);
        using var door = Sheet.Fill(light.WithAlpha(200));
        for (var i = 0; i < 4; i++)
        {
            // Half the width of the tent, from which the other measures follow; two neighbours
            // touch once their sizes add up to 118.
            var size = sheet.Between(42, 62);
            var left = x + i * 118;
            sheet.Canvas.DrawRect(left - size, foot - size * 0.55f, size * 2, size * 0.55f + 14, fill);
            sheet.Canvas.DrawPath(Sheet.Shape([new(left - size * 1.08f, foot - size * 0.54f), new(left, foot - size * 1.12f), new(left + size * 1.08f, foot - size * 0.54f)]), fill);
            sheet.Canvas.DrawRect(left - size * 0.16f, foot - size * 0.4f, size * 0.32f, size * 0.42f, door);
        }
    }

    public static void Village(Sheet sheet, float x, float foot, SKColor colour, SKColor light)
    {
        using var fill = Sheet.Fill(colour);
        using var window = Sheet.Fill(light.WithAlpha(190));
        for (var i = 0; i < 6; i++)
        {
            var width = sheet.Between(44, 66);
            var height = sheet.Between(34, 52);
            // Houses are up to 66 wide on a step of 58, shifted by up to 9 either way, so they may
            // overlap and stand as a cluster.
            var left = x + i * 58 + sheet.Between(-9, 9);
            sheet.Canvas.DrawRect(left, foot - height, width, height + 16, fill);
            sheet.Canvas.DrawPath(Sheet.Shape([new(left - 6, foot - height + 1), new(left + width / 2, foot - height - 26), new(left + width + 6, foot - height + 1)]), fill);
            sheet.Canvas.DrawRect(left + width * 0.3f, foot - height * 0.62f, 9, 11, window);
        }
    }

    public static void Boat(Sheet sheet, float x, float y, float size, SKColor hull, SKColor sail, SKColor jib)
    {
        using var wood = Sheet.Fill(hull);
        using var cloth = Sheet.Fill(sail);
        using var front = Sheet.Fill(jib);
        // Here y is the top edge of the hull, not a ground line: the hull goes down by a fifth of
        // size and the sails rise from just above it.
        sheet.Canvas.DrawPath(Sheet.Shape([new(x - size * 0.5f, y), new(x + size * 0.55f, y), new(x + size * 0.36f, y + size * 0.2f), new(x - size * 0.36f, y + size * 0.2f)]), wood);
        sheet.Canvas.DrawPath(Sheet.Shape([new(x, y - size * 1.2f), new(x + size * 0.46f, y - size * 0.1f), new(x, y - size * 0.1f)]), cloth);
        sheet.Canvas.DrawPath(Sheet.Shape([new(x - size * 0.06f, y - size), new(x - size * 0.06f, y - size * 0.1f), new(x - size * 0.36f, y - size * 0.1f)]), front);
    }
}
