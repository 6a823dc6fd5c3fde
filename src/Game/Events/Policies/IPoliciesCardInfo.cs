using Foundation.Numbers;
using Foundation.Values;

namespace Game.Events.Policies;

/// <summary>A policy that the player can choose for a while.</summary>
public interface IPoliciesCardInfo
{
    string Key { get; }
    string Name { get; }
    Picture? Icon { get; }
    Picture? SelectedIcon { get; }
    Picture? BonusIcon { get; }
    IReadOnlyList<TagsFloatModificator> Modificators { get; }
    string Description { get; }
}
