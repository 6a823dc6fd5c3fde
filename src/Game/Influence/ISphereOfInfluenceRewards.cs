namespace Game.Influence;

/// <summary>The rewards on the map that followers leave for the player.</summary>
public interface ISphereOfInfluenceRewards
{
    /// <param name="seconds">Game time since the last call.</param>
    void UpdateRewardsMarksTimeActive(float seconds);
}
