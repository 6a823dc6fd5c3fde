using Client.Views.Economy;
using Foundation.Values;
using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Records;
using Figure = Client.Views.Facts.Figure<Game.World.Records.PlayerData>;

namespace Client.Views.Facts;

/// <summary>What can be known about a player.</summary>
public static class PlayerFacts
{
    /// <summary>For facts about his home: <c>CountryFacts.Flag.Of(PlayerFacts.Home)</c>.</summary>
    public static readonly Fact<PlayerData, IGameCountryData?> Home = new("PlayerBaseCountryViewAdapter", (world, player) => world.Countries.GetCountryGameData(player.BaseCountryKey));

    public static readonly Fact<PlayerData, ILeaderInfo?> Leader = new("PlayerLeaderToLeaderViewAdapter", (world, player) => world.LeaderOf(player));
    public static readonly Fact<PlayerData, Colour?> Colour = new("PlayerColorView", (world, player) => player.Color is { } colour ? world.Colours.GetPlayerColorData(colour.Hex)?.Color : null);

    public static readonly Figure Balance = new("PlayerBalanceTextView", (_, player) => player.Balance, Money.Write, News.Money);
    public static readonly Figure Income = new("PlayerIncomeTextView", (_, player) => player.Income, Money.PerSecond, News.Money);

    public static readonly Figure ArmyPower = new("PlayerTotalAttackArmiesPowerTextView", (world, player) => PowerOf(world, player), Figures.Short, News.Armies | News.Owners);

    /// <summary>None before the players are ranked for the first time, and while nobody has an army to be ranked by.</summary>
    public static readonly Figure Rank = new("PlayerRatingCountView", (world, player) => world.Armies != null && world.Rating.GetPlayerRatingPlace(player) is > 0 and var place ? place : null, Figures.Whole, News.Ranks);

    private static double? PowerOf(WorldSources world, PlayerData player)
    {
        if (world.Armies == null)
            return null;

        var power = 0.0;
        foreach (var army in world.Armies.GetPlayerTotalAllArmiesMergeData(player))
            power += Math.Truncate(army.GetCurrentAvailablePower());

        return power;
    }
}
