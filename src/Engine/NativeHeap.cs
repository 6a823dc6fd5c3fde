using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The memory for pictures and letters, beside that of the garbage collector. Other systems take free memory back by themselves; Linux has
/// to be asked.
/// </summary>
public static partial class NativeHeap
{
    private const string Library = "libc.so.6";
    private const int MostHeaps = -8;
    private const int LeastApart = -3;
    private const int MostFreeAtEnd = -1;
    private const int InLargePages = 14;
    private const int AtOnce = 23;

    internal const int LargePage = 2 << 20;

    /// <summary>
    /// Call it before any thread starts. Otherwise each thread keeps its own memory for painting, and that of large pictures is split up:
    /// 300 MB in a large window.
    /// </summary>
    public static void Share()
    {
        if (!OperatingSystem.IsLinux())
            return;

        SetOption(MostHeaps, 2);

        // Bytes from which on a picture gets memory of its own, which is freed with it.
        SetOption(LeastApart, 1_000_000);

        // Memory for transparent widgets, which are painted beside the window in every frame. It is freed while the player rests.
        SetOption(MostFreeAtEnd, 32_000_000);
    }

    /// <summary>
    /// Uses large pages. The first touch of a page costs time, and for a small one nearly as much as for one that is 512 times as large: a
    /// picture of the whole window takes a tenth of the time in these.
    /// </summary>
    /// <param name="address">On the first of these pages.</param>
    internal static void UseLargePages(nint address, nuint length)
    {
        if (OperatingSystem.IsLinux())
            _ = Advise(address / LargePage * LargePage, length, InLargePages);
    }

    /// <summary>Touches all pages of a picture at once. One after the other they would take several times as long.</summary>
    internal static void Populate(nint address, nuint length)
    {
        if (OperatingSystem.IsLinux())
            _ = Advise(address, length, AtOnce);
    }

    public static void Trim()
    {
        if (OperatingSystem.IsLinux())
            Trim(0);
    }

    [LibraryImport(Library, EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport(Library, EntryPoint = "madvise")]
    private static partial int Advise(nint address, nuint length, int use);

    [LibraryImport(Library, EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint left);
}
