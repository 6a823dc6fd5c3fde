using System.Collections.Concurrent;
using System.Reflection;

namespace Engine.Objects;

/// <summary>
/// Components that want a call in each frame. They may be added and removed during the calls; new ones begin with the next frame.
/// </summary>
internal sealed class FrameList(Hook hook)
{
    private readonly List<Component?> _components = [];
    private int _gaps;

    internal void Add(Component component)
    {
        ref var slot = ref SlotOf(component);
        if (slot >= 0)
            return;

        slot = _components.Count;
        _components.Add(component);
    }

    internal void Remove(Component component)
    {
        ref var slot = ref SlotOf(component);
        if (slot < 0)
            return;

        _components[slot] = null;
        slot = -1;
        _gaps++;
    }

    internal void Run()
    {
        var count = _components.Count;
        for (var i = 0; i < count; i++)
            _components[i]?.Run(hook);

        if (_gaps > 0)
            CloseGaps();
    }

    private void CloseGaps()
    {
        var next = 0;
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i] is not { } component)
                continue;

            SlotOf(component) = next;
            _components[next++] = component;
        }

        _components.RemoveRange(next, _components.Count - next);
        _gaps = 0;
    }

    private ref int SlotOf(Component component)
    {
        if (hook == Hook.Frame)
            return ref component.FrameSlot;

        return ref component.LateSlot;
    }
}

/// <summary>Which frame methods a class of components overrides, so that thousands of others cost nothing in a frame.</summary>
internal readonly record struct FrameHooks(bool Frame, bool FrameLate)
{
    private static readonly ConcurrentDictionary<Type, FrameHooks> Known = new();

    internal static FrameHooks Of(Type type) => Known.GetOrAdd(type, static type =>
        new FrameHooks(Overrides(type, "EachFrame"), Overrides(type, "EachFrameLate")));

    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
}
