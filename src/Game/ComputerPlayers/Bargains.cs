using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Prices;
using Game.Economy.Shops;
using Game.Economy.Trading;
using Game.Events.Quests;
using Game.Military.Armies;
using Game.Military.Medicine;
using Game.Military.War;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>Soldiers whom the player could hire for a war.</summary>
/// <param name="PartLost">Of his army at home, if he marches with them.</param>
public sealed record Muster(IReadOnlyList<CountryShopItemData> Soldiers, double Price, float PartLost);

/// <summary>Which countries the player at this computer would like to take, and whether a war for them would pay.</summary>
public sealed class Bargains
{
    /// <summary>Seconds that a good purchase may take to pay itself back in the first half hour.</summary>
    private const double FirstPayback = 1800;

    /// <summary>He may count on what he earns in so many seconds. To scrape the money together in time is half the fun.</summary>
    private const double SecondsToSave = 60;

    /// <summary>The same for a great power: whoever could take it borrows, sells and waits.</summary>
    private const double SecondsToSaveForGreat = 480;

    private const int Fights = 3;
    private const int FightsToWin = 2;

    /// <summary>How many times as strong as his enemy somebody is who still has an army after the war.</summary>
    private const float Plenty = 2;

    /// <summary>2500 km from his home.</summary>
    private const float Region = 25;

    private IWorldDataManager _world = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldWarManager _wars = null!;
    private IWorldMapManager _map = null!;
    private IWorldQuestsManager _quests = null!;
    private IDiplomaticRelationsBenefitsService _relations = null!;
    private GreatPowers _greatPowers = null!;
    private IWorldCountryShop _shop = null!;
    private IPriceCalculatorService _prices = null!;
    private IGameplayEconomyManager _economy = null!;
    private Earnings _earnings = null!;
    private Voyages _voyages = null!;
    private IWorldMedicineManager _medicine = null!;

    public void Construct(
        IWorldDataManager world,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IWorldWarManager wars,
        IWorldMapManager map,
        IWorldQuestsManager quests,
        IDiplomaticRelationsBenefitsService relations,
        GreatPowers greatPowers,
        IWorldCountryShop shop,
        IPriceCalculatorService prices,
        IGameplayEconomyManager economy,
        Earnings earnings,
        Voyages voyages,
        IWorldMedicineManager medicine)
    {
        _world = world;
        _countries = countries;
        _players = players;
        _wars = wars;
        _map = map;
        _quests = quests;
        _relations = relations;
        _greatPowers = greatPowers;
        _shop = shop;
        _prices = prices;
        _economy = economy;
        _earnings = earnings;
        _voyages = voyages;
        _medicine = medicine;
    }

    /// <summary>
    /// Seconds after which a country has to have brought what the war for it costs. Incomes double ever more slowly, so whoever has played for longer
    /// looks farther ahead.
    /// </summary>
    public double LongestPayback => Math.Max(FirstPayback, _world.GetCurrentWorldData()!.TotalTime);

    private PlayerData Me => _players.GetMyPlayerData();

    private double Purse => PurseIn(SecondsToSave);

    /// <summary>Whether he knows the country, is no friend of its ruler, and has some reason to want it.</summary>
    public bool IsWanted(string countryKey) =>
        Me.IsCountryExplored(countryKey)
        && _countries.GetCountryOwner(countryKey) is { } ruler && ruler != Me
        && !_relations.HasBenefit(ruler.Key, Me.Key, RelationBenefitType.NonAggression)
        && (IsNear(countryKey) || _greatPowers.IsFeared(countryKey) || _quests.GetMissingCountries().Contains(countryKey));

    /// <summary>Whether a war against a part of its army would pay, with what he has and with soldiers for his money.</summary>
    public bool CouldBeat(string countryKey, float part) => GetPriceOfPart(countryKey, part) <= Math.Min(Purse, LongestPayback * _earnings.OfConquest(countryKey));

