namespace Game.Progress.SkillTree;

/// <summary>What the countries have learned.</summary>
public interface ISkillTreeService
{
    void Init();
}
