using Game.Military.Armies;
using Game.World.Records;

namespace Game.World.Countries;

/// <summary>Which army has changed.</summary>
/// <param name="IsWorldArmy">Whether its units stand on the map.</param>
public sealed record GameArmyUpdateArgs(
    PlayerCountryData PlayerCountryData,
    PlayerArmyData PlayerArmyData,
    IGameCountryData? GameCountryData,
    IGameArmyData? GameArmyData,
    bool IsWorldArmy);
