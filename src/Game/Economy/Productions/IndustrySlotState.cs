namespace Game.Economy.Productions;

/// <summary>What has become of a country's place for a factory.</summary>
public enum IndustrySlotState
{
    NotAllowed,
    Allowed,
    Built,
}
