namespace Game.World.Statistics;

/// <summary>Hears of military actions that raise no event of their own.</summary>
public interface IWorldMilitaryStatisticHandler
{
    void HandleMilitaryPurchase(float price);

    void HandleSubmarineAttack();

    void HandleNuclearAttack();
}
