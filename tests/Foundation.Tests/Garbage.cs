namespace Foundation.Tests;

/// <summary>Counts what work leaves to the garbage collector.</summary>
internal static class Garbage
{
    /// <returns>The bytes that most turns of the work leave.</returns>
    /// <remarks>Not all: a collection that another test sets off adds up to 8 kB to the turn in which it comes.</remarks>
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
