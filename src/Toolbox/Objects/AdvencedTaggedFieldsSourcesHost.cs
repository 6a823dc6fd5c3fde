using Engine.Objects;
using Foundation.Numbers;
using Toolbox.Numbers;

namespace Toolbox.Objects;

/// <summary>Offers the numbers of all components on its object and below it to tagged modifiers.</summary>
public sealed class AdvencedTaggedFieldsSourcesHost : Component, IAdvencedTaggedFloatFieldsSource
{
    public IEnumerable<TaggedAdvencedFloat> GetAdvencedFields() =>
        Owner.AllBelow<IAdvencedTaggedFloatFieldsSource>(hidden: true)
            .Where(source => source != this)
            .SelectMany(source => source.GetAdvencedFields());
}
