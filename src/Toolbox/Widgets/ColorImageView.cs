using Engine.Motion;
using Engine.Widgets;
using Engine.Widgets.Views;
using Foundation.Services;
using Game.World.Players;

namespace Toolbox.Widgets;

/// <summary>Shows a picture in the colour of a player.</summary>
public sealed partial class ColorImageView : DataView<IColorData>
{
    [Service] private Tweens _tweens;

    public required Image Image { get; set; }

    /// <summary>From 0 to 1; none keeps that of the colour.</summary>
    public float? CustomAlpha { get; set; }

    public override void UpdateView() => UpdateViewAnimation(0);

    /// <param name="seconds">Real time: colours change in a paused game, too.</param>
    public void UpdateViewAnimation(float seconds)
    {
        if (Data?.Color is not { } colour)
            return;

        _tweens.Kill(Image);
        colour = CustomAlpha is { } alpha ? colour.WithOpacity(alpha) : colour;
        if (seconds > 0)
            _tweens.Tint(Image, colour, seconds).InRealTime().Link(this);
        else
            Image.Tint = colour;
    }
}
