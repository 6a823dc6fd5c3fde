using Client.Views.Economy;
using Engine.Widgets;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Progress;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Views.Facts;

/// <summary>What can be said about a country whose army lies beaten, as long as it does, and about whoever else wants a country.</summary>
public static class ChanceFacts
{
    private const double MostOfBeaten = 0.5;
    private const double LeastPartOfPrice = 0.1;

    /// <summary>So much of his income, somebody who needs money at once can raise: banks lend it.</summary>
    private const double SecondsOfLoan = 300;

    /// <summary>For whoever shows <see cref="Price"/> all the time: several battles are fought on paper for it, and a frame has time for nothing else then.</summary>
    public const double SecondsBetweenPrices = 2;

    /// <summary>Why nobody can attack it now: Romania is fighting for it right now.</summary>
    public static readonly Fact<IGameCountryData, string?> Battle = new("CountryBattle", (world, country) => world.Wars.FindBattle(country.Key) switch
    {
        null => null,
        var battle when battle.DefenceCountryBattleResult.MainCountry.Key == country.Key => world.Say(Terms.RivalFights, NameOf(world, battle.AttackCountryBattleResult.MainCountry.Key)),
        var battle => world.Say(Terms.FightsElsewhere, NameOf(world, battle.DefenceCountryBattleResult.MainCountry.Key)),
    });

    /// <summary>The same, or who is on his way: Romania comes to take it in 0:45. Or whom it attacks itself: then its army is another one.</summary>
    public static readonly Fact<IGameCountryData, string?> Rival = new("CountryRival", (world, country) => Battle.Read(world, country)
        ?? (world.Get<IAIAttackDelayProvider>() is var attacks && attacks.FindPlanAgainst(country.Key) is { } attack
            ? world.Say(Terms.RivalComesIn, NameOf(world, attack.AttackerKey), SecondsOf(attack))
            : attacks.FindPlan(country.Key) is { } own && !attacks.IsComingForPlayer(country.Key)
                ? world.Say(Terms.AttacksOthersIn, NameOf(world, own.TargetKey), SecondsOf(own))
            : null));

    /// <summary>2:31. None while somebody fights there: that decides.</summary>
    public static readonly Fact<IGameCountryData, string?> Time = new(
        "ChanceTime", (world, country) => Find(world, country) is null || world.Wars.IsCountryInvolvedInBattle(country.Key) ? null : Figures.Countdown(world.Get<IChances>().SecondsLeft));

    /// <summary>The army of Bulgaria lies beaten. Whoever has more than half of it left is only weaker than before.</summary>
    public static readonly Fact<IGameCountryData, string?> Title = new("ChanceTitle", (world, country) => Find(world, country) is not { } chance ? null : world.Say(
        FindShaken(world, country.Key) is not null ? Terms.ArmyIsShaken
            : CountryFacts.ArmyPower.Read(world, country) > MostOfBeaten * chance.PowerBefore ? Terms.ArmyIsWeakened : Terms.ArmyLiesBeaten,
        CountryFacts.NameInText.Read(world, country)));

    /// <summary>Bulgaria is yours for 430$. Where it can't be had, that its army lies beaten.</summary>
    public static readonly Fact<IGameCountryData, string?> Gist = new("ChanceGist", (world, country) =>
        !world.Wars.IsCountryInvolvedInBattle(country.Key) && world.Get<Bargains>().GetPriceNow(country.Key) is < double.PositiveInfinity and var price
            ? price > 0 ? world.Say(Terms.YoursFor, CountryFacts.Name.Read(world, country), Money.Write(price)) : CountryFacts.Name.Read(world, country) + Text.Dot + world.Say(Terms.YouWouldWinNow)
            : Title.Read(world, country));

    /// <summary>It attacked Romania and lost: 1.4k of 12k are left.</summary>
    public static readonly Fact<IGameCountryData, string?> Reason = new("ChanceReason", (world, country) => Find(world, country) is not { } chance ? null
        : FindShaken(world, country.Key) is { } shaken ? world.Say(Terms.HasAttackedAndIsShaken, NameOf(world, chance.EnemyKey), PartOf(shaken))
        : world.Say(
            chance.HasAttacked ? Terms.HasAttackedAndLost : Terms.HasHeldOutBarely,
            NameOf(world, chance.EnemyKey),
            CountryFacts.ArmyPower.Write(CountryFacts.ArmyPower.Read(world, country) ?? 0),
            Figures.Short(chance.PowerBefore)));

