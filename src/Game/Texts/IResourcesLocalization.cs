namespace Game.Texts;

/// <summary>The texts of strategic resources.</summary>
public interface IResourcesLocalization
{
    string? GetResourceNameLocalization(string resourceKey);
}
