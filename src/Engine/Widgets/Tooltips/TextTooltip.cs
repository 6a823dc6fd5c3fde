using System.Numerics;
using Engine.Input;
using Engine.Objects;

namespace Engine.Widgets.Tooltips;

/// <summary>The usual way to explain a widget: a text beside it while the pointer is on it. Its panel floats above everything else.</summary>
public sealed class TextTooltip : Component, IHoverTarget
{
    private const float Widest = 420;
    private const int TopOrder = 2000;

    private readonly Label _label = new() { Lines = 0, MaxWidth = Widest, Style = Widgets.Text.Small with { Size = 17, Colour = Theme.Bright } };
    private readonly BesideTooltipPlacementor _placementor = new();
    private DefaultTextTooltip? _tooltip;

    /// <summary>Empty, nothing is shown.</summary>
    public string Text
    {
        get => _label.Text;
        set => _label.Text = value;
    }

    /// <summary>The name of a text that follows the player's language.</summary>
    public string? Term
    {
        get => _label.Term;
        set => _label.Term = value;
    }

    public void PointerEntered(Pointer pointer)
    {
        _tooltip ??= MakePanel();
        if (Text.Length == 0)
            return;

        _placementor.PlacementTooltip(_tooltip);
        _tooltip.Show();
    }

    public void PointerLeft(Pointer pointer) => _tooltip?.Hide();

    protected override void WhenCreated() => Owner.Add(_placementor);

    protected override void WhenDisabled() => _tooltip?.Hide();

    protected override void WhenDestroyed()
    {
        if (_tooltip is { IsAlive: true })
            _tooltip.Owner.Destroy();
    }

    private DefaultTextTooltip MakePanel()
    {
        // A mark on the map has no screen above it, and its panel would shrink with the map.
        var screen = Owner.GetInParents<Canvas>()
            ?? Owner.Scene!.Roots.OfType<Canvas>().Where(canvas => canvas.Active).MaxBy(canvas => canvas.Order)
            ?? throw new InvalidOperationException($"'{Owner}' stands in a scene without a {nameof(Canvas)}, which has no room for tooltips.");
        var tooltip = new DefaultTextTooltip { TextContent = _label };
        screen.Add(new Panel
        {
            Name = "Tooltip",
            Active = false,
            CatchesPointer = false,
            Floats = true,
            Order = TopOrder,
            Pivot = Vector2.Zero,
            Padding = new Edges(14, 10),
            Style = BoxStyles.Card with { Fill = Theme.Hover, Edge = Theme.EdgeBright, Shadow = Shadow.Card },
            Children = [_label],
            Components = [tooltip],
        });
        return tooltip;
    }
}
