using Engine.Display;
using Engine.Input;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>Shows at the edge of a scroll area where it stands, and moves it when dragged.</summary>
internal sealed class ScrollBar : Control, IDragTarget
{
    public const float Thickness = 14;

    private const float ShortestThumb = 36;

    private readonly ScrollArea _area;
    private readonly bool _isVertical;

    public ScrollBar(ScrollArea area, bool isVertical) => (_area, _isVertical) = (area, isVertical);

    private float Room => Along(_area.Room.X, _area.Room.Y);

    private float Length => Along(Size.X, Size.Y);

    private float Thumb => MathF.Max(Length * Length / MathF.Max(Along(_area.ContentSize.X, _area.ContentSize.Y), 1), ShortestThumb);

    public override void Pressed(Pointer pointer)
    {
        base.Pressed(pointer);

        // The keys go to what it moves, so that they lead on from the rows in sight.
        Scene?.Container.Find<Keyboard>()?.Focus = _area;
    }

    public void DragStarted(Pointer pointer)
    {
    }

    public void Dragged(Pointer pointer)
    {
        var way = Along(pointer.Delta.X, -pointer.Delta.Y) * Room / MathF.Max(Length - Thumb, 1);
        _area.Scrolled += new System.Numerics.Vector2(_isVertical ? 0 : way, _isVertical ? way : 0);
    }

    public void DragEnded(Pointer pointer)
    {
    }

    protected internal override bool Hits(SKPoint point) => Room > 0;

    protected override void Activate()
    {
    }

    protected internal override void Paint(Painter painter)
    {
        if (Room <= 0)
            return;

        var colour = Colour(Fade.From).Towards(Colour(Fade.To), Fade.Share);
        var width = State == ControlState.Normal ? 5f : 8f;
        var start = (Length - Thumb) * Along(_area.Scrolled.X, _area.Scrolled.Y) / Room;
        var edge = Thickness - width - 2;
        var thumb = _isVertical ? SKRect.Create(edge, start + 2, width, Thumb - 4) : SKRect.Create(start + 2, edge, Thumb - 4, width);
        painter.Canvas.DrawRoundRect(thumb, width / 2, width / 2, Brushes.Fill(colour));

        static Colour Colour(ControlState state) => state == ControlState.Normal ? Theme.Edge : Theme.EdgeBright;
    }

    private float Along(float x, float y) => _isVertical ? y : x;
}
