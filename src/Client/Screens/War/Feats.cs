using Client.Views;
using Client.Views.Facts;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.War;

/// <summary>What makes a victory greater than others.</summary>
/// <param name="Headline">Stands in the place of "Victory".</param>
internal sealed record Feat(string Headline, string About)
{
    /// <summary>Each of so many countries is a feast.</summary>
    private const int RoundNumber = 25;

    private const double HalfOfWorld = 0.5;

    /// <summary>Countries of the second. To have more than somebody with two is no feat.</summary>
    private const int LeastToLead = 6;
    private const int ManyAtOnce = 3;

    /// <param name="country">Is the player's by now.</param>
    /// <param name="loserKey">Who ruled it before.</param>
    /// <param name="won">How many countries came with the victory.</param>
    /// <returns>The greatest first. None after most victories.</returns>
    public static List<Feat> Find(WorldSources world, IGameCountryData country, string? loserKey, int won)
    {
        var name = CountryFacts.NameInText.Read(world, country);
        var (powers, all, mine) = (world.Get<GreatPowers>(), world.Countries.GetAllWorldCountriesData().Count, world.Me.GetAllCountriesKeys().Count());
        List<Feat> feats = [];
        if (world.Get<LastStand>().LeaderKey == country.Key)
            feats.Add(new(world.Say(Terms.WorldIsWon), world.Say(Terms.LastOnesFollow)));

        if (world.Players.GetPlayerData(loserKey ?? "") is { } ruler && ruler.BaseCountryKey == country.Key
            && (world.Get<IRivals>().IsArchRival(ruler) ? Terms.RivalBeaten : world.Get<IRivals>().IsOpponent(ruler) ? Terms.OpponentBeaten : null) is { } beaten)
            feats.Add(new(world.Say(beaten), world.Say(world.Repertoire.Draw(Terms.RivalBeatenAbout), name)));

        if (powers.ShareOfPlayer >= HalfOfWorld && mine - won < HalfOfWorld * all)
            feats.Add(new(world.Say(Terms.HalfConquered), world.Say(Terms.HalfConqueredAbout)));

        if (world.Players.GetAllPlayersData().Where(player => player != world.Me).MaxBy(SizeOf) is { } second
            && SizeOf(second) is >= LeastToLead and var most && mine > most && mine - won <= most)
            feats.Add(new(world.Say(Terms.FirstOfWorld), world.Say(Terms.FirstOfWorldAbout, world.Texts.GetCountryNameInText(second.BaseCountryKey))));

        // A moment later he has nothing more to win back there.
        if (world.Get<LostCountries>().Find(country.Key) is not null)
            feats.Add(new(world.Say(Terms.WonBack), world.Say(Terms.WonBackAbout, name)));

        if (powers.WealthOf(country.Key) >= GreatPowers.WealthOfFeared)
            feats.Add(new(world.Say(Terms.GiantFallen), world.Say(Terms.GiantFallenAbout, name)));

        if (mine / RoundNumber > (mine - won) / RoundNumber)
            feats.Add(new(world.Say(Terms.RoundNumber, Figures.Whole(mine)), world.Say(world.Repertoire.Draw(Terms.RoundNumberAbout))));

        if (won >= ManyAtOnce)
            feats.Add(new(world.Say(Terms.ManyAtOnce, Figures.Whole(won)), world.Say(world.Repertoire.Draw(Terms.ManyAtOnceAbout))));

        return feats;

        static int SizeOf(PlayerData player) => player.ColonizedCountriesKeys.Count + 1;
    }
}
