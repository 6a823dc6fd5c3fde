using Game.Configuration;
using Game.Economy.Upgrades;

namespace Game.Economy.Loans;

/// <inheritdoc cref="ILoanDataManager"/>
public sealed class LoanDataManager : BaseRemoteDataManager<LoanSettingsData>, ILoanDataManager
{
    public override string GetSaveFileName() => "LoanSettings.json";

    public ILoanSettingsData GetSettingsData() => CurrentSettingsData;

    public override void CheckAndUpdatedSettingsData() => Pictures.SetIcons(CurrentSettingsData.GetAllUpgrades());
}
