using Game.Influence;

namespace Game.World.Records;

/// <summary>What the player has done for one kind of influence.</summary>
public sealed class PlayerSphereOfInfluenceStatisticsData : ISavedRecord<PlayerSphereOfInfluenceStatisticsData>
{
    public SphereOfInfluenceType SphereOfInfluenceType { get; set; }
    public int CountSuccessfulRevolts { get; set; }
    public int CountFailedRevolts { get; set; }
    public double TotalCountInfluenceInvestedMoney { get; set; }
    public int TotalBuiltChurches { get; set; }

    public PlayerSphereOfInfluenceStatisticsData Copy() => (PlayerSphereOfInfluenceStatisticsData)MemberwiseClone();
}
