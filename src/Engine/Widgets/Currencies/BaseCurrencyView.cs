using Engine.Widgets.Views;
using Foundation.Currencies;

namespace Engine.Widgets.Currencies;

/// <summary>Shows something of one currency.</summary>
public abstract class BaseCurrencyView : DataView<Currency>
{
    public override void Init(Currency data)
    {
        base.Init(data);
        UpdateView();
    }
}
