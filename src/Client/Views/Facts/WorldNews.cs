using System.Numerics;
using Foundation.Services;
using Game.Diplomacy;
using Game.Economy.Loans;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Economy.Trading;
using Game.Exploration;
using Game.Influence;
using Game.Progress.SkillTree;
using Game.Rewards.Managers;
using Game.World.Buildings;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Views.Facts;

/// <summary>What may have changed in the world.</summary>
[Flags]
public enum News
{
    None = 0,

    /// <summary>Balances and the player's income: with every tick.</summary>
    Money = 1 << 0,

    /// <summary>What countries earn.</summary>
    Incomes = 1 << 1,

    /// <summary>Who owns which country.</summary>
    Owners = 1 << 2,

    Armies = 1 << 3,
    Resources = 1 << 4,
    Production = 1 << 5,
    Relations = 1 << 6,
    Followers = 1 << 7,
    Explored = 1 << 8,
    Ranks = 1 << 9,

    /// <summary>Fleets and missions of trade.</summary>
    Trade = 1 << 10,

    /// <summary>What other countries sell, and how long they wait before they sell more.</summary>
    ResourceTrade = 1 << 12,

    /// <summary>How many researchers there are, and who is away.</summary>
    Explorers = 1 << 11,

    /// <summary>Banks, trading centres and the like.</summary>
    PublicBuildings = 1 << 13,

    /// <summary>Which loans there are, and on which terms there are more. They are paid back with the <see cref="Money"/> of each tick.</summary>
    Loans = 1 << 14,

    /// <summary>What the player's home has learned.</summary>
    Science = 1 << 15,

    /// <summary>Who works for which country, and what he has learned.</summary>
    Managers = 1 << 16,
}

/// <summary>
/// Listens to the world for all views at once. They ask in each frame whether there is news of their kind, which costs next to nothing, and so
/// need no subscriptions of their own.
/// </summary>
public sealed class WorldNews : IInitializable
{
    private readonly long[] _counts = new long[32];

    private IGameplayEconomyManager _economy = null!;
    private CountriesIncomes _incomes = null!;
    private IWorldCountriesManager _countries = null!;
    private IGameArmyUpdateHandler _armies = null!;
    private IWorldStrategicResourcesManager _resources = null!;
    private IWorldProductionsManager _productions = null!;
    private IWorldBuildingsManager _buildings = null!;
    private IDiplomaticRelationsService _relations = null!;
    private IWorldSpheresOfInfluenceProviderManager _spheres = null!;
    private IWorldRevoltManager _revolts = null!;
    private IWorldPlayersRatingService _rating = null!;
    private IWorldTradingsMissionsManager _trade = null!;
    private IWorldLoanManager _bank = null!;
    private IStrategicResourcesTradingService _resourceTrade = null!;
    private ITimedMissionService _explorers = null!;
    private ISkillTreeService _science = null!;
    private ICountryManagersController _managers = null!;

    public void Construct(
        IGameplayEconomyManager economy,
        CountriesIncomes incomes,
        IWorldCountriesManager countries,
        IGameArmyUpdateHandler armies,
        IWorldStrategicResourcesManager resources,
        IWorldProductionsManager productions,
        IWorldBuildingsManager buildings,
        IDiplomaticRelationsService relations,
        IWorldSpheresOfInfluenceProviderManager spheres,
        IWorldRevoltManager revolts,
        IWorldPlayersRatingService rating,
        IWorldTradingsMissionsManager trade,
        IWorldLoanManager bank,
        IStrategicResourcesTradingService resourceTrade,
        ITimedMissionService explorers,
        ISkillTreeService science,
        ICountryManagersController managers)
    {
        _economy = economy;
        _incomes = incomes;
        _countries = countries;
        _armies = armies;
        _resources = resources;
        _productions = productions;
        _buildings = buildings;
        _relations = relations;
        _spheres = spheres;
        _revolts = revolts;
        _rating = rating;
        _trade = trade;
        _bank = bank;
        _resourceTrade = resourceTrade;
        _explorers = explorers;
        _science = science;
        _managers = managers;
    }

