using System.Numerics;
using Engine.Widgets;

namespace Engine.Motion.Animations;

/// <summary>Moves a widget from one marked place to another.</summary>
public sealed class ObjectUIRectMoveAnchorPosTweenAnimation : BaseTweenAnimation
{
    public required Widget Moved { get; init; }

    public float DefaultDuration { get; set; }

    public required Widget StartPositionPont { get; init; }

    public required Widget TargetPositionPont { get; init; }

    public override Tween PlayTween() => PlayTween(StartPositionPont.Offset, TargetPositionPont.Offset);

    public Tween PlayTween(Vector2 start, Vector2 target)
    {
        Stop();
        Moved.Offset = start;
        return Tween = BeginSequence().Insert(0, Tweens.MoveAnchored(Moved, target, DefaultDuration).Ease(Ease.Linear));
    }
}
