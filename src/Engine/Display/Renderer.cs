using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using SkiaSharp;

namespace Engine.Display;

/// <summary>Draws what the open scenes show, and of that only the parts of the window that have changed.</summary>
internal sealed class Renderer
{
    /// <summary>Pictures that are drawn until the main menu rests.</summary>
    private const int FirstPictures = 60;

    private readonly Lazy<Surface> _surface;
    private readonly DrawingOrder _order = new();
    private readonly Damage _damage = new();
    private readonly TreePainter _painter;
    private readonly List<Scene> _shown = [];
    private SKSizeI _window;
    private bool _showsWorld;

    public Renderer(Lazy<Surface> surface)
    {
        _surface = surface;
        _painter = new TreePainter(_order);
    }

    public ScreenArea Area { get; private set; }

    public DrawingOrder Order => _order;

    public int WindowHeight => _window.Height;

    private Surface Surface => _surface.Value;

    /// <summary>Counts the pictures that differed from the one before.</summary>
    public long Pictures { get; private set; }

    /// <summary>From units of the screen to pixels of the window, both counted from the bottom left.</summary>
    public Vector2 ToWindow(Vector2 units) =>
        units * Area.PixelsPerUnit + new Vector2(Area.Pixels.Left, _window.Height - Area.Pixels.Bottom);

    public Vector2 FromWindow(Vector2 pixels) =>
        (pixels - new Vector2(Area.Pixels.Left, _window.Height - Area.Pixels.Bottom)) / Math.Max(Area.PixelsPerUnit, float.Epsilon);

    /// <param name="isWatched">If not, the changes are painted with the next visible picture.</param>
    /// <returns>Whether anything had to be drawn.</returns>
    public bool Draw(IReadOnlyList<Scene> scenes, bool isWatched)
    {
        var isLost = !Surface.Prepare();
        if (Surface.Size != _window)
        {
            _window = Surface.Size;
            Area = new ScreenArea(_window);
            _damage.Window = SKRectI.Create(_window);
            SizedCopies.Fit(_window);
        }

        _showsWorld = false;
        for (var i = 0; i < scenes.Count; i++)
            _showsWorld |= scenes[i].View.Camera is { ActiveInHierarchy: true };

        LayOut(scenes);
        FindOrder(scenes);
        for (var i = 0; i < scenes.Count; i++)
            FindDamage(scenes[i].View);

        _painter.BeginFrame();
        if (isLost)
        {
            _damage.Clear();
            _damage.Add(_damage.Window);
        }

        if (_damage.IsEmpty || !isWatched)
            return !_damage.IsEmpty;

        if (isLost)
            Surface.PictureIsOld();

        _order.FindReaches();
        foreach (var part in _damage.Parts)
            _painter.Paint(Surface, part, Area.Pixels);

        Pictures++;
        AllCores.AreAwake |= Pictures > FirstPictures;
        Surface.PictureIsOld();
        Surface.Show(_damage.Parts);
        _damage.Clear();
        return true;
    }

    /// <param name="units">Of the screen, for each pixel of the picture.</param>
    /// <returns>The world without the screens in front of it, or null when the last picture didn't show it.</returns>
    public SKImage? TakePictureOfWorld(float units)
    {
        var size = new SKSizeI((int)MathF.Ceiling(Area.Size.X / units), (int)MathF.Ceiling(Area.Size.Y / units));
        using var picture = !_showsWorld ? null : Surface.CreateCopy(size);
        if (picture is null)
            return null;

        // If nothing was drawn in the last frame, this hasn't been worked out yet.
        _order.FindReaches();
        using var recorder = new SKPictureRecorder();
        _painter.PaintWorld(Surface, recorder.BeginRecording(SKRect.Create(_window.Width, _window.Height)), Area.Pixels);
        using var steps = recorder.EndRecording();
        picture.Canvas.Scale((float)size.Width / Area.Pixels.Width, (float)size.Height / Area.Pixels.Height);
        picture.Canvas.DrawPicture(steps, -Area.Pixels.Left, -Area.Pixels.Top);
        return Surface.Read(picture);
    }

    /// <returns>Every text on the screen, back to front.</returns>
    public IReadOnlyList<WrittenText> ReadScreen()
    {
        using var nothing = new SKNoDrawCanvas(_window.Width, _window.Height);
        var scale = 1 / Area.PixelsPerUnit;
        var toUnits = SKMatrix.CreateTranslation(-Area.Pixels.Left, -Area.Pixels.Top).PostConcat(SKMatrix.CreateScale(scale, scale));
        _order.FindReaches();
        return _painter.Read(Surface, nothing, Area.Pixels)
            .ConvertAll(text => text with
            {
                Place = toUnits.MapRect(text.Place),
                Room = toUnits.MapRect(text.Room),
                Size = text.Size * scale,
            });
    }

    /// <returns>What the window shows, or the same without letters: comparing the two tells how well the text can be read.</returns>
    /// <param name="parts">In pixels of the window. The rest stays black.</param>
    public SKImage TakePicture(bool withLetters, SKRectI[] parts)
    {
        using var picture =
            Surface.CreateCopy(_window) ?? throw new InvalidOperationException("There is no memory for a picture of the window.");
        using var region = new SKRegion();
        region.SetRects(parts);
        picture.Canvas.ClipRegion(region);
        _order.FindReaches();
        _painter.Read(Surface, picture.Canvas, Area.Pixels, withLetters);
        return picture.Snapshot();
    }

    private void LayOut(IReadOnlyList<Scene> scenes)
    {
        for (var i = 0; i < scenes.Count; i++)
        {
            var view = scenes[i].View;
            if (view.Area != Area)
            {
                view.Area = Area;
                view.IsAreaNew = true;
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
            // The place of an ended scene is no longer known, so the whole window is drawn anew.
            _damage.Add(_damage.Window);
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
        if (view.IsCameraMoved || view.IsAreaNew)
        {
            _damage.Add(Area.Pixels);
            var isSeen = view.Camera is { ActiveInHierarchy: true };
            foreach (ref var step in _order.Steps)
            {
                if ((!view.IsAreaNew && step.IsOnScreen) || step.Widget.Scene?.View != view)
                    continue;

                if (step.IsOnScreen || isSeen)
                {
                    FindPlace(ref step);
                    continue;
                }

                // Thousands of marks on the map disappear at once when a sheet covers it.
                step.Widget.LoseSight();
                step.Painted = SKRectI.Empty;
            }

            view.IsCameraMoved = view.IsAreaNew = false;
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

        // Without an active camera, nothing of the world is seen.
        return widget.Scene!.View.Camera is { ActiveInHierarchy: true } camera ? Area.ToPixelsFrom(camera, shaken: true) : default;
    }
}
