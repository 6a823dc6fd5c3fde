using Foundation.Numbers;

namespace Game.Progress.Leaders;

/// <summary>Modifiers with a name: a bonus card of a leader, a skill.</summary>
public interface IModificatorsInfo
{
    string Key { get; }
    string Name { get; }
    IReadOnlyList<TagsFloatModificator> Modificators { get; }
    string Description { get; }
}
