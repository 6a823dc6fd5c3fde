/*
 * Weighs two ways for a battle in which the player attacks: a launcher that can strike the target
 * now or, if there is none and the battle wouldn't be won, an offer of missiles or a launcher. For
 * the offer, FindPartToDestroy says how much of the enemy has to go, CountFor how many missiles
 * that takes, and PriceOfSoldiers what they must undercut. The row is active only while one of the
 * ways is open. It fires nothing itself: Strike keeps the unit and the place. Construct has to be
 * called before Show.
 */
using System.Numerics;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Military.Units;
using Game.Military.War;
using Game.World.Records;

namespace Client.Screens.War;

/// <summary>The third way to win a war: missiles that thin out the enemy's armies before it begins. Says what they would do, and sells them where they are the cheaper way.</summary>
internal sealed class RocketsFirst : Row
{
    /// <summary>They don't hit all armies alike, so a few more are needed than just enough.</summary>
    private const float Reserve = 1.15f;

    /// <summary>Air defences and hospitals ask for more missiles, and those for more again.</summary>
    private const int MostReckonings = 12;

    private readonly Label _text = new() { Style = Text.Body with { Colour = Theme.Pale } };
    private readonly PurchaseButton _buy = new() { IsSecond = true, Height = 36 };

    /// <summary>It stands where the missiles were bought.</summary>
    private readonly TimeToRead _timeToRead = new();

    private IShipAttackSystem _strikes = null!;
    private IWorldMapUnitsManager _units = null!;
    private IWorldArmiesAdvencedParametersProvider _parameters = null!;
    private CountryShopCounter _counter = null!;
    private WorldSources _world = null!;

    public RocketsFirst()
    {
        (Gap, Along, Height) = (14, Alignment.Centre, 48);
        Children = [new Image { Picture = new Picture("icons/rocket"), Width = 24, Height = 24, Tint = Theme.Muted }, _text, _buy, StrikeButton];
        StrikeButton.Add(_timeToRead);
    }

    public Button StrikeButton { get; } = new() { Term = Terms.Strike, Look = ButtonLook.Secondary with { Height = 36 } };

    /// <summary>Who would fire, and where to. None while nobody can.</summary>
    public (PlayerWorldArmyUnitData Unit, Vector2 Place)? Strike { get; private set; }

    public void Construct(
        IShipAttackSystem strikes, IWorldMapUnitsManager units, IWorldArmiesAdvencedParametersProvider parameters, CountryShopCounter counter, WorldSources world) =>
        (_strikes, _units, _parameters, _counter, _world) = (strikes, units, parameters, counter, world);

