using Foundation.Values;
using Game.Influence;

namespace Game.World.Records;

/// <inheritdoc cref="ISphereOfInfluenceBuildingData"/>
public sealed class PlayerSphereOfInfluenceBuildingData : ISphereOfInfluenceBuildingData, ISavedRecord<PlayerSphereOfInfluenceBuildingData>
{
    public Vector2Simplified Position { get; set; }

    public PlayerSphereOfInfluenceBuildingData Copy() => (PlayerSphereOfInfluenceBuildingData)MemberwiseClone();
}
