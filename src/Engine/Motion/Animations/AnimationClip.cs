namespace Engine.Motion.Animations;

/// <summary>A named animation of an object.</summary>
/// <param name="Build">Makes the movement anew for each time it is played; calls at a moment are steps of its sequence.</param>
public sealed record AnimationClip(string Name, Func<Tweens, Tween> Build)
{
    /// <summary>Plays until something else is played.</summary>
    public bool Loops { get; init; }
}
