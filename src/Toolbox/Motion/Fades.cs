using Engine.Motion;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Views;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;

namespace Toolbox.Motion;

/// <summary>Fades a picture that lies over another one.</summary>
public sealed partial class FadeSwitchImageAnimation : Component
{
    [Service] private Tweens _tweens;
    private Tween _tween;

    public required Image PreviousImage { get; init; }

    /// <summary>Ends when the fade does, or when another one takes its place.</summary>
    public async Task PlayAnimation(float previousImageTargetAlpha, float duration)
    {
        _tween.Kill();
        _tween = FadeImage(PreviousImage, previousImageTargetAlpha, duration);
        await _tween.Finished;
    }

    public Tween FadeImage(Image image, float targetAlpha, float duration) =>
        _tweens.FadeTint(image, targetAlpha, duration).Ease(Ease.Linear).Link(this);

    protected override void WhenDestroyed() => _tween.Kill();
}

/// <summary>Shows a picture, and lets the one before it fade away.</summary>
public sealed class FadeSwitchImagesAnimationView : BaseImageView
{
    private Picture? _previous;

    /// <summary>Lies over the other one.</summary>
    public required Image PreviousImageView { get; init; }

    public required Image CurrentImageView { get; init; }
    public required FadeSwitchImageAnimation Animation { get; init; }

    /// <summary>In seconds.</summary>
    public float SwitchDuration { get; init; } = 0.2f;

    /// <summary>Shows it at once. A fade begins with <see cref="UpdateView"/>.</summary>
    public override void Init(Picture? sprite)
    {
        base.Init(sprite);
        CurrentImageView.Picture = PreviousImageView.Picture = sprite;
    }

    public override void UpdateView() => Switch().Forget();

    public override void SetColor(Colour colour) => CurrentImageView.Tint = PreviousImageView.Tint = colour;

    protected override void WhenDisabled() => _previous = null;

    private async Task Switch()
    {
        var (before, now) = (_previous, Sprite);
        _previous = now;
        if (before is null || before == now)
        {
            await Animation.PlayAnimation(0, 0);
            CurrentImageView.Picture = now;
            return;
        }

        PreviousImageView.Picture = before;
        await Animation.PlayAnimation(1, 0);
        CurrentImageView.Picture = now;
        await Animation.PlayAnimation(0, SwitchDuration);
    }
}

/// <summary>Fades several sprites together, as those of a mark on the map.</summary>
public sealed partial class SpriteGroupFade : Component
{
    [Service] private Tweens _tweens;

    /// <summary>In the order of the tree, if <see cref="GetRenderers"/> has found them.</summary>
    public IReadOnlyList<Sprite> Renderers { get; set; } = [];

    public void GetRenderers() => Renderers = [.. Owner.AllBelow<Sprite>()];

    /// <summary>Starts the fade of all that don't look like its end already.</summary>
    public void FadeAlpha(float startAlpha, float endAlpha, float duration, bool ignoreTimeScale, CancellationToken token = default)
    {
        foreach (var sprite in Renderers)
        {
            if (MathF.Abs(sprite.Tint.Alpha / 255f - endAlpha) > 0.5f / 255)
                Fade(sprite, startAlpha, endAlpha, duration, ignoreTimeScale).Until(token);
        }
    }

    /// <summary>Fades all, and switches them on or off: at the beginning, or else when the time is over.</summary>
    public async Task FadeAlpha(
        float startAlpha, float endAlpha, float duration, bool objectEndState, bool changeStateImmediately, bool ignoreTimeScale)
    {
        foreach (var sprite in Renderers)
        {
            if (changeStateImmediately)
                sprite.Active = true;

            Fade(sprite, startAlpha, endAlpha, duration, ignoreTimeScale);
        }

        if (changeStateImmediately)
            return;

        await Delay.Game(duration, Owner.WhileAlive);
        foreach (var sprite in Renderers)
            sprite.Active = objectEndState;
    }

    protected override void WhenDestroyed() => this.KillAllTweensInHierarchy();

    private Tween Fade(Sprite sprite, float startAlpha, float endAlpha, float duration, bool ignoreTimeScale)
    {
        sprite.Tint = sprite.Tint.WithOpacity(startAlpha);
        return _tweens.FadeTint(sprite, endAlpha, duration).InRealTime(ignoreTimeScale).Link(this);
    }
}

/// <summary>A view that shows one picture.</summary>
public abstract class BaseImageView : BaseUIView
{
    public Picture? Sprite { get; private set; }

    public virtual void Init(Picture? sprite) => Sprite = sprite;

    public abstract void SetColor(Colour colour);
}
