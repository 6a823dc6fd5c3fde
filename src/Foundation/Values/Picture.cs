using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;

namespace Foundation.Values;

/// <summary>The name of a picture, so that rules and data can point to one without being able to draw it.</summary>
[JsonConverter(typeof(TextValueConverter<Picture>))]
public sealed record Picture(string Name) : IParsable<Picture>
{
    /// <summary>Stands in a name between the file and the number of a picture in it.</summary>
    public const char Variant = '@';

    /// <summary>The height of the best part, as a share from the top. The picture is cut there last.</summary>
    public float Middle { get; init; } = 0.5f;

    public override string ToString() => Name;

    static Picture IParsable<Picture>.Parse(string text, IFormatProvider? provider) => new(text);

    static bool IParsable<Picture>.TryParse(
        [NotNullWhen(true)] string? text, IFormatProvider? provider, [MaybeNullWhen(false)] out Picture picture)
    {
        picture = string.IsNullOrEmpty(text) ? null : new Picture(text);
        return picture != null;
    }
}
