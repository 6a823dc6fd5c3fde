using Foundation.Services;
using Game.ComputerPlayers.Behaviours;
using Game.Configuration.Keys;
using Game.Economy.Prices;
using Game.Economy.Shops;
using Game.Economy.Upgrades;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;

namespace Game.Military.Armies;

/// <summary>The soldiers, drones and tanks that a country still needs to repel an attack, or to strike first.</summary>
/// <param name="StrikesFirst">Whether they are to beat the attacker in his own country. Only possible from the player's home.</param>
public sealed record MissingArmyShopItemData(
    string CountryKey, string AttackerKey, bool StrikesFirst = false) : CountryShopItemData(CountryKey);

/// <summary>Hires the cheapest army that wins, and makes room for it where it is short: two of the three fights are enough.</summary>
public sealed partial class MissingArmyShopItemHandler : BaseRecruiter<MissingArmyShopItemData>
{
    /// <summary>
    /// A factor on the needed power. Until the battle the player may lose colonies, or a policy that strengthens his soldiers.
    /// </summary>
    private const float Reserve = 1.1f;

    /// <summary>Of power: a draw is no victory for whoever attacks.</summary>
    private const float LeastLead = 1;

    /// <summary>The name of the text that tells why no money helps.</summary>
    private const string NeedsRoom = "WAR/needs_room";

    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldWarManager _wars;
    [Service] private WorldWarMissilesBattleHandler _missiles;
    [Service] private ArmiesBehaviourTemplate _armaments;

    /// <returns>Empty where the country wins as it is; null where there is no room for enough.</returns>
    public override IReadOnlyList<Recruits>? FindRecruits(MissingArmyShopItemData item) =>
        FindPlan(item)?.SelectMany(army => army.Recruits).ToList();

    protected override Offer Look(MissingArmyShopItemData item) => FindPlan(item) is { } plan ? PriceOf(plan) : Offer.Locked(NeedsRoom);

    protected override void ApplyShopItem(MissingArmyShopItemData item)
    {
        foreach (var (army, rooms, recruits, _) in FindPlan(item) ?? [])
        {
            for (var i = 0; i < rooms; i++)
                Armies.UpgradePlayerCountryArmy(Buyer, item.CountryKey, army, FindRoom(item.CountryKey, army)!.Key);

            foreach (var (unit, count) in recruits)
                Armies.AddArmyUnitsToPlayerCountryArmy(Buyer, item.CountryKey, army, unit.Key, count);
        }
    }

    private static Offer PriceOf(IEnumerable<Reinforcement> plan) => plan.Aggregate(Offer.Free, (sum, army) => sum + army.Offer);

    /// <returns>The two cheapest fights to win; empty where two are won already, and null where there is no room for enough.</returns>
    private List<Reinforcement>? FindPlan(MissingArmyShopItemData item)
    {
        if (_countries.GetCountryData(item.CountryKey) is not { CurrentOwnerPlayerKey: { } owner } country
            || _countries.GetCountryData(item.AttackerKey) is not { } attacker
            || _countries.GetCountryOwner(item.AttackerKey) is not { } enemy)
            return [];

        var battle = item.StrikesFirst
            ? _wars.CalculateCountriesBattleResult(owner, item.AttackerKey)
            : _wars.CalculateCountriesBattleResult(enemy.Key, item.CountryKey);
        if (battle?.GetCountryBattleResult(item.CountryKey) is not { } mine)
            return [];

        // An army without soldiers can't march, even where drones, tanks and help from other countries would win.
        var first = item.StrikesFirst && _wars.WhyNot(country, attacker) == WarObstacle.NoSoldiers
            ? mine.ArmiesBattlesResults.Where(army => army.CountryArmy.BaseArmy.Key == ArmyKeys.Soldiers)
                .Select(army => FindReinforcement(item.CountryKey, army, army.ColoniesPower + 1))
                .OfType<Reinforcement>()
                .ToList()
            : [];

        // Soldiers who have to be hired anyway are as many as the enemy's rockets make necessary.
        if (mine.IsWin && (first is [] || !battle.CanRocketsDecide))
            return first;

        var theirs = mine == battle.AttackCountryBattleResult ? battle.DefenceCountryBattleResult : battle.AttackCountryBattleResult;

        // Assumes that all rockets hit the same army. An attack that was paid for is also won if only those of the enemy hit, and a defence
        // that was paid for holds although the enemy goes on arming until he comes.
        var rockets = theirs.MissilesAttackBattleResult is not { MissilesBattleResult: var fired } ? 0
            : item.StrikesFirst ? _missiles.GetMostDamage(fired) + LeastLead
            : _missiles.GetAverageDamage(fired);
        var fights = mine.ArmiesBattlesResults.Zip(theirs.ArmiesBattlesResults)
            .Select(fight => FindReinforcement(item.CountryKey, fight.First, rockets + (item.StrikesFirst
                ? (fight.Second.GetFightingPower() + fight.Second.StruckPower) * Reserve
                : fight.Second.GetFightingPower() * Reserve
                    + _armaments.ForecastGrowth(attacker, fight.Second.CountryArmy.BaseArmy))))
            .OfType<Reinforcement>()
            .OrderBy(army => army.Offer.Price)
            .ToList();
        return fights.Count < 2 ? null
            : fights[..2].Exists(army => army.ArmyKey == ArmyKeys.Soldiers && army.Recruits.Count > 0) ? fights[..2]
            : [.. fights[..2], .. first];
    }

