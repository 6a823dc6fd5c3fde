namespace Game.Influence;

/// <summary>What followers in a foreign country can bring their owner.</summary>
public enum SphereOfInfluenceBenefitType
{
    BaseIncomePercent = 0,
    ResourcePercent = 1,
    BuildTempleInOtherCountries = 2,
    ArmyStrengthBonus = 3,
    TradingBonus = 4,
    UnlockRevolt = 5,
    UpgradeSpreadingSpeedInOtherCountries = 6,
}
