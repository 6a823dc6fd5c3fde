namespace Game.Texts;

/// <summary>The texts of influence.</summary>
public interface ISphereInfluenceLocalization
{
    string? GetSphereOfInfluenceName(string sphereName);

    string? GetSphereOfInfluenceBuildingName(string term);
}
