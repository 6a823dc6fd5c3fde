using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Logging;
using SkiaSharp;

namespace Engine.Display;

/// <summary>Draws what the open scenes show, and of that only the parts of the window that have changed.</summary>
internal sealed class Renderer(Surface surface)
{
    private readonly DrawingOrder _order = new();
    private readonly Damage _damage = new();
    private readonly Painter _painter = new();
    private readonly List<Scene> _shown = [];
    private readonly SKPaint _fade = new();
    private readonly Stack<int> _openGroups = [];
    private SKSizeI _window;

    public ScreenArea Area { get; private set; }

    public DrawingOrder Order => _order;

    public int WindowHeight => _window.Height;

    /// <summary>Counts the pictures that differed from the one before.</summary>
    public long Pictures { get; private set; }

    /// <summary>From units of the screen to pixels of the window, both counted from the bottom left.</summary>
    public Vector2 ToWindow(Vector2 units) =>
        units * Area.PixelsPerUnit + new Vector2(Area.Pixels.Left, _window.Height - Area.Pixels.Bottom);

    public Vector2 FromWindow(Vector2 pixels) =>
        (pixels - new Vector2(Area.Pixels.Left, _window.Height - Area.Pixels.Bottom)) / Math.Max(Area.PixelsPerUnit, float.Epsilon);

    /// <returns>Whether anything had to be drawn.</returns>
    public bool Draw(IReadOnlyList<Scene> scenes)
    {
        var isLost = !surface.Prepare();
        if (surface.Size != _window)
        {
            _window = surface.Size;
            Area = new ScreenArea(_window);
        }

        LayOut(scenes);
        FindOrder(scenes);
        foreach (var scene in scenes)
            FindDamage(scene.View);

        if (isLost)
        {
            _damage.Clear();
            _damage.Add(SKRectI.Create(_window));
        }

        if (_damage.IsEmpty)
            return false;

        foreach (var part in _damage.Parts)
            Paint(part);

        Pictures++;
        surface.Show(_damage.Parts);
        _damage.Clear();
        return true;
    }

    private void LayOut(IReadOnlyList<Scene> scenes)
    {
        for (var i = 0; i < scenes.Count; i++)
        {
            var view = scenes[i].View;
            if (view.Area != Area)
            {
                view.Area = Area;
                view.CameraMoved();
            }

            foreach (var root in scenes[i].Roots)
            {
                if (root is Canvas canvas)
                    (canvas.Width, canvas.Height) = (Area.Size.X, Area.Size.Y);
            }

            view.LayOut();
        }
    }

    private void FindOrder(IReadOnlyList<Scene> scenes)
    {
        var isOld = scenes.Count != _shown.Count;
        for (var i = 0; i < scenes.Count; i++)
            isOld |= scenes[i].View.HasNewStructure() || (!isOld && scenes[i] != _shown[i]);

        if (!isOld)
            return;

        if (!_shown.SequenceEqual(scenes))
        {
            // What an ended scene showed may have stood anywhere.
            _damage.Add(SKRectI.Create(_window));
            _shown.Clear();
            _shown.AddRange(scenes);
        }

        _order.Find(scenes);
        Pictures++;
    }

    private void FindDamage(SceneView view)
    {
        foreach (var part in view.Uncovered)
            _damage.Add(part);

        view.Uncovered.Clear();
        if (view.IsCameraMoved)
        {
            view.IsCameraMoved = false;
            _damage.Add(Area.Pixels);
            foreach (ref var step in _order.Steps)
            {
                if (step.Widget.Scene?.View == view)
                    FindPlace(ref step);
            }
        }

        // Parents first: a list that clips has to know its own place before its rows find theirs.
        view.Changed.Sort(static (a, b) => a.Step.CompareTo(b.Step));
        foreach (var widget in view.Changed)
        {
            if (widget.ActiveInHierarchy)
                FindPlace(ref _order.Steps[widget.Step]);
        }

        view.Changed.Clear();

        foreach (var widget in view.GroupsChanged)
        {
            if (!widget.ActiveInHierarchy)
                continue;

            var end = _order.Steps[widget.Step].End;
            for (var i = widget.Step; i < end; i++)
                FindPlace(ref _order.Steps[i]);
        }

        view.GroupsChanged.Clear();
    }

