using System.Globalization;
using Foundation.Values;

namespace Toolbox.Numbers;

/// <summary>Short texts for counts and times, and the roundings that go with them.</summary>
public static class ValueExtensions
{
    /// <summary>12.35K, 2.5M.</summary>
    public static string KiloFormat(this int number) => number switch
    {
        < 1_000 => number.ToString(CultureInfo.InvariantCulture),
        < 10_000 or (>= 100_000 and < 1_000_000) => Write(number / 1_000.0, "0.#K"),
        < 100_000 => Write(number / 1_000.0, "0.##K"),
        < 100_000_000 => Write(number / 1_000_000.0, "0.##M"),
        _ => Write(number / 1_000_000.0, "0.#M"),
    };

    /// <summary>02:05, and 01:02:05 from an hour on. Whole days are not shown.</summary>
    public static string ToMinutesSecondsString(this int seconds)
    {
        var time = TimeSpan.FromSeconds(seconds);
        return time.ToString(time.Hours > 0 ? @"hh\:mm\:ss" : @"mm\:ss", CultureInfo.InvariantCulture);
    }

    /// <summary>Rounds up from two tenths on.</summary>
    public static int CustomRound(this float value)
    {
        var floor = MathF.Floor(value);
        return (int)floor + (value - floor >= 0.2f ? 1 : 0);
    }

    /// <summary>The next multiple of the step, or the number itself where it is one or below 0.</summary>
    public static int GetClosestNumber(this int number, int step)
    {
        var rest = number % step;
        return rest > 0 ? number + step - rest : number;
    }

    /// <summary>The number itself, or the end of the range that it has passed.</summary>
    public static float ClampByRange(this float value, Range2 range) => range.Clamp(value);

    /// <summary>A grid of 1 and 0 for yes and no.</summary>
    public static int[,] ConvertBoolToIntArray(this bool[,] grid)
    {
        var numbers = new int[grid.GetLength(0), grid.GetLength(1)];
        for (var row = 0; row < grid.GetLength(0); row++)
        {
            for (var column = 0; column < grid.GetLength(1); column++)
                numbers[row, column] = grid[row, column] ? 1 : 0;
        }

        return numbers;
    }

    private static string Write(double number, string format) => number.ToString(format, CultureInfo.InvariantCulture);
}
