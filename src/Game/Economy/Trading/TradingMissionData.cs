using Game.Session;
using Game.World.Records;

namespace Game.Economy.Trading;

/// <summary>What another country wants, and what it gives for it.</summary>
public sealed class TradingMissionData : ISavedRecord<TradingMissionData>
{
    public string ClientCountryKey { get; set; } = "";
    public TradingMissionStatus CurrentStatus { get; set; }
    public TimerTimeData ProgressDurationTimeData { get; set; }
    public TimerTimeData RefreshDurationTimeData { get; set; }
    public List<PlayerGameStrategicResourceData> RequiredResources { get; set; } = [];

    /// <summary>The promised goods; for a completed mission, those that found room in the player's stores.</summary>
    public List<PlayerGameStrategicResourceData> RewardResources { get; set; } = [];

    /// <summary>The money without bonuses; for a completed mission, the paid sum.</summary>
    public float IncomeReward { get; set; }

    /// <summary>Drawn once for each mission, 0 until then.</summary>
    public float RewardRandomMultiplier { get; set; }

    /// <summary>What the difficulty and good relations add.</summary>
    public float AdditionalReward { get; set; }

    public float ReceivedMoney { get; set; }
    public int CountNeedFleets { get; set; }
    public float DiplomacyPoints { get; set; }

    public int GetTotalCountResources() => RewardResources.Sum(resource => resource.Count);

    public TradingMissionData Copy()
    {
        var copy = (TradingMissionData)MemberwiseClone();
        copy.RequiredResources = RequiredResources.CopyAll();
        copy.RewardResources = RewardResources.CopyAll();
        return copy;
    }
}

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
