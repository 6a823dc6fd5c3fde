using Game.Rewards.Managers;

namespace Game.Rewards.Daily;

/// <summary>The country manager that a bonus day brings, by rarity.</summary>
public sealed record BonusRewardData(Rarity ManagerRarity);
