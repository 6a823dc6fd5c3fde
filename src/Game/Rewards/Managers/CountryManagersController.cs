/*
 * Tracks which managers the player owns, where they work and how far they are raised. Initialize
 * must run first: it joins the catalogue with the current world's copies and the global levels, so
 * that each catalogue key is found in all three. Assigning and suspending change a manager's own
 * countries and the country index together, then raise an event. Random rewards turn rarities into
 * managers through GetRandomManager, and AddAll gives the player a copy of each. Copies and
 * countries change in the world data in memory only, whereas an upgrade also starts a global save.
 */
using Foundation.Logging;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Game.Saving;
using Game.World;
using Game.World.Records;

namespace Game.Rewards.Managers;

/// <summary>The managers that the player has in this game, and the countries that they serve.</summary>
public interface ICountryManagersController
{
    /// <summary>A manager begins to work in a country.</summary>
    event Action<string, CountryManagerConfig, CountryManagerGlobalSaveData>? OnManagerInCountrySelected;

    /// <summary>A manager no longer works in a country.</summary>
    event Action<string, CountryManagerConfig, CountryManagerGlobalSaveData>? OnManagerInCountrySuspend;

    /// <summary>
    /// The level in the global save data is already the new one when this is raised.
    /// </summary>
    event Action<CountryManagerConfig, CountryManagerWorldSaveData, CountryManagerGlobalSaveData>? OnManagerUpgraded;

    /// <summary>All managers of the catalogue by their keys, also those that the player doesn't have.</summary>
    IReadOnlyDictionary<string, CountryManagerWorldSaveData> ManagersWorldSaveDatas { get; }

    /// <summary>
    /// May be called again, for example for another world: it clears what was loaded and reads
    /// everything anew.
    /// </summary>
    Task Initialize();

    /// <summary>Sends a manager to a country, in place of the one who works there. Ask <see cref="HasAvailableManager"/> first.</summary>
    void AssignManagerToCountry(string managerKey, string countryKey);

    void SuspendManagerFromCountry(string managerKey, string countryKey);

    /// <summary>Calls back the manager who works there.</summary>
    void SuspendManagerFromCountry(string countryKey);

    CountryManagerWorldSaveData? GetManagerWorldSaveData(string managerKey);

    CountryManagerGlobalSaveData? GetManagerGlobalSaveData(string managerKey);

    /// <summary>Whether the player has a free copy of this manager.</summary>
    bool HasAvailableManager(string managerKey);

    int GetManagerAvailableCount(string managerKey);

    /// <summary>
    /// Counts the copies at work in countries as well as the free ones.
    /// </summary>
    int GetManagerTotalCount(string managerKey);

    CountryManagerConfig? GetManagerConfig(string managerKey);

    /// <returns>The manager who works in the country, or null.</returns>
    CountryManagerWorldSaveData? GetCountryManagerConfig(string countryKey);

    /// <returns>One of this rarity, or of any where there is none; null without any managers.</returns>
    CountryManagerConfig? GetRandomManager(Rarity rarity);

    /// <summary>The player gets one more of this manager, who can serve one more country.</summary>
    void AddManager(string managerKey);

    /// <returns>The new managers.</returns>
    IReadOnlyList<CountryManagerConfig> AddRandomManager(int count, Rarity rarity);

    /// <returns>The new managers, the guaranteed one first.</returns>
    IReadOnlyList<CountryManagerConfig> AddRandomManagersFromChest(ManagerChestConfig chest, bool isAddGuaranteed);

    /// <param name="pay">Called before the level is saved, so that one save holds both.</param>
    void UpgradeManager(string managerKey, Action? pay = null);
}

/// <inheritdoc cref="ICountryManagersController"/>
public sealed partial class CountryManagersController : ICountryManagersController
{
    /// <summary>
    /// The order of the catalogue is kept, and it matters: when two saved managers claim the same
    /// country, LoadCopies lets the earlier one have it.
    /// </summary>
    private readonly OrderedDictionary<string, CountryManagerConfig> _managersSettings = [];
    private readonly OrderedDictionary<string, CountryManagerWorldSaveData> _managersWorldSaveDatas = [];
    private readonly Dictionary<string, CountryManagerGlobalSaveData> _managersGlobalSaveDatas = [];
    /// <summary>
    /// The reverse of TargetCountries: from a country to the one manager who works there. Change
    /// both together, or a country shows a manager whose copy counts as free.
    /// </summary>
    private readonly Dictionary<string, CountryManagerWorldSaveData> _countriesActiveManagers = [];

    [Service] private ICountryManagersDataManager _data;
    [Service] private IWorldDataManager _world;
    [Service] private IGlobalSaveService _saves;
    [Service] private IRandomSource _random;

