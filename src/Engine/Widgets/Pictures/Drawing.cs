using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>A picture that can be drawn at any size.</summary>
public abstract class Drawing
{
    /// <summary>Its own width and height; only their relation matters for drawings that stay sharp.</summary>
    public abstract SKSize Size { get; }

    /// <summary>Whether the picture has only a shape, and takes whatever colour it is drawn in.</summary>
    public virtual bool IsSign => false;

    /// <param name="tint">White leaves a coloured picture as it is; its alpha fades any picture.</param>
    /// <param name="radius">Rounds the corners.</param>
    public abstract void Draw(SKCanvas canvas, SKRect place, Colour tint, float radius = 0);
}
