using Foundation.Numbers;
using Game.World.Effects;

namespace Toolbox.World;

/// <summary>Works out what an owner's modifiers do to one value that is shown.</summary>
/// <param name="targetModificatorsTags">The sets of tags that count.</param>
public sealed class ModificatorsAdapter(IWorldModificatorsManager store, params IReadOnlyList<IReadOnlyList<string>> targetModificatorsTags)
{
    private List<ITagsFloatModificator> _modificators = [];

    public TaggedAdvencedFloat ValueWithModificatorsResult { get; private set; } = new();
    public float BaseValue { get; private set; }
    public string OwnerKey { get; private set; } = "";

    public void Init(string ownerKey, float baseValue)
    {
        OwnerKey = ownerKey;
        BaseValue = baseValue;
        SetModificators();
        GetValueWithModificatorsResult();
    }

    public void SetModificators() => SetModificators([.. targetModificatorsTags.SelectMany(tags => store.GetModificators(OwnerKey, tags))]);

    public void SetModificators(List<ITagsFloatModificator> modificators) => _modificators = modificators;

    public TaggedAdvencedFloat GetValueWithModificatorsResult() =>
        ValueWithModificatorsResult = AdvancedFloatTool.GetValueWithModificators(BaseValue, _modificators, sameModificatorsApplied: true);

    public List<ITagsFloatModificator> GetModificators() => _modificators;

    public float GetModificatorsValue() => ValueWithModificatorsResult.Value - BaseValue;

    public float GetNormalizedModificatorsValue() => BaseValue == 0 ? 0 : GetModificatorsValue() / BaseValue;

    /// <summary>Percent. Where there is nothing yet to change, what the modifiers promise.</summary>
    public float GetParcentModificatorsValue()
    {
        var share = GetNormalizedModificatorsValue();
        return 100 * (share != 0 ? share : _modificators.Sum(modificator => modificator.Value));
    }
}
