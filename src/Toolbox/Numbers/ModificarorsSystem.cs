using Foundation.Numbers;

namespace Toolbox.Numbers;

/// <summary>Something whose numbers tagged modifiers may change.</summary>
public interface IAdvencedTaggedFloatFieldsSource
{
    IEnumerable<TaggedAdvencedFloat> GetAdvencedFields();
}

/// <summary>Applies modifiers to every number that has all their tags. Sources may come and go: they are asked anew each time.</summary>
public sealed class ModificarorsSystem(params IReadOnlyList<IAdvencedTaggedFloatFieldsSource> sources)
{
    private readonly List<TagsFloatModificatorWithGuidAssets> _allModificators = [];

    public IReadOnlyList<TagsFloatModificatorWithGuidAssets> AllModificators => _allModificators;

    public void AddModificators(IEnumerable<TagsFloatModificatorWithGuidAssets>? modificators)
    {
        foreach (var modificator in modificators ?? [])
            AddModificator(modificator);
    }

    public void RemoveModificators(IEnumerable<TagsFloatModificatorWithGuidAssets>? modificators)
    {
        foreach (var modificator in modificators ?? [])
            RemoveModificator(modificator);
    }

    public void RemoveAllModificators() => RemoveModificators([.. _allModificators]);

    public void AddModificator(TagsFloatModificatorWithGuidAssets modificator)
    {
        if (_allModificators.Contains(modificator))
            return;

        Apply(modificator);
        _allModificators.Add(modificator);
    }

    public void RemoveModificator(TagsFloatModificatorWithGuidAssets modificator)
    {
        if (!_allModificators.Remove(modificator))
            return;

        foreach (var number in Matching(modificator))
            number.RemoveModificator(modificator, autoRecalculate: true);
    }

    /// <summary>Lets the modifiers reach numbers that have appeared since.</summary>
    public void UpdateAdvencedFields() => _allModificators.ForEach(Apply);

    /// <summary>The numbers of all sources, each once.</summary>
    public List<TaggedAdvencedFloat> GetAllAdvencedFields() => [.. sources.SelectMany(source => source.GetAdvencedFields()).Distinct()];

    private void Apply(TagsFloatModificatorWithGuidAssets modificator)
    {
        foreach (var number in Matching(modificator))
            number.AddModificator(modificator, autoRecalculate: true);
    }

    // A modifier without tags matches nothing here.
    private IEnumerable<TaggedAdvencedFloat> Matching(TagsFloatModificatorWithGuidAssets modificator) =>
        GetAllAdvencedFields().Where(number => modificator.Tags != null && number.Tags.ContainsAll(modificator.Tags));
}
