using System.Globalization;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Exploration;
using Game.World.Countries;
using Game.World.Records;

namespace Worlds;

/// <summary>
/// Somebody who builds at home, lets his explorers and fleets leave by themselves, and never thinks of them again: whoever is his ally by then was won without
/// a decision.
/// </summary>
internal static class PaperFriends
{
    private static readonly int[] Looks = [10, 20, 30, 40, 60, 90, 120];

    /// <summary>Seconds from one look into the list of future allies to the next, of somebody who wins whomever he can.</summary>
    private const int TimeToVisit = 30;

    /// <param name="isCourting">Whether he sends them to future allies instead.</param>
    public static void Print(string homeKey, bool isCourting, TextWriter output)
    {
        using var game = new PaperGame();
        var me = game.MakeWorld(homeKey).Player!;
        using var world = new PlayedWorld(game);
        world.Get<IAIAttackDelayProvider>().SetStartTruceTime(Looks[^1] * 60);
        var (economy, relations, explorations) = (world.Get<IGameplayEconomyManager>(), world.Get<IDiplomaticRelationsService>(), world.Get<IWorldExploringCountriesManager>());
        var (choices, business) = (new PaperChoices(game, world, PaperTemper.Diplomat), new PaperBusiness(game, world));
        world.Get<ITimedMissionService>().GoOnByThemselves = true;
        output.WriteLine(homeKey.Replace("_country", "") + (isCourting ? ", who wins all whom he can" : ""));
        for (var second = 1; second <= Looks[^1] * 60; second++)
        {
            world.Play(1);
            if (isCourting && second % TimeToVisit == 0)
                Court();

            world.Get<Peacemaker>().SendOwnVisits(onlyDangerous: true);
            business.ExploreNearest();
            world.Get<Peacemaker>().SendOwnVisits(onlyDangerous: false);
            business.SendFleet(byItself: true);
            if (second % 3 == 0 && choices.Find(second).Where(choice => choice.Kind is not "faith" && choice.Price <= me.Balance).MinBy(choice => choice.PaysBackIn) is { PaysBackIn: < 900 } best)
                best.Take();

            if (second % 60 == 0 && Looks.Contains(second / 60))
                LookRound(second / 60);
        }

        // Those who come home again explore, and leave for the next one whom enough of them can win.
        void Court()
        {
            var peace = world.Get<Peacemaker>();
            if (peace.FindAlliesAtOnce() is { Count: > 0 } ways)
                peace.Visit(ways);
        }

        void LookRound(int minute)
        {
            var others = game.World.GetAllPlayers().FindAll(player => player != me);
            var allies = others.FindAll(player => relations.IsPlayerAlly(player.Key, me.Key));
            var income = economy.GetPlayerIncome(me);
            output.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"{minute,4} min {income,8:0} $/s, {explorations.GetAllPlayerCountResearchers(),3} explorers, {me.ExploringCountries!.ExploredCountries.Count,3} countries known, {others.Count(player => relations.GetRelationValueFromTo(player.Key, me.Key) >= 50),3} friends, {allies.Count,3} allies, {allies.Count(ally => world.Get<GreatPowers>().IsFeared(ally.BaseCountryKey))} of them great powers, who pay {allies.Sum(ally => world.Get<IDiplomaticRelationsBenefitsService>().GetIncome(ally.Key)) / income:0%}; peace costs {DescribePeace(income)}"));
            output.WriteLine("         explorers for the next ally: " + DescribeStrangers());
        }

        // The mightiest first.
        string DescribeStrangers() => string.Join(", ", world.Get<Peacemaker>().FindNextAllies()
            .OrderByDescending(way => world.Get<GreatPowers>().WealthOf(way.CountryKey))
            .Select(way => string.Create(
                CultureInfo.InvariantCulture,
                $"{way.CountryKey.Replace("_country", "")} {way.Explorers} at {relations.GetRelationValueFromTo(game.World.GetCountry(way.CountryKey)!.BaseOwnerPlayerKey!, me.Key):0}")));

        // As if each of the neighbours came now.
        string DescribePeace(double income) => string.Join(", ", world.Get<IWorldMapManager>().WorldMap.FindByKey(homeKey)!.Neighbours
            .Select(place => world.Get<IWorldCountriesManager>().GetCountryOwner(place.Key)!)
            .Where(owner => owner != me).Distinct().Take(4)
            .Select(owner => string.Create(
                CultureInfo.InvariantCulture,
                $"{owner.BaseCountryKey.Replace("_country", "")} {(world.Get<Peacemaker>().FindWay(owner.Key) is { } way ? $"{way.Explorers} explorers" : "nothing")} or {world.Get<BoughtPeace>().GetPrice(owner.BaseCountryKey, homeKey) / income:0} s")));
    }
}
