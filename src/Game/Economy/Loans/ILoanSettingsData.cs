using Game.Economy.Upgrades;

namespace Game.Economy.Loans;

/// <summary>The terms on which a player can borrow.</summary>
public interface ILoanSettingsData
{
    float ReturnTimeSeconds { get; }

    /// <summary>With less money than this the game is lost.</summary>
    float LooseEdge { get; }

    /// <summary>Half of it is the debt at which the player gets a last chance.</summary>
    float LastChanceValue { get; }

    UpgradeData LoanLimitUpgrade { get; }

    /// <summary>A level's value is the rate in percent.</summary>
    UpgradeData InterestRateParcentUpgrade { get; }

    IReadOnlyList<UpgradeData> GetAllUpgrades();

    UpgradeData? GetUpgrade(string upgradeKey);
}
