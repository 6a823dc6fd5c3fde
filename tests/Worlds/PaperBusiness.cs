using Game.Economy.Loans;
using Game.Economy.Trading;
using Game.World.Countries;
using Game.World.Records;

namespace Worlds;

/// <summary>What a player on paper does beside buying: he finds a country each minute, sends his fleets, and borrows when it pays.</summary>
internal sealed class PaperBusiness(PaperGame game, PlayedWorld world)
{
    private const int MostCountries = 25;

    private readonly IWorldTradingsMissionsManager _trade = world.Get<IWorldTradingsMissionsManager>();
    private readonly IWorldLoanManager _loans = world.Get<IWorldLoanManager>();
    private readonly IWorldCountriesManager _countries = world.Get<IWorldCountriesManager>();
    private readonly PlayerData _me = game.World.Player!;
    private readonly Queue<PlayerCountryData> _unknown = new(game.World.AllCountries!.Take(MostCountries));

    public void ExploreNext()
    {
        if (_unknown.TryDequeue(out var country))
            _countries.ExploreCountry(_me.Key, country.Key);
    }

    public void SendFleet()
    {
        foreach (var mission in _trade.GetAllMissions())
            if (_trade.StartMission(mission))
                return;
    }

    /// <summary>Debts shrink from the first second on: on average, half of the money is borrowed for the whole term.</summary>
    public void BorrowFor(PaperChoice choice)
    {
        var missing = (float)Math.Ceiling(choice.Price - _me.Balance);
        var longestPayback = _loans.GetReturnTimeDurationForLoan() / 2 / Math.Max(_loans.GetCurrentInterestRateParcentValue() / 100, 0.01);
        if (missing > 0 && missing <= _loans.GetCanTakedMaxLoanValue() && choice.PaysBackIn < longestPayback)
            _loans.TakeLoan(missing);
    }
}
