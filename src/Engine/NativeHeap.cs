using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The memory that pictures and letters take beside that of the garbage collector. Other systems take back by themselves what is free; Linux
/// has to be asked.
/// </summary>
public static partial class NativeHeap
{
    private const string Library = "libc.so.6";
    private const int MostHeaps = -8;

    /// <summary>
    /// Lets all threads share two heaps, and has to be called before they begin. Otherwise each keeps the memory that it has once painted with:
    /// 200 MB in a large window.
    /// </summary>
    public static void Share()
    {
        if (OperatingSystem.IsLinux())
            SetOption(MostHeaps, 2);
    }

    public static void Trim()
    {
        if (OperatingSystem.IsLinux())
            Trim(0);
    }

    [LibraryImport(Library, EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport(Library, EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint left);
}
