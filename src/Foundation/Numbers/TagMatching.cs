namespace Foundation.Numbers;

/// <summary>Finds out whether tags fit together; letter case counts.</summary>
public static class TagMatching
{
    /// <summary>Whether every tag of the modifier is among the given ones; without any tag it fits everywhere.</summary>
    public static bool ContainsAllTags(this ITagsFloatModificator modificator, IReadOnlyCollection<string>? tags) =>
        modificator.Tags != null && modificator.Tags.All(tag => tags?.Contains(tag) == true);

    /// <summary>Whether the field has every given tag.</summary>
    public static bool CountainTags(this ITaggetFloatField field, IReadOnlyCollection<string>? tags) =>
        tags != null && tags.All(tag => field.Tags?.Contains(tag) == true);

    /// <summary>Whether the field has every given tag, and no more tags than are given.</summary>
    public static bool EqualsTags(this ITaggetFloatField field, IReadOnlyCollection<string>? tags) =>
        tags?.Count == field.Tags?.Count && field.CountainTags(tags);
}