    private void FindPlace(ref Step step)
    {
        var widget = step.Widget;
        _damage.Add(step.Painted);
        var space = SpaceOf(widget, step.IsOnScreen);
        var clip = Area.Pixels;
        for (SceneObject? above = widget; above is Widget { Order: 0 } or { } and not Widget; above = above.Parent)
        {
            if (above.Parent is Widget { Clips: true } clipping)
                clip = SKRectI.Intersect(clip, clipping.PixelsOfRectangle());
        }

        widget.FindPlace(space, clip);
        step.Painted = widget.Painted;
        _damage.Add(step.Painted);
    }

    private Matrix3x2 SpaceOf(Widget widget, bool isOnScreen)
    {
        if (isOnScreen)
            return Area.ToPixels;

        // Without a camera nobody looks at the world.
        return widget.Scene!.View.Camera is { } camera ? Area.ToPixelsFrom(camera, shaken: true) : default;
    }

    private void Paint(SKRectI part)
    {
        var canvas = _painter.Canvas = surface.Canvas;
        canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(part);
        var first = FindCover(part);
        if (first == 0)
            canvas.Clear(SKColors.Black);

        var steps = _order.Steps;
        for (var i = 0; i < steps.Length;)
        {
            CloseGroups(i);
            ref var step = ref steps[i];
            var widget = step.Widget;
            if (widget.Alpha == 0 || step.End <= first || (widget.Clips && !widget.PixelsOfRectangle().IntersectsWith(part)))
            {
                i = step.End;
                continue;
            }

            var isSeen = i >= first && step.Painted.IntersectsWith(part);
            if (widget.Alpha < 1 && (isSeen || step.End > i + 1))
            {
                _fade.Color = SKColors.White.WithAlpha((byte)MathF.Round(widget.Alpha * 255));
                canvas.SaveLayer(_fade);
                _openGroups.Push(step.End);
            }

            if (isSeen)
                Paint(widget);

            if (widget.Clips && step.End > i + 1)
            {
                canvas.Save();
                canvas.ResetMatrix();
                canvas.ClipRect(widget.PixelsOfRectangle());
                _openGroups.Push(step.End);
            }

            i++;
        }

        CloseGroups(int.MaxValue);
        canvas.Restore();
    }

    private void Paint(Widget widget)
    {
        var canvas = _painter.Canvas;
        var matrix = widget.ToPixels;
        _painter.PixelsPerUnit = MathF.Sqrt(MathF.Abs(matrix.ScaleX * matrix.ScaleY - matrix.SkewX * matrix.SkewY));
        if (_painter.PixelsPerUnit == 0)
            return;

        var saved = canvas.Save();
        canvas.SetMatrix(matrix);
        try
        {
            widget.Paint(_painter);
        }
        catch (Exception error) when (!widget.HasFailedToPaint)
        {
            // Once, or the log would grow with every frame.
            widget.HasFailedToPaint = true;
            LoggingSystem.LogError($"'{widget}' can't be painted.");
            LoggingSystem.LogException(error);
        }
        catch (Exception)
        {
            // Said already.
        }

        canvas.RestoreToCount(saved);
    }

    private void CloseGroups(int step)
    {
        while (_openGroups.TryPeek(out var end) && end <= step)
        {
            _painter.Canvas.Restore();
            _openGroups.Pop();
        }
    }

    /// <returns>The front-most step that hides all that lies behind it in this part of the window, or 0.</returns>
    private int FindCover(SKRectI part)
    {
        for (var i = _order.Covers.Count - 1; i >= 0; i--)
        {
            var index = _order.Covers[i];
            ref var step = ref _order.Steps[index];
            if (step.Painted.Contains(part) && step.Widget.Hides(part))
                return index;
        }

        return 0;
    }
}