    public event Action<string, CountryManagerConfig, CountryManagerGlobalSaveData>? OnManagerInCountrySelected;
    public event Action<string, CountryManagerConfig, CountryManagerGlobalSaveData>? OnManagerInCountrySuspend;
    public event Action<CountryManagerConfig, CountryManagerWorldSaveData, CountryManagerGlobalSaveData>? OnManagerUpgraded;

    public IReadOnlyDictionary<string, CountryManagerWorldSaveData> ManagersWorldSaveDatas => _managersWorldSaveDatas;

    public Task Initialize()
    {
        // The catalogue has to be filled before the two loads, which walk through its keys. TryAdd
        // keeps the first manager of a key and passes over later ones with the same key.
        _managersSettings.Clear();
        foreach (var manager in _data.GetAllManagersSettings())
            _managersSettings.TryAdd(manager.Key, manager);

        LoadCopies(_world.GetCurrentWorldData()!);
        LoadLevels();
        return Task.CompletedTask;
    }

    public void AssignManagerToCountry(string managerKey, string countryKey)
    {
        // An unknown key ends the call before anyone is suspended, so the country keeps the
        // manager it has.
        if (!_managersWorldSaveDatas.TryGetValue(managerKey, out var manager))
            return;

        // Whoever works there is called back first, which frees his copy and raises the suspend
        // event. This also holds when the same manager is sent again: his copy is freed and taken
        // again, so the free count ends as it began.
        SuspendManagerFromCountry(countryKey);
        manager.AddCountry(countryKey);
        _countriesActiveManagers[countryKey] = manager;
        OnManagerInCountrySelected.Tell(countryKey, _managersSettings[managerKey], _managersGlobalSaveDatas[managerKey]);
    }

    public void SuspendManagerFromCountry(string managerKey, string countryKey)
    {
        // Does nothing when another manager, or none, works in the country, so a late call can't
        // send away a successor.
        if (GetCountryManagerConfig(countryKey)?.ManagerKey == managerKey)
            SuspendManagerFromCountry(countryKey);
    }

    public void SuspendManagerFromCountry(string countryKey)
    {
        // Removing from the index also tells who worked there. For a country without a manager no
        // event is raised.
        if (!_countriesActiveManagers.Remove(countryKey, out var manager))
            return;

        manager.SuspendFromCountry(countryKey);
        OnManagerInCountrySuspend.Tell(countryKey, _managersSettings[manager.ManagerKey], _managersGlobalSaveDatas[manager.ManagerKey]);
    }

    public CountryManagerWorldSaveData? GetManagerWorldSaveData(string managerKey) => _managersWorldSaveDatas.GetValueOrDefault(managerKey);

    public CountryManagerGlobalSaveData? GetManagerGlobalSaveData(string managerKey) =>
        _managersGlobalSaveDatas.GetValueOrDefault(managerKey);

    public bool HasAvailableManager(string managerKey) => GetManagerAvailableCount(managerKey) > 0;

    /// <summary>
    /// Copies owned minus countries served: 3 copies with 2 countries leave 1 free. An unknown key
    /// gives 0.
    /// </summary>
    public int GetManagerAvailableCount(string managerKey) =>
        GetManagerWorldSaveData(managerKey) is { } manager ? manager.GetAvailableCount(manager.CurrentCount) : 0;

    public int GetManagerTotalCount(string managerKey) => GetManagerWorldSaveData(managerKey)?.CurrentCount ?? 0;

    public CountryManagerConfig? GetManagerConfig(string managerKey) => _managersSettings.GetValueOrDefault(managerKey);

    public CountryManagerWorldSaveData? GetCountryManagerConfig(string countryKey) =>
        _countriesActiveManagers.GetValueOrDefault(countryKey);

    public CountryManagerConfig? GetRandomManager(Rarity rarity)
    {
        if (_managersSettings.Count == 0)
        {
            LoggingSystem.LogError("Country managers settings are empty.", LogChannel.GameService);
            return null;
        }

        // Where no manager has this rarity, the draw is made from the whole catalogue, so the
        // result may be of another rarity than the one asked for.
        var alike = _managersSettings.Values.Where(manager => manager.Rarity == rarity).ToList();
        return _random.RandomItem(alike.Count > 0 ? alike : [.. _managersSettings.Values]);
    }

    public void AddManager(string managerKey) => GetManagerWorldSaveData(managerKey)?.AddManager(1);

    /// <summary>
    /// A negative count is treated as 0, because Enumerable.Repeat throws on negative numbers.
    /// </summary>
    public IReadOnlyList<CountryManagerConfig> AddRandomManager(int count, Rarity rarity) =>
        AddAll(Enumerable.Repeat(rarity, Math.Max(count, 0)));

