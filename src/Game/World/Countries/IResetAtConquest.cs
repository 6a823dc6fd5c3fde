using Game.World.Records;

namespace Game.World.Countries;

/// <summary>
/// Keeps something in each country that doesn't outlast a conquest, such as armies or factories. Every service that says so is asked when a
/// country changes hands, in the order in which they are registered.
/// </summary>
public interface IResetAtConquest
{
    /// <summary>The country belongs to its new owner already, but the events of the conquest come later.</summary>
    void BeginAnew(PlayerCountryData country, PlayerData loser, PlayerData owner);
}
