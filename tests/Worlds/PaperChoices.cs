using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Economy.Shops;
using Game.Economy.Trading;
using Game.Economy.Upgrades;
using Game.Exploration;
using Game.Military.War;
using Game.Rewards.Managers;
using Game.World.Buildings;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;

namespace Worlds;

/// <summary>An option that a simulated player can choose.</summary>
/// <param name="Kind">The same thing in another country, or its next level, is of the same kind.</param>
/// <param name="Gain">Money per second.</param>
/// <param name="Take">Returns whether it worked.</param>
internal sealed record PaperChoice(string Kind, string CountryKey, double Price, double Gain, Func<bool> Take)
{
    /// <summary>Whether bonuses on the whole income also raise this gain. <see cref="Gain"/> doesn't include them yet.</summary>
    public bool IsRaised { get; init; }

    /// <summary>The purchases that it is made of.</summary>
    public IReadOnlyList<PaperChoice> Parts { get => field ?? [this]; init; }

    public double PaysBackIn => Gain > 0 ? Price / Gain : double.PositiveInfinity;

    public string Name => $"{Kind} ({CountryKey.Replace("_country", "")})";
}

/// <summary>How a simulated player plays. The first four live in peace with all others.</summary>
public enum PaperTemper
{
    /// <summary>Always buys what pays itself back soonest.</summary>
    Builder,

    /// <summary>Prefers ships to factories.</summary>
    Trader,

    /// <summary>He prefers missions that improve relations.</summary>
    Diplomat,

    /// <summary>Never borrows, and keeps half of his money.</summary>
    Saver,

    /// <summary>Conquers his neighbours.</summary>
    Conqueror,

    /// <summary>He wins their people.</summary>
    Preacher,
}

/// <summary>All that a simulated player can spend money on. A new way to earn money gets its own operation here.</summary>
internal sealed class PaperChoices(PaperGame game, PlayedWorld world, PaperTemper temper, PaperStrategy strategy = PaperStrategy.Patient)
{
    /// <summary>Seconds of payments by a new friend that count towards his worth.</summary>
    private const double Foresight = 600;

    /// <summary>
    /// Players who conquer or live by their faith want the whole world. Each country is worth this part of their income to them, beside
    /// what it earns, and more when few are left.
    /// </summary>
    private const double LeastAmbition = 0.01;

    /// <summary>
    /// With so many times the price of a war in his purse, he no longer asks how soon it pays itself back: it counts as if it took these
    /// seconds.
    /// </summary>
    private const double PursesForWish = 4;

    private const double PaybackOfWish = 600;

    /// <summary>
    /// What the future factories of a new colony count, as a multiple of what one brings at its first level. At the highest level it brings
    /// nine times as much, but the levels have to be paid.
    /// </summary>
    private const double WorthOfRoom = 2;

    /// <summary>Seconds. Purchases that take longer to pay themselves back aren't worth waiting for.</summary>
    private const double LongestPayback = 900;

    /// <summary>Seconds of his income. With that much money unspent, he also buys what pays itself back late.</summary>
    private const double IdlePurse = 120;

    private const int TimeToLookRound = 15;

    private const string Visit = "visit";

    /// <summary>How many wars he plans in detail before he chooses the best one.</summary>
    private const int MostPlans = 4;

    private readonly IWorldCountryShop _shop = world.Get<IWorldCountryShop>();
    private readonly IWorldCountriesManager _countries = world.Get<IWorldCountriesManager>();
    private readonly IWorldProductionsManager _productions = world.Get<IWorldProductionsManager>();
    private readonly IWorldTradingsMissionsManager _trade = world.Get<IWorldTradingsMissionsManager>();
    private readonly IWorldTradingModificatorManager _bonuses = world.Get<IWorldTradingModificatorManager>();
    private readonly IWorldExploringCountriesManager _explorations = world.Get<IWorldExploringCountriesManager>();
    private readonly IGameplayEconomyManager _economy = world.Get<IGameplayEconomyManager>();
    private readonly ICountryManagersController _managers = world.Get<ICountryManagersController>();
    private readonly ICountryManagersShop _managerShop = world.Get<ICountryManagersShop>();
    private readonly CountryManagerGains _managerGains = world.Get<CountryManagerGains>();
    private readonly Earnings _earnings = world.Get<Earnings>();
    private readonly PlayerData _me = game.World.Player!;
    private readonly double _usualIncome =
        game.World.AllCountries!.Average(country => world.Get<IWorldCountriesManager>().GetCountryIncome(country.Key).BaseCountryIncome);

