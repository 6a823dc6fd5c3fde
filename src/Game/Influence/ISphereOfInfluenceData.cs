namespace Game.Influence;

/// <summary>Somebody's followers.</summary>
public interface ISphereOfInfluenceData
{
    string Key { get; }
    string Name { get; }

    /// <summary>The player whom they follow.</summary>
    string OwnerKey { get; }

    int CountFollowers { get; }
}
