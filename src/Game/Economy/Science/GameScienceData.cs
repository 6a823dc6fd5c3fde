using Foundation.Values;
using Game.Economy.Upgrades;

namespace Game.Economy.Science;

/// <inheritdoc cref="IGameScienceData"/>
public sealed record GameScienceData(string Key, string CountryOwner, Picture? Icon, IGameUpgradeData ScienceUpgrade) : IGameScienceData;
