using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Upgrades;
using Game.Session;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;
using Newtonsoft.Json;

namespace Game.Economy.Loans;

/// <summary>The terms on which a player can borrow.</summary>
public interface ILoanSettingsData : IUpgradedInfo
{
    float ReturnTimeSeconds { get; }

    /// <summary>With less money than this the game is lost.</summary>
    float LooseEdge { get; }

    /// <summary>Half of it is the debt at which the player gets his last warning.</summary>
    float LastChanceValue { get; }

    /// <summary>A level's value is the most that the player may owe.</summary>
    UpgradeData LoanLimitUpgrade { get; }

    /// <summary>A level's value is the rate in percent.</summary>
    UpgradeData InterestRateParcentUpgrade { get; }
}

/// <inheritdoc cref="ILoanSettingsData"/>
public sealed class LoanSettingsData : ILoanSettingsData, IRemoteConfigsData
{
    public int Version { get; set; }
    public float ReturnTimeSeconds { get; set; } = 900;
    public float LooseEdge { get; set; } = -100000;
    public float LastChanceValue { get; set; } = -99000;
    public UpgradeData? LoanLimitUpgrade { get; set; }
    public UpgradeData? InterestRateParcentUpgrade { get; set; }

    [JsonIgnore]
    public bool IsValidate => LoanLimitUpgrade?.HasSoundPrices() == true && InterestRateParcentUpgrade?.HasSoundPrices() == true;

    UpgradeData ILoanSettingsData.LoanLimitUpgrade => LoanLimitUpgrade!;
    UpgradeData ILoanSettingsData.InterestRateParcentUpgrade => InterestRateParcentUpgrade!;

    public IReadOnlyList<UpgradeData> GetAllUpgrades() => [LoanLimitUpgrade!, InterestRateParcentUpgrade!];
}

public interface ILoanDataManager : IRemoteDataManager
{
    ILoanSettingsData GetSettingsData();
}

/// <inheritdoc cref="ILoanDataManager"/>
public sealed class LoanDataManager : BaseRemoteDataManager<LoanSettingsData>, ILoanDataManager
{
    public override string GetSaveFileName() => "LoanSettings.json";

    public ILoanSettingsData GetSettingsData() => CurrentSettingsData;

    public override void CheckAndUpdatedSettingsData() => Pictures.SetIcons(CurrentSettingsData.GetAllUpgrades());
}

public sealed class LoansCheck : ContentCheck
{
    protected override string FileName => "JSON/LoanSettings.json";

    protected override void Check()
    {
        var data = Content.Read<LoanSettingsData>(FileName);
        Require(data.ReturnTimeSeconds > 0, nameof(data.ReturnTimeSeconds), "has to be above 0");
        Require(
            data.LooseEdge < data.LastChanceValue && data.LastChanceValue < 0,
            nameof(data.LastChanceValue),
            "has to lie between the lost game and 0");
        RequireTrack(data.LoanLimitUpgrade, UpgradeKeys.LoanLimit, firstLevel: 0);
        RequireTrack(data.InterestRateParcentUpgrade, UpgradeKeys.InterestRate, firstLevel: 0);
    }
}

/// <summary>
/// The player's bank. It gives money at once, and takes it back with interest from the income, second by second, until the term of the
/// loan is over.
/// </summary>
public interface IWorldLoanManager
{
    /// <summary>All loans have run on.</summary>
    event Action<PlayerData, PlayerLoansData>? OnUpdatedTimePlayerLoans;

    /// <summary>A loan has run on, maybe to its end.</summary>
    event Action<PlayerData, PlayerLoanData>? OnUpdatedTimePlayerLoan;

    event Action<PlayerData, PlayerLoansData, PlayerUpgradeData>? OnUpgradePlayerLoan;

    event Action<PlayerData, PlayerLoanData>? OnAddedLoanToPlayer;

    /// <summary>It is paid back.</summary>
    event Action<PlayerData, PlayerLoanData>? OnRemovedLoanFromPlayer;

    /// <summary>The limit, the term or the interest has changed.</summary>
    event Action? OnChangedTerms;

    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateLoansTime(float seconds);

    /// <summary>Lends the money, or as much of it as the limit allows.</summary>
    void TakeLoan(float money);

    bool IsCanTakeLoan();

    float GetCanTakedMaxLoanValue();

    PlayerLoansData GetPlayerLoansData();

    /// <summary>Everything that was borrowed and isn't paid back, without interest.</summary>
    float GetPlayerTakedCurrentTotalLoanValue();

