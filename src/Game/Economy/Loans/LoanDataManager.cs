using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Economy.Loans;

/// <summary>The terms on which a player can borrow.</summary>
public interface ILoanSettingsData : IUpgradedInfo
{
    float ReturnTimeSeconds { get; }

    /// <summary>With less money than this the game is lost.</summary>
    float LooseEdge { get; }

    /// <summary>Half of it is the debt at which the player gets a last chance.</summary>
    float LastChanceValue { get; }

    UpgradeData LoanLimitUpgrade { get; }

    /// <summary>A level's value is the rate in percent.</summary>
    UpgradeData InterestRateParcentUpgrade { get; }
}

/// <inheritdoc cref="ILoanSettingsData"/>
public sealed class LoanSettingsData : ILoanSettingsData, IRemoteConfigsData
{
    public int Version { get; set; }
    public float ReturnTimeSeconds { get; set; } = 900;
    public float LooseEdge { get; set; } = -100000;
    public float LastChanceValue { get; set; } = -99000;
    public UpgradeData? LoanLimitUpgrade { get; set; }
    public UpgradeData? InterestRateParcentUpgrade { get; set; }

    [JsonIgnore]
    public bool IsValidate => LoanLimitUpgrade?.HasSoundPrices() == true && InterestRateParcentUpgrade?.HasSoundPrices() == true;

    UpgradeData ILoanSettingsData.LoanLimitUpgrade => LoanLimitUpgrade!;
    UpgradeData ILoanSettingsData.InterestRateParcentUpgrade => InterestRateParcentUpgrade!;

    public IReadOnlyList<UpgradeData> GetAllUpgrades() => [LoanLimitUpgrade!, InterestRateParcentUpgrade!];
}

public interface ILoanDataManager : IRemoteDataManager
{
    ILoanSettingsData GetSettingsData();
}

/// <inheritdoc cref="ILoanDataManager"/>
public sealed class LoanDataManager : BaseRemoteDataManager<LoanSettingsData>, ILoanDataManager
{
    public override string GetSaveFileName() => "LoanSettings.json";

    public ILoanSettingsData GetSettingsData() => CurrentSettingsData;

    public override void CheckAndUpdatedSettingsData() => Pictures.SetIcons(CurrentSettingsData.GetAllUpgrades());
}

public sealed class LoansCheck : ContentCheck
{
    protected override string FileName => "JSON/LoanSettings.json";

    protected override void Check()
    {
        var data = Content.Read<LoanSettingsData>(FileName);
        Require(data.ReturnTimeSeconds > 0, nameof(data.ReturnTimeSeconds), "has to be above 0");
        Require(data.LooseEdge < data.LastChanceValue && data.LastChanceValue < 0, nameof(data.LastChanceValue), "has to lie between the lost game and 0");
        RequireTrack(data.LoanLimitUpgrade, UpgradeKeys.LoanLimit, firstLevel: 0);
        RequireTrack(data.InterestRateParcentUpgrade, UpgradeKeys.InterestRate, firstLevel: 0);
    }
}
