namespace ContentBuilder.Records;

/// <summary>Adds to a value (0) or raises it by a share (1). Its tags say which value.</summary>
public sealed record Modifier(int Type, double Value, int Order, IReadOnlyList<string> Tags)
{
    public static Modifier Add(double value, IEnumerable<string> tags, params string[] more) => new(0, value, 0, [.. tags, .. more]);

    public static Modifier Multiply(double value, IEnumerable<string> tags, params string[] more) => new(1, value, 0, [.. tags, .. more]);
}
