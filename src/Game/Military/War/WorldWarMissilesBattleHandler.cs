using System.Numerics;
using Foundation.Randoms;
using Game.Military.Armies;
using Game.Military.Units;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Military.War;

/// <summary>Lets rockets fly and air defences fire at them. It only counts: nothing has been used up yet.</summary>
public sealed class WorldWarMissilesBattleHandler
{
    /// <summary>How likely an interceptor meets its rocket, before anything raises it.</summary>
    private const float AirDefenseEffeciency = 0.1f;

    /// <summary>How far the rockets of a strike fall from where they were aimed.</summary>
    private const float Scatter = 1.5f;

    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldMapManager _map = null!;
    private IWorldArmiesAdvencedParametersProvider _parameters = null!;
    private IWorldArmiesModificatorsProvider _modificators = null!;
    private IRandomSource _random = null!;

    public void Construct(
        IWorldPlayersManager players,
        IWorldCountriesManager countries,
        IWorldMapManager map,
        IWorldArmiesAdvencedParametersProvider parameters,
        IWorldArmiesModificatorsProvider modificators,
        IRandomSource random)
    {
        _players = players;
        _countries = countries;
        _map = map;
        _parameters = parameters;
        _modificators = modificators;
        _random = random;
    }

    /// <summary>A unit on the map fires all that its army has.</summary>
    public MissilesBattleResultData GetMissilesBattleResult(IWorldArmyUnitData worldArmyUnit, IGameCountryData targetCountry, Vector2 targetAttackPos)
    {
        var result = new MissilesBattleResultData();
        if (GetStock(_countries.GetCountryGameData(worldArmyUnit.CountryKey)?.Armies.GetArmy(worldArmyUnit.ArmyKey)) is not var (army, missile)
            || GetLaunchers(worldArmyUnit.PlayerOwner, worldArmyUnit.CountryKey, army).Find(unit => unit.Key == worldArmyUnit.Key && unit.Id == worldArmyUnit.Id) is not { } launcher)
            return result;

        var rockets = new AttackMissilesBattleSourceData(launcher.PlayerOwner, worldArmyUnit.CountryKey, army);
        for (var fired = 0; fired < missile.CurrentCount; fired++)
        {
            var target = targetAttackPos + _random.PointInCircle() * _random.Float(-Scatter, Scatter);
            rockets.FiredMissiles.Add(new AttackMissileBattleData(launcher, army, missile, target));
        }

        result.AttackMissilesSources.Add(rockets);
        AddDefence(result, targetCountry);
        return result;
    }

    /// <returns>None when the army has nothing to fire, or nothing to fire it from.</returns>
    private static (IGameWorldMapArmyData Army, IGameArmyUnitData Missile)? GetStock(GameArmyData? army) =>
        army is GameWorldMapArmyData { CurrentCount: > 0, Units: [{ CurrentCount: > 0 } missile, ..] } onMap ? (onMap, missile) : null;

    private List<PlayerWorldArmyUnitData> GetLaunchers(string? playerKey, string countryKey, IGameWorldMapArmyData army) =>
        _players.GetPlayerData(playerKey)?.WorldUnits.GetAllCountryTargetArmyWorldUnits(countryKey, army.Key) ?? [];

    /// <summary>Each air defence in reach fires at each rocket, until there is nothing left to fire. It can't see who has hit already.</summary>
    private void AddDefence(MissilesBattleResultData battle, IGameCountryData country)
    {
        if (battle.AttackMissilesSources.Count == 0
            || country.CurrentOwnerKey is not { } owner
            || GetStock(country.Armies.GetArmy(ArmyType.AirDeffense)) is not var (army, missile)
            || _parameters.GetArmyAttackRadiusParameter(army.Key) is not { } reach)
            return;

        var launchers = GetLaunchers(owner, country.Key, army);
        var chance = _modificators.GetAirDefenseEffeciencyWithModificators(owner, army.Key, AirDefenseEffeciency);
        var shots =
            from source in battle.AttackMissilesSources
            from rocket in source.FiredMissiles
            from launcher in launchers
            where _map.GetDistanceBetweenMap2DPoins(launcher.CurrentWorldMap2DPosition.GetVector2(), rocket.TargetPosition) <= reach.Value
            select (launcher, rocket);

        var interceptors = new DefenseMissilesBattleSourceData(owner, country.Key, army);
        foreach (var (launcher, rocket) in shots.Take(missile.CurrentCount))
        {
            interceptors.FiredMissiles.Add(new DefenseMissileBattleData(launcher, army, missile, rocket));
            if (_random.Float(0, 1) <= chance)
                rocket.IsHitedTarget = false;
        }

        if (interceptors.FiredMissiles.Count > 0)
            battle.DefenseMissilesSources.Add(interceptors);
    }
}
