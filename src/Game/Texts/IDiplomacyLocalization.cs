namespace Game.Texts;

/// <summary>What players say to each other.</summary>
public interface IDiplomacyLocalization
{
    string? GetDiplomacyText(string key);
}
