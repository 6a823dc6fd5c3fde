namespace Game.Economy.Upgrades;

/// <summary>Finds the levels of a track. Incomes and views ask many times a second, so answers are kept.</summary>
internal sealed class UpgradeLevels(List<IUpgradeLeveData> levels)
{
    private readonly Dictionary<int, IReadOnlyList<IUpgradeLeveData>> _upTo = [];

    public List<IUpgradeLeveData> All => levels;

    public IUpgradeLeveData? Find(int level)
    {
        for (var i = levels.Count - 1; i >= 0; i--)
            if (levels[i].Level == level)
                return levels[i];

        return null;
    }

    public IReadOnlyList<IUpgradeLeveData> UpTo(int level)
    {
        if (!_upTo.TryGetValue(level, out var reached))
            _upTo[level] = reached = levels.FindAll(entry => entry.Level <= level);

        return reached;
    }
}
