using Game.Configuration;

namespace Game.Progress.Leaders;

/// <inheritdoc cref="ILeaderBonusesAssets"/>
public sealed class LeaderBonusesAssets : BaseShippedAssets<LeaderBonuses>, ILeaderBonusesAssets
{
    public LeaderBonuses All => Data;

    protected override string FileName => "LeaderBonuses.json";
}
