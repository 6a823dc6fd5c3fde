using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.Economy.Loans;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.World.Effects;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Economy;

public sealed class LoansTests : IDisposable
{
    private readonly PaperGame _game = new();
    private readonly PlayedWorld _world;
    private readonly PlayerData _me;
    private readonly IWorldLoanManager _loans;

    public LoansTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
        _me = _game.World.Player!;
        _loans = _world.Get<IWorldLoanManager>();
    }

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void The_bank_lends_up_to_its_limit_and_takes_back_what_it_said()
    {
        var income = _world.Get<IGameplayEconomyManager>().GetPlayerIncome(_me);
        var (limit, term, due) = (_loans.GetCurrentLoanLimitValue(), _loans.GetReturnTimeDurationForLoan(), _loans.GetReturnMoneyForLoan(_loans.GetCurrentLoanLimitValue()));
        _me.Balance = 0;
        foreach (var request in new[] { 0, -100, float.NaN, limit / 4, limit, limit })
            _loans.TakeLoan(request);

        Assert.Equal(limit, _me.Balance);
        Assert.Equal([(1, limit / 4), (2, limit * 3 / 4)], _me.Loans!.Loans.Select(loan => (loan.Id, loan.Loan)));
        Assert.False(_loans.IsCanTakeLoan());

        _world.Play(term + 1);
        Assert.Empty(_me.Loans.Loans);
        Assert.Equal(limit - due + income * term, _me.Balance, 2 * income + 2 * due / term);
        Assert.Equal(limit, _loans.GetCanTakedMaxLoanValue());
    }

    [Fact]
    public void Whoever_is_in_debt_can_always_borrow_twice_as_much_and_pays_it_back_slowly()
    {
        _loans.TakeLoan(_loans.GetCurrentLoanLimitValue());
        _me.Balance = 0;
        _loans.TakeHelpInDebt();
        Assert.Single(_me.Loans!.Loans);

        _me.Balance = -700;
        var economy = _world.Get<IGameplayEconomyManager>();
        var (income, rate) = (economy.GetPlayerIncome(_me), _loans.GetHelpReturnPerSecond());
        _loans.TakeHelpInDebt();
        Assert.Equal((700, 1400), (_me.Balance, _me.Loans.Loans[^1].Loan));
        Assert.Equal(income - 1400 * rate, economy.GetPlayerIncome(_me), 0.01);
        Assert.True(rate < _loans.GetReturnMoneyForLoan(1) / _loans.GetReturnTimeDurationForLoan() / 2);
        Assert.False(_loans.IsCanTakeLoan());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2000)]
    public void Nobody_borrows_his_way_to_a_higher_limit_and_poor_and_rich_get_a_few_minutes_of_their_income(float more)
    {
        _world.Get<IWorldModificatorsManager>().AddModificator(
            _me.Key, new TagsFloatModificator(FloatModificatorOperation.Add, more, 0, TagSets.Income), isCanDublicate: false);
        var income = _world.Get<IGameplayEconomyManager>().GetPlayerIncome(_me);
        Assert.InRange(_loans.GetCurrentLoanLimitValue(), 90 * income, 240 * income);

        CountryShopItemData[] sold =
        [
            new PlayerUpgradeShopItemData(PaperGame.Home, UpgradeKeys.LoanLimit),
            new PlayerUpgradeShopItemData(PaperGame.Home, UpgradeKeys.InterestRate),
            new CountryBuildingUpgradeShopItemData(PaperGame.Home, BuildingKeys.Bank),
        ];
        do
            _loans.TakeLoan(float.MaxValue);
        while (sold.Any(_world.Get<IWorldCountryShop>().Buy));

        Assert.InRange(_loans.GetPlayerTakedCurrentTotalLoanValue(), 90 * income, 360 * income);
    }

    [Fact]
    public void A_better_rate_helps_loans_that_run_and_the_best_one_is_never_free()
    {
        _loans.TakeLoan(100);
        var loan = Assert.Single(_me.Loans!.Loans);
        var rate = loan.InterestRatePercents;

        _me.Balance = 1e6;
        Assert.True(_world.Get<IWorldCountryShop>().Buy(new PlayerUpgradeShopItemData(PaperGame.Home, UpgradeKeys.InterestRate)));
        Assert.True(loan.InterestRatePercents < rate);
        rate = loan.InterestRatePercents;

        var store = _world.Get<IWorldModificatorsManager>();
        store.AddModificator(_me.Key, new TagsFloatModificator(FloatModificatorOperation.Add, -0.02f, 0, TagSets.LoanInterest), isCanDublicate: true);
        _world.Tick();
        Assert.Equal(rate - 2, loan.InterestRatePercents, 0.001f);

        store.AddModificator(_me.Key, new TagsFloatModificator(FloatModificatorOperation.Add, -5, 0, TagSets.LoanInterest), isCanDublicate: true);
        store.AddModificator(_me.Key, new TagsFloatModificator(FloatModificatorOperation.Multiply, -1, 0, TagSets.LoanDuration), isCanDublicate: true);
        Assert.True(_loans.GetReturnMoneyForLoan(100) > 101);
        Assert.Equal(1, _loans.GetReturnTimeDurationForLoan());

        // Nothing is left to sell to whoever has it.
        Assert.False(_loans.IsPlayerLoanCanUpgrade(UpgradeKeys.InterestRate));
        Assert.Equal(OfferState.Highest, _world.Get<IWorldCountryShop>().Look(new PlayerUpgradeShopItemData(PaperGame.Home, UpgradeKeys.InterestRate)).State);
    }
}
