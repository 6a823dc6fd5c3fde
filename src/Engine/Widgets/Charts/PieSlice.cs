using Foundation.Values;

namespace Engine.Widgets;

/// <summary>One part of a whole. What the slices of a chart add up to is its full circle.</summary>
public readonly record struct PieSlice(string Key, float Value, Colour Colour);
