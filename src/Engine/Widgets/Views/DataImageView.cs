using Foundation.Values;

namespace Engine.Widgets.Views;

/// <summary>A view that shows one picture of its record.</summary>
public abstract class DataImageView<T> : DataView<T>
    where T : class
{
    public required Image Image { get; set; }

    public override void UpdateView() => Image.Picture = Data != null ? PictureOf(Data) : null;

    protected abstract Picture? PictureOf(T data);
}
