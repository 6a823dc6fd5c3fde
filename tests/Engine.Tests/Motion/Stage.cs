using System.Numerics;
using Engine.Motion;
using Engine.Objects;
using Foundation.Time;

namespace Engine.Tests.Motion;

/// <summary>One thing to move, and the time to move it in.</summary>
internal sealed class Stage
{
    private const double Frame = 1 / 16.0;

    public Stage() => Tweens = new Tweens(Clock);

    public Clock Clock { get; } = new();

    public Tweens Tweens { get; }

    public SceneObject Ship { get; } = new() { Name = "Ship" };

    public float X => Ship.Position.X;

    public Tween Sail(float x, double seconds) => Tweens.MoveX(Ship, x, seconds).Ease(Ease.Linear);

    public void Pass(double seconds)
    {
        // The frame in which everything was set up comes to its end first.
        if (Clock.Frame == 0)
            Tweens.Step();

        for (; seconds > 0; seconds -= Frame)
        {
            Clock.Advance(Frame);
            Tweens.Step();
        }
    }

    public static Vector3 At(float x, float y = 0) => new(x, y, 0);
}
