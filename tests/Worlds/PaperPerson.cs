using System.Globalization;
using Foundation.Numbers;
using Foundation.Randoms;
using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Economy.Shops;
using Game.Economy.Trading;
using Game.Events.Countries;
using Game.Exploration;
using Game.Events.Policies;
using Game.Military.Armies;
using Game.Military.War;
using Game.NewGame;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;

namespace Worlds;

/// <summary>
/// A simulated player who plays as people do: he does something every six to ten seconds, only looks for a third of the time, forgets his
/// fleets for a while, and takes what looks good instead of what is best. What is dull or too expensive for him is so for a person, even if
/// the greedy players do well.
/// </summary>
public sealed class PaperPerson
{
    /// <summary>Seconds. He ignores purchases that take longer to pay themselves back.</summary>
    private const double LongestPayback = 900;

    /// <summary>
    /// Steps of prices, in seconds of his income. On each of them there should be a country to save for, all evening long.
    /// </summary>
    private static readonly double[] Ladder = [0, 20, 60, 150, 400, 1000, 3000, double.PositiveInfinity];

    /// <summary>Seconds. A country that earns its price in less time counts as a quick gain.</summary>
    private const double SoonPaidBack = 480;

    /// <summary>A share of his income. Smaller gains aren't noticed.</summary>
    private const double Felt = 0.02;

    /// <summary>How many purchases he makes at once from one list.</summary>
    private const int Basket = 3;

    /// <summary>Seconds for a whole war: reading the screen, hiring, attacking, watching the battle and reading its result.</summary>
    private const int TimeForWar = 30;

    /// <summary>Multiplies the time in which a conquest pays itself back: conquerors like war better than factories.</summary>
    internal const double Thrill = 0.7;

    /// <summary>Seconds of his income that a purchase must be worth in addition to its price, for the effort.</summary>
    private const double TimeForClick = 8;

    /// <summary>Seconds. Until then there is so much to read that waiting isn't felt.</summary>
    private const int EndOfBeginning = 300;

    /// <summary>Seconds without a decision worth making that count as a lull.</summary>
    private const int Lull = 45;

    private static readonly int[] Looks = [5, 10, 20, 40, 60, 80, 120];

    /// <summary>How many countries are compared in their prices by war, by faith and by friendship.</summary>
    private const int Roads = 6;

    private readonly RandomSource _random = new(7);
    private readonly List<string> _diary = [];
    private readonly Dictionary<int, double> _incomes = [];
    private readonly HashSet<string> _temptations = [];
    private readonly List<(int Second, bool IsCard)> _questions = [];
    private readonly List<int> _lulls = [];

    /// <summary>His money in each minute, in seconds of his income.</summary>
    private readonly List<double> _purses = [];

    private readonly PaperGame _game;
    private readonly PlayedWorld _world;
    private readonly PlayerData _me;
    private readonly PaperTemper _temper;
    private readonly PaperBusiness _business;
    private readonly PaperScience _science;
    private readonly PaperChoices _choices;
    private readonly PaperWishes _wishes;
    private readonly IGameplayEconomyManager _economy;
    private readonly IWorldTradingsMissionsManager _trade;
    private readonly PaperDanger? _danger;
    private readonly PaperTargets _targets;
    private double _spentOnWar;
    private double _earnedInHour;
    private (int Minute, double Traded, double Earned) _before;

