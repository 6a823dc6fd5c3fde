using Foundation.Time;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Events.News;
using Game.Military.Armies;
using Game.Session;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Game.Tests.ComputerPlayers;

/// <summary>Portugal is a friend of the player, and Morocco wants it.</summary>
public sealed class AlliesTests : IDisposable
{
    private const string Portugal = "portugal_country";
    private const string Morocco = "morocco_country";

    private readonly PaperGame _game = new();
    private readonly PlayerData _me;
    private readonly PlayedWorld _world;

    public AlliesTests()
    {
        _me = _game.MakeWorld().Player!;
        _world = new PlayedWorld(_game);
        _world.Get<IGameTurnsManager>().SetValidationValue(false);
        _world.Tick();
    }

    private AttackRules Rules => _world.Get<AttackRules>();

    private IAIAttackDelayProvider Attacks => _world.Get<IAIAttackDelayProvider>();

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Theory]
    [InlineData(90, 90, false)]
    [InlineData(60, 90, false)]
    [InlineData(0, 90, true)]
    [InlineData(90, 60, true)]
    public void Friends_of_the_player_leave_his_allies_alone(float attacker, float target, bool canAttack)
    {
        Like(Morocco, attacker);
        Like(Portugal, target);
        Assert.Equal(canAttack, Rules.CanBeTarget(Portugal, Morocco, isFinalCheck: false));
    }

    [Fact]
    public void Whoever_becomes_a_friend_calls_off_what_he_has_announced()
    {
        Like(Portugal, 90);
        Attacks.SelectAndSetTarget(Portugal, Morocco);
        Assert.True(Rules.CanBeTarget(Portugal, Morocco, isFinalCheck: true));

        Like(Morocco, 60);
        Assert.True(Rules.KeepsPeace(Morocco, Portugal));
        Assert.False(Rules.CanBeTarget(Portugal, Morocco, isFinalCheck: true));
    }

    /// <summary>However strong he is, and also when the ally would have gone on arming.</summary>
    [Fact]
    public void Who_comes_for_an_ally_is_announced_and_the_player_can_pay_for_the_defence()
    {
        Like(Portugal, 90);
        foreach (var army in _game.World.GetCountry(Morocco)!.Armies.Armies)
            foreach (var unit in army.Units)
                _world.Get<IWorldArmyManager>().AddArmyUnitsToPlayerCountryArmy(_game.World.GetCountry(Morocco)!.CurrentOwnerPlayerKey!, Morocco, army.Key, unit.Key, 20_000);

        _me.Balance = 1e6;
        _world.Tick();
        Attacks.SelectAndSetTarget(Portugal, Morocco);
        using (_game.Loop.Enter())
            _world.Get<Marches>().Announce(Morocco, Portugal).Forget();

        _world.Play(30);
        var warning = Assert.Single(_world.Get<IWorldNewsManager>().GetAllNews().OfType<WarningBreakingNewsData>());
        Assert.Equal((true, false), (warning.IsFriendInDanger, warning.IsPlayer));
        var (shop, soldiers) = (_world.Get<IWorldCountryShop>(), new DefenceShopItemData(Portugal, Morocco));
        var price = shop.Look(soldiers).Price;
        Assert.InRange(price / _world.Get<IGameplayEconomyManager>().GetPlayerIncome(_me), 10, 130);
        Assert.True(_world.Get<WatchedCountries>().Contains(Portugal));

        var before = _me.Balance;
        Assert.True(shop.Buy(soldiers));
        Assert.Equal(before - price, _me.Balance, tolerance: 1);
        Assert.False(_world.Get<Levies>().WouldWin(Morocco, Portugal));
    }

    private void Like(string countryKey, float relation) =>
        _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(_world.Get<IWorldCountriesManager>().GetCountryOwner(countryKey)!.Key, _me.Key, relation, isBothWays: true);
}
