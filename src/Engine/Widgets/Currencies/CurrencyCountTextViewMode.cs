namespace Engine.Widgets.Currencies;

/// <summary>Which number of a currency a text shows.</summary>
public enum CurrencyCountTextViewMode
{
    ShowCurrenCurrency = 0,

    /// <summary>What the player has gained since the counter was reset.</summary>
    ShowAddedCurrency = 1,
}