    /// <summary>What all loans together take from the income.</summary>
    float GetCurrentLoansReturnIncomeValue();

    /// <summary>Seconds in which a new loan is paid back.</summary>
    float GetReturnTimeDurationForLoan();

    /// <summary>What has to be paid back for so much borrowed money.</summary>
    float GetReturnMoneyForLoan(float money);

    float GetCurrentLoanLimitValue();

    float GetCurrentInterestRateParcentValue();

    /// <summary>The limit, then the interest.</summary>
    List<IGameUpgradeData> GetAllUpgradesGameData();

    bool IsPlayerLoanCanUpgrade(string upgradeKey);

    /// <summary>What the next level adds to the limit or to the interest.</summary>
    float GetGainOfNextLevel(string upgradeKey);

    /// <summary>Raises an upgrade without charging for it. <see cref="PlayerUpgradeShopItemData"/> is the purchase.</summary>
    void UpgradePlayerLoan(string upgradeKey);
}

/// <inheritdoc cref="IWorldLoanManager"/>
public sealed partial class WorldLoanManager : BaseDisposableEventSubscriber, IWorldLoanManager, IPlayerUpgradeTracks, IInitializable
{
    /// <summary>Seconds. A loan without a term would be due at once, and end the game.</summary>
    private const float ShortestTerm = 1;

    [Service] private ILoanDataManager _data;
    [Service] private IGameplayEconomyManager _economy;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldModificatorsManager _store;

    // Read for all loans several times a second. Null after a change.
    private float? _interestRate;

    public event Action<PlayerData, PlayerLoansData>? OnUpdatedTimePlayerLoans;
    public event Action<PlayerData, PlayerLoanData>? OnUpdatedTimePlayerLoan;
    public event Action<PlayerData, PlayerLoansData, PlayerUpgradeData>? OnUpgradePlayerLoan;
    public event Action<PlayerData, PlayerLoanData>? OnAddedLoanToPlayer;
    public event Action<PlayerData, PlayerLoanData>? OnRemovedLoanFromPlayer;
    public event Action? OnChangedTerms;

    private ILoanSettingsData Terms => _data.GetSettingsData();

    public void Initialize() => EnsureSubscribed();

    public void Init()
    {
        var loans = _players.GetMyPlayerData().Loans ??= new PlayerLoansData();
        loans.LoanLimitUpgrade = Terms.LoanLimitUpgrade.MakeSound(loans.LoanLimitUpgrade);
        loans.InterestRateParcentUpgrade = Terms.InterestRateParcentUpgrade.MakeSound(loans.InterestRateParcentUpgrade);
    }

    public void UpdateLoansTime(float seconds)
    {
        var me = _players.GetMyPlayerData();
        if (me.Loans is not { Loans: { Count: > 0 } loans })
            return;

        for (var i = 0; i < loans.Count; i++)
        {
            var loan = loans[i];
            loan.LoanTime = TimerTimeData.AddCurrentTime(loan.LoanTime, seconds);
            loan.InterestRatePercents = GetCurrentInterestRateParcentValue();
            if (loan.LoanTime.IsTimeOut())
            {
                loans.RemoveAt(i--);
                OnRemovedLoanFromPlayer.Tell(me, loan);
            }

            OnUpdatedTimePlayerLoan.Tell(me, loan);
        }

        OnUpdatedTimePlayerLoans.Tell(me, me.Loans);
    }

    public void TakeLoan(float money)
    {
        var given = Math.Min(money, GetCanTakedMaxLoanValue());
        if (!(given > 0))
            return;

        var me = _players.GetMyPlayerData();
        var loan = new PlayerLoanData
        {
            Id = FreeId(),
            Loan = given,
            InterestRatePercents = GetCurrentInterestRateParcentValue(),
            LoanTime = new TimerTimeData(currentTime: 0, GetReturnTimeDurationForLoan()),
        };
        me.Loans!.Loans.Add(loan);
        _economy.AddMoneyToPlayer(me, given);
        OnAddedLoanToPlayer.Tell(me, loan);
    }

    public bool IsCanTakeLoan() => GetCanTakedMaxLoanValue() > 0;

    public float GetCanTakedMaxLoanValue() => Math.Max(GetCurrentLoanLimitValue() - GetPlayerTakedCurrentTotalLoanValue(), 0);

    public PlayerLoansData GetPlayerLoansData() => _players.GetMyPlayerData().Loans!;

