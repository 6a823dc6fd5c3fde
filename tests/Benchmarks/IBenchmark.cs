namespace Benchmarks;

/// <summary>Measures something that players would feel. Every class that does is found and run.</summary>
public interface IBenchmark
{
    IReadOnlyList<string> Names { get; }

    IEnumerable<Figure> Run();
}
