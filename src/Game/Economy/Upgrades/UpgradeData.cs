namespace Game.Economy.Upgrades;

/// <summary>An upgrade track as a data set holds it, shared by all countries and players.</summary>
public sealed class UpgradeData : UpgradeTrack
{
    /// <summary>Skills that raise the track, told to the player.</summary>
    public List<string> AffectedBySkills { get; set; } = [];
}
