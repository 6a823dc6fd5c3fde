/*
 * Shows one drawing inside a widget, tinted, partly filled or with an effect over it. Picture
 * looks its drawing up by name, while Drawing can also be set directly; both end in the same
 * setter, which asks for a redraw and, where needed, a new layout. Paint fits the drawing into the
 * padded room, clips it to the filled share and then draws it in one of three ways.
 */
using System.Numerics;
using Engine.Display;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>A picture: an icon in any colour, a portrait, or nothing as long as none is named.</summary>
public class Image : Widget, ITinted
{
    private Drawing? _drawing;

    /// <summary>
    /// Assigning the same picture again does nothing, so a Drawing set directly in the meantime
    /// stays.
    /// </summary>
    public Picture? Picture { get; set { if (field != value) { field = value; Drawing = PictureLibrary.Find(value); } } }

    /// <summary>What is drawn, where the picture is made in play and has no name.</summary>
    public Drawing? Drawing
    {
        get => _drawing;
        set
        {
            if (_drawing == value)
                return;

            _drawing = value;
            Redraw();
            // With both sides fixed, a new drawing cannot change the size, so layout is left
            // alone.
            if (Width == null || Height == null)
                LayoutChanged();
        }
    }

    public Colour Tint { get; set { if (field != value) { field = value; Redraw(); } } } = Colour.White;

    /// <summary>How much of the picture is shown, from 0 to 1.</summary>
    public float Fill
    {
        get;
        set
        {
            // Clamped before comparing, so 1.5 on a full picture causes no redraw.
            value = Math.Clamp(value, 0, 1);
            if (field == value)
                return;

            field = value;
            Redraw();
        }
    } = 1;

    public FillWay FillWay { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Fits the whole picture into the widget instead of stretching it.</summary>
    public bool KeepsProportions { get; set { if (field != value) { field = value; Redraw(); } } } = true;

    public float Radius { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Light that plays over the picture. Each image has its own.</summary>
    public PictureEffect? Effect
    {
        get;
        set
        {
            field = value;
            // The effect points back to one image, so giving it to a second would redirect it
            // there.
            value?.Image = this;
            Redraw();
        }
    }

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = base.PaintBounds;
            if (Effect != null)
                bounds.Inflate(Effect.Reach, Effect.Reach);
            return bounds;
        }
    }

    protected override Vector2 MeasureContent(Vector2 room)
    {
        if (_drawing is not { } drawing)
            return Vector2.Zero;

        // A drawing of 200 x 100 with Height 50 measures 100 x 50; with only Width 50 it measures
        // 50 x 25.
        var ratio = drawing.Size.Width / drawing.Size.Height;
        if (Height is { } height)
            return new Vector2(height * ratio, height);
        if (Width is { } width)
            return new Vector2(width, width / ratio);
        return drawing.IsSign ? new Vector2(Theme.IconSize) : new Vector2(drawing.Size.Width, drawing.Size.Height);
    }

    protected internal override void Paint(Painter painter)
    {
        if (_drawing is not { } drawing || Fill == 0 || Tint.Alpha == 0)
            return;

        var place = Fit(drawing);
        painter.Canvas.Save();
        // Below 1 the clip also cuts off whatever an effect paints beyond the picture; at 1 there
        // is no clip. Save and Restore keep it from reaching later drawing.
        if (Fill < 1)
            Clip(painter.Canvas, place);

        // An active gradient comes first, and the effect is then not painted.
        if (this.Get<UIGradientEffect>() is { IsActive: true } gradient)
            PaintGradient(painter, gradient, drawing, place);
        else if (Effect is { } effect)
            effect.Paint(painter, place, drawing, Tint, Radius);
        else
            drawing.Draw(painter.Canvas, place, Tint, Radius);

        painter.Canvas.Restore();
    }

    /// <summary>
    /// The Rect style spreads the gradient over the widget's own bounds, other styles over the
    /// fitted picture. The base bounds leave out the effect's reach.
    /// </summary>
    private void PaintGradient(Painter painter, UIGradientEffect gradient, Drawing drawing, SKRect place) => gradient.Paint(
        painter, base.PaintBounds, [gradient.GradientStyle == GradientStyle.Rect ? base.PaintBounds : place],
        canvas => drawing.Draw(canvas, place, Tint, Radius));

    private SKRect Fit(Drawing drawing)
    {
        var room = new SKRect(Padding.Left, Padding.Top, Size.X - Padding.Right, Size.Y - Padding.Bottom);
        return KeepsProportions ? room.AspectFit(drawing.Size) : room;
    }

    private void Clip(SKCanvas canvas, SKRect place)
    {
        switch (FillWay)
        {
            case FillWay.Right:
                // The rectangle is a copy, so the caller's stays whole. A width of 40 at Fill 0.25
                // keeps the left 10.
                place.Right = place.Left + place.Width * Fill;
                break;
            case FillWay.Up:
                place.Top = place.Bottom - place.Height * Fill;
                break;
            case FillWay.Round:
                using (var slice = new SKPath())
                {
                    var round = place;
                    // Three times the picture's size, so the curve of the slice lies outside its
                    // corners and only the straight edges cut it.
                    round.Inflate(place.Width, place.Height);
                    slice.MoveTo(place.MidX, place.MidY);
                    // Starts at the top and sweeps clockwise: 0.25 gives 90 degrees, up to three
                    // o'clock.
                    slice.ArcTo(round, -90, 360 * Fill, false);
                    slice.Close();
                    canvas.ClipPath(slice, antialias: true);
                    return;
                }
        }

        canvas.ClipRect(place);
    }
}

/// <summary>In which direction a picture fills up.</summary>
public enum FillWay
{
    /// <summary>
    /// The enum's zero, and so the way a new Image fills.
    /// </summary>
    Right,
    Up,

    /// <summary>Like the hand of a clock, from the top.</summary>
    Round,
}
