using System.Globalization;
using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Trading;
using Game.Exploration;
using Game.Influence;
using Game.Military.Units;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Events.Policies;

/// <summary>Counts the use of policies of one kind while one of them is in force. The counts are saved with the policies.</summary>
public abstract partial class BaseWorldPoliceReportHandler : BaseDisposableEventSubscriber, IInitializable
{
    [Service] private IWorldPlayersManager _players;
    private PlayerPoliciesData? _policies;

    /// <summary>The policies whose first modifier has exactly these tags.</summary>
    public abstract IReadOnlyList<string> Tags { get; }

    /// <summary>The counted numbers, in their order in the sentence. Without any of them, the text "no_…" is used.</summary>
    public abstract IReadOnlyList<string> Figures { get; }

    /// <summary>The share of the counted sum that is due to the policies.</summary>
    /// <param name="bonus">0.2 for 20% more.</param>
    public virtual double ShareOf(double bonus) => Math.Abs(bonus);

    protected bool IsStartedReport => _policies != null;

    protected PlayerData Me => _players.GetMyPlayerData();

    public void Initialize() => EnsureSubscribed();

    public virtual void StartReport(PlayerPoliciesData policies) => _policies = policies;

    public void CompleteReport() => _policies = null;

    public virtual string Write(double figure) => figure.ConvertToPriceString();

    protected void Count(double amount, int figure = 0)
    {
        if (_policies?.Counted is { } counted && amount > 0)
            counted[Figures[figure]] = counted.GetValueOrDefault(Figures[figure]) + amount;
    }
}

/// <summary>Reads the income once a second, which is often enough for a sum over all countries.</summary>
public abstract partial class IncomeWorldPoliceReportHandler : BaseWorldPoliceReportHandler
{
    [Service] private IGameplayIncomeManager _incomes;
    private float _seconds;

    /// <summary>Money per second.</summary>
    protected abstract double FindIncome();

    protected override void SubscribeToEvents() => _incomes.OnUpdatedIncome += CountIncome;

    protected override void UnsubscribeFromEvents() => _incomes.OnUpdatedIncome -= CountIncome;

    private void CountIncome(float seconds)
    {
        if (!IsStartedReport || (_seconds += seconds) < 1)
            return;

        Count(FindIncome() * _seconds);
        _seconds = 0;
    }
}

/// <summary>Money from everywhere.</summary>
public sealed partial class EconomicMiracleWorldPoliceReportHandler : IncomeWorldPoliceReportHandler
{
    [Service] private IGameplayEconomyManager _economy;

    public override IReadOnlyList<string> Tags => TagSets.TotalIncome;
    public override IReadOnlyList<string> Figures { get; } = ["income"];

    protected override double FindIncome() => _economy.GetIncomeBeforeBonuses(Me);
}

/// <summary>Money from factories.</summary>
public sealed partial class FactoriesWorldPoliceReportHandler : IncomeWorldPoliceReportHandler
{
    [Service] private IWorldCountriesManager _countries;

    public override IReadOnlyList<string> Tags => TagSets.ProductionCapacity;
    public override IReadOnlyList<string> Figures { get; } = ["factories"];

    // The counted sum contains the bonus: of 120 with 20% more, 20 are due to the policy.
    public override double ShareOf(double bonus) => bonus / (1 + bonus);

    protected override double FindIncome() =>
        Me.GetAllCountriesKeys().Sum(country => (double)_countries.GetCountryIncome(country).ProductionIncome);
}

/// <summary>Money from colonies.</summary>
public sealed partial class ColoniesWorldPoliceReportHandler : IncomeWorldPoliceReportHandler
{
    [Service] private Earnings _earnings;

    public override IReadOnlyList<string> Tags => TagSets.IncomeOfColonies;
    public override IReadOnlyList<string> Figures { get; } = ["colonies"];

    protected override double FindIncome() => _earnings.OfColoniesBeforeRaise(Me);
}

