using Game.Influence;
using Newtonsoft.Json;

namespace Game.World.Records;

/// <summary>What the player has done for influence.</summary>
public sealed class PlayerSpheresOfInfluencesStatisticsData : ISavedRecord<PlayerSpheresOfInfluencesStatisticsData>
{
    public List<PlayerSphereOfInfluenceStatisticsData> AllInfluencesStatistics { get; set; } = [];

    [JsonIgnore]
    public PlayerSphereOfInfluenceStatisticsData? ReligionStatistics => GetInfluenceStatistics(SphereOfInfluenceType.Religion);

    public PlayerSphereOfInfluenceStatisticsData? GetInfluenceStatistics(SphereOfInfluenceType type) =>
        AllInfluencesStatistics.Find(statistics => statistics.SphereOfInfluenceType == type);

    public PlayerSpheresOfInfluencesStatisticsData Copy() => new() { AllInfluencesStatistics = AllInfluencesStatistics.CopyAll() };
}
