using Engine.Display;
using Engine.Widgets.Texts;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>What buttons, tabs and other controls of one kind look like in each state. They share it; it remembers nothing.</summary>
public sealed record ControlLook
{
    public required BoxStyle Normal { get; init; }

    public BoxStyle? Hovered { get; init; }

    public BoxStyle? Pressed { get; init; }

    public BoxStyle? Selected { get; init; }

    public BoxStyle? Disabled { get; init; }

    /// <summary>Colour of caption and icon.</summary>
    public Colour Ink { get; init; } = Theme.Bright;

    public Colour? InkHovered { get; init; }

    public Colour? InkSelected { get; init; }

    public Colour InkDisabled { get; init; } = Theme.Faint;

    /// <summary>Colour of the icon, where it differs from the caption.</summary>
    public Colour? IconInk { get; init; }

    public TextStyle Text { get; init; } = Widgets.Text.Button;

    /// <summary>Room between the edge and what the control holds.</summary>
    public Edges Padding { get; init; } = new(18, 8);

    public float Height { get; init; } = Theme.ControlHeight;

    public float IconSize { get; init; } = 20;

    /// <summary>Room between icon and caption.</summary>
    public float IconGap { get; init; } = 10;

    /// <summary>How far it paints beyond its rectangle.</summary>
    public float Reach => MathF.Max(MathF.Max(Normal.Reach, Hovered?.Reach ?? 0), Selected?.Reach ?? 0);

    public BoxStyle BoxOf(ControlState state) => state switch
    {
        ControlState.Hovered => Hovered,
        ControlState.Pressed => Pressed ?? Hovered,
        ControlState.Selected => Selected,
        ControlState.Disabled => Disabled,
        _ => null,
    } ?? Normal;

    public Colour InkOf(ControlState state) => state switch
    {
        ControlState.Hovered or ControlState.Pressed => InkHovered ?? Ink,
        ControlState.Selected => InkSelected ?? Ink,
        ControlState.Disabled => InkDisabled,
        _ => Ink,
    };

    public Colour InkOf(Fade fade) => InkOf(fade.From).Towards(InkOf(fade.To), fade.Share);

    public Colour IconInkOf(Fade fade)
    {
        return IconInk is { } own ? Of(fade.From, own).Towards(Of(fade.To, own), fade.Share) : InkOf(fade);

        Colour Of(ControlState state, Colour own) => state is ControlState.Normal ? own : InkOf(state);
    }

    public void Paint(Painter painter, SKRect box, Fade fade) =>
        BoxOf(fade.From).Towards(BoxOf(fade.To), fade.Share).Paint(painter, box);
}

/// <summary>How a control shows what it is up to.</summary>
public enum ControlState
{
    Normal,
    Hovered,
    Pressed,

    /// <summary>Chosen or switched on.</summary>
    Selected,
    Disabled,
}

/// <summary>A control on its way from one state to the next.</summary>
/// <param name="Share">0 still looks like the old state, 1 like the new one.</param>
public readonly record struct Fade(ControlState From, ControlState To, float Share)
{
    /// <summary>Returns from the present colour when the old state comes back, as when the pointer only crosses a button.</summary>
    internal Fade Towards(ControlState next) => next == From ? new Fade(To, From, 1 - Share) : new Fade(To, next, 0);
}
