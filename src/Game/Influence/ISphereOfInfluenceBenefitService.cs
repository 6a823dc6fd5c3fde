namespace Game.Influence;

/// <summary>What followers in the world bring to the player.</summary>
public interface ISphereOfInfluenceBenefitService
{
    void Init();
}
