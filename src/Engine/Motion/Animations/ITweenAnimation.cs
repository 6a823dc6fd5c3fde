namespace Engine.Motion.Animations;

/// <summary>An animation that consists of tweens.</summary>
public interface ITweenAnimation;
