using System.Numerics;
using Engine.Display;
using Engine.Objects;

namespace Engine.Widgets.Fitting;

/// <summary>Holds widgets in the shape of the design on any screen, and covers the rest with four black panels.</summary>
public sealed class ScreenDimensionFitter : Component
{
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

    public void CheckScreenDimension() => FitToStandartDimension(_stage.Size.X / _stage.Size.Y);

    /// <returns>The part of the screen that is used, as shares of it.</returns>
    public Area FitToStandartDimension(float shape)
    {
        var height = shape / TargetAspect;
        var width = 1 / height;
        var hasBarsAbove = shape < MinDimension || (shape <= MaxDimension && shape < TargetAspect);
        var view = shape >= MinDimension && shape <= MaxDimension && MathF.Abs(shape - TargetAspect) <= Tolerance ? Area.Full
            : hasBarsAbove ? new Area(0, (1 - height) / 2, 1, height)
            : new Area((1 - width) / 2, 0, width, 1);
        Fit(view, _stage.Size);
        return view;
    }

    protected override void WhenStarted()
    {
        if (TriggerOnStart)
            CheckScreenDimension();
    }

    private void Fit(Area view, Vector2 screen)
    {
        if (UiElements.Count == 0)
            return;

        var scale = view.Width * screen.X / DesignSize.X;
        foreach (var element in UiElements)
        {
            element.Anchors = Anchors.Centre;
            element.Pivot = new Vector2(0.5f);
            element.LocalScale = new Vector2(scale) / (element.Parent?.Scale ?? Vector2.One);
            element.Offset = Vector2.Zero;
            (element.Width, element.Height) = (DesignSize.X, DesignSize.Y);
        }

        LeftPanel?.Parent?.Active = true;
        var free = Vector2.Max((screen - DesignSize * scale) / 2, Vector2.Zero);
        Cover(LeftPanel, Anchors.LeftEdge, new Vector2(free.X, screen.Y));
        Cover(RightPanel, Anchors.RightEdge, new Vector2(free.X, screen.Y));
        Cover(TopPanel, Anchors.TopEdge, new Vector2(screen.X, free.Y));
        Cover(BottomPanel, Anchors.BottomEdge, new Vector2(screen.X, free.Y));
    }

    private static void Cover(Widget? panel, Anchors edge, Vector2 size)
    {
        if (panel == null)
            return;

        panel.Anchors = edge;
        panel.Offset = Vector2.Zero;
        (panel.Width, panel.Height) = (size.X, size.Y);
    }
}