    private PlayerCountryData? _target;
    private PlayerCountryData? _neighbour;
    private PaperChoice? _nextConquest;
    private int _nextLook;
    private double _ambition = LeastAmbition;
    private double _armed;

    public PaperWishes Wishes { get; } = new(world, temper);

    public PaperGeneral General { get; } = new(game, world, strategy);

    public PaperPreacher Preacher { get; } = new(game, world, temper == PaperTemper.Preacher);

    public List<PaperWar> Wars { get; } = [];

    /// <summary>The same with more money than he can spend.</summary>
    private const double PatienceOfRich = 1800;

    /// <summary>
    /// Seconds in which a purchase has to pay itself back while money is short. Later in the game he looks farther ahead.
    /// </summary>
    public static double GetUsualPatience(int second) => Math.Max(LongestPayback, Math.Max(second / 2, second - 1800));

    /// <summary>How long a purchase may take to pay itself back, which is longer the more money he has.</summary>
    public double GetPatience(int second) =>
        double.Lerp(
            GetUsualPatience(second),
            Math.Max(PatienceOfRich, second),
            Math.Clamp(_me.Balance / (IdlePurse * _economy.GetPlayerIncome(_me)), 0, 1));

    public List<PaperChoice> Find(int second)
    {
        var choices = new List<PaperChoice>();
        foreach (var country in _countries.GetAllPlayerCountriesData(_me.Key))
        {
            foreach (var factory in _productions.GetCountryProductionsGameData(country)!.Buildings)
                AddFactory(choices, country, factory);

            foreach (var building in country.Buildings)
                AddBuilding(choices, country, building);

            AddManagers(choices, country);
        }

        AddTrade(choices);
        AddResearchers(choices);
        AddFaith(choices, second);
        if (temper == PaperTemper.Conqueror)
            AddConquest(choices, second);

        return choices;
    }

    /// <summary>While he looks at a country, he buys there all that is worth it, as far as his money goes.</summary>
    public IEnumerable<PaperChoice> FindVisits(IEnumerable<PaperChoice> choices)
    {
        foreach (var country in choices.Where(choice => choice.IsRaised)
            .OrderBy(choice => choice.PaysBackIn)
            .GroupBy(choice => choice.CountryKey))
        {
            var (money, cart) = (_me.Balance, new List<PaperChoice>());
            foreach (var choice in country)
                if (choice.Price <= money)
                {
                    money -= choice.Price;
                    cart.Add(choice);
                }

            if (cart.Count > 1)
                yield return new PaperChoice(
                    Visit,
                    country.Key,
                    cart.Sum(choice => choice.Price),
                    cart.Sum(choice => choice.Gain),
                    () => cart.Count(choice => choice.Take()) > 0)
                {
                    Parts = cart,
                };
        }
    }

    /// <summary>The purchases with gains that include the bonuses on the whole income, as the buttons show them.</summary>
    public List<PaperChoice> FindAsRead(int second)
    {
        var growth = _earnings.GetTotalGain(_me.Key, 1);
        var choices = Find(second).ConvertAll(choice => choice.IsRaised ? choice with { Gain = choice.Gain * growth } : choice);
        _nextConquest = choices.Where(choice => choice.Kind == "conquest").MinBy(choice => choice.PaysBackIn);
        return choices;
    }

