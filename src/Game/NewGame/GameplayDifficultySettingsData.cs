namespace Game.NewGame;

/// <inheritdoc cref="IGameplayDifficultySettingsData"/>
public sealed class GameplayDifficultySettingsData : IGameplayDifficultySettingsData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public float MultiplierAIActionPointsValue { get; set; }
    public string Description { get; set; } = "";
    public int StartMoney { get; set; }
}