    /// <summary>The same for a great power. It is worth the wait, and more than it earns.</summary>
    public bool CouldSaveFor(string countryKey, float part) => GetPriceOfPart(countryKey, part) <= PurseIn(SecondsToSaveForGreat);

    /// <summary>What a victory over the country costs him now: more soldiers or better ones, with room for them, for the two cheapest fights.</summary>
    /// <returns>Endless where no money helps.</returns>
    public double GetPrice(string countryKey) => FindReinforcements(countryKey).Sum(army => army.Price);

    /// <summary>The same for whoever marches at once. The few soldiers in reserve that are in every price needn't come where he would win without them.</summary>
    public double GetPriceNow(string countryKey) => FindMissingNow(countryKey).Sum(army => army.Price);

    /// <summary>The soldiers whom <see cref="GetPriceNow"/> pays for; none where he would win at once.</summary>
    public IReadOnlyList<(CountryShopItemData Item, double Price)> FindMissingNow(string countryKey) =>
        _wars.CalculateSimplifiedCountriesBattleResult(Me.Key, countryKey) is { AttackCountryBattleResult.IsWin: true } ? [] : FindReinforcements(countryKey);

    /// <summary>What it would take to win the war that is forecast, and how it would go then.</summary>
    /// <param name="isPlenty">Whether enough of them shall be left to keep his neighbours at home.</param>
    /// <returns>None where nobody is missing, or where no money helps.</returns>
    public Muster? FindMuster(CountriesBattleResultData forecast, bool isPlenty) =>
        FindMuster([forecast], isPlenty ? Plenty : DefenceShopItemHandler.Reserve) is { Price: > 0 } muster ? muster : null;

    /// <summary>The same for several wars that begin together: he has to be stronger than all of them, and then their order makes no difference.</summary>
    /// <param name="superiority">How many times as strong as the others he wants to be.</param>
    /// <returns>None where no money helps. It may cost nothing.</returns>
    public Muster? FindMuster(IReadOnlyList<CountriesBattleResultData> forecasts, float superiority = DefenceShopItemHandler.Reserve)
    {
        var first = forecasts[0];
        var all = FindReinforcements(
            first.DefenceCountryBattleResult.MainCountry.Key,
            army => PowerAgainst(first, army) is > 0 and var power ? superiority * forecasts.Sum(war => PowerAgainst(war, army)) / power : superiority)
            .Where(army => army.Price > 0)
            .ToList();
        if (all.Sum(army => army.Price) is not (< double.PositiveInfinity and var price))
            return null;

        var (power, lost) = (0f, 0f);
        foreach (var mine in first.AttackCountryBattleResult.ArmiesBattlesResults)
        {
            var key = mine.CountryArmy.BaseArmy.Key;
            var isStronger = all.Exists(army => ArmyOf(army.Item) == key);
            var own = mine.GetTotalPower() + (isStronger ? Math.Max(forecasts.Sum(war => PowerAgainst(war, key)) * superiority - mine.GetFightingPower(), 0) : 0);
            power += own;
            lost += GetLostPower(mine, Math.Min(forecasts.Sum(war => war.FindFight(key)?.Defence.GetTotalPower() ?? 0), own));
        }

        return new Muster([.. all.Select(army => army.Item)], price, power > 0 ? lost / power : 0);

        static string ArmyOf(CountryShopItemData item) => item switch
        {
            MoreUnitsShopItemData more => more.ArmyKey,
            BetterUnitsShopItemData better => better.ArmyKey,
            _ => "",
        };

        static float PowerAgainst(CountriesBattleResultData war, string armyKey) => war.FindFight(armyKey)?.Defence.GetFightingPower() ?? 0;
    }

    /// <summary>What it would cost now to replace those who will fall.</summary>
    public double GetPriceOfFallen(CountryBattleResultData side) => side.ArmiesBattlesResults.Sum(PriceOfFallen);

    /// <summary>The same one by one. What is won already costs nothing.</summary>
    /// <param name="superiority">How many times as strong as the others he wants to be.</param>
    public IReadOnlyList<(CountryShopItemData Item, double Price)> FindReinforcements(string countryKey, float superiority = DefenceShopItemHandler.Reserve) =>
        FindReinforcements(countryKey, _ => superiority);

