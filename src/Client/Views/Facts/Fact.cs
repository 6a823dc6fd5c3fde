using System.Runtime.CompilerServices;

namespace Client.Views.Facts;

/// <summary>
/// Something that can be known about a country, a player or anything else, and how to read it. <see cref="FactsView{T}"/> shows it.
/// </summary>
/// <param name="read">Returns null while the value is unknown. Then the widget is hidden.</param>
/// <param name="oldAfter">The news after which it has to be read again.</param>
/// <param name="name">The name of its widget in the log. By default, that of the field or method with the fact.</param>
public class Fact<T, TValue>(Func<WorldSources, T, TValue> read, News oldAfter = News.None, [CallerMemberName] string name = "")
    where T : class
{
    public string Name { get; } = name;

    public News OldAfter { get; } = oldAfter;

    public TValue Read(WorldSources world, T subject) => read(world, subject);

    /// <summary>The same fact about something that is found through another thing: the name of a country's owner.</summary>
    public Fact<TOther, TValue> Of<TOther>(Fact<TOther, T?> way)
        where TOther : class => new(Through(way), OldAfter | way.OldAfter, Name);

    /// <summary>Whether two values look the same: then the widget isn't updated.</summary>
    internal virtual bool IsSame(TValue? shown, TValue? now) => EqualityComparer<TValue>.Default.Equals(shown, now);

    private protected Func<WorldSources, TOther, TValue> Through<TOther>(Fact<TOther, T?> way)
        where TOther : class => (world, other) => way.Read(world, other) is { } subject ? read(world, subject) : default!;
}

/// <summary>A fact that is a number.</summary>
/// <param name="write">Puts the number into words.</param>
/// <param name="step">Smaller changes don't update the text.</param>
/// <inheritdoc cref="Fact{T, TValue}"/>
public sealed class Figure<T>(
    Func<WorldSources, T, double?> read,
    Func<double, string> write,
    News oldAfter = News.None,
    double step = 0,
    [CallerMemberName] string name = "")
    : Fact<T, double?>(read, oldAfter, name)
    where T : class
{
    public Func<double, string> Write { get; } = write;

    /// <inheritdoc cref="Fact{T, TValue}.Of"/>
    public new Figure<TOther> Of<TOther>(Fact<TOther, T?> way)
        where TOther : class => new(Through(way), Write, OldAfter | way.OldAfter, step, Name);

    /// <summary>The same number in other words.</summary>
    public Figure<T> As(Func<double, string> write, [CallerMemberName] string name = "") => new(Read, write, OldAfter, step, name);

    /// <summary>This number and the most that it can be: "2/4".</summary>
    public Fact<T, string?> OutOf(Figure<T> most, [CallerMemberName] string name = "") => new(
        (world, subject) => Read(world, subject) is { } number && most.Read(world, subject) is { } all
            ? $"{Write(number)}/{most.Write(all)}"
            : null,
        OldAfter | most.OldAfter,
        name);

    internal override bool IsSame(double? shown, double? now) => shown == now || Math.Abs(shown - now ?? double.MaxValue) <= step;
}
