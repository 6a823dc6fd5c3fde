using System.Globalization;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;

namespace Worlds;

/// <summary>How a simulated player answers announced attacks.</summary>
public enum PaperNerve
{
    /// <summary>Saves his money for soldiers until he has enough.</summary>
    Thoughtful,

    /// <summary>He hires whenever the button shines, and spends all else as if there were no danger.</summary>
    Hasty,

    /// <summary>He never looks.</summary>
    Careless,
}

/// <summary>
/// How a simulated player lives with announced attacks. It counts what he loses, and what each answer would have cost him, in seconds of
/// his income.
/// </summary>
internal sealed class PaperDanger
{
    /// <summary>Until he has read the warning.</summary>
    private const int TimeToRead = 10;

    private const double TimeForGarrison = 40;

    /// <summary>Seconds of his income. He gives up a country whose defence costs more.</summary>
    private const double MostForColony = 150;

    private readonly PaperGame _game;
    private readonly PlayedWorld _world;
    private readonly PaperWarnings _warnings;
    private readonly PaperNerve _nerve;
    private readonly Action<string> _note;
    private readonly Dictionary<PlannedAttackData, Threat> _threats = [];
    private readonly List<int> _attacks = [];
    private readonly HashSet<string> _lost = [];

    /// <summary>The attacks for which he has hired soldiers, and how often these weren't enough.</summary>
    private readonly HashSet<PlannedAttackData> _defended = [];
    private int _broken;

    /// <summary>The country that he has just lost, and when he looks at it again.</summary>
    private (string CountryKey, double Time)? _fallen;

    public PaperDanger(PaperGame game, PlayedWorld world, PaperNerve nerve, Action<string> note)
    {
        (_game, _world, _warnings, _nerve, _note) = (game, world, new PaperWarnings(game, world), nerve, note);
        world.Get<IWorldWarManager>().OnCompletedCountryBattleKey += NoteBattle;
    }

    /// <summary>Whether he is saving his money for soldiers.</summary>
    public bool IsSaving { get; private set; }

    private PlayerData Me => _game.World.Player!;

    private double Now => _game.World.TotalTime;

    private double Income => _world.Get<IGameplayEconomyManager>().GetPlayerIncome(Me);

    private IWorldCountryShop Shop => _world.Get<IWorldCountryShop>();

    public override string ToString()
    {
        var busiest = _attacks.Select(first => _attacks.Count(second => second >= first && second < first + 1800)).DefaultIfEmpty().Max();
        var mine = _threats.Values.ToList();
        var ratios = mine.Where(threat => threat.Defence > 0 && double.IsFinite(threat.Strike))
            .Select(threat => threat.Strike / threat.Defence)
            .Order()
            .ToList();
        return string.Create(
            CultureInfo.InvariantCulture,
            $"  in danger, {_nerve}: {mine.Count} threats, {_attacks.Count} battles, at most {busiest} in half an hour; {_lost.Count} "
                + $"countries lost, {_lost.Count(Me.IsPlayerCountry)} won back; defence costs "
                + $"{Middle(mine.Select(threat => threat.Defence)):0} s of income, to attack first {Middle(ratios):0.0} times as much, "
                + $"{ratios.DefaultIfEmpty().Min():0.0} at least; {_broken} times soldiers were no longer enough; "
                + $"{mine.Count(threat => threat.IsAffordable)} of {mine.Count} affordable");
    }

    /// <summary>Call it each second.</summary>
    public void Follow()
    {
        IsSaving = false;
        if (_fallen is var (fallenKey, time) && Now >= time)
        {
            _fallen = null;
            var winnersHome = _world.Get<IWorldCountriesManager>().GetCountryOwner(fallenKey)!.BaseCountryKey;
            _note(string.Create(
                CultureInfo.InvariantCulture,
                $"  {Now / 60,4:0} min to win {NameOf(fallenKey)} back costs {PaperGeneral.PriceOnSheet(_world, fallenKey) / Income:0} "
                    + $"s, the home of the winner {PaperGeneral.PriceOnSheet(_world, winnersHome) / Income:0} s"));
        }

        foreach (var attack in _warnings.Find())
        {
            if (!_threats.TryGetValue(attack, out var threat))
                _threats[attack] = threat = Note(attack);

            if (_nerve != PaperNerve.Careless && Now >= threat.SeenAt + TimeToRead && attack.SecondsLeft > 1)
                Defend(attack);
        }
    }

