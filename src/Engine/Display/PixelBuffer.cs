using System.Runtime.InteropServices;

namespace Engine.Display;

/// <summary>
/// Pixels that stay where they are, so that pictures can share them. The garbage collector can't close the gaps between such things: what
/// comes and goes by the hundred is given back here as soon as nobody needs it.
/// </summary>
public sealed unsafe class PixelBuffer(int count) : IDisposable
{
    private uint* _first = Take((nuint)count * sizeof(uint));

    ~PixelBuffer() => Free();

    public nint Address => (nint)_first;

    public Span<uint> All => new(_first, _first == null ? 0 : count);

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    private static uint* Take(nuint bytes)
    {
        // Half a page is worth a whole one, and the rest lies in small ones.
        const nuint page = NativeHeap.LargePage;
        var large = (bytes + page / 2) / page * page;
        var first = (uint*)NativeMemory.AlignedAlloc(nuint.Max(bytes, large), large > 0 ? page : sizeof(uint));
        if (large > 0)
            NativeHeap.UseLargePages((nint)first, large);

        return first;
    }

    private void Free()
    {
        NativeMemory.AlignedFree(_first);
        _first = null;
    }
}
