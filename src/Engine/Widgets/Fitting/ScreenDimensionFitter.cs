/*
 * Fits widgets designed for one size into a stage of any shape and covers what is left over with
 * panels. At the start, or on a call to CheckScreenDimension, the stage's shape is turned into a
 * centred view in shares of the screen, and Fit scales the widgets to it.
 * AdjustUIRootsToCameraBySize is the other way in: it takes a view and resizes the widgets at
 * scale 1. Both end in SetBlackFrameAroundUI. Construct has to supply the stage before any of this
 * runs.
 */
using System.Numerics;
using Engine.Display;
using Engine.Objects;
using Foundation.Logging;

namespace Engine.Widgets.Fitting;

/// <summary>Holds widgets in the shape of the design on any screen, and covers the rest with four black panels.</summary>
public sealed class ScreenDimensionFitter : Component
{
    /// <summary>
    /// A difference between two width-by-height ratios, not a number of pixels.
    /// </summary>
    private const float Tolerance = 0.01f;

    private Stage _stage = null!;

    public bool TriggerOnStart { get; set; } = true;

    /// <summary>Width by height above which the sides are covered.</summary>
    public float MaxDimension { get; set; } = 2;

    /// <summary>Width by height below which top and bottom are covered.</summary>
    public float MinDimension { get; set; } = 1;

    public float TargetAspect { get; set; } = 16 / 9f;

    public Vector2 DesignSize { get; set; } = new(1920, 1080);

    public IReadOnlyList<Widget> UiElements { get; set; } = [];

    public Widget? LeftPanel { get; set; }

    public Widget? RightPanel { get; set; }

    public Widget? TopPanel { get; set; }

    public Widget? BottomPanel { get; set; }

    public void Construct(Stage stage) => _stage = stage;

    /// <summary>
    /// Measures the stage once per call; nothing here watches for later changes of its size.
    /// </summary>
    public void CheckScreenDimension() => FitToStandartDimension(_stage.Size.X / _stage.Size.Y);

    /// <returns>The part of the screen that is used, as shares of it.</returns>
    public Area FitToStandartDimension(float shape)
    {
        // The share of the screen's height that the target shape takes at full width. A 4:3 screen
        // gives 1.333 / 1.778 = 0.75, so the view is (0, 0.125, 1, 0.75). On a 21:9 screen it is
        // about 1.31, and its inverse, 0.76, is the share of the width.
        var height = shape / TargetAspect;
        var width = 1 / height;
        var hasBarsAbove = shape < MinDimension || (shape <= MaxDimension && shape < TargetAspect);
        var view = shape >= MinDimension && shape <= MaxDimension && MathF.Abs(shape - TargetAspect) <= Tolerance ? Area.Full
            : hasBarsAbove ? new Area(0, (1 - height) / 2, 1, height)
            : new Area((1 - width) / 2, 0, width, 1);
        Fit(view, _stage.Size);
        return view;
    }

    /// <summary>Gives the widgets the size of a part of the screen instead of scaling them.</summary>
    /// <param name="view">As shares of the screen.</param>
    public void AdjustUIRootsToCameraBySize(Area view)
    {
        if (UiElements.Count == 0)
        {
            LoggingSystem.LogError("No main UI elements assigned!", LogChannel.UI);
            return;
        }

        var screen = _stage.Size;
        var used = view.Of(screen);
        // Place anchors at the centre, so the offset runs from the middle of the screen to the
        // middle of the used part; a centred view gives zero.
        var middle = new Vector2(used.X + used.Width / 2, used.Y + used.Height / 2) - screen / 2;
        foreach (var element in UiElements)
            Place(element, 1, new Vector2(used.Width, used.Height), middle);

        SetBlackFrameAroundUI(used, screen);
    }

    protected override void WhenStarted()
    {
        if (TriggerOnStart)
            CheckScreenDimension();
    }

    private void Fit(Area view, Vector2 screen)
    {
        // Without widgets the panels stay as they are too, though the caller still gets its view.
        if (UiElements.Count == 0)
            return;

        var scale = view.Width * screen.X / DesignSize.X;
        foreach (var element in UiElements)
            Place(element, scale, DesignSize, Vector2.Zero);

        var size = DesignSize * scale;
        SetBlackFrameAroundUI(new Area((screen.X - size.X) / 2, (screen.Y - size.Y) / 2, size.X, size.Y), screen);
    }

    private static void Place(Widget element, float scale, Vector2 size, Vector2 offset)
    {
        element.Anchors = Anchors.Centre;
        element.Pivot = new Vector2(0.5f);
        // Dividing by the parent's scale cancels it, so the widget ends up at the wanted scale
        // under any parent.
        element.LocalScale = new Vector2(scale) / (element.Parent?.Scale ?? Vector2.One);
        element.Offset = offset;
        (element.Width, element.Height) = (size.X, size.Y);
    }

    private void SetBlackFrameAroundUI(Area used, Vector2 screen)
    {
        // The parent is reached through the left panel; if that is null, no parent is switched on
        // here.
        LeftPanel?.Parent?.Active = true;
        Cover(LeftPanel, Anchors.LeftEdge, new Vector2(used.X, screen.Y));
        Cover(RightPanel, Anchors.RightEdge, new Vector2(screen.X - used.X - used.Width, screen.Y));
        Cover(TopPanel, Anchors.TopEdge, new Vector2(screen.X, screen.Y - used.Y - used.Height));
        Cover(BottomPanel, Anchors.BottomEdge, new Vector2(screen.X, used.Y));
    }

    /// <summary>
    /// Negative sizes become 0. They arise within the tolerance: 1366 x 768 counts as a full view,
    /// but the design scaled to that width is 768.375 high, which leaves -0.1875 for the top and
    /// bottom panels.
    /// </summary>
    private static void Cover(Widget? panel, Anchors edge, Vector2 size)
    {
        if (panel == null)
            return;

        panel.Anchors = edge;
        panel.Offset = Vector2.Zero;
        (panel.Width, panel.Height) = (MathF.Max(size.X, 0), MathF.Max(size.Y, 0));
    }
}
