using System.Numerics;
using SkiaSharp;

namespace Engine.Input.Cursors;

/// <summary>The wish for a cursor.</summary>
public sealed record CursorData(object Sender, int Priority, SKImage? Texture, Vector2? HotSpot);
