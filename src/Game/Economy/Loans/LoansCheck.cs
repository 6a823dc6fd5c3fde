using Game.Configuration.Checks;
using Game.Configuration.Keys;

namespace Game.Economy.Loans;

/// <summary>Checks the settings of loans.</summary>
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
