namespace Game.World.Records;

/// <summary>How hard a world is.</summary>
public sealed class GameWorldDifficultyData : ISavedRecord<GameWorldDifficultyData>
{
    public string DifficultyKey { get; set; } = "";

    public GameWorldDifficultyData Copy() => (GameWorldDifficultyData)MemberwiseClone();
}
