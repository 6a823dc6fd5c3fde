using System.Numerics;
using System.Runtime.InteropServices;

namespace Foundation.Randoms;

/// <summary>Picks, shuffles and splits by chance.</summary>
public static class RandomExtensions
{
    /// <summary>A number from min up to, but never quite, max.</summary>
    public static float RandomFloatInRange(this IRandomSource random, float min, float max) => (float)(min + random.Double() * (max - min));

    public static T RandomItem<T>(this IRandomSource random, IEnumerable<T> items)
    {
        var list = items as IReadOnlyList<T> ?? [.. items];
        return list.Count > 0
            ? list[random.Int(0, list.Count)]
            : throw new ArgumentOutOfRangeException(nameof(items), "Cannot select a random item from an empty list");
    }

    public static T RandomItem<T>(this IRandomSource random, T[,] grid) => random.RandomItem(grid.Cast<T>());

    /// <summary>Shuffles the list itself.</summary>
    public static List<T> Shuffle<T>(this IRandomSource random, List<T> items)
    {
        random.Shuffle(CollectionsMarshal.AsSpan(items));
        return items;
    }

    /// <summary>A shuffled copy.</summary>
    public static List<T> Shuffle<T>(this IRandomSource random, IEnumerable<T> items) => random.Shuffle(items.ToList());

    public static void Shuffle<T>(this IRandomSource random, T[,] grid)
    {
        if (grid.Length > 0)
            random.Shuffle(MemoryMarshal.CreateSpan(ref grid[0, 0], grid.Length));
    }

    public static void Shuffle<T>(this IRandomSource random, Span<T> items)
    {
        for (var index = 0; index < items.Length; index++)
        {
            var other = random.Int(index, items.Length);
            (items[index], items[other]) = (items[other], items[index]);
        }
    }

    /// <summary>Different items in random order; all of them when more are wanted than there are.</summary>
    public static List<T> Draw<T>(this IRandomSource random, IEnumerable<T> items, int count) =>
        [.. random.Shuffle(items.ToList()).Take(count)];

    /// <summary>1 or -1.</summary>
    public static float RandomMinus(this IRandomSource random) => random.Int(0, 2) * 2 - 1;

    /// <summary>One of the 27 ways to go or stay: each part is -1, 0 or 1.</summary>
    public static Vector3 RandomVector(this IRandomSource random) => new(random.Int(-1, 2), random.Int(-1, 2), random.Int(-1, 2));

    /// <summary>Splits a number into parts of at least 1 that add up to it, as long as it is large enough for that.</summary>
    public static int[] GetArrayRandomAdditions(this IRandomSource random, int value, int count)
    {
        var parts = new int[count];
        for (var index = 0; index < count; index++)
        {
            parts[index] = index < count - 1 ? random.Int(1, value) : Math.Max(value, 1);
            value -= parts[index];
        }

        return parts;
    }
}
