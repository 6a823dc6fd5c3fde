using Game.Economy.Shops;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;

namespace Game.Military.Armies;

/// <summary>As many soldiers, drones and tanks as a country still needs to withstand an attack, or to come before it.</summary>
/// <param name="StrikesFirst">Whether they shall beat the attacker in his own country. Only the player's home marches out.</param>
public sealed record DefenceShopItemData(string CountryKey, string AttackerKey, bool StrikesFirst = false) : CountryShopItemData(CountryKey);

/// <summary>Hires the cheapest army that wins: two of the three fights are enough.</summary>
public sealed class DefenceShopItemHandler : BaseRecruiter<DefenceShopItemData>
{
    /// <summary>A tenth more than needed now, for a war that begins soon.</summary>
    private const float Reserve = 1.1f;

    /// <summary>
    /// Until the attackers come they may hire more, and the player may lose colonies that help him, or a policy that makes his soldiers stronger.
    /// </summary>
    private const float ReserveUntilAttack = 1.16f;

    /// <summary>The name of the text that tells why no money helps.</summary>
    private const string NeedsRoom = "WAR/needs_room";

    private IWorldCountriesManager _countries = null!;
    private IWorldWarManager _wars = null!;

    public void Construct(IWorldCountriesManager countries, IWorldWarManager wars) => (_countries, _wars) = (countries, wars);

    /// <returns>Nobody where the country holds out as it is; null where there is no room for enough.</returns>
    public override IReadOnlyList<Recruits>? FindRecruits(DefenceShopItemData item)
    {
        if (_countries.GetCountryData(item.CountryKey) is not { } country
            || _countries.GetCountryOwner(item.AttackerKey) is not { } attacker
            || Forecast(item, country, attacker) is not { } battle)
            return [];

        var (attack, defence) = (battle.AttackCountryBattleResult.ArmiesBattlesResults, battle.DefenceCountryBattleResult.ArmiesBattlesResults);
        if ((item.StrikesFirst ? battle.AttackCountryBattleResult : battle.DefenceCountryBattleResult).IsWin)
            return [];

        var fights = (item.StrikesFirst ? attack.Zip(defence) : defence.Zip(attack))
            .Select(fight => FindRecruits(fight.First, fight.Second, fight.First.CountryArmy.BaseArmy.GetUnlockedUnits(), item.StrikesFirst ? Reserve : ReserveUntilAttack))
            .OfType<List<Recruits>>()
            .ToList();
        var pairs = fights.SelectMany((_, i) => fights.Skip(i + 1), (one, other) => (List<Recruits>)[.. one, .. other]);
        return pairs.MinBy(recruits => OfferFor(item.CountryKey, recruits).Price);
    }

    protected override Offer Look(DefenceShopItemData item) =>
        FindRecruits(item) is not { } all ? Offer.Locked(NeedsRoom)
        : all.Count == 0 ? Offer.Free
        : OfferFor(item.CountryKey, all);

    private CountriesBattleResultData? Forecast(DefenceShopItemData item, PlayerCountryData country, PlayerData attacker) => item.StrikesFirst
        ? _wars.CalculateSimplifiedCountriesBattleResult(country.CurrentOwnerPlayerKey ?? "", item.AttackerKey)
        : _wars.CalculateSimplifiedCountriesBattleResult(attacker.Key, item.CountryKey);

    private static float PriceOf(List<Recruits> all) => all.Sum(recruits => recruits.Price);

    /// <summary>The cheapest way to win one fight. Where room is short, some of a stronger kind make up for it.</summary>
    /// <param name="known">Who could be hired.</param>
    /// <returns>Null where there is no room for enough.</returns>
    private static List<Recruits>? FindRecruits(
        CountryArmyBattleResultData mine, CountryArmyBattleResultData theirs, IEnumerable<IGameArmyUnitData> known, float reserve)
    {
        var missing = theirs.GetFightingPower() * reserve - mine.GetFightingPower();
        if (missing <= 0)
            return [];

        IGameArmyData army = mine.CountryArmy.BaseArmy;
        var room = army.GetFreePlaces();
        var kinds = known.Where(unit => unit.PowerPerUnit.Value > 0).ToList();
        var mixes =
            from kind in kinds
            from stronger in kinds
            where stronger == kind || stronger.PowerPerUnit.Value > kind.PowerPerUnit.Value
            select Mix(kind, stronger, missing, room);
        return mixes.OfType<List<Recruits>>().MinBy(PriceOf);
    }

    /// <summary>As few of the stronger kind as room allows.</summary>
    private static List<Recruits>? Mix(IGameArmyUnitData kind, IGameArmyUnitData stronger, float missing, int room)
    {
        var (power, more) = (kind.PowerPerUnit.Value, stronger.PowerPerUnit.Value - kind.PowerPerUnit.Value);
        var strong = more > 0 ? Math.Max((int)MathF.Ceiling((missing - room * power) / more), 0) : 0;
        var usual = Math.Max((int)MathF.Ceiling((missing - strong * stronger.PowerPerUnit.Value) / power), 0);
        return strong + usual > room ? null : [.. new Recruits[] { new(kind, usual), new(stronger, strong) }.Where(recruits => recruits.Count > 0)];
    }
}
