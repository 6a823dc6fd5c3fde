using Game.Economy.Resources;
using Game.Session;
using Game.World.Records;
using Newtonsoft.Json;

namespace Game.Exploration;

/// <summary>All missions that a player has under way, in the order in which they started.</summary>
public sealed class TimedMissionsData : ISavedRecord<TimedMissionsData>
{
    public List<TimedMission> ActiveMissions { get; set; } = [];

    public TimedMissionsData Copy() => new() { ActiveMissions = ActiveMissions.CopyAll() };
}

/// <summary>Researchers on their way to another country.</summary>
public abstract class TimedMission : ISavedRecord<TimedMission>
{
    /// <summary>The player who sent them.</summary>
    public string OwnerKey { get; set; } = "";

    public string TargetCountryKey { get; set; } = "";
    public TimerTimeData ProgressTime { get; set; }

    /// <summary>How much of the mission's time passes in a second.</summary>
    public float Speed { get; set; } = 1;

    public float Distance { get; set; }
    public float Reward { get; set; }

    /// <summary>How many researchers are on it. 0 counts as 1.</summary>
    public int ExplorersCount { get; set; }

    [JsonIgnore]
    public bool IsCompleted => ProgressTime.IsTimeOut();

    public virtual TimedMission Copy() => (TimedMission)MemberwiseClone();
}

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
