using System.Diagnostics;
using System.Globalization;
using Foundation.Numbers;

namespace Benchmarks;

/// <summary>How long a price with 20 modifiers takes, the best of several rounds.</summary>
internal static class ModifiersBenchmark
{
    private const int Rounds = 20;
    private const int Calls = 100_000;

    public static void Run()
    {
        List<ITagsFloatModificator> modifiers =
            [.. Enumerable.Range(0, 20).Select(index => new TagsFloatModificator((FloatModificatorOperation)(index % 2), 0.1f, 0, ["price"]))];

        var best = double.MaxValue;
        for (var round = 0; round < Rounds; round++)
        {
            var start = Stopwatch.GetTimestamp();
            for (var call = 0; call < Calls; call++)
                AdvancedFloatTool.CalculateWithModificators(call, modifiers);

            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalNanoseconds / Calls);
        }

        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"modifiers.value {best:0} ns"));
    }
}
