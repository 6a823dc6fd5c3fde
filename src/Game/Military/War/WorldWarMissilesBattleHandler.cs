using System.Numerics;
using Foundation.Randoms;
using Foundation.Services;
using Game.Military.Armies;
using Game.Military.Units;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Geography;

namespace Game.Military.War;

/// <summary>Works out the effects of rockets and air defences, without using them up.</summary>
public sealed partial class WorldWarMissilesBattleHandler
{
    /// <summary>The chance of an interceptor to hit its rocket, before all modifiers.</summary>
    private const float AirDefenseEffeciency = 0.1f;

    /// <summary>Units of the map between the target and the place where a rocket of a strike falls, at most.</summary>
    private const float Scatter = 1.5f;

    /// <summary>
    /// The seed for the places where the rockets of a forecast fall: always the same, so that it only changes when an army does.
    /// </summary>
    private const int SeedOfForecasts = 1;

    /// <summary>By country. To find a place on land takes longer than all else, and maps ask for dozens of forecasts.</summary>
    private readonly Dictionary<string, Targets> _foretoldTargets = [];

    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldMapManager _map;
    [Service] private IWorldArmiesAdvencedParametersProvider _parameters;
    [Service] private IWorldArmiesModificatorsProvider _modificators;

    /// <summary>
    /// The rocket systems of all countries of the attacker's owner fire at the other country. The answer needs a call of its own.
    /// </summary>
    /// <param name="random">None for a forecast, in which no rocket is stopped: <see cref="GetAverageDamage"/> counts the chances.</param>
    public MissilesBattleResultData GetMissilesBattleResult(
        IGameCountryData attackCountry, IGameCountryData defenseCountry, IRandomSource? random)
    {
        var result = new MissilesBattleResultData();
        if (_players.GetPlayerData(attackCountry.CurrentOwnerKey) is not { } attacker)
            return result;

        // An empire has hundreds of launchers in dozens of countries.
        var launchers = attacker.WorldUnits.GetAllPlayerArmiesWorldUnits().ToLookup(unit => (unit.CountryKey, unit.ArmyKey));
        var targets = random is null ? FindForetoldTargets(defenseCountry.Key) : new Targets(_map, defenseCountry.Key, random);
        var fired = 0;
        foreach (var country in _countries.GetAllPlayerCountriesData(attacker.Key))
            if (Fire(country, launchers, targets, ref fired) is { FiredMissiles.Count: > 0 } rockets)
                result.AttackMissilesSources.Add(rockets);

        AddDefence(result, defenseCountry, random);
        return result;
    }

    /// <summary>A unit on the map fires all that its army has.</summary>
    public MissilesBattleResultData GetMissilesBattleResult(
        IWorldArmyUnitData worldArmyUnit, IGameCountryData targetCountry, Vector2 targetAttackPos, IRandomSource random)
    {
        var result = new MissilesBattleResultData();
        if (GetStock(_countries.GetCountryGameData(worldArmyUnit.CountryKey)?.Armies.GetArmy(worldArmyUnit.ArmyKey))
            is not var (army, missile)
            || GetLaunchers(
                worldArmyUnit.PlayerOwner,
                worldArmyUnit.CountryKey,
                army).Find(unit => unit.Key == worldArmyUnit.Key && unit.Id == worldArmyUnit.Id) is not { } launcher)
            return result;

        var rockets = new AttackMissilesBattleSourceData(launcher.PlayerOwner, worldArmyUnit.CountryKey, army);
        for (var fired = 0; fired < missile.CurrentCount; fired++)
        {
            var target = targetAttackPos + random.PointInCircle() * random.Float(-Scatter, Scatter);
            rockets.FiredMissiles.Add(new AttackMissileBattleData(launcher, army, missile, target));
        }

        result.AttackMissilesSources.Add(rockets);
        AddDefence(result, targetCountry, random);
        return result;
    }

    /// <summary>How many missiles get past the air defence on average. It fires as long as it has missiles.</summary>
    public float ForecastHits(IGameCountryData country, Vector2 place, int missiles)
    {
        if (FindDefence(country) is not { } defence
            || defence.Launchers.Count(launcher => defence.Reaches(launcher, place)) is not (> 0 and var launchers))
            return missiles;

        var shotAt = Math.Min(missiles, (float)defence.Missile.CurrentCount / launchers);
        return missiles - shotAt * (1 - MathF.Pow(1 - Math.Clamp(defence.Chance, 0, 1), launchers));
    }

    /// <summary>What one missile of such an army destroys. All countries of an owner fire the missiles of his home.</summary>
    public float GetPowerOfMissile(string? playerKey, string countryKey, string armyKey) =>
        (FindArmy(_players.GetPlayerData(playerKey)?.BaseCountryKey ?? countryKey, armyKey)
            ?? FindArmy(countryKey, armyKey))?.Units is [var missile, ..]
            ? missile.PowerPerUnit.Value
            : 0;

    /// <summary>What the rockets destroy that got through.</summary>
    public float GetDamage(MissilesBattleResultData battle) =>
        battle.AttackMissilesSources.Sum(source => source.GetCountHitedTargetMissiles() * GetPowerOfMissile(source));

    /// <summary>The same on average, for a battle that hasn't begun.</summary>
    public float GetAverageDamage(MissilesBattleResultData battle) =>
        battle.AttackMissilesSources.Sum(source => source.FiredMissiles.Sum(rocket => rocket.ChanceToHit) * GetPowerOfMissile(source));

