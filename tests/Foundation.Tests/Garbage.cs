namespace Foundation.Tests;

/// <summary>Counts what work leaves to the garbage collector.</summary>
internal static class Garbage
{
    /// <returns>The bytes that most turns of the work leave.</returns>
    /// <remarks>The middle value, since a garbage collection by another test adds up to 8 kB to the turn in which it happens.</remarks>
    public static long Of(Action turn)
    {
        var bytes = new long[101];
        for (var i = 0; i < bytes.Length; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            turn();
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }

        Array.Sort(bytes);
        return bytes[bytes.Length / 2];
    }
}
