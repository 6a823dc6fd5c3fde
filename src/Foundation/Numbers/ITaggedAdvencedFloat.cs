namespace Foundation.Numbers;

/// <summary>A modified number that says by its tags what it stands for.</summary>
public interface ITaggedAdvencedFloat : IAdvancedFloat
{
    List<string> Tags { get; }
}
