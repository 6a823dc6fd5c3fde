/*
 * Tests the wishes that an allied ruler puts to the player: how often they come, what granting one
 * moves, and what ignoring them costs. The constructor builds a world in which France is explored
 * and friendly, and collects each word a ruler says. Most tests place a wish straight into the
 * world record through Expect, then grant it or let its time run out. The world can be saved and
 * loaded in between, which replaces the services but must keep the refusals.
 */
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Resources;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Diplomacy;

/// <summary>Spain, and France as its ally.</summary>
public sealed class AllyWishesTests : IDisposable
{
    private const string France = "france_country";

    private readonly PaperGame _game = new();
    private readonly List<RulerWord> _words = [];
    private PlayedWorld _world;

    public AllyWishesTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
        _world.Get<IWorldCountriesManager>().ExploreCountry(Me.Key, France);
        // No ruler's letter falls due by itself, so that the words collected belong to the wish
        // under test.
        _game.World.Rulers.NextLetter = double.MaxValue;
        Me.Balance = 1_000_000;
        Relation = 90;
        _world.Get<RulerMemory>().OnWord += _words.Add;
    }

    private PlayerData Me => _game.World.Player!;

    private PlayerData French => _game.World.GetPlayer("france_country_ai_player")!;

    private AllyWishes Wishes => _world.Get<AllyWishes>();

    /// <summary>
    /// Read in one direction, from France to the player, but set in both, because the alliance
    /// rests on the relation between the two.
    /// </summary>
    private float Relation
    {
        get => _world.Get<IDiplomaticRelationsService>().GetRelationValueFromTo(French.Key, Me.Key);
        set => _world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(French.Key, Me.Key, value, isBothWays: true);
    }

    private bool IsAlly => _world.Get<IDiplomaticRelationsService>().IsPlayerAlly(French.Key, Me.Key);

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void An_ally_wishes_for_something_seldom()
    {
        // The truce outlasts the 40 minutes played, which are 2400 seconds, so that no attack
        // disturbs the alliance.
        _world.Get<IAIAttackDelayProvider>().SetStartTruceTime(3600);
        var wishes = new List<double>();
        Wishes.OnWish += _ => wishes.Add(_game.World.TotalTime);
        for (var minute = 0; minute < 40; minute++)
        {
            _world.Play(60);
            // Granting at once clears the wish, so an open one never holds back the next.
            if (Wishes.Wish is { } wish)
                Wishes.Grant(wish);
        }

        Assert.True(wishes.Count is 2 or 3, string.Join(' ', wishes));
        // Each time is paired with the one after it. Gaps of 900 seconds or more leave room for
        // three wishes at most once the first has come some time after the start.
        Assert.All(wishes.Zip(wishes.Skip(1)), pair => Assert.True(pair.Second - pair.First >= 900));
    }

    [Theory]
    [InlineData(AllyWishKind.Visit, 500)]
    [InlineData(AllyWishKind.Goods, 500)]
    [InlineData(AllyWishKind.Help, -500)]
    public void Who_gives_it_is_thanked(AllyWishKind kind, double money)
    {
        var stock = _world.Get<IWorldStrategicResourcesManager>().GetPlayerAllStrategicResourcesData(Me.Key)[0];
        var wish = Expect(kind, money, stock.Key);
        // The assignment inside the tuple sets the stock to 5 and yields that 5 as the count to
        // compare with.
        var (balance, count) = (Me.Balance, stock.Count = 5);
        Wishes.Grant(wish);
        // The second call must do nothing: with Visit, a second payment would show as 1000 instead
        // of 500.
        Wishes.Grant(wish);

        Assert.Null(Wishes.Wish);
        Assert.Equal((100, balance + money), (Relation, Me.Balance));
        // Goods hands over the 2 units that were asked for and Help brings 2, while Visit leaves
        // the stock at 5.
        Assert.Equal(count + (kind == AllyWishKind.Goods ? -2 : kind == AllyWishKind.Help ? 2 : 0), stock.Count);
        Assert.Contains("_rejoices_", Assert.Single(_words).Line);
    }

    [Fact]
    public void Who_asks_in_vain_forgives_it_once_says_so_and_leaves_the_next_time()
    {
        Expect(AllyWishKind.Help);
        // The wish ends after 150 seconds, so 200 are enough to let it lapse. The first time costs
        // 10 points, from 90 to 80, and the alliance holds.
        _world.Play(200);
        Assert.Equal((80, true), (Relation, IsAlly));
        Assert.Contains("_sulks_", Assert.Single(_words).Line);

        _world = _world.LoadAgain();
        // The loaded world has a RulerMemory of its own, so the words must be collected anew.
        _world.Get<RulerMemory>().OnWord += _words.Add;
        Assert.True(Wishes.IsLastChance(Expect(AllyWishKind.Help)));
        _world.Play(200);
        Assert.False(IsAlly);
        Assert.Contains("_leaves_", _words[^1].Line);

        // Whoever is won back begins anew.
        Relation = 90;
        Assert.False(Wishes.IsLastChance(Expect(AllyWishKind.Help)));
    }

    /// <summary>
    /// Skips the random choice of a wish and sets it in the world record. Two units are asked for
    /// only when a resource is named.
    /// </summary>
    private AllyWishData Expect(AllyWishKind kind, double money = -1, string resourceKey = "") => _game.World.Rulers.Wish = new AllyWishData
    {
        Kind = kind, HomeKey = France, Money = money, ResourceKey = resourceKey, ResourceCount = resourceKey.Length > 0 ? 2 : 0, EndsAt = _game.World.TotalTime + 150,
    };
}
