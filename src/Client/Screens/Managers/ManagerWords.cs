using System.Globalization;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Game.Rewards.Managers;

namespace Client.Screens.Managers;

/// <summary>How managers and what they bring are put into words.</summary>
public static class ManagerWords
{
    public static string NameOf(this WorldSources world, CountryManagerConfig manager) =>
        world.Texts.GetManagerName(manager.Key) ?? manager.Name;

    /// <summary>What he is good for: "basic factory income".</summary>
    public static string HelpOf(this WorldSources world, CountryManagerConfig manager) =>
        world.Texts.GetManagerDescription(manager.Key) ?? "";

    /// <summary>+24%, for all levels up to this one together.</summary>
    public static string Percent(this CountryManagerConfig manager, int level) =>
        manager.GetBonus(level) is { } bonus ? Figures.Signed(Math.Round(bonus.Share * 100)) + "%" : "";

    /// <summary>"+24% income": the whole bonus at this level, to be compared with the next one.</summary>
    public static string LevelOf(this WorldSources world, CountryManagerConfig manager, int level) =>
        world.Texts.GetSkillDescription($"{manager.Key}_level_{level}") is { } text && manager.GetBonus(level) is { } bonus
            ? string.Format(CultureInfo.InvariantCulture, text, Math.Round(bonus.Share * 100))
            : "";

    /// <summary>The same in figures of a country: "+0.9 / s".</summary>
    public static string Say(this WorldSources world, CountryManagerGain gain) => gain switch
    {
        { Kind: CountryManagerGainKind.MoneyPerSecond, Amount: >= 0.01 } => Money.PerSecond(gain.Amount),
        { Kind: CountryManagerGainKind.MoneyPerFleet, Amount: >= 1 } => world.Say(Terms.GainOfFleet, Money.WriteRoughly(gain.Amount)),
        { Kind: CountryManagerGainKind.ArmyPower, Amount: >= 1 } => world.Say(Terms.GainOfPower, Figures.Short(Math.Round(gain.Amount))),
        { Kind: CountryManagerGainKind.ArmyRoom, Amount: >= 1 } => world.Say(Terms.GainOfRoom, Figures.Whole(gain.Amount)),
        { Kind: CountryManagerGainKind.FollowersPerSecond, Amount: >= 1 } =>
            world.Say(Terms.GainOfFollowers, Figures.Short(Math.Round(gain.Amount))),
        _ => world.Say(Terms.BringsNothingYet),
    };
}