    private static double Middle(IEnumerable<double> numbers) =>
        numbers.Order().ToList() is { Count: > 0 } sorted ? sorted[sorted.Count / 2] : 0;

    private void Defend(PlannedAttackData attack)
    {
        var soldiers = new MissingArmyShopItemData(attack.TargetKey, attack.AttackerKey);
        if (Shop.Look(soldiers) is not { State: OfferState.Open, Price: > 0 and var price } || price > MostForColony * Income)
            return;

        IsSaving |= _nerve == PaperNerve.Thoughtful && price > Me.Balance;
        if (price > Me.Balance || !Shop.Buy(soldiers))
            return;

        if (!_defended.Add(attack))
        {
            _broken++;
            _note(string.Create(
                CultureInfo.InvariantCulture,
                $"  {Now / 60,4:0} min the soldiers in {NameOf(attack.TargetKey)} were no longer enough: {price / Income:0} s more, "
                    + $"{attack.SecondsLeft:0} s before the battle"));
        }

        _world.Tick();
    }

    private Threat Note(PlannedAttackData attack)
    {
        var (defence, strike) =
            (PriceOf(new(attack.TargetKey, attack.AttackerKey)), PaperGeneral.PriceOnSheet(_world, attack.AttackerKey) / Income);
        var isAffordable = defence * Income <= Me.Balance + attack.SecondsLeft * Income;
        _note(string.Create(
            CultureInfo.InvariantCulture,
            $"  {Now / 60,4:0} min {NameOf(attack.AttackerKey)} ({PowerOf(attack.AttackerKey):0}) threatens {NameOf(attack.TargetKey)} "
                + $"({PowerOf(attack.TargetKey):0}) in {attack.SecondsLeft:0} s; defence {defence:0} s, strike {strike:0} s, purse "
                + $"{Me.Balance / Income:0} s; brings {_world.Get<Earnings>().Of(attack.TargetKey) / Income:0.0%}, the attacker "
                + $"{_world.Get<Earnings>().OfConquest(attack.AttackerKey) / Income:0.0%}; home {PowerOf(Me.BaseCountryKey):0}"));
        return new Threat(_threats.Count + 1, Now, defence, strike, isAffordable);
    }

    private void NoteBattle(CountriesBattleResultData battle, string defenderKey)
    {
        if (defenderKey != Me.Key)
            return;

        _attacks.Add((int)Now);
        var (attacker, target) = (battle.AttackCountryBattleResult.MainCountry.Key, battle.DefenceCountryBattleResult.MainCountry.Key);
        if (battle.AttackCountryBattleResult.IsWin)
        {
            _lost.Add(target);
            _fallen = (target, Now + TimeForGarrison);
        }

        _note(string.Create(
            CultureInfo.InvariantCulture,
            $"  {Now / 60,4:0} min {NameOf(target)} {(battle.AttackCountryBattleResult.IsWin ? "has fallen" : "has held out")}; to "
                + $"strike back at {NameOf(attacker)} costs {PaperGeneral.PriceOnSheet(_world, attacker) / Income:0} s"));
    }

    /// <summary>In seconds of income.</summary>
    private double PriceOf(MissingArmyShopItemData soldiers) =>
        Shop.Look(soldiers) is { State: OfferState.Open } offer ? offer.Price / Income : double.PositiveInfinity;

    private float PowerOf(string countryKey) =>
        _world.Get<IWorldCountriesManager>().GetCountryGameData(countryKey)?.GetCurrentCountryBaseArmiesPower() ?? 0;

    private static string NameOf(string countryKey) => countryKey.Replace("_country", "");

    /// <param name="Defence">Price of the soldiers who are needed, in seconds of his income.</param>
    private sealed record Threat(int Number, double SeenAt, double Defence, double Strike, bool IsAffordable);
}
