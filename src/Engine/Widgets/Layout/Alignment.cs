namespace Engine.Widgets;

/// <summary>Where things stand in the room they are given: left or top, in the middle, right or bottom, or filling it.</summary>
public enum Alignment
{
    Start,
    Centre,
    End,
    Fill,
}
