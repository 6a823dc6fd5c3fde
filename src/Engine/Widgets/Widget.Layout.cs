using System.Numerics;
using Engine.Objects;
using Foundation.Logging;

namespace Engine.Widgets;

// Where a widget stands and how big it is. The composing code says what is wanted; the layout works out the rest, once a frame.
public partial class Widget
{
    private Vector2 _offset;
    private Vector2? _pivot;
    private Vector2 _size;
    private Vector2 _anchorPoint;
    private Vector2 _arrangedAt;
    private Vector2 _measuredFor = new(float.NaN);
    private Vector2 _measured;
    private bool _isMeasureOld = true;
    private bool _isLayoutOld = true;
    private bool _isToldOfAnchors;

    /// <summary>What it holds on to in its parent. Rows, columns and grids place their children themselves.</summary>
    public Anchors Anchors { get; set { if (field != value) { field = value; PlacingChanged(); } } } = Anchors.Fill;

    /// <summary>The point of the widget that stands at its place, and that it turns and grows around. (0, 0) is the bottom left.</summary>
    public Vector2 Pivot
    {
        get => _pivot ?? Anchors.Middle;
        set
        {
            if (_pivot == value)
                return;

            _pivot = value;
            Redraw();
            PlacingChanged();
        }
    }

    /// <summary>
    /// From where the layout would put the widget to where it stands. Below anchors it follows when the widget is moved by its
    /// <see cref="SceneObject.Position"/>; rows, columns and grids take back such a move.
    /// </summary>
    public Vector2 Offset
    {
        get => IsMoved ? Flat(LocalPosition) - _anchorPoint : _offset;
        set
        {
            if (Offset == value)
                return;

            _offset = value;
            if (HasSize)
                MoveTo(_anchorPoint + value);
        }
    }

    /// <summary>A width of its own. Without one it fills what its anchors span, or is as wide as its content.</summary>
    public float? Width { get; set { if (field != value) { field = value; PlacingChanged(); } } }

    /// <inheritdoc cref="Width"/>
    public float? Height { get; set { if (field != value) { field = value; PlacingChanged(); } } }

    /// <summary>The least size that its content may give it.</summary>
    public Vector2 MinSize { get; set { if (field != value) { field = value; PlacingChanged(); } } }

    /// <summary>Width divided by height, where one follows from the other.</summary>
    public float? AspectRatio { get; set { if (field != value) { field = value; PlacingChanged(); } } }

    /// <summary>Room kept free around it.</summary>
    public Edges Margin { get; set { if (field != value) { field = value; PlacingChanged(); } } }

    /// <summary>Room kept free between its edge and its children.</summary>
    public Edges Padding { get; set { if (field != value) { field = value; LayoutChanged(); } } }

    /// <summary>Its share of the room that is left over in a row or column.</summary>
    public float Grow { get; set { if (field != value) { field = value; PlacingChanged(); } } }

    /// <summary>Keeps its place by anchors even in a row, column or grid, which then ignores it. For decorations.</summary>
    public bool Floats { get; set { if (field != value) { field = value; PlacingChanged(); } } }

    /// <summary>The size it got. Zero until the first layout, see <see cref="HasSize"/>.</summary>
    public Vector2 Size => _size;

    public bool HasSize { get; private set; }

    /// <summary>Whether its size never depends on its content. Then a change inside moves nothing around it.</summary>
    protected virtual bool KeepsSize => false;

    internal bool HasFailedLayout { get; private set; }

    private bool IsMoved => Flat(LocalPosition) != _arrangedAt;

    /// <summary>Whether its content has changed and those around it don't have to know.</summary>
    private bool NeedsLayoutOfItsOwn => _isLayoutOld && HasSize && (HasOwnSize || KeepsSize);

    private bool HasOwnSize => Width is not null && Height is not null;

    /// <summary>Something that sizes depend on has changed: its content, its children, what it wants.</summary>
    public void LayoutChanged()
    {
        var widget = this;
        while (!widget._isLayoutOld || !widget._isMeasureOld)
        {
            widget._isLayoutOld = widget._isMeasureOld = true;
            if (widget.HasOwnSize || (widget.KeepsSize && widget.HasSize) || !widget.Active || widget.Parent is not Widget parent)
            {
                widget.View?.LayOutSoon(widget);
                return;
            }

            widget = parent;
        }
    }

    /// <summary>Brings this widget and everything below it to its final size within the call.</summary>
    public void LayoutNow()
    {
        var top = this;
        for (var above = Parent as Widget; above is not null; above = above.Parent as Widget)
        {
            if (above._isLayoutOld)
                top = above;
        }

        top.LayOut();

        // A hidden widget takes no room, so its parent has passed it over.
        if (_isLayoutOld)
            LayOut();
    }

    /// <summary>The size that the widget would like to have in the room that is offered; no side of it needs to be limited.</summary>
    public Vector2 Measure(Vector2 room)
    {
        if (!_isMeasureOld && HasRoomEnough(room))
            return _measured;

        var content = Vector2.Zero;
        if (!HasOwnSize)
        {
            var inside = Vector2.Max(new Vector2(Width ?? room.X, Height ?? room.Y) - Padding.Total, Vector2.Zero);
            content = Vector2.Max(TryMeasureContent(inside) + Padding.Total, MinSize);
        }

        var size = new Vector2(Width ?? content.X, Height ?? content.Y);
        if (AspectRatio is { } ratio)
        {
            if (Width is null && Height is not null)
                size.X = size.Y * ratio;
            else if (Height is null)
                size.Y = size.X / ratio;
        }

        _isMeasureOld = false;
        _measuredFor = room;
        return _measured = size;
    }