    private void AddFactory(List<PaperChoice> choices, PlayerCountryData country, IGameProductionBuildingData factory)
    {
        var kind = game.Program.Get<IProductionBuildingsDataManager>().GetProductionBuildingInfo(factory.Key)!.Name;
        if (!factory.IsBuilded)
        {
            // Without the bonuses on the whole income, like all other gains here.
            Add(
                choices,
                kind,
                _earnings.OfFactory(factory) / _earnings.GetTotalGain(_me.Key, 1),
                new CountryProductionBuildingShopItemData(country.Key, factory.Key));
            return;
        }

        AddLevel(factory.CapacityIncomeUpgrade);
        AddLevel(factory.SpeedIncomeUpgrade);

        void AddLevel(IGameUpgradeData track) => Add(
            choices,
            $"{kind} {track.Name}",
            factory.GetGainOfNextLevel(track),
            new CountryProductionUpgradeShopItemData(country.Key, factory.Key, track.Key));
    }

    private void AddBuilding(List<PaperChoice> choices, PlayerCountryData country, PlayerBuildingData building)
    {
        var catalogue = game.Program.Get<IBuildingsDataManager>();
        if (catalogue.GetBuildingUpgradeLevelInfo(building.Key, building.CurrentUpgradeLevel + 1) is not { } next)
            return;

        var income = _countries.GetCountryIncome(country.Key);
        var gain = next.Effects.OfType<ModificatorsEffectData>().SelectMany(effect => effect.Modificators).Sum(modificator =>
            modificator.TagsSet.SetEquals(TagSets.Income) ? modificator.Value * income.BaseCountryIncome
            : modificator.TagsSet.SetEquals(TagSets.IncomeOfColonies) ? modificator.Value
                * _earnings.OfColoniesBeforeRaise(_me) / _earnings.GetTotalGain(_me.Key, 1)
            : modificator.TagsSet.SetEquals(TagSets.ProductionCapacity) ? modificator.Value * income.ProductionIncome
                / RaiseOfFactories(country.Key)
            : modificator.TagsSet.SetEquals(TagSets.TradeReward) ? modificator.Value * TradeIncome()
            : 0);
        Add(choices, building.Key, gain, new CountryBuildingUpgradeShopItemData(country.Key, building.Key));
    }

    /// <summary>What all bonuses together make of the income of a country's factories. A new one adds to them.</summary>
    private double RaiseOfFactories(string countryKey) =>
        1 + world.Get<IWorldModificatorsManager>().GetModificators(_me.Key, TagSets.ProductionCapacity, countryKey)
            .Where(bonus => bonus.Type == FloatModificatorOperation.Multiply)
            .Sum(bonus => bonus.Value);

    /// <summary>Before bonuses, as they add up.</summary>
    private double TradeIncome() => _trade.GetAllMissions() is { Count: > 0 } missions
        ? _trade.GetCountUsedFleets() * missions.Average(Pay) / missions.Average(mission => mission.ProgressDurationTimeData.TargetTime)
        : 0;

    private double Pay(TradingMissionData mission) =>
        (mission.IncomeReward + mission.AdditionalReward) / _bonuses.GetMissionRewardWithModificators(_me.Key, 1, mission.ClientCountryKey);

    /// <summary>
    /// Managers who are better than the current one. He never goes back to a cheaper one, and skips many: so all are of one kind.
    /// </summary>
    private void AddManagers(List<PaperChoice> choices, PlayerCountryData country)
    {
        var serving = _managers.GetCountryManagerConfig(country.Key) is { } copy ? _managers.GetManagerConfig(copy.ManagerKey) : null;
        var now = serving == null ? 0 : MoneyFrom(serving, country);
        foreach (var manager in game.Program.Get<ICountryManagersDataManager>().GetAllManagersSettings())
            if (manager.PurchasePrice > (serving?.PurchasePrice ?? 0)
                && _managerShop.CanPurchaseManager(manager.Key)
                && MoneyFrom(manager, country) - now is > 0 and var gain)
                choices.Add(new PaperChoice("manager", country.Key, manager.PurchasePrice, gain, () =>
                {
                    _managerShop.PurchaseManager(manager.Key, 1);
                    _managers.AssignManagerToCountry(manager.Key, country.Key);
                    return true;
                }));
    }

    private double MoneyFrom(CountryManagerConfig manager, PlayerCountryData country) =>
        _managerGains.GetGain(manager, level: 1, country.Key) is { Kind: CountryManagerGainKind.MoneyPerSecond } gain ? gain.Amount : 0;

