/*
 * Draws five kinds of tree in a single colour onto the canvas of the sheet. Each method takes the
 * middle of the trunk, the ground line and a size, and derives nearly all its measures from that
 * size, so a tree scales as a whole. Landscape picks the kind from the country's labels and
 * region.
 */
using SkiaSharp;

namespace ContentBuilder.Painting;

/// <summary>Trees as dark shapes against the light.</summary>
public static class Plants
{
    public static void Pine(Sheet sheet, float x, float foot, float size, SKColor colour)
    {
        using var fill = Sheet.Fill(colour);
        // The trunk ends 0.05 of size below foot, so the tree does not float above uneven ground.
        sheet.Canvas.DrawRect(x - size * 0.02f, foot - size * 0.2f, size * 0.04f, size * 0.25f, fill);

        for (var i = 0; i < 5; i++)
        {
            // Tiers follow each other by 0.16 of size but are 0.25 high, so they overlap; half
            // widths grow from 0.07 to 0.25.
            var top = foot - size + i * size * 0.16f;
            var half = size * (0.07f + 0.045f * i);
            sheet.Canvas.DrawPath(Sheet.Shape([new(x, top), new(x + half, top + size * 0.25f), new(x - half, top + size * 0.25f)]), fill);
        }
    }

    public static void Cypress(Sheet sheet, float x, float foot, float size, SKColor colour)
    {
        using var fill = Sheet.Fill(colour);
        var half = size * 0.085f;
        var path = new SKPath();
        path.MoveTo(x, foot - size);
        path.CubicTo(x + half * 1.2f, foot - size * 0.6f, x + half * 1.5f, foot - size * 0.2f, x + half * 0.4f, foot - size * 0.05f);
        path.LineTo(x - half * 0.4f, foot - size * 0.05f);
        // Mirrors the right side back to the tip; change both curves together.
        path.CubicTo(x - half * 1.5f, foot - size * 0.2f, x - half * 1.2f, foot - size * 0.6f, x, foot - size);
        sheet.Canvas.DrawPath(path, fill);
        sheet.Canvas.DrawRect(x - size * 0.012f, foot - size * 0.08f, size * 0.024f, size * 0.1f, fill);
    }

    public static void Broadleaf(Sheet sheet, float x, float foot, float size, SKColor colour)
    {
        using var fill = Sheet.Fill(colour);
        sheet.Canvas.DrawRect(x - size * 0.03f, foot - size * 0.5f, size * 0.06f, size * 0.55f, fill);

        // Circle centres lie 0.5 to 0.86 of size above foot, so the crown hides the top of the
        // trunk and can rise slightly beyond size.
        for (var i = 0; i < 8; i++)
            sheet.Canvas.DrawCircle(x + sheet.Between(-0.24f, 0.24f) * size, foot - size * sheet.Between(0.5f, 0.86f), size * sheet.Between(0.13f, 0.22f), fill);
    }

    public static void Acacia(Sheet sheet, float x, float foot, float size, SKColor colour)
    {
        using var fill = Sheet.Fill(colour);
        using var limb = Sheet.Line(colour, size * 0.045f);
        var fork = new SKPoint(x + size * 0.03f, foot - size * 0.42f);
        sheet.Canvas.DrawLine(x, foot + 10, fork.X, fork.Y, limb);
        sheet.Canvas.DrawLine(fork.X, fork.Y, x - size * 0.3f, foot - size * 0.72f, limb);
        sheet.Canvas.DrawLine(fork.X, fork.Y, x + size * 0.34f, foot - size * 0.74f, limb);

        // Three flat ovals, 0.3 of size apart and 0.36 in half width, merge into one canopy with
        // the middle raised.
        for (var i = 0; i < 3; i++)
            sheet.Canvas.DrawOval(x + (i - 1) * size * 0.3f, foot - size * (0.76f + 0.05f * (i % 2)), size * 0.36f, size * 0.075f, fill);
    }

    public static void Palm(Sheet sheet, float x, float foot, float size, SKColor colour)
    {
        using var fill = Sheet.Fill(colour);
        using var trunk = Sheet.Line(colour, size * 0.035f);
        var lean = sheet.Between(-0.22f, 0.22f) * size;
        var crown = new SKPoint(x + lean, foot - size);
        var stem = new SKPath();
        stem.MoveTo(x, foot + 12);
        // The bend lies almost above the root, so the trunk starts upright and leans only higher
        // up.
        stem.QuadTo(x + lean * 0.1f, foot - size * 0.6f, crown.X, crown.Y);
        sheet.Canvas.DrawPath(stem, trunk);

        for (var i = 0; i < 9; i++)
        {
            // Nine leaves spread from 0.02 to 0.98 of a half turn, from right to left.
            var angle = MathF.PI * (0.02f + i / 8f * 0.96f);
            var reach = size * sheet.Between(0.36f, 0.48f);
            // Halving the rise and adding 0.3 of reach makes the side leaves droop below the
            // crown, while the middle one still points up.
            var tip = new SKPoint(crown.X + MathF.Cos(angle) * reach, crown.Y - MathF.Sin(angle) * reach * 0.5f + reach * 0.3f);
            var bend = new SKPoint((crown.X + tip.X) / 2, MathF.Min(crown.Y, tip.Y) - reach * 0.24f);
            var leaf = new SKPath();
            leaf.MoveTo(crown);
            leaf.QuadTo(bend, tip);
            // Returns through a point 0.2 of reach lower than on the way out, which gives the leaf
            // its thickness.
            leaf.QuadTo(new SKPoint(bend.X, bend.Y + reach * 0.2f), crown);
            sheet.Canvas.DrawPath(leaf, fill);
        }
    }
}
