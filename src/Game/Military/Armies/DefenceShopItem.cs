using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Shops;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;

namespace Game.Military.Armies;

/// <summary>As many soldiers, drones and tanks as a country still needs to withstand an attack, or to come before it. It may be that of a friend.</summary>
/// <param name="StrikesFirst">Whether they shall beat the attacker in his own country. Only the player's home marches out.</param>
/// <param name="AwaitsFollowers">Whether they shall be enough against all who may come.</param>
public sealed record DefenceShopItemData(string CountryKey, string AttackerKey, bool StrikesFirst = false, bool AwaitsFollowers = false) : CountryShopItemData(CountryKey)
{
    public override bool IsSoldAbroad => true;
}

/// <summary>Hires the cheapest army that wins: two of the three fights are enough.</summary>
public sealed class DefenceShopItemHandler : BaseRecruiter<DefenceShopItemData>
{
    /// <summary>A tenth more than needed now, for a war that begins soon.</summary>
    internal const float Reserve = 1.1f;

    /// <summary>
    /// The attackers stay as they are, but until they come the player may lose colonies that help him, or a policy that makes his soldiers stronger.
    /// </summary>
    private const float ReserveUntilAttack = 1.16f;

    private const int ManyBeds = 1_000_000;

    /// <summary>A friend pays the other half of the soldiers who save him.</summary>
    private const double PartForFriend = 0.5;

    /// <summary>The name of the text that tells why no money helps.</summary>
    private const string NeedsRoom = "WAR/needs_room";

    private IWorldCountriesManager _countries = null!;
    private IWorldWarManager _wars = null!;
    private IDiplomaticRelationsBenefitsService _friends = null!;
    private IAIAttackDelayProvider _attacks = null!;

    public void Construct(IWorldCountriesManager countries, IWorldWarManager wars, IDiplomaticRelationsBenefitsService friends, IAIAttackDelayProvider attacks) =>
        (_countries, _wars, _friends, _attacks) = (countries, wars, friends, attacks);

    /// <returns>Nobody where the country holds out as it is; null where there is no room for enough.</returns>
    public override IReadOnlyList<Recruits>? FindRecruits(DefenceShopItemData item)
    {
        if (_countries.GetCountryData(item.CountryKey) is not { } country
            || _countries.GetCountryOwner(item.AttackerKey) is not { } attacker
            || Forecast(item, country, attacker) is not { } battle)
            return [];

        // Whoever helps a friend sends all kinds, and is given a bed.
        var isMine = country.CurrentOwnerPlayerKey == Buyer;
        var (attack, defence) = (battle.AttackCountryBattleResult.ArmiesBattlesResults, battle.DefenceCountryBattleResult.ArmiesBattlesResults);
        var fights = (item.StrikesFirst ? attack.Zip(defence) : defence.Zip(attack))
            .Select(fight => FindRecruits(fight.First, fight.Second, isMine ? fight.First.CountryArmy.BaseArmy.GetUnlockedUnits() : fight.First.CountryArmy.BaseArmy.Units, isMine ? 0 : ManyBeds, item.StrikesFirst ? Reserve : ReserveUntilAttack))
            .OfType<List<Recruits>>()
            .ToList();
        var pairs = fights.SelectMany((_, i) => fights.Skip(i + 1), (one, other) => (List<Recruits>)[.. one, .. other]);
        return pairs.MinBy(recruits => OfferFor(item.CountryKey, recruits).Price);
    }

    protected override Offer Look(DefenceShopItemData item) =>
        _countries.GetCountryOwner(item.CountryKey) is not { } owner || (owner.Key != Buyer && !_friends.HasBenefit(owner.Key, Buyer)) ? Offer.Highest
        : FindRecruits(item) is not { } all ? Offer.Locked(NeedsRoom)
        : all.Count == 0 ? Offer.Free
        : OfferFor(item.CountryKey, all) is var offer && owner.Key != Buyer && offer.State == OfferState.Open ? Offer.For(offer.Price * PartForFriend)
        : offer;

    protected override void ApplyShopItem(DefenceShopItemData item)
    {
        var price = Look(item).Price;
        base.ApplyShopItem(item);
        if (!(price > 0) || _countries.GetCountryOwner(item.CountryKey) is not { } owner || owner.Key == Buyer)
            return;

        _friends.Thank(owner.Key, hasPaid: true);
        _attacks.FindPlan(item.AttackerKey)?.IsFriendHelped = true;
    }

    private CountriesBattleResultData? Forecast(DefenceShopItemData item, PlayerCountryData country, PlayerData attacker) => item.StrikesFirst
        ? _wars.CalculateSimplifiedCountriesBattleResult(country.CurrentOwnerPlayerKey ?? "", item.AttackerKey)
        : _wars.CalculateSimplifiedCountriesBattleResult(attacker.Key, item.CountryKey);

    private static float PriceOf(List<Recruits> all) => all.Sum(recruits => recruits.Price);

    /// <summary>The cheapest way to win one fight. Where room is short, some of a stronger kind make up for it.</summary>
    /// <param name="known">Who could be hired.</param>
    /// <param name="newPlaces">Room that will be made for them.</param>
    /// <returns>Null where there is no room for enough.</returns>
    internal static List<Recruits>? FindRecruits(
        CountryArmyBattleResultData mine, CountryArmyBattleResultData theirs, IEnumerable<IGameArmyUnitData> known, int newPlaces = 0, float reserve = Reserve)
    {
        var missing = theirs.GetFightingPower() * reserve - mine.GetFightingPower();
        if (missing <= 0)
            return [];

        IGameArmyData army = mine.CountryArmy.BaseArmy;
        var room = army.GetFreePlaces() + newPlaces;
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
