namespace Game.Diplomacy;

/// <summary>What good relations can bring.</summary>
public enum RelationBenefitType
{
    NonAggression = 0,
    Trade = 1,
    Influence = 2,
    FriendlyPoints = 3,
    Income = 4,
    OneTimeResource = 5,
    OneTimeMoney = 6,
}
