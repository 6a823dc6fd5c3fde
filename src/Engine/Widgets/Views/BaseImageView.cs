using Foundation.Values;

namespace Engine.Widgets.Views;

/// <summary>A view that shows one picture.</summary>
public abstract class BaseImageView : BaseUIView
{
    public Picture? Sprite { get; private set; }

    public virtual void Init(Picture? sprite) => Sprite = sprite;

    public abstract void SetColor(Colour colour);
}
