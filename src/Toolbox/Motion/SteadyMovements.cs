using System.Numerics;
using Engine.Motion;
using Engine.Objects;
using Foundation.Services;
using Foundation.Time;
using Toolbox.Widgets;

namespace Toolbox.Motion;

/// <summary>Turns its object steadily, at the speed of the game.</summary>
public sealed partial class ObjectRotator : Component
{
    [Service] private Clock _clock;

    /// <summary>Degrees a second, counter-clockwise.</summary>
    public float ZSpeed { get; set; }

    protected override void EachFrame() => Owner.LocalRotation += ZSpeed * _clock.DeltaTime;
}

/// <summary>Keeps its object turned towards another one.</summary>
public sealed class TestRotating : Component
{
    public required SceneObject RotateTo { get; set; }

    protected override void EachFrame() => Owner.Rotation = (RotateTo.Position - Owner.Position).LookAngle();
}

/// <summary>Lets objects grow and shrink as long as it is switched on.</summary>
public sealed partial class ObjectsScalePinPong : Component
{
    [Service] private Tweens _tweens;
    private Tween _tween;

    public IReadOnlyList<SceneObject>? Objects { get; set; }

    public Vector2 MinScale { get; set; } = Vector2.One;

    public Vector2 MaxScale { get; set; } = new(1.2f);

    /// <summary>Seconds of one way.</summary>
    public float IterationDuration { get; set; } = 1;

    /// <summary>Stands still in a pause. Off, it goes on in real time.</summary>
    public bool FollowsGameTime { get; set; } = true;

    /// <summary>Ways there and back, each counted.</summary>
    public int Loops { get; set; } = int.MaxValue;

    public void StartAnimation()
    {
        StopAnimation();
        if (Objects is not { Count: > 0 })
            return;

        var sequence = _tweens.Sequence().InRealTime(!FollowsGameTime).Link(this);
        foreach (var target in Objects)
        {
            target.LocalScale = MinScale;
            sequence.Insert(0, _tweens.Scale(target, MaxScale, IterationDuration).Loops(Loops, LoopType.BackAndForth).Ease(Ease.InOutSine));
        }

        _tween = sequence;
    }

    public void StopAnimation()
    {
        _tween.Kill();
        _tween = default;
    }

    protected override void WhenEnabled() => StartAnimation();

    protected override void WhenDisabled() => StopAnimation();

    protected override void WhenDestroyed()
    {
        StopAnimation();
        _tweens.KillBelow(Owner);
    }
}

/// <summary>Lets a pattern run, at the speed of the game.</summary>
public sealed partial class MaterialOffsetUpdate : Component
{
    // Far from zero the pattern would begin to tremble.
    private const float Farthest = 100;

    [Service] private Clock _clock;

    public required TiledImage Renderer { get; set; }

    /// <summary>Copies of the picture a second.</summary>
    public Vector2 OffsetSpeed { get; set; }

    protected override void EachFrame()
    {
        var offset = Renderer.TextureOffset + OffsetSpeed * _clock.DeltaTime;
        Renderer.TextureOffset = new Vector2(
            MathF.Abs(offset.X) >= Farthest ? 0 : offset.X,
            MathF.Abs(offset.Y) >= Farthest ? 0 : offset.Y);
    }
}
