namespace Foundation.Numbers;

/// <summary>Something whose numbers tagged modifiers may change.</summary>
public interface IAdvencedTaggedFloatFieldsSource
{
    IEnumerable<TaggedAdvencedFloat> GetAdvencedFields();
}
