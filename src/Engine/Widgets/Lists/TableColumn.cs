using Engine.Widgets.Texts;

namespace Engine.Widgets;

/// <summary>One column of a table: how wide it is and what stands above it.</summary>
/// <param name="Title">The name of a text, or the text itself.</param>
/// <param name="Width">In units; 0 takes a share of what the others leave.</param>
/// <param name="Share">How large that share is.</param>
public sealed record TableColumn(string Title, float Width = 0, float Share = 1, TextAlign Align = TextAlign.Start);
