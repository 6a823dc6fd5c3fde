using Foundation.Randoms;
using Foundation.Services;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Military.War;
using Game.NewGame;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Events.Countries;

/// <inheritdoc cref="IWorldCountriesEventsManager"/>
public sealed partial class WorldCountriesEventsManager : IWorldCountriesEventsManager
{
    /// <summary>Countries with a better relation ask only if there are no others.</summary>
    private const float FriendlyRelation = 50;

    /// <summary>The price is so many seconds of the player's income, times the value of the request.</summary>
    private const double SecondsOfIncome = 30;

    private readonly ServiceValidator _validator = new();
    [Service] private IWorldCountriesEventsDataManager _catalogue;
    [Service] private ICountriesDataManager _countries;
    [Service] private IGameplaySettingsDataManager _settings;
    [Service] private IWorldDataManager _world;
    [Service] private IWorldPlayersManager _players;
    [Service] private IGameplayEconomyManager _economy;
    [Service] private IDiplomaticRelationsService _relations;
    [Service] private IDiplomacyModifiersService _bonuses;
    [Service] private IWorldWarManager _wars;
    [Service] private IServicesValidatorProvider _validators;
    [Service] private IRandomSource _random;
    private WorldCountriesEventsData _events = new();

    public event Action<WorldCountryEventData>? OnStartedWorldCountryEvent;
    public event Action<WorldCountryEventData>? OnCompletedWorldCountryEvent;

    private PlayerData Me => _players.GetMyPlayerData();

    public void Init()
    {
        _validators.AddValidator<IWorldCountriesEventsManager>(_validator);
        var saved = _world.GetCurrentWorldData()!.WorldEvents ??= new WorldEventsData();
        _events = saved.WorldCountriesEvents ??= new WorldCountriesEventsData { TimerToStartEvent = DrawTimer() };

        // A request that was open when the player left the game counts as refused.
        CompleteWorldCountryEvent(isResolve: false);
    }

    public void UpdateTimerToStartEvent(float seconds)
    {
        if (!_validator.IsValid || GetCurrentStartedWorldCountryEvent() != null
            || _world.GetCurrentWorldData()?.TotalTime < _catalogue.GetCurrentSettingsData().DelayTimePerStartGameToActiveEventTimer)
            return;

        _events.TimerToStartEvent =
            TimerTimeData.AddCurrentTime(_events.TimerToStartEvent, seconds * _settings.GetGameplayTimeMultiplier());
        if (!_events.TimerToStartEvent.IsTimeOut() || _wars.IsCountryInvolvedInBattle(Me.BaseCountryKey))
            return;

        if (FindRequest() is not { } request)
        {
            _events.TimerToStartEvent = DrawTimer();
            return;
        }

        _events.CurrentStartedEvent = request;
        OnStartedWorldCountryEvent.Tell(request);
    }

    public WorldCountryEventData? GetCurrentStartedWorldCountryEvent() =>
        _events.CurrentStartedEvent is { IsCompleted: false } request && request.IsValid() ? request : null;

    public bool IsWorldCountryEventCanResolve(WorldCountryEventData request) => Me.Balance >= request.PriceForResolved;

    public float GetRelationReward(WorldCountryEventData request) =>
        _bonuses.GetRelationPointsWithModificators(request.PlayerOwnerKey, request.RewardRelations, Me.BaseCountryKey);

    public bool TryResolveWorldCountryEvent(WorldCountryEventData request)
    {
        var isPaid = false;
        if (GetCurrentStartedWorldCountryEvent() == request && IsWorldCountryEventCanResolve(request))
            _economy.Buy(Me.Key, request.PriceForResolved, () => isPaid = true);

        return isPaid;
    }

    public void CompleteWorldCountryEvent(bool isResolve)
    {
        if (GetCurrentStartedWorldCountryEvent() is not { } request)
            return;

        // Before the event: its listeners must not be able to answer again.
        (request.IsCompleted, request.IsResolved) = (true, isResolve);
        (_events.LastCompletedEventData, _events.CurrentStartedEvent, _events.TimerToStartEvent) = (request, null, DrawTimer());
        if (isResolve)
            _relations.AddRelationValueFromTo(request.PlayerOwnerKey, Me.Key, request.RewardRelations, isBothWays: true);

        OnCompletedWorldCountryEvent.Tell(request);
    }

    private TimerTimeData DrawTimer()
    {
        var range = _catalogue.GetCurrentSettingsData().RangeTimeToStartEvent;
        return new TimerTimeData(0, _random.Float(range.X, range.Y));
    }

    private WorldCountryEventData? FindRequest()
    {
        var others = _players.GetAllPlayersData().FindAll(player => player != Me && _players.PlayerIsAlive(player));
        if (others.FindAll(player => _relations.GetRelationValueFromTo(player.Key, Me.Key) <= FriendlyRelation) is { Count: > 0 } needy)
            others = needy;

        if (others.Count == 0)
            return null;

        var asking = _random.RandomItem(others);
        var countryKey = _random.RandomItem(asking.GetAllCountriesKeys());
        var range = _catalogue.GetCurrentSettingsData().RangePriceCalculationMultiplierDependingOnProfitPerMinute;
        var worth = _random.Float(range.X, range.Y);
        var price = Math.Truncate(_economy.GetPlayerIncomeNoLoan(Me.Key) * SecondsOfIncome * worth);

        // The price is a share of the player's income. Without an income there is no request.
        if (price <= 0 || FindRequestFrom(countryKey) is not { } info)
            return null;

        return new WorldCountryEventData
        {
            EventKey = info.Key,
            CountryOwnerKey = countryKey,
            PlayerOwnerKey = asking.Key,
            RewardRelations = info.RewardRelations,
            PriceForResolved = (float)price,
            PriceCalculationMultiplierDependingOnProfitPerMinute = worth,
            TimerToStartEvent = _events.TimerToStartEvent,
        };
    }

    private IWorldCountryEventInfo? FindRequestFrom(string countryKey)
    {
        if (_countries.GetCountrySettingsDataByKey(countryKey) is not { } country)
            return null;

        var own = _catalogue.GenerateWorldCountriesEventsInfo(country);
        var requests = own.Count > 0 ? own : _catalogue.GetAllWorldCountriesEventsInfoByCountryTags(country.Tags);
        return requests.Count > 0 ? _random.RandomItem(requests) : null;
    }
}
