using Game.Configuration.Checks;
using Game.Configuration.Keys;

namespace Game.Economy.Science;

/// <summary>Checks the settings of science.</summary>
public sealed class ScienceCheck : ContentCheck
{
    protected override string FileName => "JSON/Science.json";

    protected override void Check() => RequireTrack(Content.Read<ScienceSettingsData>(FileName).ScienceInfo?.ScienceUpgrade, UpgradeKeys.Science, firstLevel: 0);
}
