using Engine.Widgets.Views;
using Foundation.Currencies;

namespace Engine.Widgets.Currencies;

/// <summary>Gives one currency to all of its views below.</summary>
public sealed class CurrencyViewsController : ViewsAdapter<Currency>
{
    private ICurrencyManager _currencyManager = null!;

    public required CurrencyTag CurrencyTag { get; init; }

    public void Construct(ICurrencyManager currencyManager) => _currencyManager = currencyManager;

    protected override void WhenCreated()
    {
        if (_currencyManager.GetCurrency(CurrencyTag) is { } currency)
            Init(currency);
    }
}
