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
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.War;

/// <summary>The third way to win a war: missiles that thin out the enemy's armies before it begins. Says what they would do, and sells them where they are the cheaper way.</summary>
internal sealed class RocketsFirst : Row
{
    /// <summary>Who beats half of an army mostly wins.</summary>
    private const float PartToDestroy = 0.5f;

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

    /// <param name="soldiers">What it costs to win with soldiers alone.</param>
    public void Show(IGameCountryData home, IGameCountryData target, Offer soldiers)
    {
        var place = _world.Map.Value.FindByKey(target.Key)!.Center;
        var launchers = _units.GetAllPlayerWorldUnits(_world.Me.Key).Where(_strikes.CanStrike).ToList();
        var ready = launchers.Where(unit => _strikes.WhyNot(unit, target, place) == StrikeObstacle.None).MaxBy(_strikes.GetStrikePower);
        Strike = ready is null ? null : (ready, place);
        if (ready is not null && !StrikeButton.Active)
            _timeToRead.Begin();

        StrikeButton.Active = ready is not null;
        _buy.Purchase = null;
        if (ready is not null)
            Say(Terms.YourMissilesWould, _strikes.GetCurrentCountMissiles(ready), _strikes.GetStrikePower(ready));
        else if (soldiers.Price > 0 || soldiers.State != OfferState.Open)
            Sell();

        _buy.Active = _buy.Purchase is not null;
        Active = _buy.Active || StrikeButton.Active;

        void Say(string term, int missiles, float power) => _text.Text = _world.Say(
            term, Figures.Whole(missiles), CountryFacts.NameInText.Read(_world, target), Figures.Power(Math.Max(0, (CountryFacts.ArmyPower.Read(_world, target) ?? 0) - power)));

        void Sell()
        {
            var army = home.Armies.GetArmy(ArmyKeys.RocketSystem);
            if (army?.Units is not [var missile, ..]
                || Vector2.Distance(_world.Map.Value.FindByKey(home.Key)!.Center, place) > _parameters.GetArmyAttackRadiusParameter(army.Key)?.Value)
                return;

            var count = (int)Math.Ceiling(PartToDestroy * (CountryFacts.ArmyPower.Read(_world, target) ?? 0) / missile.PowerPerUnit.Value);
            var hasLauncher = launchers.Exists(unit => unit.CountryKey == home.Key && unit.ArmyKey == army.Key);
            var purchase = _counter.Sell(hasLauncher ? new ArmyUnitsShopItemData(home.Key, army.Key, missile.Key, count) : new WorldMapArmyShopItemData(home.Key, army.Key));
            var (offer, others) = (purchase.Look(1), hasLauncher ? 0 : count * missile.PricePerUnit);
            if (offer.State != OfferState.Open || soldiers.State == OfferState.Open && offer.Price + others >= soldiers.Price)
                return;

            _buy.Purchase = purchase;
            Say(Terms.MissilesWould, count, count * missile.PowerPerUnit.Value);
            _buy.Verb = hasLauncher ? Terms.BuyMissiles : Terms.BuildLauncher;
        }
    }
}
