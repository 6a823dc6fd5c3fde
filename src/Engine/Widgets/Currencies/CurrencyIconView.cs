namespace Engine.Widgets.Currencies;

/// <summary>The picture of a currency.</summary>
public sealed class CurrencyIconView : BaseCurrencyView
{
    public required Image Image { get; init; }

    public override void UpdateView() => Image.Picture = Data?.Icon;
}
