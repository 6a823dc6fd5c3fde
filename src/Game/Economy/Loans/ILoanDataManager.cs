using Game.Configuration;

namespace Game.Economy.Loans;

/// <summary>The settings of loans.</summary>
public interface ILoanDataManager : IRemoteDataManager
{
    ILoanSettingsData GetSettingsData();
}
