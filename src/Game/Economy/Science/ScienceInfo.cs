using Foundation.Values;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Economy.Science;

/// <inheritdoc cref="IScienceInfo"/>
public sealed class ScienceInfo : IScienceInfo
{
    [JsonIgnore]
    public Picture? Icon { get; set; }

    public UpgradeData ScienceUpgrade { get; set; } = new();
}
