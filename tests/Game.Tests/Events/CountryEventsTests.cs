using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Events.Countries;
using Game.World.Players;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Events;

public sealed class CountryEventsTests : IDisposable
{
    private readonly PaperGame _game = new();
    private readonly List<WorldCountryEventData> _started = [];
    private PlayedWorld _world;

    public CountryEventsTests()
    {
        _game.MakeWorld();
        // No country changes hands during a request.
        _world = new PlayedWorld(_game, StandIn.For<IGameTurnsManager>());
        Requests.OnStartedWorldCountryEvent += _started.Add;
    }

    private PlayerData Me => _game.World.Player!;
    private IWorldCountriesEventsManager Requests => _world.Get<IWorldCountriesEventsManager>();
    private IDiplomaticRelationsService Relations => _world.Get<IDiplomaticRelationsService>();

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void No_country_asks_for_help_in_the_first_minutes_and_later_one_at_a_time()
    {
        _world.Play(295);
        Assert.Empty(_started);

        _world.Play(1500);
        var request = Assert.Single(_started);
        Assert.Equal(request, Requests.GetCurrentStartedWorldCountryEvent());
        Assert.Equal(
            Math.Truncate(30 * request.PriceCalculationMultiplierDependingOnProfitPerMinute
                * _world.Get<IGameplayEconomyManager>().GetPlayerIncomeNoLoan(Me.Key)),
            request.PriceForResolved,
            tolerance: 0.2 * request.PriceForResolved);
        Assert.Equal(
            request.PlayerOwnerKey,
            _game.World.GetAllPlayers().Single(player => player.GetAllCountriesKeys().Contains(request.CountryOwnerKey)).Key);
    }

    [Fact]
    public void Help_is_paid_once_and_warms_both_sides()
    {
        var request = WaitForRequest();
        Me.Balance = request.PriceForResolved - 0.5;
        Assert.False(Requests.TryResolveWorldCountryEvent(request));

        Me.Balance = request.PriceForResolved;
        var promised = Requests.GetRelationReward(request);
        Assert.True(Requests.TryResolveWorldCountryEvent(request));
        Requests.CompleteWorldCountryEvent(isResolve: true);
        Requests.CompleteWorldCountryEvent(isResolve: true);
        Assert.False(Requests.TryResolveWorldCountryEvent(request));

        Assert.Equal(0, Me.Balance, 0.01);
        Assert.Equal(promised, Relations.GetRelationValueFromTo(request.PlayerOwnerKey, Me.Key));
        Assert.Equal(promised, Relations.GetRelationValueFromTo(Me.Key, request.PlayerOwnerKey));
    }

    [Fact]
    public void A_request_that_was_left_open_is_over_after_a_load_and_the_next_one_comes()
    {
        var request = WaitForRequest();
        _world = _world.LoadAgain();
        Assert.Null(Requests.GetCurrentStartedWorldCountryEvent());
        Assert.Equal(0, Relations.GetRelationValueFromTo(request.PlayerOwnerKey, Me.Key));

        Requests.OnStartedWorldCountryEvent += _started.Add;
        _started.Clear();
        WaitForRequest();
    }

    [Fact]
    public void Allies_ask_for_help_only_when_no_other_country_can()
    {
        var others =
            _game.World.GetAllPlayers().FindAll(player => player != Me && _world.Get<IWorldPlayersManager>().PlayerIsAlive(player));
        foreach (var player in others.Skip(1))
            Relations.SetRelationValueFromTo(player.Key, Me.Key, 60, isBothWays: true);

        Assert.Equal(others[0].Key, WaitForRequest().PlayerOwnerKey);
    }

    private WorldCountryEventData WaitForRequest()
    {
        for (var minute = 0; minute < 40 && _started.Count == 0; minute++)
            _world.Play(60);

        return Assert.Single(_started);
    }
}