    /// <summary>The same if no interceptor meets any of them.</summary>
    public float GetMostDamage(MissilesBattleResultData battle) =>
        battle.AttackMissilesSources.Sum(source => source.FiredMissiles.Count * GetPowerOfMissile(source));

    private float GetPowerOfMissile(AttackMissilesBattleSourceData source) =>
        GetPowerOfMissile(source.PlayerOwnerKey, source.CountryOwnerKey, source.SourceMissilesArmy.Key);

    private GameArmyData? FindArmy(string countryKey, string armyKey) => _countries.GetCountryGameData(countryKey)?.Armies.GetArmy(armyKey);

    /// <summary>Each rocket system of a country fires once, as long as there are rockets.</summary>
    private AttackMissilesBattleSourceData? Fire(
        PlayerCountryData country,
        ILookup<(string CountryKey, string ArmyKey), PlayerWorldArmyUnitData> launchers,
        Targets targets,
        ref int fired)
    {
        if (targets.AreNone
            || GetStock(_countries.GetCountryGameData(country)?.Armies.GetArmy(ArmyType.RocketSystem)) is not var (army, missile)
            || _parameters.GetArmyAttackRadiusParameter(army.Key) == null)
            return null;

        var rockets = new AttackMissilesBattleSourceData(country.CurrentOwnerPlayerKey!, country.Key, army);
        foreach (var launcher in launchers[(country.Key, army.Key)].Take(missile.CurrentCount))
            rockets.FiredMissiles.Add(new AttackMissileBattleData(launcher, army, missile, targets.Find(fired++)));

        return rockets;
    }

    private Targets FindForetoldTargets(string countryKey)
    {
        if (!_foretoldTargets.TryGetValue(countryKey, out var targets))
            _foretoldTargets[countryKey] = targets = new Targets(_map, countryKey, new RandomSource(SeedOfForecasts));

        return targets;
    }

    /// <returns>Null without missiles, or without anything that fires them.</returns>
    private static (IGameWorldMapArmyData Army, IGameArmyUnitData Missile)? GetStock(GameArmyData? army) =>
        army is GameWorldMapArmyData { CurrentCount: > 0, Units: [{ CurrentCount: > 0 } missile, ..] } onMap ? (onMap, missile) : null;

    private List<PlayerWorldArmyUnitData> GetLaunchers(string? playerKey, string countryKey, IGameWorldMapArmyData army) =>
        _players.GetPlayerData(playerKey)?.WorldUnits.GetAllCountryTargetArmyWorldUnits(countryKey, army.Key) ?? [];

    /// <summary>
    /// Each air defence in reach fires at each rocket, until it has no missiles left. Several may fire at a rocket that was hit already.
    /// </summary>
    private void AddDefence(MissilesBattleResultData battle, IGameCountryData country, IRandomSource? random)
    {
        if (battle.AttackMissilesSources.Count == 0 || FindDefence(country) is not { } defence)
            return;

        var shots =
            from source in battle.AttackMissilesSources
            from rocket in source.FiredMissiles
            from launcher in defence.Launchers
            where defence.Reaches(launcher, rocket.TargetPosition)
            select (launcher, rocket);

        var interceptors = new DefenseMissilesBattleSourceData(country.CurrentOwnerKey!, country.Key, defence.Army);
        foreach (var (launcher, rocket) in shots.Take(defence.Missile.CurrentCount))
        {
            interceptors.FiredMissiles.Add(new DefenseMissileBattleData(launcher, defence.Army, defence.Missile, rocket));
            rocket.ChanceToHit *= 1 - Math.Clamp(defence.Chance, 0, 1);
            if (random?.Float(0, 1) <= defence.Chance)
                rocket.IsHitedTarget = false;
        }

        if (interceptors.FiredMissiles.Count > 0)
            battle.DefenseMissilesSources.Add(interceptors);
    }

    private AirDefence? FindDefence(IGameCountryData country) =>
        country.CurrentOwnerKey is { } owner
        && GetStock(country.Armies.GetArmy(ArmyType.AirDeffense)) is var (army, missile)
        && _parameters.GetArmyAttackRadiusParameter(army.Key) is { } reach
            ? new AirDefence(
                army,
                missile,
                GetLaunchers(owner, country.Key, army),
                _modificators.GetAirDefenseEffeciencyWithModificators(owner, army.Key, AirDefenseEffeciency),
                (launcher, place) => _map.GetDistanceBetweenMap2DPoins(
                    launcher.CurrentWorldMap2DPosition.GetVector2(), place) <= reach.Value)
            : null;

    /// <summary>The places in a country where one rocket after the other falls.</summary>
    private sealed class Targets(IWorldMapManager map, string countryKey, IRandomSource random)
    {
        private readonly List<MapRegion> _regions = map.GetAllTargetCountryRegions(countryKey);
        private readonly List<Vector2> _places = [];

        public bool AreNone => _regions.Count == 0;

        public Vector2 Find(int rocket)
        {
            while (_places.Count <= rocket)
                _places.Add(map.WorldMap.RandomPoint(_regions[random.Int(0, _regions.Count)], random));

            return _places[rocket];
        }
    }

    /// <param name="Chance">The chance of each of its missiles to hit another one.</param>
    private sealed record AirDefence(
        IGameWorldMapArmyData Army,
        IGameArmyUnitData Missile,
        List<PlayerWorldArmyUnitData> Launchers,
        float Chance,
        Func<PlayerWorldArmyUnitData, Vector2, bool> Reaches);
}
