using System.Diagnostics.CodeAnalysis;

namespace Game.World.Records;

/// <summary>Copies lists of saved records.</summary>
internal static class SavedRecords
{
    [return: NotNullIfNotNull(nameof(records))]
    internal static List<T>? CopyAll<T>(this List<T>? records) where T : ISavedRecord<T>
    {
        if (records == null)
            return null;

        var copies = new List<T>(records.Count);
        foreach (var record in records)
            copies.Add(record.Copy());

        return copies;
    }
}
