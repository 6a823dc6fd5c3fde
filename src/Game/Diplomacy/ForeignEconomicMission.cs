using Game.Economy.Resources;
using Game.Exploration;
using Game.World.Records;
using Newtonsoft.Json;

namespace Game.Diplomacy;

/// <summary>Researchers who do business with another country, or steal from it.</summary>
public abstract class ForeignEconomicMission : TimedMission
{
    public List<ResourceKeyCountPair> Resources { get; set; } = [];

    /// <summary>Seconds that the mission takes.</summary>
    public float TimeForMission { get; set; }

    /// <summary>The planned change of the relation; after the mission, the real one.</summary>
    public float RelationsImpact { get; set; }

    public override TimedMission Copy()
    {
        var copy = (ForeignEconomicMission)base.Copy();
        copy.Resources = Resources.CopyAll();
        return copy;
    }
}

/// <summary>Researchers who do business with another country.</summary>
public sealed class BusinessMission : ForeignEconomicMission;

/// <summary>Researchers who steal from another country.</summary>
public sealed class StealMission : ForeignEconomicMission
{
    /// <summary>Drawn when the mission starts.</summary>
    public StealMissionOutcome StealMissionOutcome { get; set; }

    /// <summary>How many don't come home, known at the end. The one whom every player has for nothing is always let go.</summary>
    [JsonIgnore]
    public int LostExplorersCount { get; set; }
}

/// <summary>How a theft ends.</summary>
public enum StealMissionOutcome
{
    Success = 0,
    Spotted = 1,

    /// <summary>None of them comes home: the player has fewer researchers from then on.</summary>
    Killed = 2,
}
