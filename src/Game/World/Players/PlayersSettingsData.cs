namespace Game.World.Players;

/// <summary>All computer players that are made by hand. Every other country gets one of its own.</summary>
public sealed class PlayersSettingsData
{
    public List<PlayerPresetSettingsData> Players { get; set; } = [];
}
