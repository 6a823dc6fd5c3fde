using System.Runtime.InteropServices;

namespace Engine.Display;

/// <summary>
/// Pixels that stay where they are, so that pictures can share them. The garbage collector can't close the gaps between such things: what
/// comes and goes by the hundred is given back here as soon as nobody needs it.
/// </summary>
public sealed unsafe class PixelBuffer(int count) : IDisposable
{
    private uint* _first = (uint*)NativeMemory.Alloc((nuint)count, sizeof(uint));

    ~PixelBuffer() => Free();

    public nint Address => (nint)_first;

    public Span<uint> All => new(_first, _first == null ? 0 : count);

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    private void Free()
    {
        NativeMemory.Free(_first);
        _first = null;
    }
}
