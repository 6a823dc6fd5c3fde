using System.Numerics;
using Engine.Input;
using Engine.Objects;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Widgets.Tooltips;

/// <summary>
/// The usual way to explain a widget: a text beside it while the pointer is on it. Its panel floats above everything else.
/// </summary>
public sealed partial class TextTooltip : Component, IHoverTarget
{
    private const float Widest = 420;
    private const int TopOrder = 3000;

    /// <summary>Real seconds that the pointer rests before the text appears.</summary>
    private const double Patience = 0.4;

    /// <summary>Real seconds between two updates of an open tooltip.</summary>
    private const double SecondsBetweenLooks = 1;

    private readonly Label _label = new() { Lines = 0, MaxWidth = Widest, Style = Widgets.Text.Small with { Colour = Theme.Bright } };
    private readonly BesideTooltipPlacementor _placementor = new();
    [Service] private Clock _clock;
    private DefaultTextTooltip? _tooltip;
    private int _visits;
    private double _nextLook;

    /// <summary>As long as it is empty, no tooltip appears.</summary>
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

    /// <summary>For texts that change often or take long to build: called only while the tooltip is open.</summary>
    public Func<string>? Ask { get; set; }

    /// <inheritdoc cref="BesideTooltipPlacementor.IsInList"/>
    public bool IsInList { init => _placementor.IsInList = value; }

    /// <inheritdoc cref="BesideTooltipPlacementor.Subject"/>
    public Widget? Subject { set => _placementor.Subject = value; }

    public void PointerEntered(Pointer pointer)
    {
        Open(++_visits, pointer).Forget();
        CloseAtPress(pointer, _visits).Forget();
    }

    public void PointerLeft(Pointer pointer) => Close();

    protected override void WhenCreated()
    {
        Owner.Add(_placementor);

        // Labels and pictures let the pointer through unless they have something to tell. Controls know themselves when they do.
        if (Owner is Widget widget and not Control)
            widget.CatchesPointer = true;
    }

    protected override void WhenDisabled() => Close();

    protected override void WhenDestroyed()
    {
        if (_tooltip is { IsAlive: true })
            _tooltip.Owner.Destroy();
    }

    private async Task Open(int visit, Pointer pointer)
    {
        // A resting pointer doesn't count: a sheet may just have opened below it.
        var (isPointedAt, place) = (pointer.IsMoving, pointer.Pixels);
        await Frames.Until(() => isPointedAt || visit != _visits || pointer.Pixels != place, Owner.WhileEnabled);
        await Delay.Real(Patience, Owner.WhileEnabled);
        if (visit != _visits)
            return;

        // The text is translated by its panel, so that has to exist first.
        _tooltip ??= MakePanel();
        _nextLook = 0;
        HasNewText();
        if (Text.Length == 0)
            return;

        // A button may grow below the tooltip when it offers something else, and a longer text would cover the button.
        while (visit == _visits)
        {
            if (IsLeftToPart(pointer))
            {
                _tooltip.Hide();
                await Frames.Until(() => visit != _visits || !IsLeftToPart(pointer), Owner.WhileEnabled);
                continue;
            }

            _placementor.PlacementTooltip(_tooltip);
            _tooltip.Show();
            var (size, text) = ((Owner as Widget)?.Size, Text);
            await Frames.Until(
                () => visit != _visits || (Owner as Widget)?.Size != size || HasNewText() || Text != text || IsLeftToPart(pointer),
                Owner.WhileEnabled);
        }
    }

    /// <summary>Whether the pointer is on a part with a tooltip of its own. Two texts at once would cover each other's subject.</summary>
    private bool IsLeftToPart(Pointer pointer)
    {
        for (SceneObject? part = pointer.Touched; part is not null && part != Owner; part = part.Parent)
        {
            if (part.Get<TextTooltip>() is not { } closer)
                continue;

            closer.HasNewText();
            if (closer.Text.Length > 0)
                return true;
        }

        return false;
    }

    private bool HasNewText()
    {
        if (Ask is null || _clock.RealTime < _nextLook)
            return false;

        _nextLook = _clock.RealTime + SecondsBetweenLooks;
        var before = Text;
        Text = Ask();
        return Text != before;
    }

    /// <summary>A click closes the text, except where the click was refused: there it still explains why.</summary>
    private async Task CloseAtPress(Pointer pointer, int visit)
    {
        // Asks for the press itself and not for a held button, since a quick click begins and ends within a frame.
        await Frames.Until(
            () => visit != _visits || (pointer.WentDown(PointerButton.Left) && Owner.GetInParents<Control>() is { IsInteractable: true }),
            Owner.WhileEnabled);
        if (visit == _visits)
            Close();
    }

    private void Close()
    {
        _visits++;
        _tooltip?.Hide();
    }

    private DefaultTextTooltip MakePanel()
    {
        // Above messages, too. On a mark on the map, the panel would shrink with the map.
        var scene = Owner.Scene!;
        var canvas = scene.Roots.OfType<Canvas>().FirstOrDefault(static canvas => canvas.Order == TopOrder)
            ?? scene.Add(new Canvas { Name = "Tooltips", Order = TopOrder });
        var tooltip = new DefaultTextTooltip { TextContent = _label };
        canvas.Add(new Panel
        {
            Name = "Tooltip",
            Active = false,
            CatchesPointer = false,
            Floats = true,
            Pivot = Vector2.Zero,
            Padding = new Edges(14, 10),
            Style = BoxStyles.Card with { Fill = Theme.Hover, Edge = Theme.EdgeBright, Shadow = Shadow.Card },
            Children = [_label],
            Components = [tooltip],
        });
        return tooltip;
    }
}
