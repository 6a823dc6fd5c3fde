using Foundation.Services;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Saving;

namespace Game.Rewards.Books;

/// <summary>The amount of a currency that the player keeps from game to game. Every change is saved at once.</summary>
public abstract partial class CurrencyController : IInitializable
{
    [Service] private IGlobalSaveService _saves;
    private CurrencySaveData _record = null!;

    /// <summary>Tells the new count.</summary>
    public event Action<int>? OnUpdateCount;

    /// <summary>Tells how many were added.</summary>
    public event Action<int>? OnAddCount;

    public event Action? OnAdd;

    public int CurrentCount => _record.CurrencyCount;

    protected abstract string Key { get; }

    public void Initialize() => Load().Forget();

    public void Add(int amount)
    {
        _record.CurrencyCount += amount;
        OnAddCount.Tell(amount);
        Update();
        OnAdd.Tell();
    }

    public bool CanSpend(int amount) => amount >= 0 && amount <= CurrentCount;

    /// <summary>Never goes below 0. Ask <see cref="CanSpend"/> first.</summary>
    public void Spend(int amount) => Set(Math.Max(CurrentCount - amount, 0));

    public void Set(int amount)
    {
        _record.CurrencyCount = amount;
        Update();
    }

    // Read when the program started, so it is never missing later.
    private async Task Load() => _record = (await _saves.GetData()).GetCurrency(Key);

    private void Update()
    {
        OnUpdateCount.Tell(CurrentCount);
        _saves.SaveData().Forget();
    }
}

/// <summary>The books with which country managers learn.</summary>
public sealed class BooksCurrencyController : CurrencyController
{
    protected override string Key => OfferKeys.Books;
}
