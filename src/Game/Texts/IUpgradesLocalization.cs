namespace Game.Texts;

/// <summary>The texts of upgrade tracks.</summary>
public interface IUpgradesLocalization
{
    string? GetUpgradeName(string upgradeKey);

    string? GetUpgradeDescription(string upgradeKey);
}
