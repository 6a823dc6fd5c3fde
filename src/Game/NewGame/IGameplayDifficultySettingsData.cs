namespace Game.NewGame;

/// <summary>A difficulty that a new game can have.</summary>
public interface IGameplayDifficultySettingsData
{
    string Key { get; }
    string Name { get; }

    /// <summary>How much faster or slower computer countries gather their turns.</summary>
    float MultiplierAIActionPointsValue { get; }

    string Description { get; }
    int StartMoney { get; }
}
