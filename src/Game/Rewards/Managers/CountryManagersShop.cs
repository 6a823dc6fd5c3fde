/*
 * Sells managers for money and their levels for books. It keeps no state of its own: prices and
 * levels are asked from the managers controller, money from the economy and books from their own
 * controller. Hiring adds the copy inside the purchase callback, and upgrading hands the book
 * payment to the controller, which takes it between raising the level and saving. Both finish at
 * once and return completed tasks.
 */
using Foundation.Services;
using Game.Economy.Money;
using Game.Rewards.Books;
using Game.World.Players;

namespace Game.Rewards.Managers;

/// <summary>Hires managers for money and lets them learn for books.</summary>
public interface ICountryManagersShop
{
    /// <summary>Tells the manager's key.</summary>
    event Action<string>? OnManagerUpgraded;

    /// <param name="count">Ignored: one manager is hired at a time.</param>
    /// <returns>False when the purchase failed.</returns>
    Task<bool> PurchaseManager(string managerKey, int count);

    /// <returns>False when the purchase failed.</returns>
    Task<bool> UpgradeManager(string managerKey);

    bool IsManagerMaxUpgraded(string managerKey);

    bool CanUpgradeManager(string managerKey);

    bool CanPurchaseManager(string managerKey);

    /// <returns>Books, or -1 at the highest level.</returns>
    int GetManagerNextUpgradePrice(string managerKey);
}

/// <inheritdoc cref="ICountryManagersShop"/>
public sealed partial class CountryManagersShop : ICountryManagersShop
{
    [Service] private IGameplayEconomyManager _economy;
    [Service] private ICountryManagersController _managers;
    [Service] private IWorldPlayersManager _players;
    [Service] private BooksCurrencyController _books;

    public event Action<string>? OnManagerUpgraded;

    public Task<bool> PurchaseManager(string managerKey, int count)
    {
        var isHired = false;
        // The flag is set only inside the callback, so the result is true only if Buy has run it
        // by the time it returns. An unknown key buys nothing and gives false.
        if (_managers.GetManagerConfig(managerKey) is { } manager)
            _economy.Buy(_players.GetMyPlayerData().Key, manager.PurchasePrice, () =>
            {
                _managers.AddManager(managerKey);
                isHired = true;
            });

        return Task.FromResult(isHired);
    }

    public Task<bool> UpgradeManager(string managerKey)
    {
        if (!CanUpgradeManager(managerKey))
            return Task.FromResult(false);

        // The price has to be read before the upgrade. At level 2 it is that of level 3; once the
        // level has risen, the same call would give the price of level 4.
        var price = GetManagerNextUpgradePrice(managerKey);
        _managers.UpgradeManager(managerKey, () => _books.Spend(price));
        OnManagerUpgraded.Tell(managerKey);
        return Task.FromResult(true);
    }

    /// <summary>
    /// An unknown key has level 0 and a highest level of 0, so it counts as fully upgraded and
    /// can't be raised.
    /// </summary>
    public bool IsManagerMaxUpgraded(string managerKey) =>
        LevelOf(managerKey) >= (_managers.GetManagerConfig(managerKey)?.MaxUpgradeLevel ?? 0);

    /// <summary>
    /// At the highest level the price is -1, which is a sign and not an amount, so the level has to
    /// be checked as well.
    /// </summary>
    public bool CanUpgradeManager(string managerKey) =>
        _books.CanSpend(GetManagerNextUpgradePrice(managerKey)) && !IsManagerMaxUpgraded(managerKey);

    public bool CanPurchaseManager(string managerKey) =>
        _managers.GetManagerConfig(managerKey) is { } manager && _economy.CanBuy(_players.GetMyPlayerData().Key, manager.PurchasePrice);

    /// <summary>
    /// Looks up the level after the current one. The cast cuts off fractions, so a price of 12.9
    /// costs 12 books.
    /// </summary>
    public int GetManagerNextUpgradePrice(string managerKey) =>
        (int)(_managers.GetManagerConfig(managerKey)?.UpgradeData.GetUpgradeLevel(LevelOf(managerKey) + 1)?.Price ?? -1);

    private int LevelOf(string managerKey) => _managers.GetManagerGlobalSaveData(managerKey)?.CurrentUpgradeLevel ?? 0;
}
