namespace Foundation.Numbers;

/// <summary>One thing that changes a price, an income or another number of the game.</summary>
public interface IFloatModificator
{
    FloatModificatorOperation Type { get; }
    float Value { get; }

    /// <summary>Modifiers of one order from 0 to 9 add up; all others work one after the other, before or after those.</summary>
    int Order { get; }

    /// <summary>A plain modifier with the same effect, without tags.</summary>
    IFloatModificator Clone();

    void SetValue(float value);
}
