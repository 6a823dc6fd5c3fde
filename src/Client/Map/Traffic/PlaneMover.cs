using System.Numerics;
using Foundation.Values;

namespace Client.Map.Traffic;

/// <summary>Small planes from capital to capital.</summary>
public sealed class PlaneMover : BaseMover
{
    /// <summary>Length of a flight in units of the map, at least and at most.</summary>
    private const float MinDistance = 25;
    private const float MaxDistance = 125;

    /// <summary>Attempts to find two capitals at a good distance. Two of three pairs fit.</summary>
    private const int Tries = 20;

    protected override BaseMovable Create() => new Plane();

    protected override Route? FindRoute()
    {
        var countries = WorldMap.World.Countries;
        for (var i = 0; i < Tries; i++)
        {
            var start = countries[Random.Int(0, countries.Count)].CapitalPosition;
            var target = countries[Random.Int(0, countries.Count)].CapitalPosition;
            if (Vector2.Distance(start, target) is >= MinDistance and <= MaxDistance and var distance)
                return new Route(start, target, distance / 5);
        }

        return null;
    }

    private sealed class Plane : BaseMovable
    {
        public Plane() => (Picture, Length, LengthOnScreen, Rim) = (new Picture("signs/plane"), 0.9f, (16, 25), 0.05f);

        // The picture is drawn with its front at the top, and 0 degrees is to the right.
        protected override void LookAlong(Vector2 way) => LocalRotation = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) - 90;
    }
}
