using Foundation.Texts;
using Foundation.Values;

namespace Engine.Widgets.Views;

/// <summary>A view that is told what to show. Data may arrive before the view has ever been seen.</summary>
public interface IDataView<in T> : IUIView
{
    void Init(T data);
}

/// <summary>A view of one record: keeps it for <see cref="BaseUIView.UpdateView"/>.</summary>
public abstract class DataView<T> : BaseUIView, IDataView<T>
    where T : class
{
    /// <summary>Null until the view is given something to show.</summary>
    public T? Data { get; private set; }

    public virtual void Init(T data) => Data = data;
}

/// <summary>A view that writes one fact of its record into a label.</summary>
public abstract class DataTextView<T> : DataView<T>, ITranslated
    where T : class
{
    public required Label Text { get; set; }

    public override void UpdateView() => Text.Text = Data != null ? TextOf(Data) ?? "" : "";

    public void Translate(ITermTables terms)
    {
        if (Data != null)
            UpdateView();
    }

    protected abstract string? TextOf(T data);
}

/// <summary>A view that shows one picture of its record.</summary>
public abstract class DataImageView<T> : DataView<T>
    where T : class
{
    public required Image Image { get; set; }

    public override void UpdateView() => Image.Picture = Data != null ? PictureOf(Data) : null;

    protected abstract Picture? PictureOf(T data);
}
