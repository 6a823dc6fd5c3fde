namespace Foundation.Numbers;

/// <summary>A plain number whose tags come from wherever its kind keeps them.</summary>
public abstract class BaseTaggetFloatField : ITaggetFloatField
{
    public float Value { get; set; }

    IReadOnlyList<string>? ITaggetFloatField.Tags => TagKeys;

    protected abstract IReadOnlyList<string>? TagKeys { get; }
}
