using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets.Texts;

/// <summary>What a text is drawn with. Marks inside the text keep their own colours, but fade with it.</summary>
/// <param name="OutlineWidth">How far the outline reaches beyond the letters; 0 is none.</param>
/// <param name="Shader">A colour run over the whole text, which takes the place of the plain colour.</param>
public readonly record struct TextInk(Colour Colour, Colour Outline = default, float OutlineWidth = 0, SKShader? Shader = null);
