namespace Engine.Motion;

/// <summary>How a tween that repeats gets back to its start.</summary>
public enum LoopType
{
    /// <summary>It jumps there.</summary>
    Restart,

    /// <summary>Every second round runs backwards.</summary>
    BackAndForth,
}
