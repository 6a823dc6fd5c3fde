using Game.Configuration.Checks;

namespace Game.Economy.Prices;

/// <summary>Checks how fast the game grows dearer.</summary>
public sealed class PricesCheck : ContentCheck
{
    protected override string FileName => "Assets/Prices.json";

    protected override void Check()
    {
        var settings = Content.Read<PricesSettings>(FileName);
        Require(settings.MinModifier > 0, nameof(settings.MinModifier), "has to be above 0, or poor countries get everything for nothing");
        Require(settings.MaxModifier >= settings.MinModifier, nameof(settings.MaxModifier), "can't be below the factor of the poorest countries");
        Require(settings.MultiplierPerBuilding is >= 0 and <= 1, nameof(settings.MultiplierPerBuilding), "has to be a share from 0 to 1");
        Require(settings.MaxBuildingCountForIncreasePrice > settings.MinBuildingCountForIncreasePrice, nameof(settings.MaxBuildingCountForIncreasePrice), "leaves no factory that makes the next one dearer");
    }
}
