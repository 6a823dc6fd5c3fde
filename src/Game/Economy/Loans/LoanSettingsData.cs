using Game.Configuration;
using Game.Economy.Upgrades;
using Newtonsoft.Json;

namespace Game.Economy.Loans;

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

    public UpgradeData? GetUpgrade(string upgradeKey) => GetAllUpgrades().FirstOrDefault(upgrade => upgrade.Key == upgradeKey);
}
