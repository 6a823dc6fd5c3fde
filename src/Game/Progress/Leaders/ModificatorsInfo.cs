using Foundation.Numbers;

namespace Game.Progress.Leaders;

/// <inheritdoc cref="IModificatorsInfo"/>
public class ModificatorsInfo : IModificatorsInfo
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public List<TagsFloatModificator> Modificators { get; set; } = [];
    public string Description { get; set; } = "";

    IReadOnlyList<TagsFloatModificator> IModificatorsInfo.Modificators => Modificators;
}
