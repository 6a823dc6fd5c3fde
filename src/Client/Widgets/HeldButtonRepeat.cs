namespace Client.Widgets;

/// <summary>
/// How often something happens again while a button is held down: ever faster, and not at all before a click would be over.
/// </summary>
/// <param name="secondsOfClick">A shorter press is a click.</param>
/// <param name="fasterEachSecond">A factor.</param>
/// <param name="mostPerSecond">From here on it grows no faster.</param>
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