/// <summary>Money from trade missions.</summary>
public sealed partial class TraidingWorldPoliceHandler : BaseWorldPoliceReportHandler
{
    [Service] private IWorldTradingsMissionsManager _trade;

    public override IReadOnlyList<string> Tags => TagSets.TradeReward;
    public override IReadOnlyList<string> Figures { get; } = ["trade"];

    protected override void SubscribeToEvents() => _trade.OnReceivedMoneyFromMission += CountReward;

    protected override void UnsubscribeFromEvents() => _trade.OnReceivedMoneyFromMission -= CountReward;

    private void CountReward(TradingMissionData mission, float money) => Count(money);
}

/// <summary>Money that wasn't spent.</summary>
public sealed partial class SavingsWorldPoliceReportHandler : BaseWorldPoliceReportHandler
{
    [Service] private IGameplayEconomyManager _economy;

    public override IReadOnlyList<string> Tags => TagSets.BuyPrice;
    public override IReadOnlyList<string> Figures { get; } = ["savings"];

    // The counted sum is the reduced price: after a payment of 80 at 20% less, 20 were saved.
    public override double ShareOf(double bonus) => -bonus / (1 + bonus);

    protected override void SubscribeToEvents() => _economy.OnSpentMoney += CountSpent;

    protected override void UnsubscribeFromEvents() => _economy.OnSpentMoney -= CountSpent;

    private void CountSpent(PlayerData player, double money)
    {
        if (IsStartedReport && player == Me)
            Count(money);
    }
}

/// <summary>Enemies beaten and soldiers brought home in the player's attacks. Policies also strengthen missiles, so they count.</summary>
public sealed partial class GeneralWorldPoliceReportHandler : BaseWorldPoliceReportHandler
{
    [Service] private IWorldWarManager _wars;
    [Service] private ShipAttackSystem _strikes;

    public override IReadOnlyList<string> Tags => TagSets.ArmyAttack;
    public override IReadOnlyList<string> Figures { get; } = ["killed", "saved"];

    protected override void SubscribeToEvents()
    {
        _wars.OnCompletedCountryBattle += CountLosses;
        _strikes.OnStrikeShown += CountStruck;
    }

    protected override void UnsubscribeFromEvents()
    {
        _wars.OnCompletedCountryBattle -= CountLosses;
        _strikes.OnStrikeShown -= CountStruck;
    }

    private void CountStruck(WorldUnitAttackToCountryBattleResultData strike)
    {
        if (IsStartedReport && strike.WorldArmyUnit.PlayerOwner == Me.Key)
            Count(strike.DefenseCountryBattleResult.GetTotalArmiesLosses(), figure: 0);
    }

    private void CountLosses(CountriesBattleResultData battle)
    {
        if (!IsStartedReport || battle.AttackCountryBattleResult.OwnerPlayerKey != Me.Key)
            return;

        Count(battle.DefenceCountryBattleResult.GetTotalArmiesLosses(), figure: 0);
        Count(battle.AttackCountryBattleResult.GetTotalArmiesLosses(), figure: 1);
    }

    public override string Write(double figure) => ((int)figure).ConvertToPriceString();
}

/// <summary>People who have taken up the player's faith.</summary>
public sealed partial class SphereOfInfluenceWorldPoliceReportHandler : BaseWorldPoliceReportHandler
{
    [Service] private IWorldSpheresOfInfluenceProviderManager _spheres;
    [Service] private IWorldCountriesManager _countries;
    private long _followers;

    public override IReadOnlyList<string> Tags => TagSets.ReligionSpeed;
    public override IReadOnlyList<string> Figures { get; } = ["followers"];

    public override void StartReport(PlayerPoliciesData policies)
    {
        base.StartReport(policies);
        _followers = CountFollowers(_spheres.GetWorldSphereOfInfluenceManager(SphereOfInfluenceType.Religion));
    }

    public override string Write(double figure) => figure.ToString("N0", CultureInfo.InvariantCulture);

