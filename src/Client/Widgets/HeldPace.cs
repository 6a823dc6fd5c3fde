namespace Client.Widgets;

/// <summary>How often something happens again while a button is held down: ever faster, and not at all before a click would be over.</summary>
/// <param name="SecondsOfClick">Whoever lets go before only meant to click.</param>
/// <param name="FasterEachSecond">A factor.</param>
/// <param name="MostPerSecond">From here on it grows no faster.</param>
public sealed record HeldPace(float SecondsOfClick, float StepsInFirstSecond, float FasterEachSecond, float MostPerSecond = float.PositiveInfinity)
{
    private float _heldFor;
    private float _steps;

    public void Begin() => (_heldFor, _steps) = (0, 0);

    /// <returns>How often it happens in this frame.</returns>
    public int Advance(float seconds)
    {
        _heldFor += seconds;
        if (_heldFor < SecondsOfClick)
            return 0;

        _steps += seconds * MathF.Min(StepsInFirstSecond * MathF.Pow(FasterEachSecond, _heldFor - SecondsOfClick), MostPerSecond);
        var whole = (int)_steps;
        _steps -= whole;
        return whole;
    }
}
