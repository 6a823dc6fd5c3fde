namespace Game.World.Records;

/// <summary>How far the science of a country has come.</summary>
public sealed class PlayerScienceData : ISavedRecord<PlayerScienceData>
{
    public string Key { get; set; } = "";
    public string CountryOwnerKey { get; set; } = "";
    public PlayerUpgradeData? ScienceUpgrade { get; set; }

    public PlayerScienceData Copy()
    {
        var copy = (PlayerScienceData)MemberwiseClone();
        copy.ScienceUpgrade = ScienceUpgrade?.Copy();
        return copy;
    }
}
