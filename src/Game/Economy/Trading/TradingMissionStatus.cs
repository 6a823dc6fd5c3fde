namespace Game.Economy.Trading;

/// <summary>How far a trading mission is.</summary>
public enum TradingMissionStatus
{
    None = -1,

    /// <summary>Offered, and not started yet.</summary>
    Default = 0,

    Processing = 1,
    Completed = 2,
    Expired = 3,
}
