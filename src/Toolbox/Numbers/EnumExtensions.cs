namespace Toolbox.Numbers;

/// <summary>Takes sets of flags apart.</summary>
public static class EnumExtensions
{
    /// <summary>The declared values that a combined one consists of, without itself.</summary>
    public static T[] GetEnumValuesFromCombined<T>(this T combined) where T : struct, Enum =>
        [.. Enum.GetValues<T>().Where(value => combined.HasFlag(value) && !value.Equals(combined))];
}
