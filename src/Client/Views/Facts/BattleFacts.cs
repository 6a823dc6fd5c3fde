using Engine.Widgets;
using Foundation.Values;
using Game.Economy.Resources;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Views.Facts;

/// <summary>What can be known about a battle between two countries, whether it was fought or is only forecast.</summary>
public static class BattleFacts
{
    /// <summary>A factor on the enemy's power. A victory with less is called narrow. Hiring the recommended number brings more.</summary>
    private const float Hair = 1.08f;

    private const int FightsToWin = 2;

    public static readonly Fact<CountriesBattleResultData, IReadOnlyList<IGameStrategicResourceData>?> Loot = new(
        (_, battle) => [.. battle.Loot.Where(resource => resource.Count > 0)]);

    /// <summary>The player's side, always at the left, whether he attacks or defends.</summary>
    public static readonly Fact<CountriesBattleResultData, CountryBattleResultData?> Mine = new(
        (world, battle) => IsAttacking(world, battle) ? battle.AttackCountryBattleResult : battle.DefenceCountryBattleResult);

    /// <summary>The other side.</summary>
    public static readonly Fact<CountriesBattleResultData, CountryBattleResultData?> Enemy = new(
        (world, battle) => IsAttacking(world, battle) ? battle.DefenceCountryBattleResult : battle.AttackCountryBattleResult);

    /// <summary>2 : 1, the fights that the player wins, and those of his enemy. Two of the three win the battle.</summary>
    public static readonly Fact<CountriesBattleResultData, string?> Score = new(
        (world, battle) => $"{WonBy(Mine.Read(world, battle)!)} : {WonBy(Enemy.Read(world, battle)!)}");

    /// <summary>Army against army, as they fight.</summary>
    public static readonly Fact<CountriesBattleResultData, IReadOnlyList<Duel>?> Duels = new(
        (world, battle) =>
        [
            .. Mine.Read(
                world,
                battle)!.ArmiesBattlesResults.Zip(Enemy.Read(world, battle)!.ArmiesBattlesResults, (mine, theirs) => Duel.Between(
                    world, mine, theirs)),
        ]);

    /// <summary>Tanks decided it, by a hair. Null for a lost battle.</summary>
    public static readonly Fact<CountriesBattleResultData, string?> Decision = new(DecisionOf);

    /// <summary>Two won fights are enough, so the closer one of them decides.</summary>
    private static string? DecisionOf(WorldSources world, CountriesBattleResultData battle)
    {
        if (!Mine.Read(world, battle)!.IsWin)
            return null;

        var duels = Duels.Read(world, battle)!;
        var won = duels.Where(duel => duel.Result == UnitBattleResult.Win).OrderBy(duel => duel.Superiority).ToList();
        return won switch
        {
            [] => null,
            _ when won.Count(duel => duel.Mine.Power > duel.Theirs.FightingPower) < FightsToWin => world.Say(Terms.DecidedByHelp),
            [.., { Theirs.FightingPower: < 1 } free] => world.Say(Terms.DecidedAlone, free.Name),
            [_, _, _, ..] => world.Say(Terms.DecidedEverywhere),
            [{ Superiority: < Hair } close, ..] => world.Say(Terms.DecidedByHair, close.Name),
            [{ Superiority: >= 2 }, .., var strong] =>
                world.Say(Terms.DecidedByMany, strong.Name, Figures.Whole(Math.Floor(strong.Superiority))),

            [var close, ..] => world.Say(
                world.TextVariants.DrawNew(Terms.Decided, battle) ?? Terms.DecidedSimply,
                close.Name,
                duels.FirstOrDefault(duel => duel.Result != UnitBattleResult.Win)?.Name),
        };
    }

    private static bool IsAttacking(WorldSources world, CountriesBattleResultData battle) =>
        battle.AttackCountryBattleResult.OwnerPlayerKey == world.Me.Key;

    private static int WonBy(CountryBattleResultData side) => side.ArmiesBattlesResults.Count(army => army.IsWin);
}

/// <summary>What can be known about one side of a battle.</summary>
public static class BattleSideFacts
{
    /// <summary>As a share of the army that fights. Fewer soldiers elsewhere aren't worth a mention.</summary>
    private const double LeastGuards = 0.25;

    /// <summary>A share of an army's own power. Less can't turn a fight, and isn't shown.</summary>
    private const double LeastHelp = 0.01;

    public static readonly Fact<CountryBattleResultData, IGameCountryData?> Country = new((_, side) => side.MainCountry);

    /// <summary>The owner during the battle. The country may have another one by now.</summary>
    public static readonly Fact<CountryBattleResultData, PlayerData?> Owner =
        new((world, side) => world.Players.GetPlayerData(side.OwnerPlayerKey));

    /// <summary>You · Clémence Aubertin; Germany · Konrad Lindenbeck</summary>
    public static readonly Fact<CountryBattleResultData, string?> Leader = new(LeaderOf);

    /// <summary>His face when all is over.</summary>
    public static readonly Fact<CountryBattleResultData, Picture?> LeaderAfterwards = new(
        (world, side) => Owner.Read(world, side) is { } owner && PlayerFacts.Leader.Read(world, owner) is { } leader
            ? (side.IsWin ? ContentFacts.GladLeader : ContentFacts.BeatenLeader).Read(world, leader)
            : null);

    /// <summary>The same number as on the map: units in the country itself, since only these can be lost.</summary>
    public static readonly Figure<CountryBattleResultData> ArmyPower = new(
        (_, side) => side.ArmiesBattlesResults.Sum(army => Math.Truncate((double)army.GetTotalPower())), Figures.Short);

