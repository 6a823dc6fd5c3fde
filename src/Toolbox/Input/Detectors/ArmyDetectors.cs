using Foundation.Services;
using Game.Military.Armies;
using Game.World.Players;
using Game.World.Records;
using Toolbox.Data;

namespace Toolbox.Input.Detectors;

/// <summary>Notices what happens to armies while it is shown.</summary>
public abstract partial class BaseWorldMyPlayerArmiesDetector : BaseDetector
{
    [Service] private IWorldArmyManager _armies;
    [Service] private IWorldPlayersManager _players;

    public override void Detect() => Detect(null);

    /// <param name="added">How many units have come, or null for a better level.</param>
    protected abstract bool IsSought(PlayerArmyData army, int? added, bool isMine);

    protected override void WhenEnabled()
    {
        _armies.OnAddedArmyUnitsToPlayerCountryArmy += CheckUnits;
        _armies.OnUpgradedLevelPlayerCountryArmyUnit += CheckLevel;
    }

    protected override void WhenDisabled()
    {
        _armies.OnAddedArmyUnitsToPlayerCountryArmy -= CheckUnits;
        _armies.OnUpgradedLevelPlayerCountryArmyUnit -= CheckLevel;
    }

    private void CheckUnits(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit, int added) =>
        Check(player, army, added);

    private void CheckLevel(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit) =>
        Check(player, army, null);

    private void Check(PlayerData player, PlayerArmyData army, int? added)
    {
        if (IsSought(army, added, player.Key == _players.GetMyPlayerData().Key))
            Detect();
    }
}

/// <summary>Notices that the player gets soldiers.</summary>
public sealed class WorldMyPlayerAddedArmyUnitsDetector : BaseWorldMyPlayerArmiesDetector
{
    protected override bool IsSought(PlayerArmyData army, int? added, bool isMine) => isMine && added > 0;
}

/// <summary>Notices that one army of the player gets soldiers, or better ones.</summary>
public sealed class WorldMyPlayerAddedUpgradedArmyUnitWithIdDetector : BaseWorldMyPlayerArmiesDetector
{
    public required ArmyKeyGuidAsset GuidAsset { get; init; }

    protected override bool IsSought(PlayerArmyData army, int? added, bool isMine) =>
        isMine && army.Key == GuidAsset.Key && added is null or > 0;
}

/// <summary>Notices that anybody trains soldiers, computer players included.</summary>
public sealed class WorldMyPlayerUpgradedArmyUnitLevelDetector : BaseWorldMyPlayerArmiesDetector
{
    protected override bool IsSought(PlayerArmyData army, int? added, bool isMine) => added is null;
}