    /// <summary>You would win now. Or what is missing: Drones for 430$ would win.</summary>
    public static readonly Fact<IGameCountryData, string?> Price = new(
        "ChancePrice",
        (world, country) => !world.Wars.IsCountryInvolvedInBattle(country.Key) && world.Get<Bargains>().FindMissingNow(country.Key) is var missing
            && missing.Sum(army => army.Price) is < double.PositiveInfinity and var price ? SayWhatWins(world, missing, Money.Write(price)) : null);

    /// <summary>It arms again in 2:31. Or who else wants it.</summary>
    public static readonly Fact<IGameCountryData, string?> End = new(
        "ChanceEnd", (world, country) => Rival.Read(world, country) ?? (Time.Read(world, country) is { } time ? world.Say(Terms.ArmsAgainIn, time) : null));

    /// <summary>Only 17% of its army dare to fight, for 9:10. None for most countries.</summary>
    public static readonly Fact<IGameCountryData, string?> Shaken = new(
        "CountryShaken", (world, country) => FindShaken(world, country.Key) is { } shaken ? world.Say(Terms.FewDareToFight, PartOf(shaken), Figures.Countdown(shaken.EndsAt - world.World!.TotalTime)) : null);

    /// <summary>Whether it makes sense to call the player somewhere where he needs so much money at once.</summary>
    public static bool CouldSoonPay(WorldSources world, double price) => price <= world.Purse + SecondsOfLoan * world.Me.Income;

    /// <summary>Drones for 430$ would win, or: Soldiers and better tanks for 2.1k$ would win. Whoever hires others has paid for nothing.</summary>
    public static string SayWhatWins(WorldSources world, string countryKey, string price) => SayWhatWins(world, world.Get<Bargains>().FindReinforcements(countryKey), price);

    private static string SayWhatWins(WorldSources world, IReadOnlyList<(CountryShopItemData Item, double Price)> missing, string price)
    {
        var dearest = missing.Select(army => army.Price).DefaultIfEmpty().Max();

        // The few soldiers in reserve that are in every price decide nothing.
        var arms = missing.Where(army => army.Price > 0 && army.Price >= LeastPartOfPrice * dearest).Select(army => army.Item switch
        {
            MoreUnitsShopItemData more => NameOfArm(more.ArmyKey),
            BetterUnitsShopItemData better => world.Say(Terms.BetterArm, NameOfArm(better.ArmyKey)),
            _ => "",
        }).ToList();
        return arms switch
        {
            [] => world.Say(Terms.YouWouldWinNow),
            [var arm] => world.Say(Terms.ArmWouldWin, WorldSources.Capitalise(arm), price),
            [var arm, var other, ..] => world.Say(Terms.ArmsWouldWin, WorldSources.Capitalise(arm), other, price),
        };

        string NameOfArm(string armyKey) => world.Texts.GetArmyName(armyKey)?.ToLowerInvariant() ?? "";
    }

    /// <summary>
    /// Soldiers for 430$ would win. That price holds for 14:10. Whoever can't pay for them yet needs to know whether they will still be enough when he
    /// can.
    /// </summary>
    public static string SayHowToSave(WorldSources world, IGameCountryData country, double price) =>
        $"{SayWhatWins(world, country.Key, world.SayPrice(price))} {SayHowLong(world, country)}";

    /// <summary>That price holds for 4:10, then they arm again. Or why it is high now, and until when.</summary>
    public static string SayHowLong(WorldSources world, IGameCountryData country) =>
        Rival.Read(world, country) is { } rival ? rival
        : Shaken.Read(world, country) is { } shaken ? shaken
        : world.Get<IAIAttackDelayProvider>().FindPlan(country.Key) is { Readiness: > 0, SecondsLeft: > 0 } attack ? world.Say(Terms.DearOnMarch, Figures.Countdown(attack.SecondsLeft))
        : world.Get<WatchedCountries>().GetSecondsKept(country.Key) is > 0 and var seconds ? world.Say(Terms.PriceHolds, Figures.Countdown(seconds))
        : world.Say(Terms.ArmyGrows);

    private static ShakenArmyData? FindShaken(WorldSources world, string countryKey) => world.World?.FindShakenArmy(countryKey);

    private static string SecondsOf(PlannedAttackData attack) => Figures.Countdown(Math.Max(attack.SecondsLeft, 0));

    private static string PartOf(ShakenArmyData shaken) => Figures.Percent(Math.Max(Math.Round(shaken.Part, 2), 0.01));

    private static Chance? Find(WorldSources world, IGameCountryData country) =>
        world.Get<IChances>().Current is { } chance && chance.CountryKey == country.Key ? chance : null;

    private static string? NameOf(WorldSources world, string countryKey) =>
        world.Countries.GetCountryGameData(countryKey) is { } country ? CountryFacts.NameInText.Read(world, country) : null;
}
