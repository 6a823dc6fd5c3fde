using System.Globalization;

namespace Foundation.Numbers;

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
