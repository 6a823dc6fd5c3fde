using Foundation.Values;
using Game.Economy.Upgrades;

namespace Game.Economy.Science;

/// <summary>The science track of every country.</summary>
public interface IScienceInfo
{
    Picture? Icon { get; }
    UpgradeData ScienceUpgrade { get; }
}
