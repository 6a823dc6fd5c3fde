using Foundation.Numbers;

namespace Benchmarks;

/// <summary>How long it takes to work out a price with 20 modifiers.</summary>
internal sealed class ModifiersBenchmark : IBenchmark
{
    private const int Calls = 100_000;

    public IReadOnlyList<string> Names => ["modifiers.value"];

    public IEnumerable<Figure> Run()
    {
        List<ITagsFloatModificator> modifiers =
            [.. Enumerable.Range(
                0, 20).Select(index => new TagsFloatModificator((FloatModificatorOperation)(index % 2), 0.1f, 0, ["price"]))];

        var milliseconds = Timing.Milliseconds(() =>
        {
            for (var call = 0; call < Calls; call++)
                AdvancedFloatTool.CalculateWithModificators(call, modifiers);
        }, times: 20, warmUp: 5);

        yield return new Figure("modifiers.value", milliseconds * 1_000_000 / Calls, "ns");
    }
}
