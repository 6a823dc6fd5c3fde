using Game.Influence;

namespace Game.World.Effects;

/// <summary>Gives players what their influence brings them, and takes it back when it is gone.</summary>
public interface IWorldBenefitsManager
{
    /// <summary>Replaces everything that the owner has from this source.</summary>
    void AddBenefitsToOwner(string owner, SourceBenefitsContainerData sourceBenefits);
}