    /// <param name="superiority">The same for each army, by its key.</param>
    /// <inheritdoc cref="FindReinforcements(string, float)"/>
    public IReadOnlyList<(CountryShopItemData Item, double Price)> FindReinforcements(string countryKey, Func<string, float> superiority) =>
    [
        .. _countries.GetCountryData(Me.BaseCountryKey)!.Armies.GetAllAbstractArmies()
            .Select(army => new CountryShopItemData[]
            {
                new MoreUnitsShopItemData(Me.BaseCountryKey, countryKey, army.Key, superiority(army.Key)),
                new BetterUnitsShopItemData(Me.BaseCountryKey, countryKey, army.Key, superiority(army.Key)),
            }.Select(item => (Item: item, Price: PriceOf(item))).MinBy(offer => offer.Price))
            .OrderBy(army => army.Price)
            .Take(FightsToWin),
    ];

    /// <param name="secondsToSave">For how long he may save for it. None for the usual time.</param>
    /// <returns>Seconds until the country has paid for the soldiers who are missing now, and for those who will fall; endless if he can't win it.</returns>
    public double GetPayback(string countryKey, double? secondsToSave = null)
    {
        if (GetPriceNow(countryKey) is var price && price > PurseIn(secondsToSave ?? (_greatPowers.IsFeared(countryKey) ? SecondsToSaveForGreat : SecondsToSave))
            || _wars.CalculateSimplifiedCountriesBattleResult(Me.Key, countryKey) is not { } battle
            || _earnings.OfConquest(countryKey) is not (> 0 and var gain))
            return double.PositiveInfinity;

        return (price + battle.AttackCountryBattleResult.ArmiesBattlesResults.Sum(PriceOfFallen)) / gain;
    }

    /// <summary>Some of them, the hospital brings back.</summary>
    private float GetLostPower(CountryArmyBattleResultData army, float fallenPower)
    {
        var powerOfOne = army.GetTotalStartValue() is > 0 and var count ? army.GetTotalPower() / count : 1;
        var fallen = (int)(fallenPower / powerOfOne);
        return powerOfOne * (fallen - _medicine.ForecastSaved(Me.BaseCountryKey, army.CountryArmy.BaseArmy.Key, fallen));
    }

    private double PurseIn(double seconds) => Me.Balance + seconds * (_economy.GetPlayerIncome(Me) + _voyages.Income);

    private double GetPriceOfPart(string countryKey, float part)
    {
        // Two of three fights are enough, and each army is hired for its own price.
        var missing = (part * PowerOf(countryKey) - PowerOf(Me.BaseCountryKey)) / Fights;
        return missing <= 0 ? 0 : FightsToWin * _prices.GetPriceOf(Me.BaseCountryKey, missing, PriceRule.Units);
    }

    private double PriceOf(CountryShopItemData item) => _shop.Look(item) is { State: OfferState.Open } offer ? offer.Price : double.PositiveInfinity;

    private bool IsNear(string countryKey) =>
        _map.WorldMap.FindByKey(countryKey) is { } place
        && (place.Neighbours.Any(neighbour => Me.IsPlayerCountry(neighbour.Key))
            || _map.GetDistanceBetweenMap2DPoins(place.Center, _map.WorldMap.FindByKey(Me.BaseCountryKey)!.Center) <= Region);

    private float PowerOf(string countryKey) =>
        _countries.GetCountryGameData(countryKey)?.Armies.GetAllAbstractArmies().Sum(army => army.GetCurrentTotalPower()) ?? 0;

    private double PriceOfFallen(CountryArmyBattleResultData army)
    {
        return _prices.GetPriceOf(
            Me.BaseCountryKey,
            army.AllUnitsBattleResult.Sum(unit => unit.Unit.PricePerUnit * unit.FinalLosses),
            PriceRule.Units);
    }
}
