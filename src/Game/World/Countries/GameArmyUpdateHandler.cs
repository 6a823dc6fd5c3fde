using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Game.Military.Armies;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;

namespace Game.World.Countries;

/// <summary>Which army has changed.</summary>
/// <param name="IsWorldArmy">Whether its units stand on the map.</param>
public sealed record GameArmyUpdateArgs(
    PlayerCountryData PlayerCountryData,
    PlayerArmyData PlayerArmyData,
    IGameCountryData? GameCountryData,
    IGameArmyData? GameArmyData,
    bool IsWorldArmy);

/// <summary>Keeps the armies of countries in step with what is saved, and tells who has changed.</summary>
public interface IGameArmyUpdateHandler : IGameCountryUpdateHandler
{
    event Action<GameArmyUpdateArgs>? OnGameCountryArmyUpdated;

    event Action<GameArmyUpdateArgs>? OnGameCountryWorldArmyUpdated;

    event Action? OnMilitaryUpgraded;

    void UpdateArmyCapacity(PlayerCountryData country, PlayerArmyData army, IGameArmyData gameArmy, bool isRaiseEvent);

    Task UpdateAllCountryArmies(PlayerCountryData country);
}

/// <inheritdoc cref="IGameArmyUpdateHandler"/>
public sealed class GameArmyUpdateHandler : BaseDisposableEventSubscriber, IGameArmyUpdateHandler
{
    private IWorldCountriesManager _countries = null!;
    private IArmiesDataManager _armiesData = null!;
    private IWorldArmyManager _armies = null!;
    private IWorldMilitaryManager _military = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldModificatorsManager _modificators = null!;
    private GameArmiesBuilder _builder = null!;

    public event Action<GameArmyUpdateArgs>? OnGameCountryArmyUpdated;
    public event Action<GameArmyUpdateArgs>? OnGameCountryWorldArmyUpdated;
    public event Action? OnMilitaryUpgraded;

    public void Construct(
        IWorldCountriesManager countries,
        IArmiesDataManager armiesData,
        IWorldArmyManager armies,
        IWorldMilitaryManager military,
        IWorldPlayersManager players,
        IWorldModificatorsManager modificators,
        GameArmiesBuilder builder)
    {
        _countries = countries;
        _armiesData = armiesData;
        _armies = armies;
        _military = military;
        _players = players;
        _modificators = modificators;
        _builder = builder;
    }

    public void Init()
    {
        var mine = _players.GetMyPlayerData();
        foreach (var country in _countries.GetAllWorldCountriesData())
        {
            // Armies are older than the skills that make them strong, those of computer players too. Nobody watches those.
            if (mine.IsPlayerCountry(country.Key))
                UpdateAllCountryArmies(country);
            else
                country.Armies.Armies.ForEach(army => UpdateArmy(country, army));
        }

        EnsureSubscribed();
    }

    public void UpdateArmyCapacity(PlayerCountryData country, PlayerArmyData army, IGameArmyData gameArmy, bool isRaiseEvent)
    {
        gameArmy.SetMaxCount(_armies.GetArmyMaxCount(country, army));
        if (isRaiseEvent)
            ReportArmy(country, army);
    }

    public Task UpdateAllCountryArmies(PlayerCountryData country)
    {
        foreach (var army in country.Armies.Armies)
        {
            UpdateArmy(country, army);
            ReportArmy(country, army);
        }

        return Task.CompletedTask;
    }

    protected override void SubscribeToEvents()
    {
        _armies.OnUpdatedPlayerCountryArmyUnit += UpdateChangedUnit;
        _armies.OnAddedWorldMapArmyToPlayerCountry += UpdateAddedWorldMapArmy;
        _armies.OnUpgradedLevelPlayerCountryArmy += UpdateUpgradedArmy;
        _armies.OnGeneratedNewCountryArmies += UpdateNewArmies;
        _armies.OnUpgradedLevelPlayerCountryArmyUnit += UpdateUpgradedUnit;
        _military.OnUpgradedCountryMilitary += UpdateMilitary;
        _modificators.OnAddedModificator += UpdateModifiedArmies;
        _modificators.OnRemovedModificator += UpdateModifiedArmies;
    }

    protected override void UnsubscribeFromEvents()
    {
        _armies.OnUpdatedPlayerCountryArmyUnit -= UpdateChangedUnit;
        _armies.OnAddedWorldMapArmyToPlayerCountry -= UpdateAddedWorldMapArmy;
        _armies.OnUpgradedLevelPlayerCountryArmy -= UpdateUpgradedArmy;
        _armies.OnGeneratedNewCountryArmies -= UpdateNewArmies;
        _armies.OnUpgradedLevelPlayerCountryArmyUnit -= UpdateUpgradedUnit;
        _military.OnUpgradedCountryMilitary -= UpdateMilitary;
        _modificators.OnAddedModificator -= UpdateModifiedArmies;
        _modificators.OnRemovedModificator -= UpdateModifiedArmies;
    }

    private void UpdateChangedUnit(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit)
    {
        UpdateUnit(country, army, unit);
        ReportArmy(country, army);
    }

