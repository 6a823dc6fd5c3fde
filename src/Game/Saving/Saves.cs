namespace Game.Saving;

/// <summary>The list of saved games.</summary>
public sealed class Saves
{
    public List<SaveData> AllSaves { get; set; } = [];
}
