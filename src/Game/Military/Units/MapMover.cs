using System.Numerics;
using Foundation.Services;
using Geography;

namespace Game.Military.Units;

/// <summary>Where something on the map can travel.</summary>
public enum MapTerrain
{
    Any,
    Ground,
    Water,
}

/// <summary>Moves one thing over the map, step by step. It is ticked with game time, so it stands still in a pause.</summary>
public sealed class MapMover(WorldMap map)
{
    /// <summary>Units of the map, as long as a ship's step, so that everything travels equally fast.</summary>
    private const float StepLength = 2.5f;

    /// <summary>Units of the map between two checks for water on a way over land.</summary>
    private const float Watch = 0.2f;

    private IReadOnlyList<Vector2> _route = [];
    private Vector2 _position;
    private float _secondsPerStep;
    private float _passed;
    private int _reached;

    public event Action? OnMoveStarted;

    /// <summary>One more step of the way is done, and others follow.</summary>
    public event Action? OnStep;

    /// <summary>It has arrived. Not raised when it is stopped on the way.</summary>
    public event Action? OnMoveEnded;

    /// <summary>Setting it also ends the journey.</summary>
    public Vector2 Position
    {
        get => _position;
        set
        {
            Stop();
            _position = value;
        }
    }

    public bool IsMoving => _route.Count > 0;

    public MapTerrain Terrain { get; set; }

    /// <returns>Equal steps from here to the target, both included; null without a way.</returns>
    public List<Vector2>? FindRoute(Vector2 target)
    {
        if (Terrain == MapTerrain.Water)
            return map.FindSeaRoute(OffShore(), target);

        return Terrain == MapTerrain.Any || IsDry(target) ? Line(target, StepLength) : null;
    }

    /// <param name="route">At least one step, from where it starts to where it ends.</param>
    public void Move(IReadOnlyList<Vector2> route, float secondsPerStep)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(route.Count, 2);
        (_route, _secondsPerStep, _passed, _reached) = (route, secondsPerStep, 0, 0);
        _position = route[0];
        OnMoveStarted.Tell();
    }

    /// <returns>From where it is to where it ends; empty when it rests.</returns>
    public IReadOnlyList<Vector2> GetRestOfRoute() => IsMoving ? [_position, .. _route.Skip(_reached + 1)] : [];

    public void Stop() => _route = [];

    /// <param name="seconds">Of game time.</param>
    public void Tick(float seconds)
    {
        _passed += seconds;
        // At high speed a frame may be longer than a step. Listeners may stop it, or send it elsewhere.
        while (IsMoving && _passed >= _secondsPerStep)
        {
            _passed -= _secondsPerStep;
            _position = _route[++_reached];
            if (_reached < _route.Count - 1)
            {
                OnStep.Tell();
                continue;
            }

            Stop();
            OnMoveEnded.Tell();
        }

        if (IsMoving)
            _position = Vector2.Lerp(_route[_reached], _route[_reached + 1], _passed / _secondsPerStep);
    }

    /// <summary>The nearest open water. Between two steps of its way a ship may cut a cape, so it can be stopped on land.</summary>
    private Vector2 OffShore()
    {
        const int directions = 16;
        for (var far = 0f; far <= StepLength; far += Watch)
            for (var i = 0; i < directions; i++)
                if (_position + far * new Vector2(MathF.Cos(i * MathF.Tau / directions), MathF.Sin(i * MathF.Tau / directions)) is var place
                    && map.IsSea(place))
                    return place;

        return _position;
    }

    private bool IsDry(Vector2 target) => Line(target, Watch).TrueForAll(point => !map.IsWater(point));

    private List<Vector2> Line(Vector2 target, float stepLength)
    {
        var steps = Math.Max(1, (int)MathF.Round(Vector2.Distance(_position, target) / stepLength));
        return [.. Enumerable.Range(0, steps + 1).Select(step => Vector2.Lerp(_position, target, step / (float)steps))];
    }
}