    /// <summary>The cheapest way to win one fight. Where room is short, it takes stronger kinds or buys more room.</summary>
    /// <param name="needed">How strong the army has to be.</param>
    /// <returns>Null where there is no room for enough, and none can be made.</returns>
    private Reinforcement? FindReinforcement(string countryKey, CountryArmyBattleResultData fight, float needed)
    {
        var key = fight.CountryArmy.BaseArmy.Key;
        if (Armies.GetGameArmyData(countryKey, key) is not { } army)
            return null;

        var missing = needed - army.GetCurrentAvailablePower() - fight.ColoniesPower;
        if (missing <= 0)
            return new Reinforcement(key, 0, [], Offer.Free);

        var kinds = army.GetUnlockedUnits().Where(unit => unit.PowerPerUnit.Value > 0).ToList();
        var (track, building) = (FindRoom(countryKey, key), Offer.Free);
        for (var (rooms, places) = (0, army.GetFreePlaces()); ; rooms++)
        {
            if (FindCheapest(kinds, missing, places) is { } recruits)
                return new Reinforcement(key, rooms, recruits, building + OfferFor(countryKey, recruits));

            if (track is null || LevelOf(rooms + 1) is not { } next)
                return null;

            places += (int)(next.Value - (LevelOf(rooms)?.Value ?? 0));
            building += OfferFor(countryKey, next.Price, PriceRule.ArmyLevel);
        }

        IUpgradeLeveData? LevelOf(int steps) => Armies.GetArmyUpgradeLevelData(key, track!.Key, track.CurrentUpgradeLevel + steps);
    }

    /// <summary>The track that makes room in an army.</summary>
    private PlayerUpgradeData? FindRoom(string countryKey, string armyKey) => Armies.GetPlayerCountryArmyData(countryKey, armyKey)?.Upgrades
        .Find(track => track.Key.EndsWith(UpgradeKeys.ArmyCapacitySuffix, StringComparison.Ordinal));

    private static List<Recruits>? FindCheapest(List<IGameArmyUnitData> kinds, float missing, int room)
    {
        var mixes =
            from kind in kinds
            from stronger in kinds
            where stronger == kind || stronger.PowerPerUnit.Value > kind.PowerPerUnit.Value
            select Mix(kind, stronger, missing, room);
        return mixes.OfType<List<Recruits>>().MinBy(all => all.Sum(recruits => recruits.Price));
    }

    /// <summary>As few of the stronger kind as room allows.</summary>
    private static List<Recruits>? Mix(IGameArmyUnitData kind, IGameArmyUnitData stronger, float missing, int room)
    {
        var (power, more) = (kind.PowerPerUnit.Value, stronger.PowerPerUnit.Value - kind.PowerPerUnit.Value);
        var strong = more > 0 ? Math.Max((int)MathF.Ceiling((missing - room * power) / more), 0) : 0;
        var usual = Math.Max((int)MathF.Ceiling((missing - strong * stronger.PowerPerUnit.Value) / power), 0);
        return strong + usual > room
            ? null
            : [.. new Recruits[] { new(kind, usual), new(stronger, strong) }.Where(recruits => recruits.Count > 0)];
    }

    /// <summary>What one army still needs.</summary>
    /// <param name="Rooms">Levels of room that come first.</param>
    private sealed record Reinforcement(string ArmyKey, int Rooms, List<Recruits> Recruits, Offer Offer);
}
