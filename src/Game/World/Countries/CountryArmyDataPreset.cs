using Game.Military.Armies;

namespace Game.World.Countries;

/// <summary>The armies that a country starts with.</summary>
public sealed class CountryArmyDataPreset
{
    public List<ArmyDataPreset> Armies { get; set; } = [];
}