    public float GetPlayerTakedCurrentTotalLoanValue() => GetPlayerLoansData().Loans.Sum(loan => loan.Loan);

    public float GetCurrentLoansReturnIncomeValue() => GetPlayerLoansData().GetCurrentLoansReturnIncomeValue();

    public float GetReturnTimeDurationForLoan() => Math.Max(Modify(Terms.ReturnTimeSeconds, TagSets.LoanDuration), ShortestTerm);

    public float GetReturnMoneyForLoan(float money) => money + money * GetCurrentInterestRateParcentValue() / 100;

    public float GetCurrentLoanLimitValue() => GetLimitWith(ValueOf(Terms.LoanLimitUpgrade));

    public float GetCurrentInterestRateParcentValue() => _interestRate ??= GetInterestWith(ValueOf(Terms.InterestRateParcentUpgrade));

    public List<IGameUpgradeData> GetAllUpgradesGameData() => [.. Terms.GetAllUpgrades().Select(TrackOf)];

    public bool IsPlayerLoanCanUpgrade(string upgradeKey) =>
        Terms.GetUpgrade(upgradeKey) is { } track && !TrackOf(track).IsMaxUpgradedLevel();

    public float GetGainOfNextLevel(string upgradeKey)
    {
        if (Terms.GetUpgrade(upgradeKey)?.GetUpgradeLevel(LevelOf(upgradeKey) + 1) is not { } next)
            return 0;

        return upgradeKey == Terms.LoanLimitUpgrade.Key
            ? GetLimitWith(next.Value) - GetCurrentLoanLimitValue()
            : GetInterestWith(next.Value) - GetCurrentInterestRateParcentValue();
    }

    public void UpgradePlayerLoan(string upgradeKey)
    {
        var loans = GetPlayerLoansData();
        if (!IsPlayerLoanCanUpgrade(upgradeKey) || loans.GetUpgrade(upgradeKey) is not { } level)
            return;

        level.CurrentUpgradeLevel++;
        ChangeTerms();
        OnUpgradePlayerLoan.Tell(_players.GetMyPlayerData(), loans, level);
    }

    IGameUpgradeData? IPlayerUpgradeTracks.FindTrack(string upgradeKey) =>
        Terms.GetUpgrade(upgradeKey) is { } track ? TrackOf(track) : null;

    void IPlayerUpgradeTracks.RaiseTrack(string upgradeKey) => UpgradePlayerLoan(upgradeKey);

    protected override void SubscribeToEvents()
    {
        _store.OnAddedModificator += ChangeTerms;
        _store.OnRemovedModificator += ChangeTerms;
    }

    protected override void UnsubscribeFromEvents()
    {
        _store.OnAddedModificator -= ChangeTerms;
        _store.OnRemovedModificator -= ChangeTerms;
    }

    private void ChangeTerms(string ownerKey, ITagsFloatModificator modificator)
    {
        if (modificator.TagsSet.Contains(Tags.Loan))
            ChangeTerms();
    }

    private void ChangeTerms()
    {
        _interestRate = null;

        // In a pause the loans wouldn't be updated, so it happens here.
        foreach (var loan in _players.GetMyPlayerData().Loans?.Loans ?? [])
            loan.InterestRatePercents = GetCurrentInterestRateParcentValue();

        OnChangedTerms.Tell();
    }

    private float GetLimitWith(float limit) => Modify(limit, TagSets.LoanLimit);

    /// <summary>Never below 0: the bank doesn't pay the player for borrowing.</summary>
    private float GetInterestWith(float rate) =>
        Math.Max(rate + 100 * _store.GetModificators(_players.GetMyPlayerData().Key, TagSets.LoanInterest).Sum(points => points.Value), 0);

    private GameUpgradeData TrackOf(UpgradeData track) => new(track, LevelOf(track.Key));

    private int LevelOf(string upgradeKey) => GetPlayerLoansData().GetUpgrade(upgradeKey)?.CurrentUpgradeLevel ?? 0;

    private float ValueOf(UpgradeData track) => track.GetUpgradeLevel(LevelOf(track.Key))?.Value ?? 0;

    private float Modify(float value, IReadOnlyList<string> tags) =>
        _store.Modify(_players.GetMyPlayerData().Key, value, tags);

    private int FreeId()
    {
        var id = 1;
        while (GetPlayerLoansData().Loans.Exists(loan => loan.Id == id))
            id++;

        return id;
    }
}
