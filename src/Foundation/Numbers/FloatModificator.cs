using System.Globalization;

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

/// <inheritdoc cref="IFloatModificator"/>
public class FloatModificator : IFloatModificator
{
    public FloatModificator() { }

    public FloatModificator(FloatModificatorOperation type, float value, int order)
    {
        Type = type;
        Value = value;
        Order = order;
    }

    public FloatModificatorOperation Type { get; set; }
    public float Value { get; set; }
    public int Order { get; set; }

    public static int OrderComparison(FloatModificator a, FloatModificator b) => a.Order.CompareTo(b.Order);
    public static int InverseOrderComparison(FloatModificator a, FloatModificator b) => OrderComparison(b, a);

    /// <summary>Applies modifiers that add up: each one sees the number as it was before all of them.</summary>
    public static float ApplyModificators(float currentValue, params ReadOnlySpan<FloatModificator> modificators)
    {
        var sum = new ModificatorsSum();
        foreach (var modificator in modificators)
            sum.Add(modificator);

        return sum.ApplyTo(currentValue);
    }

    public IFloatModificator Clone() => new FloatModificator(Type, Value, Order);

    public void SetValue(float value) => Value = value;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"Order {Order} {Type} {Value}");
}

/// <summary>What a modifier does to the number it changes.</summary>
public enum FloatModificatorOperation
{
    Add = 0,

    /// <summary>Adds a share of the number: 0.1 means 10 % more.</summary>
    Multiply = 1,
}

/// <summary>Modifiers that add up: two doublings make three times, not four.</summary>
internal struct ModificatorsSum
{
    private float _multiply;
    private float _add;

    public void Add(FloatModificator modificator)
    {
        if (modificator.Type == FloatModificatorOperation.Multiply)
            _multiply += modificator.Value;
        else if (modificator.Type == FloatModificatorOperation.Add)
            _add += modificator.Value;
    }

    public readonly float ApplyTo(float value) => value * _multiply + value + _add;
}
