using Game.Influence;

namespace Game.World.Records;

/// <summary>A player's sphere of influence.</summary>
public class PlayerSphereOfInfluenceData : SphereOfInfluenceData;
