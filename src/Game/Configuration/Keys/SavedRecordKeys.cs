namespace Game.Configuration.Keys;

/// <summary>Keys of the records that every saved country carries.</summary>
public static class SavedRecordKeys
{
    public const string Military = "military";
    public const string Science = "science";
}
