/*
 * Reads the military settings and requires both tracks under their expected keys, with 1 as first
 * level; without Info, RequireTrack is given null for each.
 */
using Game.Configuration.Checks;
using Game.Configuration.Keys;

namespace Game.Military.Armies;

/// <summary>Checks the military tracks.</summary>
public sealed class MilitaryCheck : ContentCheck
{
    protected override string FileName => "JSON/Military.json";

    protected override void Check()
    {
        var military = Content.Read<MilitarySettingsData>(FileName).Info;
        RequireTrack(military?.MilitaryUpgrade, UpgradeKeys.Military, firstLevel: 1);
        RequireTrack(military?.LogisticsUpgrade, UpgradeKeys.MilitaryLogistics, firstLevel: 1);
    }
}
