using Game.Diplomacy;
using Game.Economy.Loans;
using Game.Economy.Trading;
using Game.Exploration;
using Game.World.Records;

namespace Worlds;

/// <summary>
/// What a simulated player does beside buying: he explores his neighbours and the countries behind them, sends his fleets, and borrows when
/// it pays.
/// </summary>
/// <param name="wantsPeace">Whether he first makes peace with one neighbour after the other, and looks for allies only then.</param>
internal sealed class PaperBusiness(PaperGame game, PlayedWorld world, bool wantsPeace = false)
{
    private const int Explorations = 2;

    private readonly IWorldTradingsMissionsManager _trade = world.Get<IWorldTradingsMissionsManager>();
    private readonly IWorldLoanManager _loans = world.Get<IWorldLoanManager>();
    private readonly IWorldExploringCountriesManager _explorations = world.Get<IWorldExploringCountriesManager>();
    private readonly IBusinessMissionService _business = world.Get<IBusinessMissionService>();
    private readonly IDiplomaticRelationsService _relations = world.Get<IDiplomaticRelationsService>();
    private readonly IDiplomaticRelationsBenefitsService _benefits = world.Get<IDiplomaticRelationsBenefitsService>();
    private readonly PlayerData _me = game.World.Player!;
    private readonly Queue<PlayerCountryData> _unknown = new(game.World.AllCountries!
        .Where(country => country.Key != game.World.Player!.BaseCountryKey)
        .OrderBy(country => world.Get<IWorldExploringCountriesManager>().GenerateExploringCountry(country.Key)?.Distance));

    public void ExploreNext()
    {
        if (_explorations.GetPlayerProcessingExploringCountries().Count < Explorations
            && _unknown.TryPeek(out var country) && _explorations.IsPlayerCanExploringCountry(country.Key))
            _explorations.StartPlayerExploringCountry(_unknown.Dequeue().Key);
    }

    /// <summary>Two researchers explore. All others do business where it brings the next ally soonest.</summary>
    public void DoBusiness()
    {
        var free = _business.GetFreeExplorersCount();
        if (free > 0 && BestFriend() is { } friend)
            _business.StartBusinessMission(friend.Key, Math.Min(free, VisitorsToWin(friend)));
    }

    private PlayerCountryData? BestFriend()
    {
        // The nearest ones were explored first.
        var known = _me.ExploringCountries!.ExploredCountries
            .Select(game.World.GetCountry).OfType<PlayerCountryData>()
            .Where(country => country.BaseOwnerPlayerKey != null && country.CurrentOwnerPlayerKey != _me.Key && VisitorsToWin(country) > 0)
            .ToList();
        return (wantsPeace
            ? known.Find(country => !_benefits.HasBenefit(country.BaseOwnerPlayerKey!, _me.Key, RelationBenefitType.NonAggression))
            : null)
            ?? known.MaxBy(country => _relations.GetRelationValueFromTo(country.BaseOwnerPlayerKey!, _me.Key));
    }

    /// <summary>How many more have to do business there at once until its people are allies.</summary>
    public int VisitorsToWin(PlayerCountryData country)
    {
        var missing = game.Program.Get<IDiplomacyDataService>().GetPointsToVassalize()
            - _relations.GetRelationValueFromTo(country.BaseOwnerPlayerKey!, _me.Key);
        var points = world.Get<IDiplomacyModifiersService>().GetRelationPointsWithModificators(
            _me.Key, game.Program.Get<IForeignEconomicMissionsDataService>().GetPositiveRelationsImpact(), country.Key);
        var there = world.Get<ITimedMissionService>()
            .GetActiveMissions()
            .OfType<BusinessMission>()
            .Where(mission => mission.TargetCountryKey == country.Key)
            .Sum(mission => mission.ExplorersCount);
        return Math.Max((int)MathF.Ceiling(missing / points) - there, 0);
    }

    public void SendFleet()
    {
        foreach (var mission in _trade.GetAllMissions().OrderBy(mission => IsAlly(game.World.GetCountry(mission.ClientCountryKey)!)))
            if (_trade.StartMission(mission))
                return;
    }

    private bool IsAlly(PlayerCountryData country) => _relations.IsPlayerAlly(country.BaseOwnerPlayerKey ?? "", _me.Key);

    /// <summary>The loan is paid back evenly from the first second on, so on average he has half of the money for the whole term.</summary>
    public void BorrowFor(PaperChoice choice)
    {
        var missing = (float)Math.Ceiling(choice.Price - _me.Balance);
        var longestPayback = _loans.GetReturnTimeDurationForLoan() / 2 / Math.Max(_loans.GetCurrentInterestRateParcentValue() / 100, 0.01);
        if (missing > 0 && missing <= _loans.GetCanTakedMaxLoanValue() && choice.PaysBackIn < longestPayback)
            _loans.TakeLoan(missing);
    }
}
