using Foundation.Randoms;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>Lets a computer player hire what he lacks for a war that he wants.</summary>
public sealed class Levies
{
    /// <summary>How much stronger than those who guard the country somebody arms who wants it.</summary>
    private static readonly (float Least, float Most) Superiority = (1.2f, 1.8f);

    private const int FightsToWin = 2;

    /// <summary>Of an army. Whoever lacks more leaves a war to others: the player has seen a moment ago how weak he is.</summary>
    private const float MostAtOnce = 1;

    /// <summary>Where nobody is left in an army, it grows as if it were so strong.</summary>
    private const float LeastPower = 250;

    /// <summary>How many times as strong as the middle one an army may become.</summary>
    private const float MostAhead = 3;

    private IWorldCountriesManager _countries = null!;
    private IWorldWarManager _wars = null!;
    private ComputerPlayerGifts _gifts = null!;
    private IRandomSource _random = null!;

    public void Construct(IWorldCountriesManager countries, IWorldWarManager wars, ComputerPlayerGifts gifts, IRandomSource random) =>
        (_countries, _wars, _gifts, _random) = (countries, wars, gifts, random);

    public bool WouldWin(string attackerKey, string targetKey) => Forecast(attackerKey, targetKey) is { AttackCountryBattleResult.IsWin: true };

    /// <inheritdoc cref="Hire(string, string, float, Func{bool}?)"/>
    public bool Hire(string attackerKey, string targetKey, Func<bool>? isWanted = null) =>
        Hire(attackerKey, targetKey, _random.Float(Superiority.Least, Superiority.Most), isWanted);

    /// <param name="superiority">How many times as strong as those who guard the country he wants to be.</param>
    /// <param name="isWanted">Asked when all have been hired.</param>
    /// <returns>Whether he would win now. Else he is as strong as before.</returns>
    public bool Hire(string attackerKey, string targetKey, float superiority, Func<bool>? isWanted = null)
    {
        if (Enlist(attackerKey, targetKey, superiority) is not { } recruits)
            return false;

        if (WouldWin(attackerKey, targetKey) && isWanted?.Invoke() != false)
            return true;

        // Nobody is twice as strong as before for a war that doesn't come.
        foreach (var (country, army, unit, count) in recruits)
            _gifts.AddUnits(country, army, unit, -count);

        return false;
    }

    /// <summary>Makes all armies of a country stronger by this part, whether they have room for it or not, or weaker where it is below 0.</summary>
    public void Grow(string countryKey, float part)
    {
        if (_countries.GetCountryData(countryKey) is not { } country || _countries.GetCountryGameData(countryKey) is not { } home)
            return;

        // Two fights decide. Whoever is far ahead waits for the others, or he would outgrow the whole world after a few lost battles.
        var armies = home.Armies.GetAllAbstractArmies().ConvertAll(army => (Army: army, Power: Math.Max(army.GetCurrentTotalPower(), LeastPower)));
        var most = MostAhead * armies.Select(army => army.Power).Order().ElementAtOrDefault(armies.Count / 2);
        foreach (var (army, power) in armies)
        {
            if (part < 0)
                SendHome(country, army, -part);
            else if (power <= most)
                Hire(country, army, part * power);
        }
    }

    /// <summary>Of all kinds, or an army that has run out of its best soldiers would never get smaller.</summary>
    private void SendHome(PlayerCountryData country, IGameAbstractArmyData army, float part)
    {
        if (country.Armies.GetCountryArmy(army.Key) is { } record)
            foreach (var kind in record.Units)
                _gifts.AddUnits(country, record, kind, -(int)MathF.Ceiling(part * kind.TotalCount));
    }

    private void Hire(PlayerCountryData country, IGameAbstractArmyData army, float power)
    {
        if (country.Armies.GetCountryArmy(army.Key) is { } record
            && army.GetUnlockedUnits().MaxBy(unit => unit.PowerPerUnit.Value) is { } strongest
            && record.Units.Find(known => known.Key == strongest.Key) is { } kind)
            _gifts.AddUnits(country, record, kind, (int)MathF.Ceiling(power / strongest.PowerPerUnit.Value));
    }

    private CountriesBattleResultData? Forecast(string attackerKey, string targetKey) =>
        _wars.CalculateSimplifiedCountriesBattleResult(_countries.GetCountryOwner(attackerKey)!.Key, targetKey);

    /// <summary>Two won fights are enough: those for which he lacks the least.</summary>
    /// <returns>Whom he has hired. Nobody when he has no room for enough.</returns>
    private List<(PlayerCountryData Country, PlayerArmyData Army, PlayerArmyUnitData Unit, int Count)>? Enlist(string attackerKey, string targetKey, float superiority)
    {
        if (Forecast(attackerKey, targetKey) is not { } battle || _countries.GetCountryData(attackerKey) is not { } attacker)
            return null;

        var missing = battle.AttackCountryBattleResult.ArmiesBattlesResults
            .Zip(battle.DefenceCountryBattleResult.ArmiesBattlesResults, (attack, defence) => (Army: (IGameArmyData)attack.CountryArmy.BaseArmy, Missing: defence.GetFightingPower() * superiority - attack.GetFightingPower()))
            .OrderBy(fight => fight.Missing)
            .Take(FightsToWin)
            .Where(fight => fight.Missing > 0)
            .ToList();
        if (missing.Exists(fight => fight.Missing > MostAtOnce * Math.Max(fight.Army.GetCurrentTotalPower(), LeastPower)))
            return null;

        var recruits = missing
            .Select(fight => (fight.Army, Unit: fight.Army.GetUnlockedUnits().MaxBy(unit => unit.PowerPerUnit.Value), fight.Missing))
            .Select(fight => (fight.Army, fight.Unit, Count: fight.Unit == null ? int.MaxValue : (int)MathF.Ceiling(fight.Missing / fight.Unit.PowerPerUnit.Value)))
            .ToList();
        if (recruits.Exists(hired => hired.Count > hired.Army.GetFreePlaces()))
            return null;

        var hired = new List<(PlayerCountryData, PlayerArmyData, PlayerArmyUnitData, int)>();
        foreach (var (army, unit, count) in recruits)
            if (attacker.Armies.GetCountryArmy(army.Key) is { } record && record.Units.Find(known => known.Key == unit!.Key) is { } kind)
            {
                _gifts.AddUnits(attacker, record, kind, count);
                hired.Add((attacker, record, kind, count));
            }

        return hired;
    }
}
