namespace ContentBuilder.Records;

/// <summary>The authored part of a level.</summary>
public readonly record struct Step(double Price, double Value, string Text, params object[] Effects);