    public IReadOnlyList<CountryManagerConfig> AddRandomManagersFromChest(ManagerChestConfig chest, bool isAddGuaranteed) =>
        AddAll(DrawRarities(chest, isAddGuaranteed));

    public void UpgradeManager(string managerKey, Action? pay = null)
    {
        // Only the key is checked here. The highest level and the price are up to the caller, as
        // in CountryManagersShop.CanUpgradeManager.
        if (!_managersGlobalSaveDatas.TryGetValue(managerKey, out var levels))
            return;

        // The order counts: the level rises and the payment is taken before listeners are told, so
        // they see both, and the save comes last so that it holds both. The save isn't awaited, so
        // the method returns without knowing how it ended.
        levels.CurrentUpgradeLevel++;
        pay?.Invoke();
        OnManagerUpgraded.Tell(_managersSettings[managerKey], _managersWorldSaveDatas[managerKey], levels);
        _saves.SaveData().Forget();
    }

    /// <summary>Managers who are no longer in the catalogue stay in the save, without effect.</summary>
    private void LoadCopies(WorldData world)
    {
        // A world without manager data gets an empty record. The dictionary then holds the same
        // objects as this record, so later changes to copies and countries need no writing back.
        var saved = world.CountryManagersWorldSaveData ??= new CountryManagersWorldSaveData();
        _managersWorldSaveDatas.Clear();
        foreach (var key in _managersSettings.Keys)
        {
            var manager = saved.Managers.Find(manager => manager.ManagerKey == key);
            // A manager who is new to this save starts with 0 copies and no countries.
            if (manager == null)
                saved.AddManager(manager = new CountryManagerWorldSaveData { ManagerKey = key });

            _managersWorldSaveDatas.Add(key, manager);
        }

        _countriesActiveManagers.Clear();
        // The filter also fills the index. A country that isn't the player's is dropped before
        // TryAdd is reached; one that an earlier manager has already taken makes TryAdd fail and
        // is dropped too. If A and B both list country X and A comes first in the catalogue, A
        // keeps X and B loses it, which gives B a free copy.
        foreach (var manager in _managersWorldSaveDatas.Values)
            manager.TargetCountries.RemoveWhere(country => !world.Player!.IsPlayerCountry(country)
                || !_countriesActiveManagers.TryAdd(country, manager));
    }

    private void LoadLevels()
    {
        // ToList makes a separate list, so entries added to it reach the save service only through
        // the call at the end.
        var saved = _saves.GetCountryManagers().ToList();
        var known = saved.Count;
        _managersGlobalSaveDatas.Clear();
        foreach (var key in _managersSettings.Keys)
        {
            var manager = saved.Find(manager => manager.ManagerKey == key);
            // The new entry begins at level 1, the default of its class, even though the player
            // may own no copy yet.
            if (manager == null)
                saved.Add(manager = new CountryManagerGlobalSaveData { ManagerKey = key });

            _managersGlobalSaveDatas.Add(key, manager);
        }

        // The list only ever grows here, so a larger count means that new entries have to be
        // handed over.
        if (saved.Count > known)
            _saves.SetCountryManagersSaveData(saved);
    }

    /// <summary>
    /// The result is lazy: each pass over it draws new rarities, so it must be walked through just
    /// once, as AddAll does. The guaranteed manager is one of the total, not an extra: with 5
    /// managers and guaranteed rarity 3, the first is Epic and 4 are drawn by the odds. A total of
    /// 0 gives none, not even the guaranteed one.
    /// </summary>
    private IEnumerable<Rarity> DrawRarities(ManagerChestConfig chest, bool isAddGuaranteed)
    {
        var odds = chest.RarityProbability.Normalize();
        var isFirstSure = isAddGuaranteed && chest.GuaranteedRarity > 0;
        return Enumerable.Range(0, Math.Max(chest.TotalManagers, 0)).Select(number => number == 0 && isFirstSure
            ? (Rarity)chest.GuaranteedRarity
            : odds.GetRandomRarityInRange(_random, chest.MinRarity, chest.MaxRarity));
    }

    private List<CountryManagerConfig> AddAll(IEnumerable<Rarity> rarities)
    {
        // ToList fixes the draw, so the managers returned are the very ones added. OfType drops
        // the nulls that an empty catalogue gives. The same manager may be drawn several times and
        // then gets a copy for each.
        var added = rarities.Select(GetRandomManager).OfType<CountryManagerConfig>().ToList();
        added.ForEach(manager => AddManager(manager.Key));
        return added;
    }
}