    protected override void SubscribeToEvents() => _spheres.OnUpdatedWorldSpheresOfInfluence += CountNew;

    protected override void UnsubscribeFromEvents() => _spheres.OnUpdatedWorldSpheresOfInfluence -= CountNew;

    private void CountNew(IWorldSphereOfInfluenceManager manager)
    {
        if (!IsStartedReport || manager.GetSpheresOfInfluenceType() != SphereOfInfluenceType.Religion)
            return;

        var followers = CountFollowers(manager);
        Count(followers - _followers);
        _followers = followers;
    }

    private long CountFollowers(IWorldSphereOfInfluenceManager? manager)
    {
        var sum = 0L;
        foreach (var country in _countries.GetAllWorldCountriesData())
            sum += manager?.GetCountrySphereOfInfluenceByOwner(country, Me.Key)?.CountFollowers ?? 0;

        return sum;
    }
}

/// <summary>Money that researchers bring from countries which they have explored.</summary>
public sealed partial class SouvenirsWorldPoliceReportHandler : BaseWorldPoliceReportHandler
{
    [Service] private IWorldExploringCountriesManager _explorations;

    public override IReadOnlyList<string> Tags => TagSets.ExplorationMoney;
    public override IReadOnlyList<string> Figures { get; } = ["souvenirs"];

    // The counted sum contains the bonus: of 120 with 20% more, 20 are due to the policy.
    public override double ShareOf(double bonus) => bonus / (1 + bonus);

    protected override void SubscribeToEvents() => _explorations.OnPlayerCompletedExploringCountry += CountReward;

    protected override void UnsubscribeFromEvents() => _explorations.OnPlayerCompletedExploringCountry -= CountReward;

    private void CountReward(PlayerData player, ExploringCountryData exploration) => Count(exploration.Reward);
}

/// <summary>Researchers who have come home.</summary>
public sealed partial class ResearchersWorldPoliceReportHandler : BaseWorldPoliceReportHandler
{
    [Service] private ITimedMissionService _missions;

    public override IReadOnlyList<string> Tags => TagSets.ExplorationSpeed;
    public override IReadOnlyList<string> Figures { get; } = ["missions"];

    public override string Write(double figure) => ((int)figure).ConvertToPriceString();

    protected override void SubscribeToEvents() => _missions.OnMissionCompleted += CountMission;

    protected override void UnsubscribeFromEvents() => _missions.OnMissionCompleted -= CountMission;

    public override double ShareOf(double bonus) => 1;

    private void CountMission(PlayerData player, TimedMission mission) => Count(1);
}

/// <summary>How much more other countries like the player.</summary>
public sealed partial class FriendsWorldPoliceReportHandler : BaseWorldPoliceReportHandler
{
    private readonly Dictionary<string, float> _known = [];
    [Service] private IDiplomaticRelationsService _relations;

    public override IReadOnlyList<string> Tags => TagSets.RelationPoints;
    public override IReadOnlyList<string> Figures { get; } = ["relations"];

    public override void StartReport(PlayerPoliciesData policies)
    {
        base.StartReport(policies);
        _known.Clear();
        foreach (var relation in Me.PlayerRelationshipsData?.RelationsDatas ?? [])
            _known[relation.PlayerKey] = relation.RelationValue;
    }

    public override string Write(double figure) => ((int)figure).ConvertToPriceString();

    protected override void SubscribeToEvents() => _relations.OnRelationChanged += CountGain;

    protected override void UnsubscribeFromEvents() => _relations.OnRelationChanged -= CountGain;

    private void CountGain(string fromPlayerKey, string toPlayerKey)
    {
        if (!IsStartedReport || fromPlayerKey != Me.Key)
            return;

        var now = _relations.GetRelationValueFromTo(fromPlayerKey, toPlayerKey);
        Count(now - _known.GetValueOrDefault(toPlayerKey));
        _known[toPlayerKey] = now;
    }
}
