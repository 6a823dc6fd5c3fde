using System.Numerics;
using Client.Views;
using Engine.Widgets;
using Foundation.Values;
using Game.Exploration;

namespace Client.Map.Travellers;

/// <summary>Researchers under way, and the line that they follow.</summary>
public sealed class Traveller
{
    private const float LineWidth = 2.5f;
    private const float Dash = 9;

    /// <summary>Units of the map, and the least share of its size: from afar it is smaller, or it would cover whole countries.</summary>
    private const float SizeOnMap = 2.2f;
    private const float LeastSize = 0.6f;

    private const float PlateSize = 34;

    /// <summary>Units of the screen from home in which a sign appears, since all travellers start there, and between two signs.</summary>
    private const float WayToAppear = 45;
    private const float WayBetween = 44;

    /// <summary>Units of the screen. Shorter movements aren't drawn.</summary>
    private const float SmallestStep = 0.2f;

    private static readonly BoxStyle Plate = BoxStyles.Mark with { Radius = 999, Edge = Theme.Gold, EdgeWidth = 2 };

    private readonly MissionProgress _progress;
    private float _smallestStep;
    private float _unitsPerPoint;

    public Traveller(TimedMission mission, Vector2 home, Vector2 target, Picture? icon)
    {
        (Mission, _progress) = (mission, new MissionProgress(mission));
        Way = new MapLine
        {
            Start = home,
            End = target,
            Elevation = 0.05f,
            DrawingSeconds = 0.8f,
            StartColour = Theme.RouteAtHome,
            EndColour = Theme.Route,
        };
        Way.LocalPosition = Way.LocalPosition with { Z = MapDepth.BelowNames };
        Figure = new MapMark
        {
            Place = home,
            AtDepth = MapDepth.Travellers,
            TakesRoom = false,
            Content = new Box
            {
                Style = Plate,
                Width = PlateSize,
                Height = PlateSize,
                Anchors = Anchors.Centre,
                Alpha = 0,
                Children = [new Image { Picture = icon, Width = 21, Height = 21, Tint = Theme.Gold, Anchors = Anchors.Centre }],
            },
        };
        Move(0);
    }

    public TimedMission Mission { get; }

    public MapLine Way { get; }

    public MapMark Figure { get; }

    public bool HasLeftHome => !IsWithin(WayToAppear, Way.Start);

    public void Move(float seconds)
    {
        _progress.Move(seconds);
        var place = Way.PlaceAt(WayAt(_progress.Share));

        // Smaller steps can't be seen, and each one draws the map below it again.
        if (Vector2.Distance(place, Figure.Place) >= _smallestStep)
            Figure.Place = place;
    }

    /// <summary>Keeps the width of the line at every zoom.</summary>
    /// <param name="unitsPerPoint">Units of the map for each unit of the screen.</param>
    public void Fit(float unitsPerPoint)
    {
        (Way.StartWidth, Way.EndWidth) = (LineWidth * unitsPerPoint, LineWidth * unitsPerPoint);
        Way.Dash = Dash * unitsPerPoint;
        Figure.Content!.LocalScale = new Vector2(Math.Clamp(SizeOnMap / unitsPerPoint / PlateSize, LeastSize, 1));
        (_unitsPerPoint, _smallestStep) = (unitsPerPoint, SmallestStep * unitsPerPoint);
    }

    public bool Touches(Traveller other) => other.Figure.Content!.Alpha > 0 && IsWithin(WayBetween, other.Figure.Place);

    public void Leave()
    {
        Way.Destroy();
        Figure.Destroy();
    }

    private bool IsWithin(float points, Vector2 place) => Vector2.Distance(Figure.Place, place) < points * _unitsPerPoint;

    /// <summary>There in one half of the time, and back in the other, with soft starts and ends.</summary>
    private static float WayAt(float share) => (1 - MathF.Cos(share * MathF.Tau)) / 2;
}
