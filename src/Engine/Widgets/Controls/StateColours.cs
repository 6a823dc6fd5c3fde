using Foundation.Values;

namespace Engine.Widgets;

/// <summary>The colours that pictures and texts take on as their control changes.</summary>
public sealed record StateColours
{
    public Colour Normal { get; init; } = Colour.White;

    public Colour Highlighted { get; init; } = Colour.White;

    public Colour Pressed { get; init; } = Theme.Pale;

    public Colour Selected { get; init; } = Theme.Gold;

    public Colour Disabled { get; init; } = Colour.White.WithOpacity(0.4f);

    public float FadeDuration { get; init; } = Theme.Fade;

    public Colour Of(ControlState state) => state switch
    {
        ControlState.Normal => Normal,
        ControlState.Hovered => Highlighted,
        ControlState.Pressed => Pressed,
        ControlState.Selected => Selected,
        ControlState.Disabled => Disabled,
        _ => Colour.White,
    };
}
