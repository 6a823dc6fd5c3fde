using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Players;

namespace Game.NewGame;

/// <summary>What the player has chosen so far for a new game.</summary>
public sealed class PreStartGameWorldSettingsData
{
    public ICountryInfo? MainPlayerCountry { get; set; }
    public ILeaderInfo? MainPlayerLeader { get; set; }
    public IColorData? MainPlayerColor { get; set; }
    public IGameplayDifficultySettingsData? WorldDifficulty { get; set; }
}
