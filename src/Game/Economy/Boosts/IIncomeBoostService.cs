namespace Game.Economy.Boosts;

/// <summary>Raises all incomes for a while.</summary>
public interface IIncomeBoostService
{
    Task Init();
}
