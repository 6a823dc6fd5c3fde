/*
 * Lends a thread's builder to one user at a time: renting empties the slot, so a second rental
 * before the return gets a new builder, not half-written text.
 */
using System.Text;

namespace Foundation.Logging;

/// <summary>Keeps one text builder per thread, so that logging leaves little garbage.</summary>
internal static class LogBuilders
{
    public const int BuilderInitialCapacity = 512;
    private const int BuilderMaxRetainCapacity = 4096;

    [ThreadStatic]
    private static StringBuilder? _cachedBuilder;

    public static StringBuilder RentBuilder(int minCapacity = BuilderInitialCapacity)
    {
        var builder = _cachedBuilder;
        _cachedBuilder = null;
        if (builder == null)
            return new StringBuilder(Math.Max(minCapacity, BuilderInitialCapacity));

        builder.EnsureCapacity(minCapacity);
        return builder;
    }

    public static void ReturnBuilder(StringBuilder builder)
    {
        // A builder that a long message has grown past 4096 characters is dropped, not held by its
        // thread.
        if (builder.Capacity <= BuilderMaxRetainCapacity)
            _cachedBuilder = builder.Clear();
    }
}