    /// <summary>All of these end with the world, as this does: nobody has to stop listening.</summary>
    public void Initialize()
    {
        _economy.OnUpdatedMainPlayerBalance += _ => Tell(News.Money);
        _incomes.OnChanged += () => Tell(News.Incomes);
        _countries.OnCountryOwnerChanged += (_, _, _) => Tell(News.Owners | News.Incomes | News.Armies);
        _countries.OnPlayerExploredCountry += (_, _) => Tell(News.Explored);
        _countries.OnPlayerUnexploredCountry += (_, _) => Tell(News.Explored);
        _armies.OnGameCountryArmyUpdated += _ => Tell(News.Armies);
        _armies.OnGameCountryWorldArmyUpdated += _ => Tell(News.Armies);
        _armies.OnMilitaryUpgraded += () => Tell(News.Armies);
        _resources.OnCountryResourceUpdated += (_, _) => Tell(News.Resources);
        _productions.OnCountryBuildingIncomeChanged += _ => Tell(News.Production);
        _productions.OnBuildedProductionBuildingInCountry += (_, _) => TellSoon(News.Production);
        _productions.OnUpgradedProductionBuilding += (_, _, _) => TellSoon(News.Production);
        _buildings.OnUpdatedBuildingInCountry += (_, _) => Tell(News.PublicBuildings);
        _relations.OnRelationChanged += (_, _) => Tell(News.Relations);
        _spheres.OnUpdatedWorldSpheresOfInfluence += _ => Tell(News.Followers);
        _spheres.OnUpdatedCountrySpheresOfInfluences += (_, _, _) => Tell(News.Followers);
        _spheres.OnBuildedSphereOfInfluenceBuildingInCountry += (_, _, _, _) => Tell(News.Followers);
        _spheres.OnUpgradedSphereOfInfluenceInCountry += (_, _, _, _) => TellSoon(News.Followers);
        _revolts.OnRevoltedInCountry += _ => Tell(News.Followers);
        _rating.OnRankUpdated += () => Tell(News.Ranks);
        _trade.OnChangedCountPlayerTradingFleets += () => Tell(News.Trade);
        _trade.OnChangedStateMission += _ => Tell(News.Trade);
        _trade.OnNeedToUpdateView += () => Tell(News.Trade);
        _bank.OnAddedLoanToPlayer += (_, _) => Tell(News.Loans);
        _bank.OnRemovedLoanFromPlayer += (_, _) => Tell(News.Loans);
        _bank.OnChangedTerms += () => Tell(News.Loans);
        _trade.OnAllMissionsRefreshed += () => Tell(News.Trade);
        _trade.OnRemovedMission += _ => Tell(News.Trade);
        _trade.OnUpdatedIncomeRewardMission += _ => Tell(News.Trade);
        _resourceTrade.UpdateTimer += () => Tell(News.ResourceTrade);
        _explorers.OnExplorersUpdate += () => Tell(News.Explorers);
        _science.OnSkillPurchased += _ => Tell(News.Science);
        _managers.OnManagerInCountrySelected += (_, _, _) => Tell(News.Managers);
        _managers.OnManagerInCountrySuspend += (_, _, _) => Tell(News.Managers);
        _managers.OnManagerUpgraded += (_, _, _) => Tell(News.Managers);
    }

    public void Tell(News kinds)
    {
        for (var left = (uint)kinds; left != 0; left &= left - 1)
            _counts[BitOperations.TrailingZeroCount(left)]++;
    }

    /// <summary>How many news of these kinds there have been. It only grows.</summary>
    public long CountOf(News kinds)
    {
        var count = 0L;
        for (var left = (uint)kinds; left != 0; left &= left - 1)
            count += _counts[BitOperations.TrailingZeroCount(left)];

        return count;
    }

    private Task TellSoon(News kinds)
    {
        Tell(kinds);
        return Task.CompletedTask;
    }
}
