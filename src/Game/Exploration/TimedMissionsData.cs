using Game.World.Records;

namespace Game.Exploration;

/// <summary>All missions that a player has under way, in the order in which they started.</summary>
public sealed class TimedMissionsData : ISavedRecord<TimedMissionsData>
{
    public List<TimedMission> ActiveMissions { get; set; } = [];

    public TimedMissionsData Copy() => new() { ActiveMissions = ActiveMissions.CopyAll() };
}
