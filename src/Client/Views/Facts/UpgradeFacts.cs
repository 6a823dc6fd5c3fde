using Foundation.Values;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Game.World.Records;

namespace Client.Views.Facts;

/// <summary>What can be known about anything that the player raises level by level.</summary>
public static class UpgradeFacts
{
    /// <summary>For what has to know which track it belongs to.</summary>
    public static readonly Fact<IGameUpgradeData, IGameUpgradeData?> Itself = new((_, track) => track);

    /// <summary>Only the key of the track. It stays the same when a level is bought.</summary>
    public static readonly Fact<IGameUpgradeData, string?> Key = new((_, track) => track.Key);

    public static readonly Fact<IGameUpgradeData, Picture?> Icon = new((_, track) => track.Icon);
    public static readonly Fact<IGameUpgradeData, string?> Name = new(
        (world, track) => world.Texts.GetUpgradeName(track.Key) ?? track.Name);
    public static readonly Fact<IGameUpgradeData, string?> Description = new(
        (world, track) => world.Texts.GetUpgradeDescription(track.Key) ?? track.Description);

    /// <summary>The current level in words, for its tooltip: A team with a cook.</summary>
    public static readonly Fact<IGameUpgradeData, string?> Sight = new(
        (_, track) => track.GetUpgradeLevel(track.CurrentUpgradeLevel)?.Description);

    /// <summary>The same below the description, where its row has no room for that.</summary>
    public static readonly Fact<IGameUpgradeData, string?> DescriptionAndSight = new(
        (world, track) => $"{Description.Read(world, track)}\n{Sight.Read(world, track)}".TrimEnd());

    public static readonly Figure<IGameUpgradeData> Level = new((_, track) => track.CurrentUpgradeLevel, Figures.Whole);
    public static readonly Figure<IGameUpgradeData> Most = new((_, track) => track.UpgradesLevels.Max(level => level.Level), Figures.Whole);

    /// <summary>For a row of steps.</summary>
    public static readonly Fact<IGameUpgradeData, (int Level, int Most)> Levels = new(
        (_, track) => (track.CurrentUpgradeLevel, track.UpgradesLevels.Max(level => level.Level)));

    /// <summary>3 / 6</summary>
    public static readonly Fact<IGameUpgradeData, string?> LevelOfAll = new(
        (world, track) => $"{track.CurrentUpgradeLevel} / {Most.Read(world, track)}");

    /// <summary>What the next level brings: +1 fleet</summary>
    public static readonly Fact<IGameUpgradeData, string?> Gain = new(GainOf, News.Trade | News.Relations);

    /// <summary>For a card for each of these that there is, with the player's level.</summary>
    public static Fact<PlayerData, IReadOnlyList<IGameUpgradeData>?> OfPlayer(params string[] upgradeKeys) => new(
        (world, _) => [.. upgradeKeys.Select(world.UpgradeOf).OfType<IGameUpgradeData>()], News.Trade | News.Explorers);

    private static string? GainOf(WorldSources world, IGameUpgradeData track)
    {
        if (track.GetUpgradeLevel(track.CurrentUpgradeLevel + 1)?.Value is not { } next)
            return null;

        var now = track.GetUpgradeLevel(track.CurrentUpgradeLevel)?.Value ?? 0;
        var more = next - now;
        return track.Key switch
        {
            UpgradeKeys.CountShips => world.Say(more == 1 ? Terms.OneMoreFleet : Terms.MoreFleets, Figures.Whole(more)),
            UpgradeKeys.ShipsCapacity => world.Say(Terms.MoreForMission, Economy.Money.WriteRoughly(world.Trade.GetGainOfNextCapacity())),
            UpgradeKeys.CountResearchers => world.Say(more == 1 ? Terms.OneMoreResearcher : Terms.MoreResearchers, Figures.Whole(more)),
            _ => now > 0 ? $"+{Math.Round(more / now * 100)}%" : null,
        };
    }
}
