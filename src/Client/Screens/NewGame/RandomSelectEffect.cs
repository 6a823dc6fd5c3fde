using Engine.Motion;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;

namespace Client.Screens.NewGame;

/// <summary>
/// Runs through some choices, more and more slowly, and stops at the last one. Meanwhile the rest of the screen is faded.
/// </summary>
public sealed partial class RandomSelectEffect : Component
{
    private const double FadeSeconds = 0.5;

    /// <summary>Choices in a second.</summary>
    private const float MaxSpeed = 10;

    private static readonly Curve SpeedCurve = new(new CurveKey(0, 1), new CurveKey(0.35f, 1), new CurveKey(1, 0.22f));

    [Service] private IRandomSource _random;
    [Service] private Clock _clock;
    [Service] private Tweens _tweens;

    /// <summary>In seconds, without the fades.</summary>
    public float Duration { get; init; } = 3;

    /// <summary>What fades, and can't be used as long as it runs.</summary>
    public required IReadOnlyList<Widget> Groups { get; init; }

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds until the next choice.</summary>
    public float CurrentElapse { get; private set; }

    /// <param name="current">Number of the present choice, below 0 if it isn't among them.</param>
    public async Task StartSelectRandom(int count, int current, Action<int> select)
    {
        if (IsPlaying || count == 0)
            return;

        if (count == 1)
        {
            select(0);
            return;
        }

        IsPlaying = true;
        foreach (var group in Groups)
            group.Interactable = false;

        await FadeTo(0);
        for (var time = 0f; time < Duration && IsPlaying; time += _clock.UnscaledDeltaTime)
        {
            if ((CurrentElapse -= _clock.UnscaledDeltaTime) <= 0)
            {
                CurrentElapse = 1 / (SpeedCurve.At(time / Duration) * MaxSpeed);
                current = Draw(count, current);
                select(current);
            }

            await Frames.Next(Owner.WhileAlive);
        }

        if (!IsPlaying)
            return;

        await FadeTo(1);
        Stop();
    }

    protected override void WhenDisabled() => Stop();

    /// <returns>Never the same twice in a row.</returns>
    private int Draw(int count, int last)
    {
        if (last < 0)
            return _random.Int(0, count);

        var next = _random.Int(0, count - 1);
        return next < last ? next : next + 1;
    }

    private async Task FadeTo(float alpha)
    {
        foreach (var group in Groups)
            _tweens.Fade(group, alpha, FadeSeconds).InRealTime().Link(this);

        await Delay.Real(FadeSeconds, Owner.WhileAlive);
    }

    private void Stop()
    {
        if (!IsPlaying)
            return;

        (IsPlaying, CurrentElapse) = (false, 0);
        foreach (var group in Groups)
        {
            _tweens.Kill(group);
            (group.Alpha, group.Interactable) = (1, true);
        }
    }
}
