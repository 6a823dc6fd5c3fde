using Foundation.Values;

namespace Game.Events.Countries;

/// <summary>A request for money that a country can make.</summary>
public interface IWorldCountryEventInfo
{
    string Key { get; }
    string Name { get; }

    /// <summary>The only country that makes it; empty when others can, too.</summary>
    string CountryOwnerKey { get; }

    IReadOnlyList<string> TargetCountriesTags { get; }
    Picture? Image { get; }
    float RewardRelations { get; }
    string Description { get; }
}
