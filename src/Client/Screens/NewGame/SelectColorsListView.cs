using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.World.Players;
using SkiaSharp;

namespace Client.Screens.NewGame;

/// <summary>The colours in which a player's countries can be drawn.</summary>
public sealed partial class SelectColorsListView : Grid
{
    private readonly List<SelectableColorButtonView> _buttons = [];
    [Service] private IPlayerSelectColorsDataManager _colours;
    private List<SelectableColorButtonView> _offered = [];

    public SelectColorsListView() => (Columns, Gap, Cell) = (6, new Vector2(10), new Vector2(0, 54));

    /// <summary>Also when the colour is selected from code.</summary>
    public event Action<IColorData>? OnSelectedColor;

    public int Count => _offered.Count;

    public int SelectedIndex => _offered.FindIndex(button => button.IsSelected);

    /// <param name="selected">Without one, the first colour is selected.</param>
    /// <param name="taken">Those of opponents. They are left out, as long as there are others.</param>
    public void Init(IColorData? selected, IReadOnlyCollection<string> taken)
    {
        if (_buttons.Count == 0)
        {
            _buttons.AddRange(_colours.GetAllPlayerColorsData().Select(colour => new SelectableColorButtonView(colour)));
            foreach (var button in _buttons)
            {
                button.OnClick += () => SelectColor(button);
                Add(button);
            }
        }

        _offered = _buttons.FindAll(button => !taken.Contains(button.ColorData.Hex));
        if (_offered.Count == 0)
            _offered = _buttons;

        foreach (var button in _buttons)
            button.Active = _offered.Contains(button);

        SelectColor(Math.Max(_offered.FindIndex(button => button.ColorData.Hex == selected?.Hex), 0));
    }

    public void SelectColor(int index) => SelectColor(_offered[index]);

    private void SelectColor(SelectableColorButtonView selected)
    {
        foreach (var button in _buttons)
            button.IsSelected = button == selected;

        OnSelectedColor?.Invoke(selected.ColorData);
    }
}

/// <summary>A colour to choose, with a golden ring around the chosen one.</summary>
public sealed class SelectableColorButtonView : Button
{
    private const float RingWidth = 3;
    private const float RingDistance = 4.5f;

    public SelectableColorButtonView(IColorData colour)
    {
        ColorData = colour;
        var own = Colour.Parse(colour.Hex);
        var box = new BoxStyle { Fill = own, Edge = Colour.White.WithOpacity(0.13f), Radius = 12 };
        Look = new ControlLook
        {
            Normal = box,
            Hovered = box with { Fill = own.Towards(Colour.White, 0.16f) },
            Pressed = box with { Fill = own.Towards(Colour.Black, 0.16f) },
        };
    }

    public IColorData ColorData { get; }

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = base.PaintBounds;
            bounds.Inflate(RingDistance + RingWidth, RingDistance + RingWidth);
            return bounds;
        }
    }

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        if (!IsSelected)
            return;

        var ring = SKRect.Create(Size.X, Size.Y);
        ring.Inflate(RingDistance, RingDistance);
        painter.Canvas.DrawRoundRect(
            ring, Look.Normal.Radius + RingDistance, Look.Normal.Radius + RingDistance, Brushes.Line(Theme.Gold, RingWidth));
    }
}
