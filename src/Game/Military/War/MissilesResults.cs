using System.Numerics;
using Game.Military.Armies;
using Game.World.Records;

namespace Game.Military.War;

/// <summary>Rockets that were fired at a country, and the interceptors that met them.</summary>
public sealed class MissilesBattleResultData
{
    /// <summary>One for each army that fired.</summary>
    public List<AttackMissilesBattleSourceData> AttackMissilesSources { get; } = [];

    /// <summary>Empty, or the air defence of the target.</summary>
    public List<DefenseMissilesBattleSourceData> DefenseMissilesSources { get; } = [];

    public int GetCountAllAttackFiredMissiles() => AttackMissilesSources.Sum(source => source.GetCountFiredMissiles());

    public int GetCountAllDefenseFiredMissiles() => DefenseMissilesSources.Sum(source => source.GetCountFiredMissiles());

    /// <summary>How many rockets hit.</summary>
    public float GetAttackHitTargetMissilesPower() => AttackMissilesSources.Sum(source => source.GetCountHitedTargetMissiles());
}

/// <summary>The missiles that one army has fired.</summary>
public interface IMissilesBattleSourceData
{
    string PlayerOwnerKey { get; }
    string CountryOwnerKey { get; }
    IGameWorldMapArmyData SourceMissilesArmy { get; }
    IReadOnlyList<BaseMissileBattleData> FiredMissiles { get; }
}

/// <inheritdoc cref="IMissilesBattleSourceData"/>
public abstract class BaseMissilesBattleSourceData<T>(
    string playerKey, string countryKey, IGameWorldMapArmyData army) : IMissilesBattleSourceData
    where T : BaseMissileBattleData
{
    public string PlayerOwnerKey { get; } = playerKey;
    public string CountryOwnerKey { get; } = countryKey;
    public IGameWorldMapArmyData SourceMissilesArmy { get; } = army;
    public List<T> FiredMissiles { get; } = [];

    IReadOnlyList<BaseMissileBattleData> IMissilesBattleSourceData.FiredMissiles => FiredMissiles;

    public int GetCountFiredMissiles() => FiredMissiles.Count;

    public int GetCountHitedTargetMissiles() => FiredMissiles.Count(HasHit);

    public int GetCountDestroyedMissiles() => GetCountFiredMissiles() - GetCountHitedTargetMissiles();

    public List<T> GetHitedTargetMissiles() => FiredMissiles.FindAll(missile => HasHit(missile));

    public List<T> GetDestroyedMissiles() => FiredMissiles.FindAll(missile => !HasHit(missile));

    /// <summary>The units on the map that fired, each once.</summary>
    public List<PlayerWorldArmyUnitData> GetUsedUnits() => [.. FiredMissiles.Select(missile => missile.SourceWorldMapUnit).Distinct()];

    protected abstract bool HasHit(T missile);
}

/// <summary>The rockets of one army.</summary>
public sealed class AttackMissilesBattleSourceData(string playerKey, string countryKey, IGameWorldMapArmyData army)
    : BaseMissilesBattleSourceData<AttackMissileBattleData>(playerKey, countryKey, army)
{
    protected override bool HasHit(AttackMissileBattleData missile) => missile.IsHitedTarget;
}

/// <summary>The interceptors of one army. All that were fired at the same rocket share the success.</summary>
public sealed class DefenseMissilesBattleSourceData(string playerKey, string countryKey, IGameWorldMapArmyData army)
    : BaseMissilesBattleSourceData<DefenseMissileBattleData>(playerKey, countryKey, army)
{
    protected override bool HasHit(DefenseMissileBattleData missile) => missile.IsDestroyedTarget;
}

/// <summary>A missile in flight.</summary>
/// <param name="launcher">The unit on the map that fired it.</param>
public abstract class BaseMissileBattleData(PlayerWorldArmyUnitData launcher, IGameWorldMapArmyData army, IGameArmyUnitData missile)
{
    public PlayerWorldArmyUnitData SourceWorldMapUnit { get; } = launcher;
    public IGameWorldMapArmyData SourceArmy { get; } = army;
    public IGameArmyUnitData MissileData { get; } = missile;

    public Vector2 GetStartPosition() => SourceWorldMapUnit.CurrentWorldMap2DPosition.GetVector2();

    public float GetMissilePower() => MissileData.PowerPerUnit.Value;
}

/// <summary>A rocket on its way to a country.</summary>
public sealed class AttackMissileBattleData(
    PlayerWorldArmyUnitData launcher, IGameWorldMapArmyData army, IGameArmyUnitData missile, Vector2 target)
    : BaseMissileBattleData(launcher, army, missile)
{
    public Vector2 TargetPosition { get; } = target;

    /// <summary>False once an interceptor has met it.</summary>
    public bool IsHitedTarget { get; internal set; } = true;

    /// <summary>The chance to get past all interceptors that were fired at it, from 0 to 1.</summary>
    public float ChanceToHit { get; internal set; } = 1;
}

/// <summary>An interceptor on its way to a rocket.</summary>
public sealed class DefenseMissileBattleData(
    PlayerWorldArmyUnitData launcher, IGameWorldMapArmyData army, IGameArmyUnitData missile, AttackMissileBattleData target)
    : BaseMissileBattleData(launcher, army, missile)
{
    public AttackMissileBattleData TargetMissile { get; } = target;

    public bool IsDestroyedTarget => !TargetMissile.IsHitedTarget;
}
