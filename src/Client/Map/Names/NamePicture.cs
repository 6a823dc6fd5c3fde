using System.Numerics;
using Client.Views.Facts;
using Engine.Display;
using Engine.Widgets.Texts;
using SkiaSharp;

namespace Client.Map.Names;

/// <summary>
/// Draws a name on the map, with what stands with it. The picture lies on whole pixels, and is only drawn anew when something on it changes.
/// </summary>
/// <param name="style">The letters, by their height.</param>
internal sealed class NamePicture(Func<float, TextStyle> style)
{
    /// <summary>The round flag of a faith is higher than the letters.</summary>
    private const float RoomAroundFaith = 0.25f;

    private WrittenName _drawn;
    private SKImage? _picture;
    private SKImage? _line;

    /// <param name="size">That of the widget, in whose middle the name stands.</param>
    public void Paint(Painter painter, Vector2 size, in WrittenName name)
    {
        if (_drawn != name)
            Draw(name);

        var canvas = painter.Canvas;
        var middle = canvas.TotalMatrix.MapPoint(size.X / 2, size.Y / 2);
        canvas.ResetMatrix();
        var top = MathF.Round(middle.Y - (_picture!.Height + AboveOf(name)) / 2);
        canvas.DrawImage(_picture, MathF.Round(middle.X - _picture.Width / 2f), top);
        if (_line is not null)
            canvas.DrawImage(
                _line,
                MathF.Round(middle.X + (name.Company.Before * name.Letters - _line.Width) / 2),
                top + MarginOf(name) + NameLook.MarginOf(name.Ink) - _line.Height);
    }

    private static float AboveOf(in WrittenName name) =>
        name.Company == NameCompany.FlagAbove ? MathF.Round(CompanySizes.Above * name.Letters) : 0;

    private static float MarginOf(in WrittenName name) => name.Ruler?.IsFaith == true && name.Company.HasFlag(NameCompany.Flag)
        ? MathF.Ceiling(name.Letters * RoomAroundFaith)
        : NameLook.MarginOf(name.Ink);

    private void Draw(in WrittenName name)
    {
        _drawn = name;
        _picture?.Dispose();
        _line?.Dispose();
        _line = name.LettersOfRuler > 0 ? name.Ruler!.Draw(name.LettersOfRuler, name.Ink) : null;

        var (company, size, ink, ruler) = (name.Company, name.Letters, name.Ink, name.Ruler);
        using var letters = TextLayout.Create(name.Lines, style(size), TextBox.Free with { Align = TextAlign.Middle });
        var (margin, above) = (MarginOf(name), AboveOf(name));
        var before = MathF.Round(company.Before * size);
        var flag = new SKSize(MathF.Round(CompanySizes.FlagWidth * size), MathF.Round(CompanySizes.FlagHeight * size));
        var width = before + letters.Width;
        if (above > 0)
            width = Math.Max(width, flag.Width);

        using var surface = SKSurface.Create(new SKImageInfo(
            (int)(width + 2 * margin), (int)(above + letters.Height + 2 * margin), SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Clear();
        var (left, middle) = (margin, margin + letters.Height / 2);
        if (company.HasFlag(NameCompany.Sign) && Relations.SignOf(name.Standing) is var (picture, colour))
        {
            var sign = MathF.Round(CompanySizes.Sign * size);
            NameLook.DrawSign(canvas, picture, colour, SKRect.Create(left, MathF.Round(middle - sign / 2), sign, sign));
            left += MathF.Round((CompanySizes.Sign + CompanySizes.Gap) * size);
        }

        if (above > 0)
            DrawFlag(MathF.Round(margin + (width - flag.Width) / 2), margin);
        else if (company.HasFlag(NameCompany.Flag))
            DrawFlag(left, MathF.Round(middle - flag.Height / 2));

        letters.Draw(canvas, margin + before, margin + above, ink);
        _picture = surface.Snapshot();

        void DrawFlag(float x, float y) => NameLook.DrawFlag(canvas, ruler!, ink, SKRect.Create(new SKPoint(x, y), flag));
    }
}

/// <summary>All that is seen of a name.</summary>
/// <param name="Lines">Its letters, with breaks.</param>
/// <param name="Letters">Their height in pixels.</param>
/// <param name="Ruler">Whose flag stands with them.</param>
/// <param name="LettersOfRuler">The height of those in his line above the name, or 0 without one.</param>
internal readonly record struct WrittenName(
    string Lines,
    int Letters,
    TextInk Ink,
    NameCompany Company = NameCompany.None,
    Standing Standing = Standing.Stranger,
    CountryRuler? Ruler = null,
    float LettersOfRuler = 0);
