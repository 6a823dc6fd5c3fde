namespace Game.Rewards.Managers;

/// <summary>How far the player has raised a manager, in all games.</summary>
public sealed class CountryManagerGlobalSaveData
{
    public string ManagerKey { get; set; } = "";
    public int CurrentUpgradeLevel { get; set; } = 1;
}
