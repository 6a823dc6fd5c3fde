using Foundation.Values;

namespace Game.Progress.Leaders;

/// <summary>A skill of a country or a leader, as it is shown.</summary>
public interface ISkillData
{
    string Key { get; }
    SkillType SkillType { get; }
    Picture? Icon { get; }
    string Description { get; }
    string Name { get; }

    /// <summary>The number in the skill's text.</summary>
    float Value { get; }
}
