using System.Numerics;
using Foundation.Values;

namespace Engine.Widgets;

/// <summary>One line of a chart: its points from left to right, in the units of what is measured.</summary>
public sealed record ChartLine(IReadOnlyList<Vector2> Points, Colour Colour, string Name = "");
