using Game.Configuration;
using Game.Economy.Upgrades;

namespace Game.Economy.Loans;

/// <inheritdoc cref="ILoanDataManager"/>
public sealed class LoanDataManager : BaseRemoteDataManager<LoanSettingsData>, ILoanDataManager
{
    private IGamePictures _pictures = null!;

    public void Construct(IGamePictures pictures) => _pictures = pictures;

    public override string GetSaveFileName() => "LoanSettings.json";

    public ILoanSettingsData GetSettingsData() => CurrentSettingsData;

    public override void CheckAndUpdatedSettingsData() => _pictures.SetIcons(CurrentSettingsData.GetAllUpgrades());
}
