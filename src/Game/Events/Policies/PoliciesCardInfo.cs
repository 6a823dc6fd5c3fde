using Foundation.Numbers;
using Foundation.Values;
using Newtonsoft.Json;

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

/// <inheritdoc cref="IPoliciesCardInfo"/>
public sealed class PoliciesCardInfo : IPoliciesCardInfo
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    [JsonIgnore]
    public Picture? SelectedIcon { get; set; }

    [JsonIgnore]
    public Picture? BonusIcon { get; set; }

    public List<TagsFloatModificator> Modificators { get; set; } = [];
    public string Description { get; set; } = "";

    IReadOnlyList<TagsFloatModificator> IPoliciesCardInfo.Modificators => Modificators;
}
