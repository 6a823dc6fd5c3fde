namespace Game.Progress.Leaders;

/// <summary>Who can have a skill.</summary>
public enum SkillOwner
{
    Country,
    Leader,
}
