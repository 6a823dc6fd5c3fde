namespace Foundation.Numbers;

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
