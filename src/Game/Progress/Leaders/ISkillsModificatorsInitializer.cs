namespace Game.Progress.Leaders;

/// <summary>Brings the skills of all countries to bear.</summary>
public interface ISkillsModificatorsInitializer
{
    Task Init();
}
