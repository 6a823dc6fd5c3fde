namespace Engine.Motion;

/// <summary>A point that a curve passes, with its slope on either side.</summary>
public readonly record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);