    public void Show(CountriesBattleResultData battle)
    {
        var (home, target) = (battle.AttackCountryBattleResult.MainCountry, battle.DefenceCountryBattleResult.MainCountry);
        var place = _world.Map.Value.FindByKey(target.Key)!.Center;
        var launchers = _units.GetAllPlayerWorldUnits(_world.Me.Key).Where(_strikes.CanStrike).ToList();
        // MaxBy gives null where no launcher may fire at this target, and the rest hangs on that:
        // no Strike, no strike button, and a look for an offer instead.
        var ready = launchers.Where(unit => _strikes.WhyNot(unit, target, place) == StrikeObstacle.None).MaxBy(_strikes.GetStrikePower);
        Strike = ready is null ? null : (ready, place);
        // Has to come before the button is switched on, or it would be found active already.
        // Another Show with the button still there doesn't start the time again.
        if (ready is not null && !StrikeButton.Active)
            _timeToRead.Begin();

        StrikeButton.Active = ready is not null;
        if (ready is not null)
            Say(Terms.YourMissilesWould, _strikes.GetCurrentCountMissiles(ready), _strikes.ForecastDamage(ready, target, place));

        _buy.Purchase = ready is null && !battle.AttackCountryBattleResult.IsWin ? FindOffer() : null;
        _buy.Active = _buy.Purchase is not null;
        Active = _buy.Active || StrikeButton.Active;

        // Tells what the enemy would have left, not what is destroyed: 160 off an army power of
        // 400 leaves 240, and more than 400 leaves 0.
        void Say(string term, int missiles, float power) => _text.Text = _world.Say(
            term,
            Figures.Whole(missiles),
            CountryFacts.NameInText.Read(_world, target),
            Figures.Power(Math.Max(0, (CountryFacts.ArmyPower.Read(_world, target) ?? 0) - power)));

        IPurchase? FindOffer()
        {
            if (home.Armies.GetArmy(ArmyKeys.RocketSystem) is not { Units: [var missile, ..] } army
                || Vector2.Distance(_world.Map.Value.FindByKey(home.Key)!.Center, place) > _parameters.GetArmyAttackRadiusParameter(army.Key)?.Value)
                return null;

            // Whatever they don't win has to be paid for soldiers, too: then nobody needs them.
            var (count, damage) = CountFor(Reserve * FindPartToDestroy(battle), missile.PowerPerUnit.Value);
            if (count == 0)
                return null;

            var hasLauncher = launchers.Exists(unit => unit.CountryKey == home.Key && unit.ArmyKey == army.Key);
            var purchase = _counter.Sell(hasLauncher ? new ArmyUnitsShopItemData(home.Key, army.Key, missile.Key, count) : new WorldMapArmyShopItemData(home.Key, army.Key));
            // A new launcher is bought without missiles, so their price is added here to make the
            // comparison with soldiers fair.
            var (offer, missiles) = (purchase.Look(1), hasLauncher ? 0 : count * missile.PricePerUnit);
            // PriceOfSoldiers adds up the two cheapest reinforcements and takes a closed offer as
            // infinitely dear, so missiles also win where soldiers can't be had. At the same price
            // there is no offer.
            if (count > army.GetMaxCountUnits() || offer.State != OfferState.Open || offer.Price + missiles >= PriceOfSoldiers())
                return null;

            Say(Terms.MissilesWould, count, damage);
            _buy.Verb = hasLauncher ? Terms.BuyMissiles : Terms.BuildLauncher;
            return purchase;
        }

        (int Count, float Damage) CountFor(float part, float power)
        {
            // The part is the second smallest among the fights, times the reserve. A fight with 70
            // against 100, of which 10 come from colonies, needs 1 - 60 / 100 = 0.4 destroyed;
            // with the reserve that is 0.46, or 460 of an army power of 1000.
            var (needed, count) = (part * (float)(CountryFacts.ArmyPower.Read(_world, target) ?? 0), 0);
            for (var (damage, i) = (0f, 0); part < 1 && i < MostReckonings; i++)
            {
                // Adds what the last forecast fell short of, and at least one missile. For 460 at
                // a power of 50 the first round takes 10; if they would destroy only 400, the
                // missing 60 add 2, and all 12 are forecast together.
                count += Math.Max((int)Math.Ceiling((needed - damage) / power), 1);
                damage = _strikes.ForecastDamage(count, power, target, place);
                if (damage >= needed)
                    return (count, damage);
            }

            // A count of 0 makes FindOffer give up: the rounds have run out, or the part with its
            // reserve is 1 or more. The latter also holds with fewer than two fights, where the
            // part is 1 before the reserve.
            return default;
        }

        // Two won fights are enough.
        double PriceOfSoldiers() => battle.AttackCountryBattleResult.ArmiesBattlesResults
            .Select(army => _counter.Sell(new MoreUnitsShopItemData(home.Key, target.Key, army.CountryArmy.BaseArmy.Key)).Look(1))
            .Select(offer => offer.State == OfferState.Open ? offer.Price : double.PositiveInfinity)
            .Order()
            .Take(2)
            .Sum();
    }

    /// <summary>The part of the enemy's armies without which the player wins two fights. What comes from other countries is out of reach.</summary>
    private static float FindPartToDestroy(CountriesBattleResultData battle) => battle.AttackCountryBattleResult.ArmiesBattlesResults
        .Zip(battle.DefenceCountryBattleResult.ArmiesBattlesResults)
        .Select(fight => 1 - (fight.First.GetFightingPower() - fight.Second.ColoniesPower) / Math.Max(fight.Second.GetTotalPower(), 1))
        .Order()
        .Skip(1)
        .FirstOrDefault(1);
}
