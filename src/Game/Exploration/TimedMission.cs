using Game.Session;
using Game.World.Records;
using Newtonsoft.Json;

namespace Game.Exploration;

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

    /// <summary>How many researchers are on it. Nobody and one are the same.</summary>
    public int ExplorersCount { get; set; }

    [JsonIgnore]
    public bool IsCompleted => ProgressTime.IsTimeOut();

    public virtual TimedMission Copy() => (TimedMission)MemberwiseClone();
}