    private void UpdateAddedWorldMapArmy(PlayerData player, PlayerCountryData country, PlayerWorldMapArmyData army) => UpdateWorldMapArmy(country, army);

    private void UpdateUpgradedArmy(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerUpgradeData upgrade)
    {
        UpdateArmy(country, army);
        ReportArmy(country, army);
    }

    /// <summary>Whoever has better soldiers at home sends no recruits to a new colony.</summary>
    private void UpdateNewArmies(PlayerCountryData country, PlayerArmiesData armies)
    {
        if (_countries.GetCountryOwner(country.Key) is { } owner && owner == _players.GetMyPlayerData()
            && _countries.GetCountryData(owner.BaseCountryKey) is { } home)
        {
            foreach (var army in country.Armies.Armies.OfType<PlayerAbstractArmyData>())
                foreach (var unit in army.Units)
                    unit.UpgradeLevel = home.Armies.GetCountryArmy(army.Key)?.GetCountryArmyUnit(unit.Key)?.UpgradeLevel ?? unit.UpgradeLevel;
        }

        UpdateAllCountryArmies(country);
    }

    private void UpdateUpgradedUnit(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit)
    {
        foreach (var countryKey in player.GetAllCountriesKeys())
        {
            if (_countries.GetCountryData(countryKey) is { } owned && owned.Armies.GetCountryArmy(army.Key) is { } same
                && same.GetCountryArmyUnit(unit.Key) is { } sameUnit)
                UpdateUnit(owned, same, sameUnit);
        }

        ReportArmy(country, army);
    }

    private void UpdateMilitary(PlayerCountryData country, PlayerMilitaryData military, PlayerUpgradeData upgrade)
    {
        foreach (var countryKey in _countries.GetCountryOwner(country.Key)?.GetAllCountriesKeys() ?? [])
            if (_countries.GetCountryData(countryKey) is { } owned)
                owned.Armies.Armies.ForEach(army => UpdateUnits(owned, army));

        OnMilitaryUpgraded.Tell();
    }

    private void UpdateModifiedArmies(string playerKey, ITagsFloatModificator modificator)
    {
        var me = _players.GetMyPlayerData();
        if (playerKey != me.Key || !modificator.TagsSet.Contains(Tags.Army))
            return;

        // What a building does for the armies of its country is felt nowhere else, and an empire has hundreds of armies.
        foreach (var tag in modificator.TagsSet)
        {
            if (_countries.GetCountryData(tag) is not { } only)
                continue;

            if (only.CurrentOwnerPlayerKey == me.Key)
                UpdateAllCountryArmies(only);
            return;
        }

        foreach (var country in _countries.GetAllPlayerCountriesData(me.Key))
            UpdateAllCountryArmies(country);
    }

    private void UpdateArmy(PlayerCountryData country, PlayerArmyData army)
    {
        UpdateUpgrades(country, army);
        UpdateUnits(country, army);
    }

    private void UpdateUnits(PlayerCountryData country, PlayerArmyData army)
    {
        foreach (var unit in army.Units)
            UpdateUnit(country, army, unit);
    }

    private void UpdateUnit(PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit)
    {
        if (_armies.GetGameArmyData(country.Key, army.Key)?.GetUnit(unit.Key) is not { } gameUnit || _armiesData.GetArmyUnitInfo(unit.Key) is not { } info)
            return;

        _builder.Refresh(gameUnit, country, army, unit, info);
    }

    private void UpdateUpgrades(PlayerCountryData country, PlayerArmyData army)
    {
        if (_armies.GetGameArmyData(country.Key, army.Key) is not GameArmyData gameArmy)
            return;

        foreach (var track in _armiesData.GetArmyInfo(army.Key)?.Upgrades ?? [])
        {
            if (army.GetCountryArmyUpgrade(track.Key) is not { } reached)
                continue;

            if (gameArmy.GetUpgrade(track.Key) is { } known)
                known.CurrentUpgradeLevel = reached.CurrentUpgradeLevel;
            else
                gameArmy.AddUpgrade(new GameUpgradeData(track, reached.CurrentUpgradeLevel));
        }

        if (army is PlayerAbstractArmyData)
            UpdateArmyCapacity(country, army, gameArmy, isRaiseEvent: false);
    }

    private void UpdateWorldMapArmy(PlayerCountryData country, PlayerWorldMapArmyData army)
    {
        if (_armies.GetGameArmyData(country.Key, army.Key) is not GameWorldMapArmyData gameArmy)
            return;

        gameArmy.CurrentCount = army.CurrentCount;
        if (army.Units is [var missiles, ..])
            UpdateUnit(country, army, missiles);

        OnGameCountryWorldArmyUpdated.Tell(Describe(country, army));
    }

    private void ReportArmy(PlayerCountryData country, PlayerArmyData army)
    {
        if (army is PlayerWorldMapArmyData onMap)
            UpdateWorldMapArmy(country, onMap);

        OnGameCountryArmyUpdated.Tell(Describe(country, army));
    }

    private GameArmyUpdateArgs Describe(PlayerCountryData country, PlayerArmyData army) => new(
        country, army, _countries.GetCountryGameData(country), _armies.GetGameArmyData(country.Key, army.Key), army is PlayerWorldMapArmyData);
}
