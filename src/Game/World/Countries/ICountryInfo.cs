using Foundation.Values;
using Game.ComputerPlayers;
using Game.Configuration.Keys;

namespace Game.World.Countries;

/// <summary>What is known about a country before anything is played.</summary>
public interface ICountryInfo
{
    string Key { get; }

    /// <summary>As the map names the country.</summary>
    string Name { get; }

    IReadOnlyList<string> Tags { get; }
    string Description { get; }
    Picture? Flag { get; }
    Picture? CountryTitleFullImage { get; }
    Picture? CountryWorldMapImage { get; }
    int Population { get; }
    float ActionPointsPerTurn { get; }
    AIBehaviourTemplate AIBehaviourTemplate { get; }
    IReadOnlyList<string> Leaders { get; }
    IReadOnlyList<string> Labels { get; }
    float TotalAreaKm2 { get; }
    string WelcomeTitleText { get; }
    IReadOnlyList<CountrySphereOfInfluenceSpriteData> SpheresOfInfluencesFullImages { get; }
    Picture? MilitaryBaseFullImage { get; }
    Picture? ScienceCenterFullImage { get; }
    Picture? TradingCenterFullImage { get; }
    Picture? BankFullImage { get; }
    Picture? AirDefenceBaseFullImage { get; }
    Picture? RocketSystemBaseFullImage { get; }
    Picture? SubmarinesBaseFullImage { get; }
}