    /// <summary>
    /// Whether its wanted size is the same as in the room that it was last measured for. A list measures its content and then gives it that
    /// size: without this, everything below would be measured again at each level.
    /// </summary>
    private bool HasRoomEnough(Vector2 room)
    {
        // Some fill any width that has an end.
        var (least, most) = (_measured, _measuredFor);
        return (room.X == most.X || (room.X >= least.X && room.X < most.X && float.IsFinite(most.X)))
            && (room.Y == most.Y || (room.Y >= least.Y && room.Y < most.Y));
    }

    /// <summary>
    /// The size of what lies inside the padding. Texts and pictures say how big they are; by default the biggest child counts.
    /// </summary>
    protected virtual Vector2 MeasureContent(Vector2 room)
    {
        var size = Vector2.Zero;
        foreach (var child in Children)
        {
            if (child is Widget { Active: true } widget)
                size = Vector2.Max(size, widget.Measure(Vector2.Max(room - widget.Margin.Total, Vector2.Zero)) + widget.Margin.Total);
        }

        return size;
    }

    /// <summary>Gives the children their places, now that the own size is known.</summary>
    protected virtual void ArrangeContent()
    {
        foreach (var child in Children)
        {
            if (child is Widget { Active: true } widget)
                ArrangeByAnchors(widget);
        }
    }

    /// <summary>The size has changed, by a new layout of the parent or by the own content.</summary>
    protected virtual void SizeChanged()
    {
    }

    /// <summary>Gives a child its rectangle, counted from the top left corner of this widget.</summary>
    protected void Arrange(Widget child, float left, float top, Vector2 size)
    {
        if (child.Anchors != Anchors.Fill && !child._isToldOfAnchors)
        {
            child._isToldOfAnchors = true;
            LoggingSystem.LogWarning(
                $"'{child}' has anchors, but its place is up to the {GetType().Name} around it. Take them away, or let it float.",
                LogChannel.UI);
        }

        child.Resize(size);
        child.PlaceAt(new Vector2(left, _size.Y - top - size.Y) + child.Pivot * size - Pivot * _size, takesMoves: false);
    }

    /// <summary>Lets a child stand where its anchors hold it.</summary>
    protected void ArrangeByAnchors(Widget child)
    {
        var (anchors, margin) = (child.Anchors, child.Margin);
        var room = Vector2.Max(_size - Padding.Total - margin.Total, Vector2.Zero);
        var span = room * (anchors.Max - anchors.Min);
        var fillsWidth = child.Width is null && anchors.Min.X != anchors.Max.X;
        var fillsHeight = child.Height is null && anchors.Min.Y != anchors.Max.Y;
        var size = span;
        if (!fillsWidth || !fillsHeight)
        {
            var wanted = child.Measure(new Vector2(fillsWidth ? span.X : room.X, fillsHeight ? span.Y : room.Y));
            size = new Vector2(fillsWidth ? span.X : wanted.X, fillsHeight ? span.Y : wanted.Y);
        }
        else if (child.AspectRatio is { } ratio)
        {
            size = size.X > size.Y * ratio ? size with { X = size.Y * ratio } : size with { Y = size.X / ratio };
        }

        child.Resize(size);
        var corner = new Vector2(Padding.Left + margin.Left, Padding.Bottom + margin.Bottom) - Pivot * _size;
        child.PlaceAt(corner + room * anchors.Min + span * child.Pivot, takesMoves: true);
    }

    /// <summary>Lays out a widget whose size doesn't depend on what stands above it.</summary>
    internal void LayOut()
    {
        if (!_isLayoutOld)
            return;

        if (Parent is not Widget parent)
        {
            Resize(Measure(new Vector2(float.PositiveInfinity)));
            PlaceAt(Vector2.Zero, takesMoves: true);
        }
        else if (HasSize && (HasOwnSize || KeepsSize))
        {
            Resize(_size);
        }
        else
        {
            parent.ArrangeByAnchors(this);
        }
    }

    internal void Resize(Vector2 size)
    {
        var isNew = !HasSize || size != _size;
        if (!isNew && !_isLayoutOld)
            return;

        _size = size;
        HasSize = true;
        if (isNew)
        {
            Redraw();
            if (Clips)
                GroupChanged();
        }

        try
        {
            if (isNew)
                SizeChanged();

            ArrangeContent();
        }
        catch (Exception error)
        {
            LayoutFailed(error);
        }

        _isLayoutOld = false;
    }

    /// <summary>A failing widget loses its own content, but never breaks the layout around it.</summary>
    internal void LayoutFailed(Exception error)
    {
        // Logged once, not with every frame.
        if (HasFailedLayout)
            return;

        HasFailedLayout = true;
        LoggingSystem.LogError($"'{this}' can't be laid out.");
        LoggingSystem.LogException(error);
    }

    private Vector2 TryMeasureContent(Vector2 room)
    {
        try
        {
            return MeasureContent(room);
        }
        catch (Exception error)
        {
            LayoutFailed(error);
            return Vector2.Zero;
        }
    }

    private static Vector2 Flat(Vector3 position) => new(position.X, position.Y);

    /// <param name="takesMoves">Whether a move since the last layout, by code or by a tween, is kept.</param>
    private void PlaceAt(Vector2 anchorPoint, bool takesMoves)
    {
        if (takesMoves && IsMoved)
            _offset = Flat(LocalPosition) - anchorPoint;

        _anchorPoint = anchorPoint;
        MoveTo(anchorPoint + _offset);
    }

    private void MoveTo(Vector2 place)
    {
        LocalPosition = new Vector3(place, LocalPosition.Z);
        _arrangedAt = place;
    }

    /// <summary>The parent has to look at this widget again, also when it has a size of its own.</summary>
    private void PlacingChanged()
    {
        LayoutChanged();
        if (Active)
            (Parent as Widget)?.LayoutChanged();
    }
}
