using Game.World.Records;

namespace Game.Influence;

/// <summary>Spreads the faiths.</summary>
public interface IWorldReligionsManager : IWorldSphereOfInfluenceManager;
