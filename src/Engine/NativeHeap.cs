using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The memory that pictures and letters take beside that of the garbage collector. Other systems take back by themselves what is free;
/// Linux has to be asked.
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
    /// Has to be called before threads begin. Otherwise each keeps the memory that it has once painted with, and what large pictures leave
    /// behind is never whole again: 300 MB in a large window.
    /// </summary>
    public static void Share()
    {
        if (!OperatingSystem.IsLinux())
            return;

        SetOption(MostHeaps, 2);

        // Bytes from which on a picture lies apart from all else, and so goes back as soon as it is gone.
        SetOption(LeastApart, 1_000_000);

        // What fades or shines through is painted beside the window, in every frame. Its memory goes back when the player rests.
        SetOption(MostFreeAtEnd, 32_000_000);
    }

    /// <summary>
    /// Each page costs time when it is touched for the first time, and a small one nearly as much as one that is 512 times as large: a
    /// picture of the whole window takes a tenth of the time in these.
    /// </summary>
    /// <param name="address">On the first of these pages.</param>
    internal static void UseLargePages(nint address, nuint length)
    {
        if (OperatingSystem.IsLinux())
            _ = Advise(address / LargePage * LargePage, length, InLargePages);
    }

    /// <summary>
    /// Has all pages of a picture ready that will be painted as a whole. To touch one after the other takes several times as long.
    /// </summary>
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
