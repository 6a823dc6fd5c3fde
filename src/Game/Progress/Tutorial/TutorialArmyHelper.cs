using Foundation.Services;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Players;

namespace Game.Progress.Tutorial;

/// <summary>Makes sure that the first war of a new player is one that he can win.</summary>
public interface ITutorialArmyHelper
{
    /// <summary>Gives every kind of unit in the country the same small power.</summary>
    void PrepareCountryToTutorialWar(string countryKey, string ownerKey);
}

/// <inheritdoc cref="ITutorialArmyHelper"/>
public sealed partial class TutorialArmyHelper : ITutorialArmyHelper
{
    /// <summary>
    /// The power of each kind of unit in the target country. All kinds together then have less than half the power of a new player.
    /// </summary>
    private const float MaxPowerForSingleUnitType = 10;

    private static readonly string[] Kinds = [ArmyKeys.Soldiers, ArmyKeys.Drones, ArmyKeys.Tanks, ArmyKeys.RocketSystem];

    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldArmyManager _armies;
    [Service] private IArmiesDataManager _units;

    public void PrepareCountryToTutorialWar(string countryKey, string ownerKey)
    {
        if (_players.GetPlayerData(ownerKey) is not { } owner || _countries.GetCountryData(countryKey) is not { } country)
            return;

        foreach (var kind in Kinds)
        {
            if (_armies.GetPlayerCountryArmyData(countryKey, kind) is not { } army)
                return;

            foreach (var unit in army.Units)
            {
                if (_units.GetArmyUnitInfo(unit.Key) is not { } info
                    || _armies.GetArmyUnitPowerPerUnit(country, army, unit, info).Value is not (> 0 and var power))
                    continue;

                // A single heavy tank or rocket would be stronger than a new player's whole army.
                var wanted = power > MaxPowerForSingleUnitType ? 0 : (int)MathF.Ceiling(MaxPowerForSingleUnitType / power);
                var missing = wanted - unit.TotalCount;
                if (missing != 0)
                    _armies.AddArmyUnitsToPlayerCountryArmy(owner, country, army, unit, missing);
            }
        }
    }
}
