using System.Globalization;

namespace Benchmarks;

/// <summary>One measured value.</summary>
public sealed record Figure(string Name, double Value, string Unit)
{
    public override string ToString() => $"{Name} {Value.ToString("0.###", CultureInfo.InvariantCulture)} {Unit}";
}