    /// <param name="nerve">How he answers attacks. Null where all others keep the peace.</param>
    /// <param name="standIns">Services of the caller's own, which listen to what happens.</param>
    public PaperPerson(
        string homeKey,
        PaperTemper temper,
        int minutes = 120,
        PaperNerve? nerve = null,
        string difficultyKey = DifficultyKeys.Normal,
        params IEnumerable<object> standIns)
    {
        using var game = _game = new PaperGame();
        (_me, _temper) = (game.MakeWorld(homeKey, difficultyKey).Player!, temper);
        using var world = _world = new PlayedWorld(game, standIns);
        if (nerve is { } known)
            _danger = new PaperDanger(game, world, known, _diary.Add);
        else
            world.Get<IAIAttackDelayProvider>().SetStartTruceTime(minutes * 60);

        (_economy, _trade) = (world.Get<IGameplayEconomyManager>(), world.Get<IWorldTradingsMissionsManager>());
        (_business, _science) = (new PaperBusiness(game, world), new PaperScience(game, world));

        // A conqueror wages his wars in this class, so the planned wars of PaperChoices are left out.
        _wishes = new PaperWishes(world, temper);
        _targets = new PaperTargets(game, world);
        _choices = new PaperChoices(game, world, temper == PaperTemper.Conqueror ? PaperTemper.Builder : temper);
        var policies = world.Get<IWorldPoliciesManager>();
        var cards = PaperHour.Policies[temper].Select(key => game.Program.Get<IPoliciesDataManager>().GetPoliciesCardInfo(key)!).ToList();

        var requests = world.Get<IWorldCountriesEventsManager>();
        var (next, lastDecision, isAsked, second) = (0, EndOfBeginning, false, 0);
        requests.OnStartedWorldCountryEvent += _ => Ask(isCard: true);
        for (second = 1; second <= minutes * 60; second++)
        {
            world.Play(1);
            _targets.Follow(second);
            _danger?.Follow();
            _choices.Preacher.CallForRevolts(second);
            if (second % 60 == 0)
            {
                _purses.Add(_me.Balance / Income);
                if (Looks.Contains(second / 60))
                    LookRound(second / 60);
            }

            if (second < next)
                continue;

            next = second + _random.IntInclusive(6, 10);
            if (policies.IsWaitingForChoice)
            {
                Ask(isCard: true);
                policies.SelectPoliciesCards(cards);
            }

            if (requests.GetCurrentStartedWorldCountryEvent() is { } request)
                requests.CompleteWorldCountryEvent(_temper == PaperTemper.Diplomat && requests.TryResolveWorldCountryEvent(request));

            var wishes = _choices.FindAsRead(second);
            var worthwhile =
                wishes.Where(choice => choice.PaysBackIn < Math.Max(LongestPayback, second / 2) && choice.Price <= _me.Balance).ToList();
            var wars = FindWars();
            if (isAsked || worthwhile.Exists(IsFelt) || IsTempted(wars) || _science.CanLearn(Felt))
            {
                if (second - lastDecision >= Lull)
                    _lulls.Add(second - lastDecision);

                (lastDecision, isAsked) = (second, false);
            }
            else if (second - lastDecision >= Lull && second - lastDecision < Lull + 10)
                _diary.Add(DescribeLull(second, wishes));

            var wait = (second - lastDecision, second / 60);
            if (second <= 3600)
                LongestWait = Max(LongestWait, wait);
            else
                LongestWaitLater = Max(LongestWaitLater, wait);

            // He often checks the country that he saves for.
            if (temper == PaperTemper.Conqueror
                && wars.Where(war => war.Price > _me.Balance && war.Price < 1000 * Income)
                    .OrderBy(war => (war.Price + TimeForClick * Income) / war.Gain)
                    .FirstOrDefault() is { } wish)
                _targets.SaveFor(wish.CountryKey);

            if (_danger?.IsSaving != true && _random.Double() > 1 / 3.0 && Act(worthwhile, wars, second))
                next += TimeForWar;
        }

        void Ask(bool isCard = false)
        {
            isAsked = true;
            _questions.Add((second, isCard));
        }
    }

    /// <summary>
    /// The longest time of the first hour without a question to him or an affordable thing that he would have noticed, and the minute in
    /// which it ended.
    /// </summary>
    public (int Seconds, int Minute) LongestWait { get; private set; }

    /// <summary>The same for all that comes after it.</summary>
    public (int Seconds, int Minute) LongestWaitLater { get; private set; }

    public int Countries => _me.ColonizedCountriesKeys.Count + 1;

    /// <summary>The median of his money in these minutes, in seconds of his income.</summary>
    private double UsualPurse(int from, int to) =>
        _purses.Skip(from).Take(to - from).Order().ToList() is { Count: > 0 } purses ? purses[purses.Count / 2] : 0;

