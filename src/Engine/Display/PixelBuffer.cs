using System.Runtime.InteropServices;
using Foundation.Time;

namespace Engine.Display;

/// <summary>
/// Pixels at a fixed address, so that pictures can share them. Fixed arrays would leave gaps that the garbage collector can't close, and
/// there are hundreds of them: so this memory is freed at once when it is no longer used.
/// </summary>
public sealed unsafe class PixelBuffer(int count) : IDisposable
{
    private uint* _first = Take((nuint)count * sizeof(uint));

    ~PixelBuffer() => Free();

    public nint Address => (nint)_first;

    public Span<uint> All => new(_first, _first == null ? 0 : count);

    /// <returns>Null when there is no memory for them.</returns>
    public static PixelBuffer? TryCreate(int count)
    {
        try
        {
            return new PixelBuffer(count);
        }
        catch (OutOfMemoryException)
        {
            return null;
        }
    }

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    private static uint* Take(nuint bytes)
    {
        // Half a page still pays off; smaller rests lie in small pages.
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

/// <summary>
/// Keeps the memory of deleted pictures for new ones. Touching new memory for the first time takes longer than painting on it: in a large
/// window, longer than a frame.
/// </summary>
internal sealed class PixelReserve
{
    /// <summary>Pixels. Smaller buffers are ready at once.</summary>
    private const int Few = 100_000;

    private readonly Lock _lock = new();
    private readonly List<PixelBuffer> _free = [];
    private bool _isMaking;

    /// <summary>How many pixels may lie here unused.</summary>
    public int Most { get; set; } = int.MaxValue;

    /// <returns>False while another thread still prepares them: ask again later.</returns>
    public bool IsReadyFor(int count)
    {
        lock (_lock)
        {
            if (count <= Few || Find(count) >= 0)
                return true;

            if (_isMaking)
                return false;

            _isMaking = true;
        }

        Task.Run(() => Make(count)).Forget();
        return false;
    }

    /// <returns>At least so many pixels, with old content. Null when the memory is full.</returns>
    public PixelBuffer? TryTake(int count)
    {
        lock (_lock)
        {
            if (Find(count) is >= 0 and var found)
            {
                var buffer = _free[found];
                _free.RemoveAt(found);
                return buffer;
            }
        }

        return PixelBuffer.TryCreate(count);
    }

    /// <summary>Can be called on any thread. The oldest ones are freed first.</summary>
    public void GiveBack(PixelBuffer buffer)
    {
        lock (_lock)
        {
            _free.Add(buffer);
            while (_free.Sum(free => (long)free.All.Length) > Most)
            {
                _free[0].Dispose();
                _free.RemoveAt(0);
            }
        }
    }

    /// <summary>What is much too large is left for a larger picture.</summary>
    private int Find(int count) => _free.FindIndex(buffer => buffer.All.Length >= count && buffer.All.Length / 2 <= count);

    private void Make(int count)
    {
        var made = PixelBuffer.TryCreate(count);
        made?.All.Clear();
        if (made is not null)
            GiveBack(made);

        lock (_lock)
            _isMaking = false;
    }
}