    /// <summary>A new fleet earns as much as the others do, or nothing while some of those are idle.</summary>
    private void AddTrade(List<PaperChoice> choices)
    {
        var missions = _trade.GetAllMissions();
        if (missions.Count == 0)
            return;

        var earnedByFleet = _trade.GetCountFreeFleets() > 0
            ? 0
            : missions.Average(mission => mission.IncomeReward + mission.AdditionalReward);
        foreach (var track in _trade.GetAllUpgradesGameData())
        {
            var more = track.GetUpgradeLevel(track.CurrentUpgradeLevel + 1)?.Value - track.GetUpgradeLevel(track.CurrentUpgradeLevel)?.Value
                ?? 0;
            var gain = track.Key == UpgradeKeys.CountShips
                ? more * earnedByFleet
                : _trade.GetGainOfNextCapacity() * _trade.GetCountUsedFleets();
            Add(
                choices,
                track.Name,
                LikingFor(PaperTemper.Trader) * gain / missions.Average(mission => mission.ProgressDurationTimeData.TargetTime),
                new PlayerUpgradeShopItemData(_me.BaseCountryKey, track.Key));
        }
    }

    /// <summary>Researchers who aren't needed to explore do business, and make friends who go on paying.</summary>
    private void AddResearchers(List<PaperChoice> choices)
    {
        var settings = game.Program.Get<IForeignEconomicMissionsDataService>();
        var partnership = game.Program.Get<RelationTiersAssets>().Tiers.Single(tier => tier.BenefitType == RelationBenefitType.Income);
        var friends = settings.GetPositiveRelationsImpact() / partnership.Threshold * partnership.Amount * _usualIncome * Foresight;
        var gain = (friends + settings.GetBusinessRewardAmount()) / settings.GetTimeForMission();
        var (people, speed) = (_explorations.GetAllPlayerCountResearchers(), _explorations.GetCurrentResearchersExploringSpeed());
        foreach (var track in _explorations.GetAllUpgradesGameData())
        {
            var more = track.GetUpgradeLevel(track.CurrentUpgradeLevel + 1)?.Value - track.GetUpgradeLevel(track.CurrentUpgradeLevel)?.Value
                ?? 0;
            var all = gain * more * (track.Key == UpgradeKeys.CountResearchers ? speed : people);
            Add(choices, track.Name, LikingFor(PaperTemper.Diplomat) * all, new PlayerUpgradeShopItemData(_me.BaseCountryKey, track.Key));
        }
    }

    /// <summary>The worth of a coin from abroad, as a factor. With much more, he would leave the best factories unbuilt.</summary>
    private double LikingFor(PaperTemper fond) => temper == fond ? 1.5 : 1;

    private void Add(List<PaperChoice> choices, string kind, double gain, CountryShopItemData item)
    {
        if (_shop.Look(item) is { State: OfferState.Open } offer)
            choices.Add(new PaperChoice(kind, item.CountryKey, offer.Price, gain, () => _shop.Buy(item))
            {
                IsRaised = item is CountryProductionBuildingShopItemData or CountryProductionUpgradeShopItemData
                    || (item is CountryBuildingUpgradeShopItemData && kind != BuildingKeys.TradingCenter),
            });
    }

    /// <summary>Whether he could pay for the war against another country now.</summary>
    public bool CanTakeCountry() => General.Targets.OrderBy(target => target.LackingPower).Take(MostPlans)
        .Any(target => General.PrepareWar(target.Country) is { } purchases && PaperGeneral.PriceOf(purchases) <= _me.Balance);

    /// <summary>Whether a colony is worth the price of its defence: for the same money he may rather take another country.</summary>
    public bool IsWorthKeeping(string colonyKey, double price) => _nextConquest is not { } next
        || price / (_earnings.Of(colonyKey) + _ambition * _economy.GetPlayerIncome(_me)) <= PaperPerson.Thrill * next.PaysBackIn;

