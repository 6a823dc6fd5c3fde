using Game.Military.Armies;

namespace Game.World.Countries;

/// <summary>The armies of a country while a world is played.</summary>
public sealed class GameCountryArmiesData
{
    /// <summary>The records that the army manager keeps up to date.</summary>
    public List<GameArmyData> BaseArmies { get; set; } = [];
}
