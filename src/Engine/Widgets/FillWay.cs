namespace Engine.Widgets;

/// <summary>In which direction a picture fills up.</summary>
public enum FillWay
{
    Right,
    Up,

    /// <summary>Like the hand of a clock, from the top.</summary>
    Round,
}
