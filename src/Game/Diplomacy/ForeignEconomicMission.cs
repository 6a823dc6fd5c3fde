using Game.Economy.Resources;
using Game.Exploration;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>Researchers who do business with another country, or steal from it.</summary>
public abstract class ForeignEconomicMission : TimedMission
{
    public List<ResourceKeyCountPair> Resources { get; set; } = [];

    /// <summary>Seconds that the mission takes.</summary>
    public float TimeForMission { get; set; }

    public float RelationsImpact { get; set; }

    public override TimedMission Copy()
    {
        var copy = (ForeignEconomicMission)base.Copy();
        copy.Resources = Resources.CopyAll();
        return copy;
    }
}
