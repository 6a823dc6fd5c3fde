using Foundation.Numbers;

namespace Game.World.Effects;

/// <inheritdoc cref="IModificatorsEffectData"/>
public class ModificatorsEffectData : EffectData, IModificatorsEffectData
{
    public bool IsLocal { get; set; }
    public List<TagsFloatModificator> Modificators { get; set; } = [];
    public bool MergeSameModificators { get; set; } = true;

    IReadOnlyList<TagsFloatModificator> IModificatorsEffectData.Modificators => Modificators;

    public override EffectData Copy()
    {
        var copy = (ModificatorsEffectData)base.Copy();
        copy.Modificators = [.. Modificators.Select(modificator => new TagsFloatModificator(modificator))];
        return copy;
    }
}
