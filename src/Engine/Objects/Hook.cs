namespace Engine.Objects;

/// <summary>The steps of a component's life.</summary>
internal enum Hook
{
    Created,
    Enabled,
    Started,
    Frame,
    FrameLate,
    Disabled,
    Destroyed,
}
