namespace Engine.Motion.Animations;

/// <summary>How a step takes its place in a sequence.</summary>
public enum TweenAnimationsSequenceType
{
    /// <summary>After all steps before it.</summary>
    Append = 0,

    /// <summary>At its own time from the start of the sequence.</summary>
    Insert = 1,

    /// <summary>No animation, only its time.</summary>
    Yield = 2,
}
