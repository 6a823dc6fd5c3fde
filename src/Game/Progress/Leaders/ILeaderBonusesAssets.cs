namespace Game.Progress.Leaders;

/// <summary>Knows what leaders are made of.</summary>
public interface ILeaderBonusesAssets
{
    LeaderBonuses All { get; }
}
