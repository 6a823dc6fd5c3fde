using Engine.Motion;

namespace Engine.Widgets;

/// <summary>Fades everything that a control tints into the colour of its new state, in a pause too.</summary>
internal static class GraphicsTint
{
    public static void Fade(Control control, MultiTargetGraphics? targets, StateColours? colours, ControlState state, bool instant)
    {
        if (targets == null || colours == null)
            return;

        var tweens = instant ? null : control.Scene?.Container.Find<Tweens>();
        foreach (var graphic in targets.TargetGraphics)
        {
            if (tweens == null || colours.FadeDuration <= 0)
                graphic.Tint = colours.Of(state);
            else
                tweens.Tint(graphic, colours.Of(state), colours.FadeDuration).InRealTime().Link(control);
        }
    }
}