    /// <summary>The price of a war against an average country now, infinite where no purchase would be enough.</summary>
    public double PriceOfUsualWar()
    {
        var prices = General.Targets
            .Select(target => General.PrepareWar(target.Country) is { } purchases
                ? PaperGeneral.PriceOf(purchases)
                : double.PositiveInfinity)
            .Order().ToList();
        return prices[prices.Count / 2];
    }

    private void AddConquest(List<PaperChoice> choices, int second)
    {
        if (second >= _nextLook)
        {
            // Comparing all wars takes long, and armies change slowly, so he does it only now and then.
            _nextLook = second + TimeToLookRound;
            _ambition = Math.Max(LeastAmbition, 1.0 / Math.Max(1, CountLeft()));
            var targets = General.Targets.Select(target => (target.Country, target.LackingPower, Gain: GainOf(target.Country)))
                .Where(target => target.Gain > 0)
                .ToList();
            _target = targets
                .OrderByDescending(target => target.Gain / target.LackingPower).Take(MostPlans)
                .Select(target => (target.Country, target.Gain, Purchases: General.PrepareWar(target.Country)))
                .Where(plan => plan.Purchases != null)
                .OrderBy(plan => PaperGeneral.PriceOf(plan.Purchases!) / plan.Gain)
                .Select(plan => plan.Country)
                .FirstOrDefault();
            _neighbour = targets.Where(target => General.TrustsSheet(target.Country.Key))
                .OrderBy(target => PaperGeneral.PriceOnSheet(world, target.Country.Key) / target.Gain)
                .Select(target => target.Country)
                .FirstOrDefault();
        }

        if (_target is { } country && General.PrepareWar(country) is { } purchases)
            AddWar(choices, second, country, purchases);

        // His plans are made for all wars to come. A neighbour that a few recruits would beat needs none.
        if (_neighbour is { } neighbour && General.PrepareAsOnSheet(neighbour) is { } recruits)
            AddWar(choices, second, neighbour, recruits);
    }

    /// <summary>Countries that are neither his nor those of an ally.</summary>
    private int CountLeft()
    {
        var relations = world.Get<IDiplomaticRelationsService>();
        return game.World.AllCountries!.Count(country => !relations.IsPlayerAlly(country.CurrentOwnerPlayerKey ?? "", _me.Key));
    }

    private void AddWar(List<PaperChoice> choices, int second, PlayerCountryData country, List<Purchase> purchases)
    {
        var price = PaperGeneral.PriceOf(purchases);
        var gain = GainOf(country);
        var worth =
            Math.Max(gain + _ambition * _economy.GetPlayerIncome(_me), PursesForWish * price <= _me.Balance ? price / PaybackOfWish : 0);
        choices.Add(new PaperChoice("conquest", country.Key, price, worth, () =>
        {
            _armed += price;
            _nextLook = 0;
            if (General.Fight(country, purchases) is not { } battle)
                return false;

            Wars.Add(new PaperWar(country.Key, second, _armed, gain, battle));
            _armed = 0;
            return true;
        }));
    }

    private void AddFaith(List<PaperChoice> choices, int second)
    {
        foreach (var country in Preacher.Targets)
            if (Preacher.Prepare(country) is { } plan)
            {
                var gain = temper == PaperTemper.Preacher
                    ? GainOf(country) + _ambition * _economy.GetPlayerIncome(_me)
                    : Preacher.Donations * _countries.GetCountryIncome(country.Key).BaseCountryIncome;
                choices.Add(new PaperChoice("faith", country.Key, plan.Price, gain, () => Preacher.Begin(country, plan, gain, second)));
            }
    }

    /// <summary>The gain of a conquest, including a part of what future factories would bring.</summary>
    private double GainOf(PlayerCountryData country) =>
        _earnings.OfConquest(country.Key)
            + Wishes.For(country.Key, _me)
            + WorthOfRoom * (_countries.GetCountryGameData(country.Key)!.Productions?.Buildings.Sum(_earnings.OfFactory) ?? 0);
}

/// <summary>A war that a simulated player has won.</summary>
/// <param name="Gain">Money per second.</param>
internal sealed record PaperWar(string CountryKey, int Second, double Price, double Gain, CountriesBattleResultData Battle);
