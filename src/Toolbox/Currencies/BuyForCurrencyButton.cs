using System.Globalization;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;

namespace Toolbox.Currencies;

/// <summary>Sells something at a fixed price in one currency.</summary>
public sealed partial class BuyForCurrencyButton : Component
{
    [Service] private ICurrencyManager _currencyManager;

    /// <summary>The price is paid: hand over what was bought.</summary>
    public event Action? OnBuying;

    public required CurrencyCountData Price { get; init; }
    public required Button Button { get; init; }
    public Image? CurrencyIconImage { get; init; }
    public Label? PriceText { get; init; }

    private Currency? Currency => _currencyManager.GetCurrency(Price.Currency);

    /// <summary>Shows the price, and whether the player can pay it now.</summary>
    public void Init()
    {
        CurrencyIconImage?.Picture = Currency?.Icon;
        PriceText?.Text = Price.Value.ToString(CultureInfo.InvariantCulture);
        Button.Interactable = Currency?.IsReadyToBuy(Price.Value) == true;
    }

    public void Buy() => Currency?.Buy(Price.Value, OnBuying);

    protected override void WhenCreated() => Button.OnClick += Buy;
    protected override void WhenDestroyed() => Button.OnClick -= Buy;
}
