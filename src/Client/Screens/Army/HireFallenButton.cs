using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Sound;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;

namespace Client.Screens.Army;

/// <summary>
/// Hires again with one click who has fallen in a country, or as many of them as half of the money lasts for. As soon as nobody is missing, it
/// takes no room.
/// </summary>
public sealed class HireFallenButton : Row
{
    private readonly Label _aboutText = new() { Style = Text.Small, Lines = 2, Align = TextAlign.End };
    private readonly PurchaseButton _button;
    private readonly bool _isBelowBattle;
    private FallenShopItemHandler _fallen = null!;
    private CountryShopCounter _counter = null!;
    private WorldSources _world = null!;
    private IGameCountryData? _country;
    private HirePurchase? _purchase;

    /// <summary>How many are missing in the country, and how many of them because of the battle that the button belongs to.</summary>
    private int _missing, _ofBattle;

    /// <param name="isBelowBattle">There the losses are told already, and something else is the next step.</param>
    public HireFallenButton(bool isBelowBattle = false)
    {
        _isBelowBattle = isBelowBattle;
        _button = new PurchaseButton
        {
            IsSecond = isBelowBattle,
            ShowsSavings = !isBelowBattle,
            ClickSound = SoundId.ARMY_HIRE_SOLDIER_SFX,

            // Another button may stand below it, or nothing.
            Margin = isBelowBattle ? new Edges(0, 6) : default,
        };
        (Gap, Children) = (16, [_aboutText, _button]);
        Add(new Every(0.25, Look));
    }

    public void Construct(FallenShopItemHandler fallen, CountryShopCounter counter, WorldSources world) => (_fallen, _counter, _world) = (fallen, counter, world);

    /// <summary>Offers only those who fell in this battle: whoever reads its losses is surprised by any other number, and by its price.</summary>
    public void Show(CountryBattleResultData side)
    {
        Show(side.MainCountry);
        var units = side.ArmiesBattlesResults.SelectMany(army => army.GetAllBaseUnitsBattleResults()).ToLookup(unit => unit.Unit.Key, unit => unit.FinalLosses);
        _ofBattle = _fallen.FindFallen(side.MainCountry.Key).Sum(kind => Math.Min(kind.Count, units[kind.Unit.Key].Sum()));
        Look();
    }

    public void Show(IGameCountryData country)
    {
        (_country, _missing, _ofBattle) = (country, 0, int.MaxValue);
        _purchase = new HirePurchase(count => new FallenShopItemData(country.Key, count), _counter) { Note = _world.Say(Terms.FallenAreCheaper) + '\n' };
        _button.Purchase = _purchase;
        Look();
    }

    private void Look()
    {
        var fallen = _country is not null && CountryFacts.IsMine.Read(_world, _country) ? _fallen.FindFallen(_country.Key) : [];
        var missing = fallen.Sum(kind => kind.Count);

        // Whoever was hired since, here or elsewhere, took the place of one of them.
        _ofBattle -= Math.Clamp(_missing - missing, 0, _ofBattle);
        _missing = missing;
        var all = Math.Min(missing, _ofBattle);
        _button.Active = all > 0;
        _aboutText.Active = _button.Active && !_isBelowBattle;
        if (all == 0)
            return;

        var count = _purchase!.FindMost(all, HirePurchase.UsualShare) is > 0 and var affordable ? affordable : all;
        _button.Count = count;
        _button.Verb = count == all ? _world.Say(Terms.HireFallen, Figures.Whole(all)) : _world.Say(Terms.HireSomeFallen, Figures.Whole(count), Figures.Whole(all));
        if (!_isBelowBattle)
            _aboutText.Text = $"{Describe(fallen)}\n{DescribePower(fallen)}";
    }

    /// <summary>58 Soldiers, 35 Drones, 18 Tanks</summary>
    private string Describe(IReadOnlyList<Recruits> fallen) => string.Join(
        ", ",
        fallen.GroupBy(kind => kind.Unit.OwnerArmy!, (army, kinds) => $"{Figures.Whole(kinds.Sum(kind => kind.Count))} {ArmyFacts.Name.Read(_world, army)}"));

    /// <summary>Power 276 now, 783 with them · 3.8k in Serbia</summary>
    private string DescribePower(IReadOnlyList<Recruits> fallen)
    {
        var power = CountryFacts.ArmyPower.Read(_world, _country!) ?? 0;
        var text = _world.Say(Terms.WithFallen, Figures.Power(power), Figures.Power(power + fallen.Sum(kind => kind.Power)));
        return CountryFacts.Danger.Read(_world, _country!) is { } danger ? text + Text.Dot + danger : text;
    }
}
