using Foundation.Values;
using Game.Economy.Upgrades;
using Game.World.Records;

namespace Game.Influence;

/// <summary>The followers of all players in one country.</summary>
public interface IGameCountrySpheresOfInfluenceData
{
    IReadOnlyList<IGameCountrySphereOfInfluenceData> Religions { get; }
    IReadOnlyList<IGameCountrySphereOfInfluenceData> Cultures { get; }
    IReadOnlyList<IGameCountrySphereOfInfluenceData> Business { get; }
}

/// <inheritdoc cref="IGameCountrySpheresOfInfluenceData"/>
public sealed class GameCountrySpheresOfInfluenceData : IGameCountrySpheresOfInfluenceData
{
    public GameCountrySpheresOfInfluenceData() { }

    public GameCountrySpheresOfInfluenceData(IGameCountrySpheresOfInfluenceData source)
    {
        Religions = [.. source.Religions];
        Cultures = [.. source.Cultures];
        Business = [.. source.Business];
    }

    public List<IGameCountrySphereOfInfluenceData> Religions { get; set; } = [];
    public List<IGameCountrySphereOfInfluenceData> Cultures { get; set; } = [];
    public List<IGameCountrySphereOfInfluenceData> Business { get; set; } = [];

    IReadOnlyList<IGameCountrySphereOfInfluenceData> IGameCountrySpheresOfInfluenceData.Religions => [.. Religions];
    IReadOnlyList<IGameCountrySphereOfInfluenceData> IGameCountrySpheresOfInfluenceData.Cultures => [.. Cultures];
    IReadOnlyList<IGameCountrySphereOfInfluenceData> IGameCountrySpheresOfInfluenceData.Business => [.. Business];
}

/// <summary>One player's followers in one country, and what he has built for them.</summary>
public interface IGameCountrySphereOfInfluenceData : ISphereOfInfluenceData
{
    string CountryKey { get; }
    Picture? Icon { get; }
    SphereOfInfluenceType SpheresOfInfluenceType { get; }
    IReadOnlyList<ISphereOfInfluenceBuildingData> Buildings { get; }

    /// <summary>One more temple with each level.</summary>
    IGameUpgradeData CountSphereOfInfluenceBuildingsUpgrade { get; }

    IGameUpgradeData SpreadingSpeedSphereOfInfluenceUpgrade { get; }
}

/// <inheritdoc cref="IGameCountrySphereOfInfluenceData"/>
/// <remarks>It reads the saved record itself, so it is always up to date.</remarks>
public sealed class GameCountrySphereOfInfluenceData(
    PlayerCountrySphereOfInfluenceData sphere,
    ISphereOfInfluenceSettingsData settings,
    SphereOfInfluenceType type) : IGameCountrySphereOfInfluenceData
{
    private readonly GameUpgradeData _temples = new(settings.CountSphereOfInfluenceBuildingsUpgrade, 0);
    private readonly GameUpgradeData _speed = new(settings.SpreadingSpeedSphereOfInfluenceUpgrade, 0);

    public string Key => sphere.Key;
    public string Name => sphere.Name;
    public string OwnerKey => sphere.OwnerKey;
    public string CountryKey => sphere.CountryKey;
    public int CountFollowers => sphere.CountFollowers;
    public Picture? Icon => settings.Icon;
    public SphereOfInfluenceType SpheresOfInfluenceType => type;
    public IReadOnlyList<ISphereOfInfluenceBuildingData> Buildings => sphere.Buildings;
    public IGameUpgradeData CountSphereOfInfluenceBuildingsUpgrade => At(_temples, sphere.CountSphereOfInfluenceBuildingsUpgrade);
    public IGameUpgradeData SpreadingSpeedSphereOfInfluenceUpgrade => At(_speed, sphere.SpreadingSpeedSphereOfInfluenceUpgrade);

    private static GameUpgradeData At(GameUpgradeData track, PlayerUpgradeData? reached)
    {
        track.CurrentUpgradeLevel = reached?.CurrentUpgradeLevel ?? 0;
        return track;
    }
}

/// <summary>One player's followers.</summary>
public interface ISphereOfInfluenceData
{
    string Key { get; }
    string Name { get; }

    /// <summary>The player they follow.</summary>
    string OwnerKey { get; }

    int CountFollowers { get; }
}
