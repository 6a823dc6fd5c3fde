using System.Numerics;

namespace Engine.Widgets;

/// <summary>Children side by side, from left to right, in the middle of its height.</summary>
public class Row : Stack
{
    public Row() => Across = Alignment.Centre;

    protected override Vector2 Turn(Vector2 size) => size;
}

/// <summary>Children below each other, each as wide as the column unless it has a width of its own.</summary>
public class Column : Stack
{
    public Column() => Across = Alignment.Fill;

    protected override Vector2 Turn(Vector2 size) => new(size.Y, size.X);
}

/// <summary>
/// Places its children one after the other. Without room for all, those without <see cref="Widget.Grow"/> get theirs first.
/// </summary>
public abstract class Stack : Widget
{
    private Vector2[] _sizes = [];

    /// <summary>Room between two children.</summary>
    public float Gap { get; set { if (field != value) { field = value; LayoutChanged(); } } }

    /// <summary>Where the children stand across the direction in which they follow each other.</summary>
    public Alignment Across { get; set { if (field != value) { field = value; LayoutChanged(); } } }

    /// <summary>Where the children stand along it, if there is more room than they need. Filling spreads them evenly.</summary>
    public Alignment Along { get; set { if (field != value) { field = value; LayoutChanged(); } } }

    /// <summary>Lets children that find no more room begin a new line.</summary>
    public bool Wraps { get; set { if (field != value) { field = value; LayoutChanged(); } } }

    /// <summary>Turns (right, down) into (along, across) and back.</summary>
    protected abstract Vector2 Turn(Vector2 size);

    protected sealed override Vector2 MeasureContent(Vector2 room)
    {
        var offered = Turn(room);
        var size = Vector2.Zero;
        for (var first = 0; first < Children.Count;)
        {
            var line = MeasureLine(first, offered);
            size = new Vector2(Math.Max(size.X, line.Size.X), size.Y + line.Size.Y + (first > 0 && line.Count > 0 && size.Y > 0 ? Gap : 0));
            first = line.End;
        }

        return Turn(size);
    }

    protected sealed override void ArrangeContent()
    {
        var room = Turn(Vector2.Max(Size - Padding.Total, Vector2.Zero));
        var top = 0f;
        for (var first = 0; first < Children.Count;)
        {
            var line = MeasureLine(first, room);
            ArrangeLine(first, line, top, room);
            top += line.Size.Y + (line.Count > 0 ? Gap : 0);
            first = line.End;
        }
    }

    private static bool IsPlaced(Objects.SceneObject child) => child is Widget { Active: true, Floats: false };

    private (int End, int Count, float Growing, Vector2 Size) MeasureLine(int first, Vector2 room)
    {
        if (_sizes.Length < Children.Count)
            _sizes = new Vector2[Children.Count];

        var (count, growing, along, across) = (0, 0f, 0f, 0f);
        var end = first;
        for (; end < Children.Count; end++)
        {
            if (!IsPlaced(Children[end]))
                continue;

            var child = (Widget)Children[end];
            var gap = count > 0 ? Gap : 0;
            growing += child.Grow;
            count++;

            // Those that grow take what the others leave.
            if (!Wraps && child.Grow > 0)
            {
                along += gap;
                continue;
            }

            var size = SizeOf(child, new Vector2(Math.Max(room.X - along - gap, 0), room.Y));
            if (Wraps && count > 1 && along + gap + size.X > room.X + 0.01f)
            {
                growing -= child.Grow;
                count--;
                break;
            }

            _sizes[end] = size;
            along += gap + size.X;
            across = Math.Max(across, size.Y);
        }

        if (!Wraps && growing > 0)
        {
            var grown = MeasureGrowing(first, end, growing, new Vector2(Math.Max(room.X - along, 0), room.Y));
            along += grown.X;
            across = Math.Max(across, grown.Y);
        }

        return (end, count, growing, new Vector2(along, across));
    }

    /// <summary>Each gets what it would like, or its share where the room is too small for all.</summary>
    private Vector2 MeasureGrowing(int first, int end, float growing, Vector2 room)
    {
        var wanted = 0f;
        for (var i = first; i < end; i++)
        {
            if (IsPlaced(Children[i]) && (Widget)Children[i] is { Grow: > 0 } child)
                wanted += (_sizes[i] = SizeOf(child, room)).X;
        }

        var isTight = wanted > room.X;
        var size = Vector2.Zero;
        for (var i = first; i < end; i++)
        {
            if (!IsPlaced(Children[i]) || (Widget)Children[i] is not { Grow: > 0 } child)
                continue;

            if (isTight)
            {
                var share = room.X * child.Grow / growing;
                if (_sizes[i].X > share)
                    _sizes[i] = SizeOf(child, room with { X = share });

                room.X = Math.Max(room.X - _sizes[i].X, 0);
                growing -= child.Grow;
            }

            size = new Vector2(size.X + _sizes[i].X, Math.Max(size.Y, _sizes[i].Y));
        }

        return size;
    }

    private void ArrangeLine(int first, (int End, int Count, float Growing, Vector2 Size) line, float top, Vector2 room)
    {
        var free = Math.Max(room.X - line.Size.X, 0);
        var along = 0f;
        var gap = Gap;
        if (line.Growing == 0)
        {
            along = Along switch { Alignment.Centre => free / 2, Alignment.End => free, _ => 0 };
            if (Along == Alignment.Fill && line.Count > 1)
                gap += free / (line.Count - 1);
        }

        // A single line has the whole room to stand in, one of several only its own height.
        var height = first == 0 && line.End == Children.Count ? room.Y : line.Size.Y;
        for (var i = first; i < line.End; i++)
        {
            if (!IsPlaced(Children[i]))
            {
                if (Children[i] is Widget { Active: true } floating)
                    ArrangeByAnchors(floating);

                continue;
            }

            var child = (Widget)Children[i];
            var size = _sizes[i];
            if (line.Growing > 0)
                size.X += free * child.Grow / line.Growing;

            var fills = Across == Alignment.Fill && Turn(new Vector2(child.Width ?? 0, child.Height ?? 0)).Y == 0;
            if (fills)
                size.Y = height;

            var across = top
                + (Across switch { Alignment.Centre or Alignment.Fill => (height - size.Y) / 2, Alignment.End => height - size.Y, _ => 0 });
            var corner = Turn(new Vector2(along, across)) + new Vector2(Padding.Left + child.Margin.Left, Padding.Top + child.Margin.Top);
            Arrange(child, corner.X, corner.Y, Vector2.Max(Turn(size) - child.Margin.Total, Vector2.Zero));
            along += size.X + gap;
        }
    }

    private Vector2 SizeOf(Widget child, Vector2 room) =>
        Turn(child.Measure(Vector2.Max(Turn(room) - child.Margin.Total, Vector2.Zero)) + child.Margin.Total);
}

/// <summary>Where things stand in the room they are given: left or top, in the middle, right or bottom, or filling it.</summary>
public enum Alignment
{
    Start,
    Centre,
    End,
    Fill,
}
