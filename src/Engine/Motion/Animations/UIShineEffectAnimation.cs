using Engine.Widgets;

namespace Engine.Motion.Animations;

/// <summary>Lets a band of light run once over a picture.</summary>
public sealed class UIShineEffectAnimation : BaseAnimation
{
    private Tweens _tweens = null!;
    private Tween _run;

    /// <summary>A picture whose effect is a <see cref="Shine"/>.</summary>
    public required Image Shiny { get; init; }

    public float Duration { get; set; } = 1;

    public override bool IsPlaying => _run.IsPlaying;

    public void Construct(Tweens tweens) => _tweens = tweens;

    public override void Play()
    {
        Stop();
        _run = _tweens.Number(Shiny, Shine.Way, 1, Duration).Ease(Ease.InOutSine).InRealTime().Link(this);
    }

    public override void Stop()
    {
        _run.Kill();
        Shiny.Effect?.SetNumber(Shine.Way, 0);
    }
}
