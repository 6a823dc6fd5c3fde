using System.Numerics;
using Engine.Objects;
using Foundation.Time;
using Foundation.Values;

namespace Engine.Widgets;

/// <summary>Draws where its object has been of late: smoke behind a missile, a wake behind a ship.</summary>
public sealed class SmokeTrail : Component
{
    private readonly Queue<(Vector2 Place, double Time)> _places = [];
    private readonly List<Vector2> _points = [];
    private Clock _clock = null!;
    private Polyline? _line;

    /// <summary>How long a place stays marked, in seconds of the game.</summary>
    public float Seconds { get; set; } = 1;

    public float Width { get; set; } = 1;

    /// <summary>Where the smoke is oldest.</summary>
    public Colour StartColour { get; set; } = Colour.White.WithOpacity(0);

    /// <summary>At the object itself.</summary>
    public Colour EndColour { get; set; } = Colour.White;

    public void Construct(Clock clock) => _clock = clock;

    /// <summary>Forgets where it has been: for objects that jump to a new start.</summary>
    public void Clear() => _places.Clear();

    protected override void WhenEnabled()
    {
        Clear();

        // Beside the object, not below it: smoke stays where it is.
        _line = Owner.Scene!.Add(new Polyline { Name = "Smoke", StartWidth = 0 });
    }

    protected override void EachFrameLate()
    {
        var place = new Vector2(Owner.Position.X, Owner.Position.Y);
        _places.Enqueue((place, _clock.Time));
        while (_places.TryPeek(out var oldest) && oldest.Time < _clock.Time - Seconds)
            _places.Dequeue();

        _points.Clear();
        foreach (var (passed, _) in _places)
        {
            if (_points.Count == 0 || _points[^1] != passed)
                _points.Add(passed);
        }

        _line!.LocalPosition = new Vector3(0, 0, Owner.Depth);
        (_line.EndWidth, _line.StartColour, _line.EndColour) = (Width, StartColour, EndColour);
        _line.SetPoints(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_points));
    }

    protected override void WhenDisabled()
    {
        _line?.Destroy();
        _line = null;
    }
}
