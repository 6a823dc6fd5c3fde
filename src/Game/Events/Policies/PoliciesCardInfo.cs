using Foundation.Numbers;
using Foundation.Values;
using Newtonsoft.Json;

namespace Game.Events.Policies;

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
