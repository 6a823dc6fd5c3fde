namespace Game.Texts;

/// <summary>The texts of quests.</summary>
public interface IQuestLocalization
{
    string? GetQuestName(string questKey);
}
