using System.Diagnostics.CodeAnalysis;

namespace Game.World.Records;

/// <summary>A part of the saved world, which can copy itself so that a worker writes the copy while the game goes on.</summary>
public interface ISavedRecord<out T>
{
    /// <summary>A copy that shares nothing that can still change.</summary>
    T Copy();
}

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
