using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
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

/// <summary>Raises an event for each change of an army, so that screens show it. The armies themselves are current without it.</summary>
public interface IGameArmyUpdateHandler : IGameCountryUpdateHandler
{
    event Action<GameArmyUpdateArgs>? OnGameCountryArmyUpdated;

    event Action<GameArmyUpdateArgs>? OnGameCountryWorldArmyUpdated;

    event Action? OnMilitaryUpgraded;

    /// <summary>The power or the room of this country's armies has changed, by skills, policies or training.</summary>
    event Action<PlayerCountryData>? OnArmiesModified;

    /// <summary>An army has room for more or fewer units than before.</summary>
    void UpdateArmyCapacity(PlayerCountryData country, PlayerArmyData army, IGameArmyData gameArmy, bool isRaiseEvent);

    /// <summary>Tells of all armies of a country.</summary>
    Task UpdateAllCountryArmies(PlayerCountryData country);
}

/// <inheritdoc cref="IGameArmyUpdateHandler"/>
public sealed partial class GameArmyUpdateHandler : BaseDisposableEventSubscriber, IGameArmyUpdateHandler
{
    [Service] private IWorldCountriesManager _countries;
    [Service] private CountryRecords _records;
    [Service] private IWorldArmyManager _armies;
    [Service] private IWorldMilitaryManager _military;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldModificatorsManager _modificators;

    public event Action<GameArmyUpdateArgs>? OnGameCountryArmyUpdated;
    public event Action<GameArmyUpdateArgs>? OnGameCountryWorldArmyUpdated;
    public event Action? OnMilitaryUpgraded;
    public event Action<PlayerCountryData>? OnArmiesModified;

    public void Init()
    {
        foreach (var country in _records.GetAllPlayerCountriesData(_players.GetMyPlayerData().Key))
            UpdateAllCountryArmies(country);

        EnsureSubscribed();
    }

    public void UpdateArmyCapacity(PlayerCountryData country, PlayerArmyData army, IGameArmyData gameArmy, bool isRaiseEvent)
    {
        gameArmy.SetMaxCount(_armies.GetArmyMaxCount(country, army));
        if (isRaiseEvent)
            TellArmy(country, army);
    }

    public Task UpdateAllCountryArmies(PlayerCountryData country)
    {
        foreach (var army in country.Armies.Armies)
            TellArmy(country, army);

        return Task.CompletedTask;
    }

    protected override void SubscribeToEvents()
    {
        _armies.OnUpdatedPlayerCountryArmyUnit += TellChangedUnit;
        _armies.OnAddedWorldMapArmyToPlayerCountry += TellArmyOnMap;
        _armies.OnUpgradedLevelPlayerCountryArmy += TellUpgradedArmy;
        _armies.OnGeneratedNewCountryArmies += TellNewArmies;
        _armies.OnUpgradedLevelPlayerCountryArmyUnit += TellBetterUnit;
        _military.OnUpgradedCountryMilitary += TellMilitary;
        _modificators.OnAddedModificator += TellModifiedArmies;
        _modificators.OnRemovedModificator += TellModifiedArmies;
    }

    protected override void UnsubscribeFromEvents()
    {
        _armies.OnUpdatedPlayerCountryArmyUnit -= TellChangedUnit;
        _armies.OnAddedWorldMapArmyToPlayerCountry -= TellArmyOnMap;
        _armies.OnUpgradedLevelPlayerCountryArmy -= TellUpgradedArmy;
        _armies.OnGeneratedNewCountryArmies -= TellNewArmies;
        _armies.OnUpgradedLevelPlayerCountryArmyUnit -= TellBetterUnit;
        _military.OnUpgradedCountryMilitary -= TellMilitary;
        _modificators.OnAddedModificator -= TellModifiedArmies;
        _modificators.OnRemovedModificator -= TellModifiedArmies;
    }

    private void TellChangedUnit(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit) =>
        TellArmy(country, army);

    /// <summary>Upgrades of a unit count in all countries of its owner.</summary>
    private void TellBetterUnit(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit)
    {
        foreach (var owned in _records.GetAllPlayerCountriesData(player.Key))
            if (owned.Armies.GetCountryArmy(army.Key) is { } same)
                TellArmy(owned, same);
    }

    private void TellUpgradedArmy(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerUpgradeData upgrade) =>
        TellArmy(country, army);

    private void TellNewArmies(PlayerCountryData country, PlayerArmiesData armies) => UpdateAllCountryArmies(country);

    private void TellMilitary(PlayerCountryData country, PlayerMilitaryData military, PlayerUpgradeData upgrade) =>
        OnMilitaryUpgraded.Tell();

    private void TellModifiedArmies(string playerKey, ITagsFloatModificator modificator)
    {
        if (!modificator.TagsSet.Contains(Tags.Army))
            return;

        // The other players together have a thousand armies, so there is one event for all of them.
        var isMine = playerKey == _players.GetMyPlayerData().Key;
        foreach (var country in _records.GetCountriesOf(modificator, playerKey))
        {
            if (country.CurrentOwnerPlayerKey != playerKey)
                continue;

            if (isMine)
                UpdateAllCountryArmies(country);

            OnArmiesModified.Tell(country);
        }
    }

    private void TellArmy(PlayerCountryData country, PlayerArmyData army)
    {
        if (army is PlayerWorldMapArmyData)
            OnGameCountryWorldArmyUpdated.Tell(Describe(country, army));

        OnGameCountryArmyUpdated.Tell(Describe(country, army));
    }

    private void TellArmyOnMap(PlayerData player, PlayerCountryData country, PlayerWorldMapArmyData army) =>
        OnGameCountryWorldArmyUpdated.Tell(Describe(country, army));

    private GameArmyUpdateArgs Describe(PlayerCountryData country, PlayerArmyData army) => new(
        country,
        army,
        _countries.GetCountryGameData(country),
        _armies.GetGameArmyData(country.Key, army.Key),
        army is PlayerWorldMapArmyData);
}
