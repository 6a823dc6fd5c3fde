using Foundation.Texts;

namespace Engine.Widgets.Views;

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
