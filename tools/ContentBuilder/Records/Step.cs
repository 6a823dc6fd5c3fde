namespace ContentBuilder.Records;

/// <summary>The authored part of a level.</summary>
/// <param name="Text">What it looks like: a team with a cook. Empty where the figures of its row say all.</param>
public readonly record struct Step(double Price, double Value, string Text = "", params object[] Effects);
