using System.Numerics;
using Engine.Motion;
using Engine.Objects;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Tests.Motion;

/// <summary>One thing to move, and the time to move it in.</summary>
internal sealed class Stage
{
    private const double Frame = 1 / 16.0;

    private readonly MainLoop _loop = new();

    public Stage()
    {
        Tweens = new Tweens(Clock);
        var services = new Container();
        services.Add(Clock);
        services.Add(Tweens);
        services.Start();
        Scene = new Scene("sea", _loop, services);
    }

    public Clock Clock => _loop.Clock;

    public Scene Scene { get; }

    public Tweens Tweens { get; }

    public SceneObject Ship { get; } = new() { Name = "Ship" };

    public float X => Ship.Position.X;

    /// <summary>Lets the test wait for frames as the game's own code does.</summary>
    public MainLoop.Entered Enter() => _loop.Enter();

    public Tween Sail(float x, double seconds) => Tweens.MoveX(Ship, x, seconds).Ease(Ease.Linear);

    public void Pass(double seconds)
    {
        // The frame in which everything was set up comes to its end first.
        if (Clock.Frame == 0)
            Tweens.Step();

        for (; seconds > 0; seconds -= Frame)
        {
            _loop.Step(Frame);
            Scene.Update();
            Tweens.Step();
        }
    }

    /// <summary>Puts components into the scene, each on an object of its own.</summary>
    public void Add(params ReadOnlySpan<Component> components)
    {
        foreach (var component in components)
            Scene.Add(new SceneObject { Components = [component] });
    }

    public static Vector3 At(float x, float y = 0) => new(x, y, 0);
}
