namespace Game.Progress.Leaders;

/// <summary>What a skill is good for.</summary>
public enum SkillType
{
    None = 0,
    Military = 1,
    Influence = 2,
    Production = 3,
}
