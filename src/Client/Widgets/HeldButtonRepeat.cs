namespace Client.Widgets;

/// <summary>How often a held button repeats its action: ever faster, beginning after the time of a click.</summary>
/// <param name="secondsOfClick">A shorter press is a click.</param>
/// <param name="fasterEachSecond">A factor.</param>
/// <param name="mostPerSecond">The highest speed.</param>
public sealed class HeldButtonRepeat(
    float secondsOfClick, float stepsInFirstSecond, float fasterEachSecond, float mostPerSecond = float.PositiveInfinity)
{
    private float _heldFor;
    private float _steps;

    public void Begin() => (_heldFor, _steps) = (0, 0);

    /// <returns>How often it happens in this frame.</returns>
    public int Advance(float seconds)
    {
        _heldFor += seconds;
        if (_heldFor < secondsOfClick)
            return 0;

        _steps += seconds * MathF.Min(stepsInFirstSecond * MathF.Pow(fasterEachSecond, _heldFor - secondsOfClick), mostPerSecond);
        var whole = (int)_steps;
        _steps -= whole;
        return whole;
    }
}
