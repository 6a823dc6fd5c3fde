using Foundation.Services;
using Game.Configuration.Keys;
using Game.Economy.Loans;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Economy.Shops;
using Game.Economy.Trading;
using Game.Events.Countries;
using Game.Events.Policies;
using Game.Events.Quests;
using Game.Exploration;
using Game.Influence;
using Game.Military.Armies;
using Game.Military.War;
using Game.Progress.Achievements;
using Game.Progress.SkillTree;
using Game.Progress.Tutorial;
using Game.Session;
using Game.World.Players;
using Game.World.Records;

namespace Game.Analytics;

/// <summary>Counts what the player does in his world, for achievements and for the record of events.</summary>
public sealed partial class PlayerDeeds : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>The army power for each of the nine achievements.</summary>
    private static readonly int[] Powers = [1_000, 2_500, 5_000, 10_000, 25_000, 50_000, 100_000, 250_000, 500_000];

    [Service] private AnalyticsManager _events;
    [Service] private IAchievementProgressListenersDispatcher _achievements;
    [Service] private IGameManager _game;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldPlayersRatingService _rating;
    [Service] private IWorldCountryShop _shop;
    [Service] private IWorldArmyManager _armies;
    [Service] private IWorldWarManager _wars;
    [Service] private IWorldRevoltManager _revolts;
    [Service] private IWorldSpheresOfInfluenceProviderManager _faiths;
    [Service] private IWorldTradingsMissionsManager _trade;
    [Service] private IWorldLoanManager _loans;
    [Service] private IWorldExploringCountriesManager _explorations;
    [Service] private IWorldQuestsManager _quests;
    [Service] private IWorldPoliciesManager _policies;
    [Service] private IWorldCountriesEventsManager _requests;
    [Service] private ISkillTreeService _skills;
    [Service] private ITutorialService _tutorial;
    [Service] private MainThreadDispatcher _dispatcher;
    private int _power;
    private bool _isBuying;

    // Listens only after the start of the game, which repeats old events.
    public void Initialize() => _game.OnStartedGame += EnsureSubscribed;

    public override void Dispose()
    {
        _game.OnStartedGame -= EnsureSubscribed;
        base.Dispose();
    }

    protected override void SubscribeToEvents()
    {
        _events.CustomEvent("StartJourney");
        _rating.OnRankUpdated += NotePower;
        _shop.OnPlayerBuyedCountryShopItem += NotePurchase;
        _armies.OnUpgradedLevelPlayerCountryArmy += NoteArmyLevel;
        _armies.OnUpgradedLevelPlayerCountryArmyUnit += NoteUnitLevel;
        _armies.OnAddedArmyUnitsToPlayerCountryArmy += NoteUnits;
        _wars.OnCompletedCountryBattle += NoteBattle;
        _wars.OnCompletedLiberationBattle += NoteBattle;
        _revolts.OnRevoltedInCountry += NoteRevolt;
        _faiths.OnBuildedSphereOfInfluenceBuildingInCountry += NoteTemple;
        _trade.OnStartedMission += NoteTrade;
        _loans.OnAddedLoanToPlayer += NoteLoan;
        _explorations.OnPlayerStartedExploringCountry += NoteExploration;
        _explorations.OnPlayerCompletedExploringCountry += NoteExplored;
        _quests.OnCompletedQuest += NoteQuest;
        _policies.OnActivatedPolicies += NotePolicies;
        _requests.OnCompletedWorldCountryEvent += NoteRequest;
        _skills.OnSkillPurchased += NoteSkill;
        _tutorial.OnTutorialCompleted += NoteLesson;
    }

    protected override void UnsubscribeFromEvents()
    {
        _rating.OnRankUpdated -= NotePower;
        _shop.OnPlayerBuyedCountryShopItem -= NotePurchase;
        _armies.OnUpgradedLevelPlayerCountryArmy -= NoteArmyLevel;
        _armies.OnUpgradedLevelPlayerCountryArmyUnit -= NoteUnitLevel;
        _armies.OnAddedArmyUnitsToPlayerCountryArmy -= NoteUnits;
        _wars.OnCompletedCountryBattle -= NoteBattle;
        _wars.OnCompletedLiberationBattle -= NoteBattle;
        _revolts.OnRevoltedInCountry -= NoteRevolt;
        _faiths.OnBuildedSphereOfInfluenceBuildingInCountry -= NoteTemple;
        _trade.OnStartedMission -= NoteTrade;
        _loans.OnAddedLoanToPlayer -= NoteLoan;
        _explorations.OnPlayerStartedExploringCountry -= NoteExploration;
        _explorations.OnPlayerCompletedExploringCountry -= NoteExplored;
        _quests.OnCompletedQuest -= NoteQuest;
        _policies.OnActivatedPolicies -= NotePolicies;
        _requests.OnCompletedWorldCountryEvent -= NoteRequest;
        _skills.OnSkillPurchased -= NoteSkill;
        _tutorial.OnTutorialCompleted -= NoteLesson;
    }

    private static Achievement OnMap(string armyKey) => armyKey switch
    {
        ArmyKeys.Submarine => Achievement.SUBMARINE_1,
        ArmyKeys.AirDefence => Achievement.AA_1,
        _ => Achievement.ARTILLERY_1,
    };

    private bool IsMe(string? playerKey) => playerKey == _players.GetMyPlayerData().Key;

    private void Count(Achievement achievement, int value = 1) => _achievements.AddAchievementProgressionValue(achievement, value);

    private void NotePower()
    {
        var power = _rating.GetPlayerPower(_players.GetMyPlayerData());
        while (_power < Powers.Length && power >= Powers[_power])
            Count(Achievement.MILITARY_POWER_1 + _power++);
    }

    private void NotePurchase(CountryShopItemData item)
    {
        // The events of new units come a moment after the purchase.
        _isBuying = true;
        _dispatcher.Enqueue(() => _isBuying = false);
        switch (item)
        {
            case CountryProductionBuildingShopItemData factory:
                _events.CustomEvent("ProductionBuy", ("building", factory.BuildingKey));
                Count(Achievement.BUILD_PRODUCTION_BUILDING);
                break;
            case CountryProductionUpgradeShopItemData factory:
                _events.CustomEvent("ProductionUpgrade", ("building", factory.BuildingKey), ("upgrade", factory.UpgradeKey));
                Count(Achievement.MAKE_BUILDING_UPGRADE);
                break;
            case CountryMilitaryUpgradeShopItemData military:
                _events.CustomEvent("MilitaryUpgrade", ("upgrade", military.UpgradeKey));
                Count(Achievement.MAKE_COUNTRY_UPGRADE);
                break;
            case PlayerUpgradeShopItemData own:
                NoteUpgrade(own.UpgradeKey);
                break;
            case CountrySphereOfInfluenceUpgradeShopItemData { UpgradeKey: not UpgradeKeys.CountReligionBuildings and var upgrade }:
                _events.CustomEvent("InfluenceUpgrade", ("key", upgrade));
                break;
            case WorldMapArmyShopItemData army:
                _events.CustomEvent("BuyUnit", ("unit", army.ArmyKey), ("amount", 1));
                Count(OnMap(army.ArmyKey));
                break;
        }
    }

    private void NoteUpgrade(string upgradeKey)
    {
        var name = upgradeKey switch
        {
            UpgradeKeys.LoanLimit or UpgradeKeys.InterestRate => "LoanUpgrade",
            UpgradeKeys.CountShips or UpgradeKeys.ShipsCapacity => "TradingUpgrade",
            UpgradeKeys.BoostResources => "ScienceUpgrade",
            _ => null,
        };

        // Upgrades of researchers and the like aren't counted as those of a country.
        if (name is null)
            return;

        _events.CustomEvent(name, ("upgrade", upgradeKey));
        Count(Achievement.MAKE_COUNTRY_UPGRADE);
    }

    /// <summary>Some purchases better several armies at once.</summary>
    private void NoteArmyLevel(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerUpgradeData upgrade)
    {
        if (!IsMe(player.Key))
            return;

        _events.CustomEvent("ArmyUpgrade", ("army", army.Key), ("upgrade", upgrade.Key));
        Count(Achievement.MAKE_ARMY_UPGRADE);
    }

    private void NoteUnitLevel(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit)
    {
        if (!IsMe(player.Key))
            return;

        _events.CustomEvent("UpgradeUnit", ("unit", unit.Key));
        Count(Achievement.MAKE_ARMY_UPGRADE);
        if (_armies.GetArmyUnitUpgradeLevelData(unit.Key, unit.UpgradeLevel + 1) is null)
            Count(Achievement.GENERAL_3);
    }

    /// <summary>Counts hired units, whichever button hired them. Healed ones, and those that came with a country, don't count.</summary>
    private void NoteUnits(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit, int count)
    {
        if (!_isBuying || count <= 0 || !IsMe(player.Key))
            return;

        _events.CustomEvent("BuyUnit", ("unit", unit.Key), ("amount", count));
        Count(Achievement.GENERAL_1);
        if (army.Units.TrueForAll(kind => kind.TotalCount > 0))
            Count(Achievement.GENERAL_2);
    }

    private void NoteBattle(CountriesBattleResultData battle)
    {
        if (!IsMe(battle.AttackCountryBattleResult.OwnerPlayerKey))
            return;

        var isWin = battle.AttackCountryBattleResult.IsWin;
        _events.CustomEvent(isWin ? "WarWin" : "WarLose");
        if (isWin)
            Count(Achievement.CONQUER_COUNTRY);
    }

    private void NoteRevolt(CountryRevoltResultData revolt)
    {
        if (!IsMe(revolt.RevoltOwnerKey))
            return;

        _events.CustomEvent("RevoltStart");
        _events.CustomEvent(revolt.IsSuccessfully ? "RevoltWin" : "RevoltLose");
        if (revolt.IsSuccessfully)
            Count(Achievement.MAKE_REVOLT_IN_COUNTRY);
    }

    private void NoteTemple(
        IWorldSphereOfInfluenceManager faiths,
        PlayerCountryData country,
        PlayerCountrySphereOfInfluenceData faith,
        PlayerSphereOfInfluenceBuildingData temple)
    {
        if (!IsMe(faith.OwnerKey))
            return;

        _events.CustomEvent("InfluenceBuild", ("key", UpgradeKeys.CountReligionBuildings));
        Count(Achievement.BUY_CHURCH);
    }

    private void NoteTrade(TradingMissionData mission)
    {
        _events.CustomEvent("TradingMissionStart", ("country", mission.ClientCountryKey));
        Count(Achievement.START_TRADE_MISSION);
    }

    private void NoteLoan(PlayerData player, PlayerLoanData loan)
    {
        _events.CustomEvent("LoanTake", ("amount", (int)loan.Loan));
        Count(Achievement.TAKE_A_LOAN, (int)loan.Loan);
    }

    private void NoteExploration(PlayerData player, ExploringCountryData exploration)
    {
        if (IsMe(player.Key))
            _events.CustomEvent("ExploreCountry", ("country", exploration.TargetCountryKey));
    }

    private void NoteExplored(PlayerData player, ExploringCountryData exploration)
    {
        if (IsMe(player.Key))
            Count(Achievement.EXPLORE_COUNTRY);
    }

    private void NoteQuest(IWorldQuestData quest) => Count(Achievement.COMPLETE_MISSION);

    private void NotePolicies(PlayerPoliciesData policies)
    {
        foreach (var card in policies.PoliciesCards)
            _events.CustomEvent("PoliciesSelect", ("policy", card));
    }

    private void NoteRequest(WorldCountryEventData request) => _events.CustomEvent(request.IsResolved ? "HelpCountry" : "IgnoreCountry");

    private void NoteSkill(SkillPurchaseEventArg skill)
    {
        _events.CustomEvent("ScienceUpgrade", ("upgrade", UpgradeKeys.Science));
        Count(Achievement.MAKE_COUNTRY_UPGRADE);
    }

    private void NoteLesson(object? sender, TutorialType lesson) =>
        _events.CustomEvent("TutorialCompleted", ("tutorial", lesson.ToString()));
}
