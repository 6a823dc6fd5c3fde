using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Sound;
using Engine.Widgets;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.Economy.Shops;
using Game.Military.Armies;

namespace Client.Screens.Army;

/// <summary>
/// How many more units the player wants, of one kind or of several: what they add, and what they cost. It begins with all that he can pay.
/// </summary>
internal sealed partial class HireView : Row
{
    /// <summary>Units that a lesson offers to a player without money.</summary>
    private const int LeastInLesson = 10;

    /// <summary>More of them are written as 12.4k: there is room for two numbers.</summary>
    private const int MostInFull = 9999;

    private readonly bool _isForAll;
    private readonly Slider _count = new() { WholeNumbers = true, MaxValue = 0, Colour = Theme.Pale };
    private readonly Label _countText = new() { Style = Text.SmallName };
    private readonly Label _powerText = new() { Style = Text.Body, Colour = Theme.Good, Smallest = 16, Grow = 1 };

    /// <summary>Hires as many as the player can pay, whatever he has chosen.</summary>
    private readonly Button _max = new()
    {
        Term = Terms.HireMax,
        Look = ButtonLook.Second with { Text = Text.SmallButton, Height = 30 },
        ClickSound = SoundId.PURCHASE_SFX,
    };

    private readonly PurchaseButton _hire = new() { Width = ArmyUnitsShop.HireWidth };
    private readonly CartTick _tick = new();
    [Service] private IWorldCountryShop _shop;
    [Service] private WorldSources _world;
    private IReadOnlyList<IGameArmyUnitData> _kinds = [];
    private HirePurchase? _purchase;
    private Func<int, CountryShopItemData>? _itemFor;

    /// <summary>What the tick stands for: as many as are chosen now.</summary>
    private CountryShopItemData? _ticked;

    /// <param name="isForAll">Whether it hires for all kinds together: they can't be ticked, but have a button for the most.</param>
    public HireView(bool isForAll = false)
    {
        (_isForAll, _max.Active) = (isForAll, isForAll);
        (Grow, Gap) = (1, ArmyUnitsShop.ColumnGap);
        var gains = new Row { Height = 28, Gap = 8, Children = [_countText, _powerText] };
        Children =
        [
            new Column { Grow = 1, Gap = 2, Children = [_count, gains] },
            new Row { Gap = 10, Children = [_tick, new Column { Gap = 8, Children = [_hire, _max] }] },
        ];
        _count.OnValueChanged += _ => ShowCount();
        _max.OnClick += () => _purchase?.Buy((int)_count.MaxValue);
    }

    /// <summary>Dark, since another button is the next step. The one that hires all kinds always stays golden.</summary>
    public bool IsSecond { set => _hire.IsSecond = value && !_isForAll; }

    /// <summary>As many as have room and can be paid.</summary>
    private int Most
    {
        get
        {
            if (_purchase is null)
                return 0;

            var room = (_kinds[0].OwnerArmy?.GetFreePlaces() ?? 0) / _kinds.Count;

            // A lesson gives them for free. More than the player could pay would win his first wars by itself.
            if (double.IsPositiveInfinity(_purchase.Purse))
                room = Math.Min(room, Math.Max(_purchase.FindMost(room, _world.Me.Balance), LeastInLesson));

            return _purchase.FindMost(room, _purchase.Purse);
        }
    }

    /// <param name="kinds">All of one army. The player gets the same number of each.</param>
    /// <param name="itemFor">Makes the item for a number of units of each kind.</param>
    public void Sell(IReadOnlyList<IGameArmyUnitData> kinds, Func<int, CountryShopItemData> itemFor)
    {
        (_kinds, _itemFor) = (kinds, _isForAll ? null : itemFor);
        _purchase = kinds.Count == 0 ? null : new HirePurchase(itemFor, _shop);
        _hire.Purchase = _purchase;

        _hire.Verb = kinds.FirstOrDefault()?.OwnerArmy is IGameWorldMapArmyData ? Terms.BuyMissiles : Terms.Hire;
        _hire.ClickSound = kinds.FirstOrDefault()?.OwnerArmy?.Key switch
        {
            ArmyKeys.Soldiers => SoundId.ARMY_HIRE_SOLDIER_SFX,
            ArmyKeys.Drones => SoundId.ARMY_HIRE_DRONE_SFX,
            ArmyKeys.Tanks => SoundId.ARMY_HIRE_TANK_SFX,
            _ => SoundId.PURCHASE_SFX,
        };
        ChooseMost();
        ShowCount();
    }

    public void ChooseMost()
    {
        LimitTo(Most);
        _count.Value = _count.MaxValue;
    }

    /// <summary>
    /// Allows as many as the player can pay now. A smaller choice stays as it is, and so does one that is ticked or waits for the end of a
    /// battle.
    /// </summary>
    public void FollowMoney()
    {
        if (_ticked is not null && _shop.Cart.Contains(_ticked))
            return;

        if (_purchase?.Look(1).State == OfferState.Locked)
        {
            _max.Interactable = false;
            return;
        }

        var isMost = _count.Value == _count.MaxValue;
        LimitTo(Most);
        if (isMost)
            _count.Value = _count.MaxValue;

        OfferTick();
    }

    public void ShowCount()
    {
        var count = (int)_count.Value;
        _hire.Count = count;
        OfferTick();
        var units = count * Math.Max(_kinds.Count, 1);
        _countText.Text = "+" + (units > MostInFull ? Figures.Short(units) : Figures.Whole(units));

        // Interceptors destroy nothing but missiles.
        _powerText.Text = count == 0 || _kinds.FirstOrDefault()?.OwnerArmy is null or { ArmyType: ArmyType.AirDeffense } ? ""
            : _world.Say(Terms.CountOfPower, $"+{Figures.Power(_kinds.Sum(unit => unit.PowerPerUnit.Value) * count)}");
    }

    private void OfferTick() => Tick((int)_count.Value is > 0 and var count ? _itemFor?.Invoke(count) : null);

    /// <summary>Another number is another purchase, which the player hasn't ticked yet.</summary>
    private void Tick(CountryShopItemData? item)
    {
        if (_ticked is not null && _ticked != item)
            _shop.RemoveShopItemFromCart(_ticked);

        _ticked = item;
        _tick.Show(item);
    }

    private void LimitTo(int most)
    {
        _count.Interactable = _max.Interactable = most > 0;
        _count.MaxValue = most;
    }
}
