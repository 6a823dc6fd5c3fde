using System.Numerics;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.Economy.Upgrades;
using Game.NewGame.CustomGames;
using Game.Progress.Tutorial;
using Game.Session;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;
using Geography;

namespace Game.Exploration;

/// <summary>
/// Sends researchers of the player at this computer to countries that he doesn't know. They come back with a picture of the country, and
/// with some money and goods.
/// </summary>
public interface IWorldExploringCountriesManager
{
    event Action<PlayerData, ExploringCountryData>? OnPlayerStartedExploringCountry;

    event Action<PlayerData, ExploringCountryData>? OnPlayerStopedExploringCountry;

    /// <summary>The country is known, and all is paid.</summary>
    event Action<PlayerData, ExploringCountryData>? OnPlayerCompletedExploringCountry;

    /// <summary>The number or the speed of researchers has changed.</summary>
    event Action<PlayerData, PlayerExploringCountriesData, PlayerUpgradeData>? OnPlayerExploringUpgraded;

    void Init();

    /// <summary>Whether a researcher is free, and the country neither explored nor being explored.</summary>
    bool IsPlayerCanExploringCountry(string countryKey);

    /// <summary>Whether the player's researchers are on their way to the country or at work there.</summary>
    bool IsPlayerExploringCountryInProcessing(string countryKey);

    /// <summary>True for his home.</summary>
    bool IsPlayerCountryExplored(string countryKey);

    /// <summary>Does nothing when the country can't be explored now.</summary>
    void StartPlayerExploringCountry(string countryKey);

    /// <summary>Calls the researcher back. The country can be explored again.</summary>
    void StopPlayerExploringCountry(string countryKey);

    /// <returns>What an exploration would take and bring; null when there is no such country. It doesn't start yet.</returns>
    ExploringCountryData? GenerateExploringCountry(string countryKey);

    /// <summary>Whether the player has looked at the country since it was explored. True for his home.</summary>
    bool IsExploredCountryVisited(string countryKey);

    /// <summary>From now on an explored country counts as visited.</summary>
    void UpdateVisitExploredCountry(string countryKey);

    PlayerExploringCountriesData GetPlayerExploringCountriesData();

    /// <summary>The explorations under way, in the order in which they started.</summary>
    IReadOnlyList<ExploringCountryData> GetPlayerProcessingExploringCountries();

    int GetAllPlayerCountResearchers();

    /// <summary>How much of a mission's time passes in a second.</summary>
    float GetCurrentResearchersExploringSpeed();

    /// <summary>Gives the player so many times more researchers.</summary>
    void ApplyExplorerCountModifier(float multiplier);

    /// <summary>The number of researchers, then their speed.</summary>
    List<IGameUpgradeData> GetAllUpgradesGameData();

    bool IsPlayerExploringCanUpgrade(string upgradeKey);

    /// <summary>Raises a track without charging for it. <see cref="PlayerUpgradeShopItemData"/> is the purchase.</summary>
    void UpgradePlayerExploring(string upgradeKey);

    /// <summary>Takes a level away, as long as there is one.</summary>
    void DowngradePlayerExploring(string upgradeKey);

    /// <param name="delay">Seconds from one country to the next.</param>
    Task ExploreAllCountries(float delay);

    /// <inheritdoc cref="ExploreAllCountries"/>
    Task HideAllCountries(float delay);
}

