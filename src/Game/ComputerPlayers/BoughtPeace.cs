using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Rewards;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// Lets the player pay an attacker to stay at home for a while. It costs less than to hold out. But he hires soldiers for the money, is the first to
/// come again, and wants more each time, as do all who have heard of it. Whoever uses the time wins his friendship.
/// </summary>
public sealed class BoughtPeace
{
    /// <summary>Game time in which he stays at home.</summary>
    public const float Duration = 600;

    /// <summary>Of what it costs to hold out.</summary>
    private const double Share = 0.75;

    /// <summary>Of what it costs with all who may follow, but at least: else whoever sends few at first could be bought off for a tip.</summary>
    private const double ShareOfAll = 0.25;

    /// <summary>With each time that he was paid.</summary>
    private const double Growth = 1.5;

    /// <summary>With each other attacker who was paid lately: else it would always be the best answer.</summary>
    private const double GrowthByRumour = 1.25;

    /// <summary>Game time since the end of such a peace.</summary>
    private const double TimeToForget = 1200;

    /// <summary>
    /// The relation at which friends ask for nothing. In prices of some quiet minutes, what those want who nearly are some, which is half a defence, and the
    /// most that enemies want.
    /// </summary>
    private const float RelationOfFriends = 50;
    private const double LeastOfOthers = 0.5 / Share;
    private const double MostOfEnemies = 1.5;

    /// <summary>The part of his army that he hires for the money.</summary>
    private const float Recruits = 0.3f;

    private IWorldDataManager _world = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountryShop _shop = null!;
    private IGameplayEconomyManager _economy = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private AttackRules _rules = null!;
    private Levies _levies = null!;
    private GreatPowers _greatPowers = null!;

    public void Construct(
        IWorldDataManager world,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IWorldCountryShop shop,
        IGameplayEconomyManager economy,
        IAIAttackDelayProvider attacks,
        AttackRules rules,
        Levies levies,
        GreatPowers greatPowers)
    {
        _world = world;
        _countries = countries;
        _players = players;
        _shop = shop;
        _economy = economy;
        _attacks = attacks;
        _rules = rules;
        _levies = levies;
        _greatPowers = greatPowers;
    }

    private WorldData World => _world.GetCurrentWorldData()!;

    public bool IsKept(string attackerKey) => Find(attackerKey) is { TargetKey: not "" } bought && World.TotalTime < bought.EndsAt;

    /// <summary>Whether he is on the march, and nobody has brought him a gift yet. So long he hardly listens.</summary>
    public bool WantsGift(string attackerKey) => _attacks.IsComingForPlayer(attackerKey) && !(World.TotalTime < Find(attackerKey)?.EndsAt);

    /// <summary>How many others were paid lately. Each of them has told his neighbours.</summary>
    public int CountOthersPaid(string attackerKey) =>
        World.BoughtPeaces.Count(bought => bought.AttackerKey != attackerKey && bought.Times > 0 && World.TotalTime < bought.EndsAt + TimeToForget);

    /// <summary>What he wants for it now.</summary>
    public double GetPrice(string attackerKey, string targetKey)
    {
        // Where no soldiers are missing, or there is no room for them, he asks for what they would cost elsewhere.
        var defence = _shop.Look(new DefenceShopItemData(targetKey, attackerKey)) is { State: OfferState.Open, Price: > 0 } soldiers ? soldiers.Price : _rules.GetPriceOfReturn();
        var all = _attacks.FindPlan(attackerKey)?.PriceOfDefence ?? 0;
        return GiftMoney.Round(Math.Max(Share * defence, ShareOfAll * all) * Math.Pow(Growth, Find(attackerKey)?.Times ?? 0) * Math.Pow(GrowthByRumour, CountOthersPaid(attackerKey)));
    }

    /// <summary>A great power on the march takes the player's money, but never becomes a friend: it waits for a while.</summary>
    public bool OnlyWaits(string attackerKey) => _attacks.IsComingForPlayer(attackerKey) && _greatPowers.IsFeared(attackerKey);

    /// <summary>What explorers have to bring along who make a friend of him while he is on the march.</summary>
    public double GetTribute(string attackerKey, float relation) => WantsGift(attackerKey) && _attacks.FindPlan(attackerKey) is { } attack
        && relation < RelationOfFriends
        ? GiftMoney.Round(GetPrice(attackerKey, attack.TargetKey) * Math.Clamp(1 - relation / RelationOfFriends, LeastOfOthers, MostOfEnemies))
        : 0;

    /// <returns>False, and nobody pays, when the money is missing.</returns>
    public bool PayTribute(string attackerKey, double price)
    {
        var me = _players.GetMyPlayerData();
        if (price > _economy.GetPurse(me))
            return false;

        if (!WantsGift(attackerKey))
            return true;

        if (price > 0)
            _economy.RemoveMoneyFromPlayer(me.Key, price);

        // For which country he came is forgotten: he won't come back for it.
        var given = Remember(attackerKey);
        (given.TargetKey, given.EndsAt, given.Times) = ("", World.TotalTime + Duration, given.Times + (price > 0 ? 1 : 0));
        return true;
    }

    /// <returns>False, and nobody pays, when the money is missing or nobody comes.</returns>
    public bool Buy(string attackerKey)
    {
        var me = _players.GetMyPlayerData();
        if (_attacks.FindPlan(attackerKey) is not { } attack || GetPrice(attackerKey, attack.TargetKey) is var price && price > _economy.GetPurse(me))
            return false;

        _economy.RemoveMoneyFromPlayer(me.Key, price);
        var bought = Remember(attackerKey);
        (bought.TargetKey, bought.EndsAt, bought.Times) = (attack.TargetKey, World.TotalTime + Duration, bought.Times + 1);
        _attacks.LetRest(attackerKey, Duration);
        _levies.Grow(attackerKey, Recruits);
        return true;
    }

    /// <summary>Who has spent the money, and comes again for the same country.</summary>
    public (string AttackerKey, string TargetKey)? FindReturning()
    {
        foreach (var bought in World.BoughtPeaces)
            if (bought.TargetKey != "" && World.TotalTime >= bought.EndsAt && _attacks.IsNeedNewTarget(bought.AttackerKey)
                && _players.GetMyPlayerData().IsPlayerCountry(bought.TargetKey) && _rules.CanBeTarget(bought.TargetKey, bought.AttackerKey, isFinalCheck: false))
                return (bought.AttackerKey, bought.TargetKey);

        return null;
    }

    /// <summary>He has come again. From now on only his price remembers.</summary>
    public void Forget(string attackerKey) => Find(attackerKey)?.TargetKey = "";

    private BoughtPeaceData Remember(string attackerKey)
    {
        if (Find(attackerKey) is { } known)
            return known;

        var bought = new BoughtPeaceData { AttackerKey = attackerKey };
        World.BoughtPeaces.Add(bought);
        return bought;
    }

    private BoughtPeaceData? Find(string attackerKey) => World.BoughtPeaces.Find(bought => bought.AttackerKey == attackerKey);
}
