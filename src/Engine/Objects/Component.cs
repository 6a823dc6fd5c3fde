using Foundation.Logging;
using Foundation.Services;

namespace Engine.Objects;

/// <summary>
/// A part of a scene object with a behaviour. Its life, in this order: <c>Construct</c>, <see cref="WhenCreated"/>,
/// <see cref="WhenEnabled"/>, <see cref="WhenStarted"/>, its frames, <see cref="WhenDisabled"/>, <see cref="WhenDestroyed"/>.
/// </summary>
public abstract class Component : IMortal
{
    private SceneObject? _owner;

    /// <summary>Its place in the lists of what wants a call in each frame, or -1.</summary>
    internal int FrameSlot = -1;
    internal int LateSlot = -1;
    internal bool IsConstructed;
    internal bool IsCreated;
    internal bool IsRunning;
    internal bool IsStarted;

    public SceneObject Owner => _owner ?? throw new InvalidOperationException($"{GetType().Name} belongs to no scene object yet.");

    /// <summary>While off, it gets no hooks and no frames, even if its object is active.</summary>
    public bool Enabled { get; set { if (field != value) { field = value; _owner?.Settle(this); } } } = true;

    public bool IsAlive { get; private set; } = true;

    /// <summary>Whether it takes part in the game right now: alive, switched on, and so are its object and all parents.</summary>
    public bool IsActive => IsAlive && Enabled && _owner is { ActiveInHierarchy: true };

    /// <summary>Called once, when its object is first active. A screen may have its data by then: add to it, never reset it.</summary>
    protected virtual void WhenCreated()
    {
    }

    protected virtual void WhenEnabled()
    {
    }

    /// <summary>Called once, before its first frame, when everything that was composed with it is enabled.</summary>
    protected virtual void WhenStarted()
    {
    }

    protected virtual void EachFrame()
    {
    }

    /// <summary>After every <see cref="EachFrame"/> of the scene.</summary>
    protected virtual void EachFrameLate()
    {
    }

    protected virtual void WhenDisabled()
    {
    }

    /// <summary>
    /// Only called after <see cref="WhenCreated"/>. To end what starts in <c>Construct</c>, use <see cref="SceneObject.AtEnd"/>.
    /// </summary>
    protected virtual void WhenDestroyed()
    {
    }

    internal void BelongTo(SceneObject owner)
    {
        if (_owner is not null)
            throw new InvalidOperationException($"{GetType().Name} belongs to '{_owner.Name}' already. Each object needs its own.");

        _owner = owner;
    }

    internal void End() => IsAlive = false;

    /// <summary>Runs one step of the component's life. An error ends that step only.</summary>
    internal void Run(Hook hook)
    {
        try
        {
            switch (hook)
            {
                case Hook.Created: WhenCreated(); break;
                case Hook.Enabled: WhenEnabled(); break;
                case Hook.Started: WhenStarted(); break;
                case Hook.Frame: EachFrame(); break;
                case Hook.FrameLate: EachFrameLate(); break;
                case Hook.Disabled: WhenDisabled(); break;
                case Hook.Destroyed: WhenDestroyed(); break;
            }
        }
        catch (Exception error)
        {
            Failures.Log(error, this, hook);
        }
    }
}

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

/// <summary>Names the failed object in the log, since the stack of an error only has its class.</summary>
internal static class Failures
{
    internal static void Log(Exception error, Component component, object step)
    {
        LoggingSystem.LogError($"[{component.GetType().Name}] failed on '{component.Owner.PathName}' ({step}).");
        LoggingSystem.LogException(error);
    }
}
