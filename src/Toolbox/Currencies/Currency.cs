using Foundation.Storage;
using Foundation.Values;

namespace Toolbox.Currencies;

/// <summary>A currency whose balance stays on the player's device from game to game.</summary>
public sealed class Currency(IPreferences preferences, string saveKey)
{
    private int _counterStart;

    public event EventHandler<int>? OnCurrencyUpdated;
    public event EventHandler<int>? OnCurrencyAdded;
    public event EventHandler? OnResetedCounterGetedCurrency;

    public required CurrencyTag Tag { get; init; }
    public string Key { get; init; } = "";
    public string Name { get; init; } = "";
    public Picture? Icon { get; init; }

    public void Init() => ResetCounterGetedCurrency();

    public int GetCurrency() => preferences.GetInt(saveKey);

    public void SetCurrency(int coins)
    {
        preferences.SetInt(saveKey, coins);
        OnCurrencyUpdated?.Invoke(this, coins);
    }

    public void AddCurrency(int amount = 1)
    {
        SetCurrency(GetCurrency() + amount);
        OnCurrencyAdded?.Invoke(this, amount);
    }

    public bool IsReadyToBuy(int price) => GetCurrency() >= price;

    /// <summary>Pays and then hands over what was bought, or does nothing where the balance is too small.</summary>
    public void Buy(int price, Action? onSuccess = null)
    {
        if (!IsReadyToBuy(price))
            return;

        SetCurrency(GetCurrency() - price);
        onSuccess?.Invoke();
    }

    /// <summary>From here on <see cref="GetCountGetedCurrency"/> counts anew.</summary>
    public void ResetCounterGetedCurrency()
    {
        _counterStart = GetCurrency();
        OnResetedCounterGetedCurrency?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>What the player has gained since the counter was reset.</summary>
    public int GetCountGetedCurrency() => GetCurrency() - _counterStart;
}

/// <summary>The currencies of the kit; their numbers stand in data.</summary>
public enum CurrencyTag
{
    SpectralCoins = 0,
    NFT = 1,
}

/// <summary>An amount in one currency, such as a price.</summary>
public sealed record CurrencyCountData(CurrencyTag Currency, int Value);

/// <summary>A price in one currency that may be a fraction, before it is rounded for a button.</summary>
public sealed record CurrencyPriceData(CurrencyTag CurrencyTag, float Price);
