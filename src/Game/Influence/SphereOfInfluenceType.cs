namespace Game.Influence;

/// <summary>The kinds of influence.</summary>
public enum SphereOfInfluenceType
{
    None = 0,
    Religion = 1,
    Culture = 2,
    Business = 3,
}
