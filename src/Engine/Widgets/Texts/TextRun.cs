using Foundation.Values;

namespace Engine.Widgets.Texts;

/// <summary>A stretch of text that looks the same all along.</summary>
internal readonly record struct TextRun(string Text, FontWeight Weight, bool Slanted, float Size, Colour? Colour);
