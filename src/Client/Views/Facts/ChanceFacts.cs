using Client.Views.Economy;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.World.Countries;

namespace Client.Views.Facts;

/// <summary>What can be said about a country whose army lies beaten, as long as it does, and about whoever else wants a country.</summary>
public static class ChanceFacts
{
    /// <summary>Nobody saves for less.</summary>
    private const double LeastSecondsToSave = 30;

    /// <summary>Why nobody can attack it now: Romania is fighting for it right now.</summary>
    public static readonly Fact<IGameCountryData, string?> Battle = new("CountryBattle", (world, country) => world.Wars.FindBattle(country.Key) switch
    {
        null => null,
        var battle when battle.DefenceCountryBattleResult.MainCountry.Key == country.Key => world.Say(Terms.RivalFights, NameOf(world, battle.AttackCountryBattleResult.MainCountry.Key)),
        var battle => world.Say(Terms.FightsElsewhere, NameOf(world, battle.DefenceCountryBattleResult.MainCountry.Key)),
    });

    /// <summary>The same, or who is on his way: Romania comes to take it in 0:45.</summary>
    public static readonly Fact<IGameCountryData, string?> Rival = new("CountryRival", (world, country) => Battle.Read(world, country)
        ?? (world.Get<IAIAttackDelayProvider>().FindPlanAgainst(country.Key) is { } attack
            ? world.Say(Terms.RivalComesIn, NameOf(world, attack.AttackerKey), Figures.Countdown(Math.Max(attack.SecondsLeft, 0)))
            : null));

    /// <summary>2:31. None while somebody fights there: that decides.</summary>
    public static readonly Fact<IGameCountryData, string?> Time = new(
        "ChanceTime", (world, country) => Find(world, country) is null || world.Wars.IsCountryInvolvedInBattle(country.Key) ? null : Figures.Countdown(world.Get<IChances>().SecondsLeft));

    /// <summary>It attacked Romania and lost: 1.4k of 12k are left.</summary>
    public static readonly Fact<IGameCountryData, string?> Reason = new("ChanceReason", (world, country) => Find(world, country) is not { } chance ? null : world.Say(
        chance.HasAttacked ? Terms.HasAttackedAndLost : Terms.HasHeldOutBarely,
        NameOf(world, chance.EnemyKey),
        CountryFacts.ArmyPower.Write(CountryFacts.ArmyPower.Read(world, country) ?? 0),
        Figures.Short(chance.PowerBefore)));

    /// <summary>You would win now. Or what is missing: Soldiers for 430$ would win.</summary>
    public static readonly Fact<IGameCountryData, string?> Price = new(
        "ChancePrice",
        (world, country) => world.Wars.IsCountryInvolvedInBattle(country.Key) ? null : world.Get<Bargains>().GetPriceNow(country.Key) switch
        {
            0 => world.Say(Terms.YouWouldWinNow),
            double.PositiveInfinity => null,
            var price => world.Say(Terms.SoldiersWouldWin, Money.Write(price)),
        });

    /// <summary>It arms again in 2:31. Or who else wants it.</summary>
    public static readonly Fact<IGameCountryData, string?> End = new(
        "ChanceEnd", (world, country) => Rival.Read(world, country) ?? (Time.Read(world, country) is { } time ? world.Say(Terms.ArmsAgainIn, time) : null));

    /// <summary>
    /// Soldiers for 430$ would win. This army won't grow for 14:10. Whoever can't pay for them yet needs to know whether they will still be enough when he can.
    /// </summary>
    public static string SayHowToSave(WorldSources world, IGameCountryData country, double price)
    {
        var soldiers = world.Say(Terms.SoldiersWouldWin, world.SayPrice(price));
        var seconds = world.Get<WatchedCountries>().GetSecondsToPrepare(country.Key);
        return seconds > LeastSecondsToSave ? $"{soldiers} {world.Say(Terms.ArmyWaits, Figures.Countdown(seconds))}" : soldiers;
    }

    private static Chance? Find(WorldSources world, IGameCountryData country) =>
        world.Get<IChances>().Current is { } chance && chance.CountryKey == country.Key ? chance : null;

    private static string? NameOf(WorldSources world, string countryKey) =>
        world.Countries.GetCountryGameData(countryKey) is { } country ? CountryFacts.NameInText.Read(world, country) : null;
}
