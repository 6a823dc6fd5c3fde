namespace Foundation.Numbers;

/// <summary>What a modifier does to the number it changes.</summary>
public enum FloatModificatorOperation
{
    Add = 0,

    /// <summary>Adds a share of the number: 0.1 means 10 % more.</summary>
    Multiply = 1,
}
