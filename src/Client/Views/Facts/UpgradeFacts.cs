using Foundation.Values;
using Game.Economy.Upgrades;

namespace Client.Views.Facts;

/// <summary>What can be known about anything that the player raises level by level.</summary>
public static class UpgradeFacts
{
    /// <summary>For what has to know which track it belongs to.</summary>
    public static readonly Fact<IGameUpgradeData, IGameUpgradeData?> Itself = new("GameUpgrade", (_, track) => track);

    public static readonly Fact<IGameUpgradeData, Picture?> Icon = new("GameUpgradeIconView", (_, track) => track.Icon);
    public static readonly Fact<IGameUpgradeData, string?> Name = new(
        "GameUpgradeNameTextView", (world, track) => world.Texts.GetUpgradeName(track.Key) ?? track.Name);
    public static readonly Fact<IGameUpgradeData, string?> Description = new(
        "GameUpgradeDescriptionTextView", (world, track) => world.Texts.GetUpgradeDescription(track.Key) ?? track.Description);
}
