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
        var (limit, term, due) = (
            _loans.GetCurrentLoanLimitValue(),
            _loans.GetReturnTimeDurationForLoan(),
            _loans.GetReturnMoneyForLoan(_loans.GetCurrentLoanLimitValue()));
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
    public void The_limit_is_that_of_the_level_with_its_modifiers_however_much_the_player_earns()
    {
        var (store, track) =
            (_world.Get<IWorldModificatorsManager>(), _game.Program.Get<ILoanDataManager>().GetSettingsData().LoanLimitUpgrade);
        store.AddModificator(
            _me.Key, new TagsFloatModificator(FloatModificatorOperation.Add, 5000, 0, TagSets.Income), isCanDublicate: false);
        Assert.Equal(track.GetUpgradeLevel(0)!.Value, _loans.GetCurrentLoanLimitValue());

        _me.Balance = 1e6;
        Assert.True(_world.Get<IWorldCountryShop>().Buy(new PlayerUpgradeShopItemData(PaperGame.Home, UpgradeKeys.LoanLimit)));
        store.AddModificator(
            _me.Key, new TagsFloatModificator(FloatModificatorOperation.Multiply, 0.5f, 0, TagSets.LoanLimit), isCanDublicate: false);
        Assert.Equal(1.5f * track.GetUpgradeLevel(1)!.Value, _loans.GetCurrentLoanLimitValue());
    }

    [Fact]
    public void A_better_rate_helps_loans_that_run_and_the_bank_never_pays_for_borrowing()
    {
        _loans.TakeLoan(100);
        var loan = Assert.Single(_me.Loans!.Loans);
        var rate = loan.InterestRatePercents;

        _me.Balance = 1e6;
        Assert.True(_world.Get<IWorldCountryShop>().Buy(new PlayerUpgradeShopItemData(PaperGame.Home, UpgradeKeys.InterestRate)));
        Assert.True(loan.InterestRatePercents < rate);
        rate = loan.InterestRatePercents;

        var store = _world.Get<IWorldModificatorsManager>();
        store.AddModificator(
            _me.Key, new TagsFloatModificator(FloatModificatorOperation.Add, -0.02f, 0, TagSets.LoanInterest), isCanDublicate: true);
        _world.Tick();
        Assert.Equal(rate - 2, loan.InterestRatePercents, 0.001f);

        store.AddModificator(
            _me.Key, new TagsFloatModificator(FloatModificatorOperation.Add, -5, 0, TagSets.LoanInterest), isCanDublicate: true);
        store.AddModificator(
            _me.Key, new TagsFloatModificator(FloatModificatorOperation.Multiply, -1, 0, TagSets.LoanDuration), isCanDublicate: true);
        Assert.Equal(100, _loans.GetReturnMoneyForLoan(100));
        Assert.Equal(1, _loans.GetReturnTimeDurationForLoan());
    }
}
