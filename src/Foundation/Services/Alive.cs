using System.Diagnostics.CodeAnalysis;

namespace Foundation.Services;

/// <summary>Something that can end while others still hold a reference to it: a scene object, a component.</summary>
public interface IMortal
{
    bool IsAlive { get; }
}

public static class Alive
{
    /// <returns>False for null and for what has been destroyed, true for everything else.</returns>
    public static bool Is([NotNullWhen(true)] object? reference) => reference is IMortal mortal ? mortal.IsAlive : reference is not null;
}
