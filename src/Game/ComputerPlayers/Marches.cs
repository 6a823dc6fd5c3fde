using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Military.War;
using Game.Session;
using Game.World;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// Announces attacks, and sees to it that the player has a choice. The strongest send only a part of their army, so that soldiers for his money can
/// withstand it. And whoever prepares to march has called up everybody at home: to be there before him brings his land, and so it costs clearly more than
/// to wait for him at the gates. Those whom he has called up go back to their fields once he has left. And some send more when the player thinks that
/// he is safe: he has read that they may, and keeps some money, hires more than he needs, or hopes.
/// </summary>
public sealed class Marches : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>What it costs to strike first, in times of what soldiers cost who hold out.</summary>
    private static readonly (float Least, float Most) PriceOfStrike = (1.9f, 2.7f);

    /// <summary>Nobody has more people to call up: in times of his own power.</summary>
    private const float MostReadiness = 6;

    /// <summary>Of an army. Even the smallest country holds out against fewer.</summary>
    private const float LeastShare = 0.0001f;

    /// <summary>Those who stay in a country that the player has lost: the part by which they grow at once, and how often.</summary>
    private const float Garrison = 0.5f;
    private const float Leaving = 0.08f;
    private const float Division = 0.3f;
    private const int MostGarrisons = 40;

    /// <summary>In times of what it would have cost to hold it.</summary>
    private const double PriceOfReturn = 1.8;

    /// <summary>
    /// Who expects an answer stays under arms at home. Revenge costs at least so many times what it takes to win the country back: else the player would let it go
    /// to take both.
    /// </summary>
    private const double PriceOfRevenge = 1.8;
    private const int MostUnderArms = 4;

    /// <summary>Game time before the battle at which others follow, if they do.</summary>
    private const float TimeToFollow = 25;

    /// <summary>How often they do.</summary>
    private const float UsualChanceToFollow = 0.5f;

    /// <summary>How many they are, in times of those who march at first.</summary>
    private const float UsualFollowers = 0.5f;

    /// <summary>In harder worlds, more follow, and more often: whoever only hires what is missing at the moment, and spends all else, has to learn it there.</summary>
    private const float PowerOfChance = 0.75f;
    private const float PowerOfFollowers = 1.5f;

    private const float Spare = 0.7f;
    private const int Guesses = 8;

    private readonly CancellationTokenSource _end = new();

    private IAIAttackDelayProvider _attacks = null!;
    private AttackRules _rules = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountryShop _shop = null!;
    private Bargains _bargains = null!;
    private Levies _levies = null!;
    private WatchedCountries _watched = null!;
    private IWorldWarManager _wars = null!;
    private IWorldDataManager _world = null!;
    private IWorldDifficultiesManager _difficulties = null!;
    private IGameDateService _date = null!;
    private IRandomSource _random = null!;

    public void Construct(
        IAIAttackDelayProvider attacks,
        AttackRules rules,
        IWorldPlayersManager players,
        IWorldCountryShop shop,
        Bargains bargains,
        Levies levies,
        WatchedCountries watched,
        IWorldWarManager wars,
        IWorldDataManager world,
        IWorldDifficultiesManager difficulties,
        IGameDateService date,
        IRandomSource random)
    {
        _attacks = attacks;
        _rules = rules;
        _players = players;
        _shop = shop;
        _bargains = bargains;
        _levies = levies;
        _watched = watched;
        _wars = wars;
        _world = world;
        _difficulties = difficulties;
        _date = date;
        _random = random;
    }

    /// <summary>How often somebody sends those whom he has held back.</summary>
    public float ChanceToFollow => Math.Min(UsualChanceToFollow * MathF.Pow(_difficulties.GetPaceOfOthers(), PowerOfChance), 1);

    public void Initialize() => EnsureSubscribed();

    /// <summary>The attack has been planned. Now the world hears of it.</summary>
    public async Task Announce(string attackerKey, string targetKey)
    {
        if (_attacks.FindPlan(attackerKey) is { } attack && (attack.IsPlayerWarned || _players.GetMyPlayerData().IsPlayerCountry(targetKey)))
        {
            attack.PriceOfHome = _bargains.GetPrice(attackerKey) is < double.PositiveInfinity and var price ? price : 0;
            if (!_rules.CanPlayerAnswer(targetKey, attackerKey))
                await ChooseShare(attack);

            HoldBack(attack);
            await CallUp(attack);

            // A friend who went on arming would need no help in the end, or other help than the player has read of.
            if (attack.IsPlayerWarned)
                _watched.LetRest(targetKey, attack.SecondsLeft);
        }

        if (!_attacks.IsNeedNewTarget(attackerKey))
            _attacks.PrepareAttack(attackerKey, targetKey);
    }

    public override void Dispose()
    {
        _end.Cancel();
        base.Dispose();
    }

    protected override void SubscribeToEvents()
    {
        _wars.OnCompletedCountryBattleKey += LeaveGarrison;
        _date.OnDateChanged += LetFollow;
    }

    protected override void UnsubscribeFromEvents()
    {
        _wars.OnCompletedCountryBattleKey -= LeaveGarrison;
        _date.OnDateChanged -= LetFollow;
    }

    /// <summary>
    /// Some of them wait, and nobody but their ruler knows whether they will follow. It is settled now, before the player can save. Two attackers at once are enough
    /// to think about.
    /// </summary>
    private void HoldBack(PlannedAttackData attack)
    {
        if (attack.Reason == AttackReason.Company)
            _world.GetCurrentWorldData()!.PlannedAttacks.ForEach(static other => other.Followers = Followers.None);

        if (attack.Reason == AttackReason.Company || !_players.GetMyPlayerData().IsPlayerCountry(attack.TargetKey)
            || _shop.Look(new DefenceShopItemData(attack.TargetKey, attack.AttackerKey)) is not { State: OfferState.Open } defence)
            return;

        attack.PriceOfDefence = defence.Price;
        var all = attack.Share;
        attack.AllWithFollowers = 1 + UsualFollowers * MathF.Pow(_difficulties.GetPaceOfOthers(), PowerOfFollowers);
        attack.Share = all / attack.AllWithFollowers;
        if (_levies.WouldWin(attack.AttackerKey, attack.TargetKey))
            attack.Followers = _random.Float(0, 1) < ChanceToFollow ? Followers.Coming : Followers.Idle;
        else
            attack.Share = all;
    }

    private void LetFollow(string date)
    {
        foreach (var attack in _world.GetCurrentWorldData()!.PlannedAttacks)
        {
            if (attack.SecondsLeft > TimeToFollow || !attack.MayGrow)
                continue;

            // Whoever has filled his barracks with militia has no room left for an answer.
            var isComing = attack.Followers == Followers.Coming
                && _shop.Look(new DefenceShopItemData(attack.TargetKey, attack.AttackerKey, AwaitsFollowers: true)) is { State: OfferState.Open };
            (attack.Share, attack.Followers) = isComing ? (attack.ShareWithFollowers, Followers.Here) : (attack.Share, Followers.None);
        }
    }

    private void LeaveGarrison(CountriesBattleResultData battle, string loserKey)
    {
        if (battle.AttackCountryBattleResult.IsWin && loserKey == _players.GetMyPlayerData().Key)
            LeaveGarrison(battle.DefenceCountryBattleResult.MainCountry.Key, battle.AttackCountryBattleResult.MainCountry.Key, battle.Plan?.PriceOfDefence ?? 0).Forget();
    }

    /// <summary>Else the player would let each country go, and take it back for nothing.</summary>
    private async Task LeaveGarrison(string countryKey, string homeKey, double priceOfDefence)
    {
        // It gets the armies of its new owner first.
        await Frames.Next(_end.Token);
        await Frames.Next(_end.Token);
        var wanted = Math.Max(_rules.GetPriceOfReturn(), PriceOfReturn * priceOfDefence);
        for (var i = 0; i < MostGarrisons && _bargains.GetPrice(countryKey) < wanted; i++)
            await Change(countryKey, Garrison);

        // All others march on, those of a great power in whole divisions.
        for (var i = 0; i < MostGarrisons && _bargains.GetPrice(countryKey) is var price && price > wanted; i++)
            await Change(countryKey, price > 2 * wanted ? -Division : -Leaving);

        _watched.LetRest(countryKey, LostCountries.TimeToReturn);
        for (var i = 0; i < MostUnderArms && _bargains.GetPrice(homeKey) < PriceOfRevenge * wanted; i++)
            await Change(homeKey, Garrison);

        _watched.LetRest(homeKey, LostCountries.TimeToReturn);

        async Task Change(string changedKey, float part)
        {
            _levies.Grow(changedKey, part);
            await Frames.Next(_end.Token);
        }
    }

    private async Task ChooseShare(PlannedAttackData attack)
    {
        // Some armies are a thousand times as strong as others.
        var (least, most) = (LeastShare, 1f);
        for (var guess = 0; guess < 2 * Guesses; guess++)
        {
            attack.Share = MathF.Sqrt(least * most);
            if (!_rules.CanPlayerAnswer(attack.TargetKey, attack.AttackerKey))
                most = attack.Share;
            else if (_rules.IsWorthFear(attack.TargetKey, attack.AttackerKey))
                return;
            else
                least = attack.Share;

            // To weigh a war takes time that the picture needs.
            await Frames.Next(_end.Token);
        }

        // Few have room for many defenders, and must still find it when the attackers have learned something more.
        attack.Share = Spare * least;
    }

    private async Task CallUp(PlannedAttackData attack)
    {
        if (_shop.Look(new DefenceShopItemData(attack.TargetKey, attack.AttackerKey)) is not { State: OfferState.Open } defence)
            return;

        attack.PriceOfDefence = Math.Max(attack.PriceOfDefence, defence.Price);
        var wanted = _random.Float(PriceOfStrike.Least, PriceOfStrike.Most) * attack.PriceOfDefence;
        var (least, most, isRoomEnough) = (0f, MostReadiness, true);
        for (var guess = 0; guess < Guesses; guess++)
        {
            attack.Readiness = (least + most) / 2;
            var price = _bargains.GetPrice(attack.AttackerKey);
            if (price <= wanted)
                least = attack.Readiness;
            else
                (most, isRoomEnough) = (attack.Readiness, double.IsFinite(price));

            await Frames.Next(_end.Token);
        }

        // Whoever could just find beds for enough soldiers at home must still find them a minute later. But a war that is cheaper than peace is no choice.
        attack.Readiness = isRoomEnough ? least : Spare * least;
        if (!isRoomEnough && _bargains.GetPrice(attack.AttackerKey) < attack.PriceOfDefence)
            attack.Readiness = MostReadiness;
    }
}
