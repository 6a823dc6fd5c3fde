using System.Collections.Concurrent;
using System.Reflection;

namespace Engine.Objects;

/// <summary>Which calls a class of components really uses, so that thousands of idle ones cost nothing in a frame.</summary>
internal readonly record struct FrameHooks(bool Frame, bool FrameLate)
{
    private static readonly ConcurrentDictionary<Type, FrameHooks> Known = new();

    internal static FrameHooks Of(Type type) => Known.GetOrAdd(type, static type =>
        new FrameHooks(Overrides(type, "EachFrame"), Overrides(type, "EachFrameLate")));

    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
}
