namespace ContentBuilder.Records;

/// <summary>The authored part of a level.</summary>
/// <param name="Text">A description such as "a team with a cook". Empty where the numbers say enough.</param>
public readonly record struct Step(double Price, double Value, string Text = "", params object[] Effects);
