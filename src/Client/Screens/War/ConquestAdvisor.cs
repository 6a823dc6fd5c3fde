using System.Runtime.CompilerServices;
using Client.Views.Facts;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Progress;
using Game.World.Countries;

namespace Client.Screens.War;

/// <summary>Knows which countries the player could win next, and what for. To weigh a war or a faith takes its time, so it weighs one in a frame.</summary>
public sealed class ConquestAdvisor
{
    /// <summary>He looks forward to what he can have so soon.</summary>
    private const double SecondsToSave = 600;

    /// <summary>Among the richest there is always somebody, and among the worst defended.</summary>
    private const int CountriesToWeigh = 8;

    /// <summary>So many are asked within a frame what a war would cost besides money.</summary>
    private const int CountriesToAsk = 8;

    private WorldSources _world = null!;

    public void Construct(WorldSources world) => _world = world;

    /// <summary>Money per second.</summary>
    public static double GainOf(WorldSources world, WayToWin way) =>
        way.Road == Road.Faith ? world.Earnings.OfConquest(way.Country.Key) : world.Earnings.OfConquest(way.Country.Key);

    /// <summary>Until the battle is over, its army seems to be small, and nobody else can attack it.</summary>
    public bool IsFighting(IGameCountryData country) => _world.Wars.IsCountryInvolvedInBattle(country.Key);

    /// <summary>The country that brings most for its price.</summary>
    public async Task<WayToWin?> FindBargain(CancellationToken end)
    {
        var strangers = FindStrangers().OrderByDescending(one => one.Gain / Math.Max(CountryFacts.ArmyPower.Read(_world, one.Country) ?? 0, 1));
        return (await Weigh(strangers, end).ToListAsync(end)).MinBy(way => way.Price / GainOf(_world, way));
    }

    /// <summary>The one that brings most, with the missions that it completes.</summary>
    public async Task<WayToWin?> FindGreatest(CancellationToken end) => await Weigh(FindStrangers().OrderByDescending(one => one.Gain), end).FirstOrDefaultAsync(end);

    /// <summary>Nobody attacks where his explorers are about to win an ally.</summary>
    private List<(IGameCountryData Country, double Gain)> FindStrangers()
    {
        var coming = _world.Get<Peacemaker>().FindComingAllies();
        return
        [
            .. (_world.Me.ExploringCountries?.ExploredCountries ?? [])
                .Select(_world.Countries.GetCountryGameData)
                .OfType<IGameCountryData>()
                .Where(country => !CountryFacts.IsMine.Read(_world, country) && !QuestFacts.IsSpared(_world, country) && !coming.Contains(country.Key))
                .Select(country => (Country: country, Gain: _world.Earnings.OfConquest(country.Key))),
        ];
    }

    private async IAsyncEnumerable<WayToWin> Weigh(IEnumerable<(IGameCountryData Country, double Gain)> countries, [EnumeratorCancellation] CancellationToken end)
    {
        await Frames.Next(end);
        var (asked, weighed) = (0, 0);
        foreach (var (country, _) in countries.ToList())
        {
            if (++asked % CountriesToAsk == 0)
                await Frames.Next(end);

            if (IsFighting(country))
                continue;

            if (++weighed > CountriesToWeigh)
                yield break;

            await Frames.Next(end);

            // Only a war wins a whole empire.
            var way = _world.Countries.GetColoniesTakenWith(country.Key).Count > 0 ? new WayToWin(country, Road.War, _world.Get<Bargains>().GetPriceNow(country.Key))
                : QuestFacts.FindWay(_world, country) ?? (QuestFacts.WouldWin(_world, country) ? new WayToWin(country, Road.War, 0) : null);
            if (way?.Price <= _world.Purse + SecondsToSave * _world.Me.Income)
                yield return way;
        }
    }
}
