namespace Game.Economy.Prices;

/// <summary>How much dearer the next factory is because of those that the player has.</summary>
public interface IBuildingsPriceModificatorsProvider
{
    float GetBuildingModifier();
}
