using System.Numerics;

namespace Foundation.Randoms;

/// <summary>Where every chance in the game comes from. Worker threads may draw too.</summary>
public interface IRandomSource
{
    /// <summary>Setting it starts the draws anew: the same seed gives the same game.</summary>
    int Seed { get; set; }

    /// <summary>A whole number from <paramref name="min"/> up to the one before <paramref name="end"/>, and min where nothing lies between.</summary>
    int Int(int min, int end);

    /// <summary>A whole number between the two, both included.</summary>
    int IntInclusive(int min, int max);

    /// <summary>A number between the two, both included.</summary>
    float Float(float min, float max);

    /// <summary>A number from 0 up to, but never quite, 1.</summary>
    double Double();

    /// <summary>A point in a circle around (0, 0), every spot as likely as any other.</summary>
    Vector2 PointInCircle(float radius = 1);
}