    private double Income => _economy.GetPlayerIncome(_me);

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"{_me.BaseCountryKey.Replace("_country", "")}, {_temper}: {string.Join(", ", _incomes.Select(income => $"{income.Value:0}"))} "
            + $"$/s, earned {_earnedInHour:0} $ in an hour and {_me.Statistics!.EconomyStatistics.TotalEarnedMoney:0} $ in all, "
            + $"{_me.Statistics.TradingStatisticsData.TotalTradingProfit / _me.Statistics.EconomyStatistics.TotalEarnedMoney:0%} by "
            + $"trade, {Countries} countries, nothing that matters for {LongestWait.Seconds} s after {LongestWait.Minute} min and "
            + $"{LongestWaitLater.Seconds} s after {LongestWaitLater.Minute} min, {_lulls.Count} times more than {Lull} s, "
            + $"{_questions.Count(question => question.Second <= 2400)} questions in 40 min, "
            + $"{_questions.Count(question => question is { Second: <= 2400, IsCard: true })} of them cards, usually "
            + $"{UsualPurse(5, 25):0}, {UsualPurse(25, 60):0}, {UsualPurse(60, 120):0} s of all that he earns in the purse");

    public void Print(TextWriter output)
    {
        output.WriteLine(this);
        if (_danger is not null)
            output.WriteLine(_danger);

        _targets.Print(output);
        _diary.ForEach(output.WriteLine);
    }

    private static (int Seconds, int Minute) Max((int Seconds, int Minute) one, (int Seconds, int Minute) other) =>
        one.Seconds >= other.Seconds ? one : other;

    private bool IsFelt(PaperChoice choice) => choice.Gain >= Felt * Income;

    /// <summary>A peaceful player considers a war only once it has become possible.</summary>
    private bool IsTempted(List<War> wars)
    {
        var isTempted = false;
        foreach (var war in wars)
            if (war.Price <= _me.Balance && war.PaysBackIn < LongestPayback)
                isTempted |= _temptations.Add(war.CountryKey) || _temper == PaperTemper.Conqueror;

        return isTempted;
    }

    /// <summary>
    /// His options while nothing is worth buying: the best ones that he would notice, and whether money or gain is too small.
    /// </summary>
    private string DescribeLull(int second, List<PaperChoice> wishes)
    {
        var income = Income;
        return string.Create(CultureInfo.InvariantCulture, $"  {second / 60,4} min LULL with {_me.Balance / income:0} s in the purse: ")
            + string.Join(", ", wishes.Where(IsFelt).OrderBy(choice => choice.PaysBackIn).Take(5).Select(choice => string.Create(
                CultureInfo.InvariantCulture,
                $"{choice.Name} +{choice.Gain / income:0.0%} for {choice.Price / income:0} s, back in {choice.PaysBackIn:0} s")))
            + string.Create(
                CultureInfo.InvariantCulture,
                $"; of {wishes.Count}, {wishes.Count(IsFelt)} felt, largest other "
                    + $"+{wishes.Where(choice => !IsFelt(choice)).Select(choice => choice.Gain / income).DefaultIfEmpty().Max():0.0%}");
    }

    /// <returns>Whether he has waged a war.</returns>
    private bool Act(List<PaperChoice> worthwhile, List<War> wars, int second)
    {
        // One click sends all fleets.
        if (_trade.IsPlayerHasMissionThatHeCanStart && _random.Double() < (_temper == PaperTemper.Trader ? 1 : 0.5))
        {
            foreach (var mission in _trade.GetAllMissions().OrderByDescending(PaperPrices.PayOf))
                _trade.StartMission(mission);
        }

        switch (_random.Int(0, 6))
        {
            case 0:
                _business.ExploreNext();
                _business.ExploreNext();
                _business.DoBusiness();
                return false;
            case 1 when _science.Learn(second):
                return false;
        }

        var income = Income;
        var liked = worthwhile.Select(choice => (Choice: choice, Worth: Guess(choice.Price, choice.Gain, income)))
            .OrderBy(choice => choice.Worth)
            .Take(Basket)
            .ToList();
        var plans = _temper == PaperTemper.Conqueror
            ? wars.Where(war => war.Price <= _me.Balance && war.PaysBackIn < Math.Max(LongestPayback, second / 2)).ToList()
            : [];
        if (plans.Select(war => (War: war, Worth: Thrill * Guess(war.Price, war.Gain, income)))
            .OrderBy(war => war.Worth)
            .ToList() is [var (best, worth), ..]
            && (liked.Count == 0 || worth < liked[0].Worth))
            return Take(best, second);

        foreach (var (choice, _) in liked)
            if (choice.Price <= _me.Balance)
                choice.Take();

        return false;
    }

    /// <summary>
    /// People only estimate gains, so the payback time is multiplied by chance. The effort of a click makes tiny gains unattractive.
    /// </summary>
    private double Guess(double price, double gain, double income) =>
        (price + TimeForClick * income) / gain * (0.5 + 1.5 * _random.Double());

    private List<War> FindWars()
    {
        var earnings = _world.Get<Earnings>();
        return
        [
            .. from key in _me.ExploringCountries!.ExploredCountries
               where !_me.IsPlayerCountry(key)
               let price = PaperGeneral.PriceOnSheet(_world, key)
               where double.IsFinite(price)
               let gain = earnings.OfConquest(key) + _wishes.For(key, _me)
               where gain > 0
               select new War(key, price, gain),
        ];
    }

    private bool Take(War war, int second)
    {
        var (shop, before) = (_world.Get<IWorldCountryShop>(), (Money: _me.Balance, Income));
        if (war.Price > 0 && !shop.Buy(PaperGeneral.OnSheet(_world, war.CountryKey)))
            return false;

        _world.Tick();
        CountriesBattleResultData? battle = null;
        _game.Wait(() => (battle = _world.Get<IWorldWarManager>().AttackCountry(_me.Key, war.CountryKey))?.Ended ?? Task.CompletedTask);
        _world.Tick();

        _spentOnWar += before.Money - _me.Balance;
        if (!_me.IsPlayerCountry(war.CountryKey))
            return true;

        _diary.Add(string.Create(
            CultureInfo.InvariantCulture,
            $"  {second / 60,3} min took {war.CountryKey.Replace("_country", ""),-30} {_spentOnWar,9:0} $ with the fallen, "
                + $"{war.Gain,6:0.0} $/s, {war.Gain / before.Income,4:0%} more, paid back in {_spentOnWar / war.Gain,4:0} s"));
        _spentOnWar = 0;
        return true;
    }

    private void LookRound(int minute)
    {
        var income = _incomes[minute] = Income;
        var wars = FindWars().OrderBy(war => war.PaysBackIn).ToList();
        var prices = _game.World.AllCountries!
            .Where(country => !_me.IsPlayerCountry(country.Key))
            .Select(country => PaperGeneral.PriceOnSheet(_world, country.Key) / income)
            .ToList();
        var voyages = PaperPrices.BestVoyages(_world);
        var round = voyages.Sum(PaperPrices.PayOf);
        if (minute == 60)
            _earnedInHour = _me.Statistics!.EconomyStatistics.TotalEarnedMoney;

        _diary.Add(string.Create(
            CultureInfo.InvariantCulture,
            $"{minute,3} min {income,7:0} $/s, {Countries} countries, {CountAllies()} allies, "
                + $"{wars.Count(war => war.PaysBackIn <= SoonPaidBack)} of {wars.Count} soon paid back: "
                + $"{string.Join(", ", wars.Take(4).Select(war => war.Describe(income)))}; middle "
                + $"{wars.ElementAtOrDefault(wars.Count / 2)?.Describe(income)}; {voyages.Count} fleets bring {round:0} $ = "
                + $"{round / income:0} s of income in "
                + $"{voyages.Select(voyage => voyage.ProgressDurationTimeData.TargetTime).DefaultIfEmpty().Average():0} s"));
        var steps = Ladder.Zip(Ladder.Skip(1), (least, most) => $"{least} s {prices.Count(price => price >= least && price < most)}");
        _diary.Add($"       to win a country costs {string.Join(", ", steps)} of {prices.Count}");
        _diary.Add($"       a country costs by war {InSeconds(wars.Select(war => war.Price))}, by faith {InSeconds(PricesOfFaith())}");
        _diary.Add($"       {string.Join("; ", DescribeRoads())}");
        _diary.Add(Decompose(minute));
        _diary.Add($"       missions: {_wishes.Fulfilled}");
        _diary.Add("       " + PaperPrices.DescribeFinds(_world, Income));
        _diary.Add("       seconds of income: " + PaperPrices.Describe(_world, _me, Income));
        _diary.Add("       at home: " + DescribeWishes(minute, choice => choice.CountryKey == _me.BaseCountryKey));
        _diary.Add("       abroad:  " + DescribeWishes(minute, choice => _me.ColonizedCountriesKeys.Contains(choice.CountryKey)));
    }

    /// <summary>What temples and preachers cost in each known country until a revolt is possible.</summary>
    private IEnumerable<double> PricesOfFaith()
    {
        var preacher = new PaperPreacher(_game, _world, wantsRevolts: true);
        return preacher.Targets.Select(preacher.Prepare).OfType<FaithPlan>().Select(plan => plan.Price);
    }

    private int CountAllies() =>
        _game.World.AIPlayers!.Count(player => _world.Get<IDiplomaticRelationsService>().IsPlayerAlly(player.Key, _me.Key));

    /// <summary>
    /// The prices of some countries by war, by faith and by friendship, from the poorest known one to the richest. Explorers earn money on
    /// each visit, so the price of friendship is what the additional explorers cost, or else the time of several visits.
    /// </summary>
    private IEnumerable<string> DescribeRoads()
    {
        var (incomes, benefits, preacher, income) = (
            _game.Program.Get<IGameplaySettingsDataManager>(),
            _world.Get<IDiplomaticRelationsBenefitsService>(),
            new PaperPreacher(_game, _world, wantsRevolts: true),
            Income);
        var business = new PaperBusiness(_game, _world);
        var ways = (
            from key in _me.ExploringCountries!.ExploredCountries
            let visitors = _me.IsPlayerCountry(key) ? 0 : business.VisitorsToWin(_game.World.GetCountry(key)!)
            where visitors > 0
            orderby incomes.GetBaseIncomePerCountry(key)
            select (CountryKey: key, Explorers: visitors)).ToList();
        var (explorers, visit) = (
            _world.Get<IWorldExploringCountriesManager>().GetAllPlayerCountResearchers(),
            _game.Program
                .Get<IForeignEconomicMissionsDataService>()
                .GetTimeForMission() / _world.Get<IWorldExploringCountriesManager>().GetCurrentResearchersExploringSpeed());
        foreach (var way in Enumerable.Range(0, ways is [] ? 0 : Roads)
            .Select(i => i * (ways.Count - 1) / (Roads - 1))
            .Distinct()
            .Select(i => ways[i]))
        {
            var country = _game.World.GetCountry(way.CountryKey)!;
            var partners = benefits.GetInactiveBenefits(
                country.BaseOwnerPlayerKey!, _me.Key).FirstOrDefault(tier => tier.TierName == nameof(RelationBenefitType.Income));
            var plan = preacher.Targets.Contains(country) ? preacher.Prepare(country) : null;
            yield return string.Create(
                CultureInfo.InvariantCulture,
                $"{way.CountryKey.Replace("_country", "")} +{_world.Get<Earnings>().OfConquest(way.CountryKey) / income:0.0%} by war "
                    + $"{PaperGeneral.PriceOnSheet(_world, way.CountryKey) / income:0} s, by faith {plan?.Price / income:0} s in "
                    + $"{plan?.Seconds / 60:0} min, as ally "
                    + $"+{(partners is null ? 0 : benefits.GetIncome(partners, country.BaseOwnerPlayerKey!) / income):0.0%} "
                    + $"{way.Explorers} of {explorers} explorers, {PriceOfExplorers(way.Explorers - explorers) / income:0} s or "
                    + $"{Math.Ceiling(way.Explorers / (double)explorers) * visit / 60:0} min");
        }
    }

    private double PriceOfExplorers(int count)
    {
        var (shop, hired) = (_world.Get<IWorldCountryShop>(), new List<CountryShopItemData>());
        var price = 0.0;
        for (var item =
            new PlayerUpgradeShopItemData(_me.BaseCountryKey, UpgradeKeys.CountResearchers); hired.Count < count; hired.Add(item))
            price += shop.Look(item, hired) is { State: OfferState.Open } offer ? offer.Price : double.PositiveInfinity;

        return price;
    }

    /// <summary>The quartiles of the prices, in seconds of his income.</summary>
    private string InSeconds(IEnumerable<double> prices)
    {
        var (sorted, income) = (prices.Order().ToList(), Income);
        return sorted.Count == 0 ? "-" : string.Create(
            CultureInfo.InvariantCulture,
            $"{sorted[sorted.Count / 4] / income:0}, {sorted[sorted.Count / 2] / income:0}, {sorted[sorted.Count * 3 / 4] / income:0} s "
                + $"of {sorted.Count}");
    }

    /// <summary>The best country to save for, and how long he needs to earn its price.</summary>
    private string DescribeWishes(int minute, Func<PaperChoice, bool> isMeant)
    {
        var wishes = _choices.FindAsRead(60 * minute).Where(isMeant).OrderBy(choice => choice.PaysBackIn).ToList();
        var felt = wishes.Count(choice => IsFelt(choice) && choice.PaysBackIn < 2 * LongestPayback);
        return string.Create(CultureInfo.InvariantCulture, $"{felt} felt of {wishes.Count}: ")
            + string.Join(", ", wishes.Where(choice => choice.Gain >= Felt / 2 * Income).Take(6).Select(choice => string.Create(
                CultureInfo.InvariantCulture,
                $"{choice.Name} +{choice.Gain / Income:0.0%} for {choice.Price / Income:0} s, back in {choice.Price / choice.Gain:0} s")));
    }

    /// <summary>
    /// What the income consists of: what his factories at home would earn at the first level, and the factor of each bonus.
    /// </summary>
    private string Decompose(int minute)
    {
        var home = _world.Get<IWorldCountriesManager>().GetCountryData(_me.BaseCountryKey)!;
        var industries = _game.Program.Get<IProductionBuildingsDataManager>();
        var factories = _world.Get<IWorldProductionsManager>().GetCountryProductionsGameData(home)!.Buildings
            .Where(factory => factory.IsBuilded)
            .ToList();
        var (plain, levels, made) = (0.0, 0.0, 0.0);
        foreach (var factory in factories)
        {
            var info = industries.GetProductionBuildingInfo(factory.Key)!;
            plain += info.GetCapacityIncomeValue(0) / 10;
            levels +=
                info.GetCapacityIncomeValue(factory.CapacityIncomeUpgrade.CurrentUpgradeLevel) / 10
                    * info.GetSpeedIncomeValue(factory.SpeedIncomeUpgrade.CurrentUpgradeLevel);
            made += factory.CurrentIncomePerSecond;
        }

        var armies = _world.Get<IWorldArmyManager>();
        var powers = _me.ExploringCountries!.ExploredCountries
            .Where(key => !_me.IsPlayerCountry(key))
            .Select(key => PowerIn(_game.World.GetCountry(key)!))
            .Order()
            .ToList();
        float PowerIn(PlayerCountryData country) =>
            country.Armies
                .GetAllAbstractArmies()
                .Sum(army => armies.GetGameArmyData(country.Key, army.Key)?.GetCurrentAvailablePower() ?? 0);
        var all =
            _world.Get<IWorldModificatorsManager>().GetModificators(_me.Key, TagSets.TotalIncome).OfType<TagsFloatModificator>().ToList();
        var bank = _world.Get<IWorldMyPlayerIncomeModificatorManager>().GetModifiedIncomePerSecondWithSkillModificators(
            _me.Key, home.Key, 1000, isColony: false) / 1000;
        var before = _economy.GetIncomeBeforeBonuses(_me);
        var shares = all.Where(bonus => bonus.Type == FloatModificatorOperation.Multiply).Sum(bonus => bonus.Value);
        var friends = all.Where(bonus => bonus.Type == FloatModificatorOperation.Add).Sum(bonus => bonus.Value);
        var traded = _me.Statistics!.TradingStatisticsData.TotalTradingProfit;
        var earned = _me.Statistics.EconomyStatistics!.TotalEarnedMoney;
        var seconds = 60 * (minute - _before.Minute);
        var (byTrade, byAll) = ((traded - _before.Traded) / seconds, (earned - _before.Earned) / seconds);
        _before = (minute, traded, earned);
        return string.Create(
            CultureInfo.InvariantCulture,
            $"       {factories.Count} factories {plain:0.0} $/s x {levels / plain:0.0} levels x {made / levels:0.00} science = "
                + $"{made:0} $/s of {before:0}, taxes x {bank:0.00} bank, all x {1 + shares:0.00} missions, {friends:0} $/s friends, "
                + $"{byTrade:0} $/s trade of {byAll:0} since the last look; power {PowerIn(home):0} among {powers.FirstOrDefault():0} "
                + $"{powers.ElementAtOrDefault(powers.Count / 2):0} {powers.LastOrDefault():0}; levels "
                + $"{string.Join(' ', factories.Select(LevelsOf))}; "
                + $"{string.Join(' ', home.Buildings.Select(building => $"{building.Key} {building.CurrentUpgradeLevel}"))}");
    }

    private static string LevelsOf(IGameProductionBuildingData factory) =>
        $"{factory.CapacityIncomeUpgrade.CurrentUpgradeLevel}/{factory.SpeedIncomeUpgrade.CurrentUpgradeLevel}";

    private sealed record War(string CountryKey, double Price, double Gain)
    {
        public double PaysBackIn => Price / Gain;

        public string Describe(double income) => string.Create(
            CultureInfo.InvariantCulture, $"{CountryKey.Replace("_country", "")} {Price:0} $ +{Gain / income:0.0%} {PaysBackIn:0} s");
    }
}
