using Game.World.Records;

namespace Game.World.Countries;

/// <summary>
/// A service that keeps something in each country that doesn't outlast a conquest, such as armies or factories. When a country changes
/// hands, all of them are called in the order of their registration.
/// </summary>
public interface IResetAtConquest
{
    /// <summary>The country belongs to its new owner already, but the events of the conquest come later.</summary>
    void BeginAnew(PlayerCountryData country, PlayerData loser, PlayerData owner);
}
