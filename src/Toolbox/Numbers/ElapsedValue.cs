namespace Toolbox.Numbers;

/// <summary>A speed that grows evenly from half to full within a set time.</summary>
public sealed class ElapsedValue(float timeToReach)
{
    private float _startSpeed;
    private float _endSpeed;
    private float _elapsedTime;

    public ElapsedValue(float timeToReach, float speed) : this(timeToReach) => Init(speed);

    public void Init(float endSpeed)
    {
        _startSpeed = endSpeed / 2;
        _endSpeed = endSpeed;
    }

    /// <summary>The speed after another frame.</summary>
    public float GetCurrentValue(float frameTime)
    {
        if (_elapsedTime >= timeToReach)
            return _endSpeed;

        _elapsedTime += frameTime;
        return float.Lerp(_startSpeed, _endSpeed, Math.Clamp(_elapsedTime / timeToReach, 0, 1));
    }

    public void ClearElapsed() => _elapsedTime = 0;
}