/// <inheritdoc cref="IWorldExploringCountriesManager"/>
public sealed partial class WorldExploringCountriesManager
    : BaseDisposableEventSubscriber, IWorldExploringCountriesManager, IPlayerUpgradeTracks, ICustomDataHandler, IInitializable
{
    private const float KmPerUnit = 100;

    /// <summary>A factor on the duration of an exploration in a lesson.</summary>
    private const float LessonTime = 0.3f;

    [Service] private ITimedMissionService _missions;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private IGameplayEconomyManager _economy;
    [Service] private IWorldModificatorsManager _modifiers;
    [Service] private IExploringCountriesDataManager _data;
    [Service] private ITutorialService _tutorial;
    [Service] private IRandomSource _random;
    [Service] private Lazy<WorldMap> _map;

    private float _timeMultiplier = 1;
    private float _incomeMultiplier = 1;
    private float _countMultiplier = 1;

    public event Action<PlayerData, ExploringCountryData>? OnPlayerStartedExploringCountry;
    public event Action<PlayerData, ExploringCountryData>? OnPlayerStopedExploringCountry;
    public event Action<PlayerData, ExploringCountryData>? OnPlayerCompletedExploringCountry;
    public event Action<PlayerData, PlayerExploringCountriesData, PlayerUpgradeData>? OnPlayerExploringUpgraded;

    private PlayerData Me => _players.GetMyPlayerData();
    private IExploringCountriesSettingsData Settings => _data.GetCurrentExploringCountriesSettingsData();

    public void Initialize() => EnsureSubscribed();

    public void CustomInit(CustomData customData)
    {
        _incomeMultiplier = customData.ExplorationIncome > 0 ? customData.ExplorationIncome : 1;
        _timeMultiplier = customData.ExplorationSpeed > 0 ? 1 / customData.ExplorationSpeed : 1;
    }

    public void Init()
    {
        var record = GetPlayerExploringCountriesData();
        record.CountResearchersUpgrade = Settings.CountResearchersUpgrade.MakeSound(record.CountResearchersUpgrade);
        record.SpeedExploringUpgrade = Settings.SpeedExploringUpgrade.MakeSound(record.SpeedExploringUpgrade);

        // Running missions are raised again after the start. Their copies in the save would stay for ever.
        record.ProcessingExploringCountries.Clear();
    }

    public bool IsPlayerCanExploringCountry(string countryKey) =>
        _missions.CanStartNewMission() && !IsPlayerCountryExplored(countryKey) && !IsPlayerExploringCountryInProcessing(countryKey);

    public bool IsPlayerExploringCountryInProcessing(string countryKey) =>
        GetPlayerExploringCountriesData().IsExploringCountryInProcessing(countryKey);

    public bool IsPlayerCountryExplored(string countryKey) => countryKey == Me.BaseCountryKey || Me.IsCountryExplored(countryKey);

    public void StartPlayerExploringCountry(string countryKey)
    {
        if (!IsPlayerCanExploringCountry(countryKey)
            || GenerateExploringCountry(countryKey) is not { } exploration
            || !_missions.StartTimedMission(exploration))
            return;

        OnPlayerStartedExploringCountry.Tell(Me, exploration);
    }

    public void StopPlayerExploringCountry(string countryKey)
    {
        if (GetPlayerExploringCountriesData().GetProcessingExploringCountry(countryKey) is { } exploration)
            _missions.CancelMission(exploration);
    }

    public ExploringCountryData? GenerateExploringCountry(string countryKey)
    {
        var me = Me;
        if (_map.Value.FindByKey(me.BaseCountryKey) is not { } home || _map.Value.FindByKey(countryKey) is not { } target)
            return null;

        var km = Vector2.Distance(home.Center, target.Center) * KmPerUnit;
        var time = km * Settings.ExploringDurationPerOneDistance * _timeMultiplier;
        if (_tutorial.IsAnyTutorialActive)
            time *= LessonTime;

        return new ExploringCountryData
        {
            OwnerKey = me.Key,
            TargetCountryKey = countryKey,
            Speed = GetCurrentResearchersExploringSpeed(),
            ProgressTime = new TimerTimeData(0, Math.Max(time, Settings.ExploringMinimumDuration)),
            Distance = km * 2,
            Reward = Modify(km * Settings.ExploringRewardPerOneDistance * _incomeMultiplier, TagSets.ExplorationMoney),
            ResourcesReward = DrawGoods(countryKey),
        };
    }

    public bool IsExploredCountryVisited(string countryKey) =>
        countryKey == Me.BaseCountryKey || GetPlayerExploringCountriesData().IsExploredContryVisited(countryKey);

    public void UpdateVisitExploredCountry(string countryKey)
    {
        if (Me.IsCountryExplored(countryKey))
            GetPlayerExploringCountriesData().AddVisitedExploredCountry(countryKey);
    }

    public PlayerExploringCountriesData GetPlayerExploringCountriesData() => Me.ExploringCountries ??= new PlayerExploringCountriesData();

    public IReadOnlyList<ExploringCountryData> GetPlayerProcessingExploringCountries() =>
        GetPlayerExploringCountriesData().ProcessingExploringCountries;

    public int GetAllPlayerCountResearchers() => (int)(ValueOf(Settings.CountResearchersUpgrade) * _countMultiplier);

    public float GetCurrentResearchersExploringSpeed() => Modify(ValueOf(Settings.SpeedExploringUpgrade), TagSets.ExplorationSpeed);

    public void ApplyExplorerCountModifier(float multiplier)
    {
        _countMultiplier = multiplier;
        _missions.UpdateCountExplorers();
    }

    public List<IGameUpgradeData> GetAllUpgradesGameData() =>
        [.. Settings.GetAllUpgrades().Select(track => new GameUpgradeData(track, LevelOf(track)))];

    public bool IsPlayerExploringCanUpgrade(string upgradeKey) =>
        Settings.GetUpgrade(upgradeKey) is { } track && track.GetUpgradeLevel(LevelOf(track) + 1) != null;

    public void UpgradePlayerExploring(string upgradeKey)
    {
        var record = GetPlayerExploringCountriesData();
        if (IsPlayerExploringCanUpgrade(upgradeKey) && record.GetUpgrade(upgradeKey) is { } upgrade)
            ChangeLevel(record, upgrade, 1);
    }

    public void DowngradePlayerExploring(string upgradeKey)
    {
        var record = GetPlayerExploringCountriesData();
        if (record.GetUpgrade(upgradeKey) is { CurrentUpgradeLevel: > 0 } upgrade)
            ChangeLevel(record, upgrade, -1);
    }

    public Task ExploreAllCountries(float delay) => VisitAllCountries(delay, _countries.ExploreCountry);

    public Task HideAllCountries(float delay) => VisitAllCountries(delay, _countries.UnexploreCountry);

    IGameUpgradeData? IPlayerUpgradeTracks.FindTrack(string upgradeKey) =>
        Settings.GetUpgrade(upgradeKey) is { } track ? new GameUpgradeData(track, LevelOf(track)) : null;

    void IPlayerUpgradeTracks.RaiseTrack(string upgradeKey) => UpgradePlayerExploring(upgradeKey);

    protected override void SubscribeToEvents()
    {
        _missions.OnMissionStarted += NoteExploration;
        _missions.OnMissionCompleted += CompletePlayerExploringCountry;
        _missions.OnMissionCancelled += ForgetExploration;
    }

    protected override void UnsubscribeFromEvents()
    {
        _missions.OnMissionStarted -= NoteExploration;
        _missions.OnMissionCompleted -= CompletePlayerExploringCountry;
        _missions.OnMissionCancelled -= ForgetExploration;
    }

    private void NoteExploration(PlayerData player, TimedMission mission)
    {
        if (mission is ExploringCountryData exploration)
            GetPlayerExploringCountriesData().AddExploringProcessingCountry(exploration);
    }

    /// <summary>Whatever ended the mission, the country can be explored again.</summary>
    private void ForgetExploration(PlayerData player, TimedMission mission)
    {
        if (mission is not ExploringCountryData exploration)
            return;

        GetPlayerExploringCountriesData().RemoveExploringProcessingCountry(exploration);
        OnPlayerStopedExploringCountry.Tell(player, exploration);
    }

    private void CompletePlayerExploringCountry(PlayerData player, TimedMission mission)
    {
        if (mission is not ExploringCountryData exploration)
            return;

        GetPlayerExploringCountriesData().RemoveExploringProcessingCountry(exploration);
        _countries.ExploreCountry(player.Key, exploration.TargetCountryKey);
        _economy.AddMoneyToPlayer(player, exploration.Reward);
        foreach (var reward in exploration.ResourcesReward)
            reward.ResourceCount =
                _resources.AddStrategicResourceToCountry(player.BaseCountryKey, reward.ResourceKey, reward.ResourceCount);

        OnPlayerCompletedExploringCountry.Tell(player, exploration);
    }

    private List<ResourceKeyCountPair> DrawGoods(string countryKey)
    {
        var range = Settings.GetResourcesRewardRange();
        return
        [
            .. (_countries.GetCountryGameData(countryKey)?.StrategicResources ?? []).Select(resource => new ResourceKeyCountPair
            {
                ResourceKey = resource.Key,
                ResourceCount = (int)Modify(_random.Int(range.X, range.Y), TagSets.ExplorationResource),
            }),
        ];
    }

    private void ChangeLevel(PlayerExploringCountriesData record, PlayerUpgradeData upgrade, int levels)
    {
        upgrade.CurrentUpgradeLevel += levels;
        OnPlayerExploringUpgraded.Tell(Me, record, upgrade);
        _missions.UpdateCountExplorers();
    }

    private int LevelOf(IUpgradeData track) => GetPlayerExploringCountriesData().GetUpgrade(track.Key)?.CurrentUpgradeLevel ?? 0;

    private float ValueOf(IUpgradeData track) => track.GetUpgradeLevel(LevelOf(track))?.Value ?? 0;

    private float Modify(float value, IReadOnlyList<string> tags) =>
        _modifiers.Modify(Me.Key, value, tags);

    private async Task VisitAllCountries(float delay, Action<string, string> visit)
    {
        foreach (var country in _countries.GetAllWorldCountriesData())
        {
            // The player may leave the world on the way.
            if (IsDisposed)
                return;

            if (country.Key != Me.BaseCountryKey)
                visit(Me.Key, country.Key);

            await Delay.Game(delay);
        }
    }
}
