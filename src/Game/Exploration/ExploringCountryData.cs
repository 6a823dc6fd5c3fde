using Game.Economy.Resources;
using Game.World.Records;

namespace Game.Exploration;

/// <summary>A researcher who explores a country.</summary>
public sealed class ExploringCountryData : TimedMission
{
    public List<ResourceKeyCountPair> ResourcesReward { get; set; } = [];

    public override TimedMission Copy()
    {
        var copy = (ExploringCountryData)base.Copy();
        copy.ResourcesReward = ResourcesReward.CopyAll();
        return copy;
    }
}
