namespace Foundation.Services;

/// <summary>Something that can end while others still hold a reference to it: a scene object, a component.</summary>
public interface IMortal
{
    bool IsAlive { get; }
}
