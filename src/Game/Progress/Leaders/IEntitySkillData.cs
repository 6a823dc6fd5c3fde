namespace Game.Progress.Leaders;

/// <summary>Which skill a country or leader has.</summary>
public interface IEntitySkillData
{
    string OwnerKey { get; }
    string SkillKey { get; }
}
