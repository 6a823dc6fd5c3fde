using Foundation.Values;
using Game.Economy.Upgrades;

namespace Game.Economy.Science;

/// <summary>How far science has come in a country.</summary>
public interface IGameScienceData
{
    string Key { get; }
    string CountryOwner { get; }
    Picture? Icon { get; }
    IGameUpgradeData ScienceUpgrade { get; }
}

/// <inheritdoc cref="IGameScienceData"/>
public sealed record GameScienceData(string Key, string CountryOwner, Picture? Icon, IGameUpgradeData ScienceUpgrade) : IGameScienceData;
