/*
 * Checks how the game ends when only a few free countries are left. The player is given all but
 * three, a leader emerges among those, and winning that leader by conquest or by friendship must
 * win the game.
 */
using Game.Diplomacy;
using Game.Session;
using Game.World.Countries;
using Worlds;

namespace Game.Tests.Diplomacy;

public sealed class LastStandTests
{
    private const string Portugal = "portugal_country";
    private const string Morocco = "morocco_country";
    private const string Norway = "norway_country";

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_last_free_countries_follow_whoever_wins_their_leader_by_war_or_as_a_friend(bool isWar)
    {
        using var game = new PaperGame();
        game.MakeWorld();
        using var world = new PlayedWorld(game);
        var (countries, me, isWon) = (world.Get<IWorldCountriesManager>(), game.World.Player!, false);
        // Hooked up before the conquests, so that a victory that comes too early is noticed as
        // well.
        world.Get<IGameManager>().OnWonGame += () => isWon = true;
        foreach (var country in game.World.AllCountries!.Where(country => country.Key is not (Portugal or Morocco or Norway) && !me.IsPlayerCountry(country.Key)).ToList())
            countries.ColonizeCountry(me.Key, country.Key);

        world.Play(10);
        var leaderKey = world.Get<LastStand>().LeaderKey!;
        Assert.Contains(leaderKey, (string[])[Portugal, Morocco, Norway]);
        // Holding all the rest isn't enough while the leader stands free.
        Assert.False(isWon);

        // Only the leader is touched in either case. The other two are neither conquered nor
        // befriended, so the victory shows that they followed.
        if (isWar)
            countries.ColonizeCountry(me.Key, leaderKey);
        else
            world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(game.World.GetCountry(leaderKey)!.BaseOwnerPlayerKey!, me.Key, 100, isBothWays: true);

        world.Play(10);
        Assert.True(isWon);
    }
}