    /// <summary>What the owner's other countries add to it.</summary>
    public static readonly Figure<CountryBattleResultData> Help = new(
        (_, side) => side.ArmiesBattlesResults.Sum(army => Math.Truncate((double)army.ColoniesPower)), Figures.Short);

    /// <summary>11.8k +2.1k help; 11.8k power</summary>
    public static readonly Fact<CountryBattleResultData, string?> PowerWithHelp = new(
        (world, side) => WithHelp(world, ArmyPower.Read(world, side) ?? 0, Help.Read(world, side) ?? 0, isNamed: true));

    /// <summary>9.3k guard other countries. Null where they are too few to be missed at home.</summary>
    public static readonly Fact<CountryBattleResultData, string?> Guards = new(
        (world, side) => world.Players.GetPlayerData(side.OwnerPlayerKey)?.GetAllCountriesKeys().Where(key => key != side.MainCountry.Key)
            .Select(world.Countries.GetCountryGameData).OfType<IGameCountryData>().Sum(country => CountryFacts.UnitsPower.Read(
                world, country)
                ?? 0) is { } guards
            && guards >= LeastGuards * ArmyPower.Read(world, side) && guards >= 1
            ? world.Say(Terms.GuardsStay, Figures.Power(guards))
            : null);

    /// <summary>An army's own power, and behind it the help from other countries that counts.</summary>
    /// <param name="size">Percent of the letters before it: large numbers have smaller ones behind them.</param>
    /// <param name="isNamed">Whether a number alone says that it is power.</param>
    public static string WithHelp(WorldSources world, double power, double help, int size = 75, bool isNamed = false) =>
        HelpBehind(world, power, help, size) is { Length: > 0 } behind ? Figures.Power(power) + behind
        : isNamed ? world.Say(Terms.CountOfPower, Figures.Power(power))
        : Figures.Power(power);

    /// <summary>Empty where the help is too little for the army before it.</summary>
    public static string HelpBehind(WorldSources world, double power, double help, int size = 100) =>
        help >= Math.Max(LeastHelp * power, 1)
            ? $"<size={size}%><color={Theme.Pale}> {world.Say(Terms.PowerOfHelp, Figures.Power(help))}</color></size>"
            : "";

    private static string? LeaderOf(WorldSources world, CountryBattleResultData side)
    {
        var owner = Owner.Read(world, side);
        var name = world.LeaderOf(owner) is { } leader ? ContentFacts.LeaderName.Read(world, leader) : null;
        var people = owner == world.Me ? world.Say(Terms.You)
            : owner is null || owner.BaseCountryKey == side.MainCountry.Key ? null
            : world.Texts.GetCountryNameLocalization(owner.BaseCountryKey);
        return string.Join(" · ", new[] { people, name }.OfType<string>());
    }
}

/// <summary>An army against the one that meets it, or the units of one kind against those opposite.</summary>
/// <param name="Mine">The side of the player at this computer.</param>
/// <param name="Result">The result for the player.</param>
public sealed record Duel(string? Name, Picture? Icon, DuelSide Mine, DuelSide Theirs, UnitBattleResult Result)
{
    /// <summary>How many times as strong as the others the player's side was.</summary>
    public float Superiority => Mine.FightingPower / Math.Max(Theirs.FightingPower, 1);

    /// <summary>Kind by kind. Empty for units themselves.</summary>
    public IReadOnlyList<Duel> Units { get; private init; } = [];

    public static Duel Between(WorldSources world, CountryArmyBattleResultData mine, CountryArmyBattleResultData theirs)
    {
        var army = mine.CountryArmy.BaseArmy;
        return new Duel(
            ArmyFacts.Name.Read(world, army),
            army.Icon,
            SideOf(mine),
            SideOf(theirs),
            mine.IsWin ? UnitBattleResult.Win : UnitBattleResult.Lose)
        {
            Units =
            [
                .. mine.GetAllBaseUnitsBattleResults().Zip(theirs.GetAllBaseUnitsBattleResults())
                    .Where(pair => pair.First.StartCount + pair.Second.StartCount > 0)
                    .Select(pair => Between(world, pair.First, pair.Second)),
            ],
        };
    }

    private static Duel Between(WorldSources world, ArmyUnitBattleResultData mine, ArmyUnitBattleResultData theirs) =>
        new(UnitFacts.Name.Read(world, mine.Unit), mine.Unit.Icon, SideOf(mine), SideOf(theirs), mine.IsWin);

    private static DuelSide SideOf(CountryArmyBattleResultData army) => new(
        army.GetAllBaseUnitsBattleResults().Sum(unit => unit.StartCount),
        army.GetTotalPower(),
        army.ColoniesPower,
        army.GetTotalLossPower(),
        army.GetTotalLosses(),
        army.GetTotalSavedCount());

    private static DuelSide SideOf(ArmyUnitBattleResultData unit) =>
        new(
            unit.StartCount,
            unit.PowerPerUnit * unit.StartCount,
            0,
            unit.LostPower,
            unit.FinalLosses,
            unit.SavedCount);
}

/// <summary>How strong one side of a duel was before it, and what it cost.</summary>
/// <param name="Count">How many units had that power.</param>
/// <param name="Help">What other countries of the owner add.</param>
/// <param name="LostPower">What is gone for good of it.</param>
/// <param name="Losses">The units that had it.</param>
/// <param name="Saved">Those that the hospital brings back.</param>
public readonly record struct DuelSide(int Count, float Power, float Help, float LostPower, int Losses, int Saved)
{
    /// <summary>The stronger one wins.</summary>
    public float FightingPower => Power + Help;
}
