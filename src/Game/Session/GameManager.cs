using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;
using Game.Analytics;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Boosts;
using Game.Economy.Money;
using Game.NewGame;
using Game.NewGame.CustomGames;
using Game.Rewards.Daily;
using Game.Saving;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Session;

/// <inheritdoc cref="IGameManager"/>
/// <remarks><see cref="SessionOrder"/> holds the order in which services start, tick and end.</remarks>
public sealed partial class GameManager : BaseDisposableEventSubscriber, IGameManager, ICustomDataHandler, IInitializable
{
    /// <summary>Real seconds after which the calendar begins, even if the camera still flies.</summary>
    private const double LongestFlight = 30;

    [Service] private SessionOrder _order;
    [Service] private IWorldDataManager _worldData;
    [Service] private IGameLoader _loader;
    [Service] private IAutoSaveService _saves;
    [Service] private ISaveService _savedGames;
    [Service] private IPreStartGameWorldSettingsManager _choices;
    [Service] private AnalyticsManager _analytics;
    [Service] private IGameTimeManager _time;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldDifficultiesManager _difficulties;
    [Service] private IDiplomaticRelationsService _relations;
    [Service] private IGameplayIncomeManager _incomes;
    [Service] private IIncomeBoostService _incomeBoost;
    [Service] private IDailyRewardsService _dailyRewards;
    [Service] private IDailyQuestsService _dailyQuests;
    [Service] private IAIArmyModifiersHandler _computerArmies;
    [Service] private IGameCountryUpdateHandler _countryUpdates;
    [Service] private IGameDateService _date;
    [Service] private IOfflineRewardService _offlineReward;
    [Service] private IMapAnimations _animations;

    private bool _hasComeUp;
    private bool _isGameOver;
    private PlayerData? _myPlayer;
    private int? _customStartMoney;

    public event Action? OnInitializedGame;
    public event Action? OnStartedGame;
    public event Action? OnWonGame;
    public event Action? OnLostGame;

    [Service] public TimerController GameTimer { get; private set; }

    public bool IsWorthSaving => _hasComeUp && !_isGameOver;

    public void Initialize() => EnsureSubscribed();

    public async Task<bool> InitGameAsync()
    {
        try
        {
            // A continued game has its world already.
            if (_worldData.GetCurrentWorldData()?.IsValid() != true)
                await MakeWorld();

            _time.ResetGameTime();
            _isGameOver = false;
            await _order.ComeUp();
            _hasComeUp = true;
        }
        catch (Exception failure)
        {
            LoggingSystem.LogException(failure, LogChannel.Initialization);
            _loader.GiveUpCurrentSave();
        }

        return _hasComeUp;
    }

    public async Task StartGame()
    {
        GameTimer.StartTimer();
        _myPlayer = _players.GetMyPlayerData();
        _incomes.AddStartMoneyToPlayer(_myPlayer, _customStartMoney ?? _difficulties.GetCurrentDifficultySettingsData()?.StartMoney ?? 0);
        await _incomeBoost.Init();
        await _time.TakeUpUnlockedTime();
        if (IsDisposed)
            return;

        _dailyRewards.Init().Forget();
        _dailyQuests.Init().Forget();
        OnStartedGame.Tell();
        _countryUpdates.Init();

        // After the listeners that show the map: the skills of computer players aren't saved.
        _computerArmies.Init();

        await Task.WhenAny(_animations.FlyIn(_myPlayer.BaseCountryKey), Delay.Real(LongestFlight).AsTask());
        if (IsDisposed)
            return;

        _date.StartYear();
        OnInitializedGame.Tell();
        _offlineReward.Init();
    }

    public void CustomInit(CustomData customData) => _customStartMoney = customData.StartMoney;

    public void SetPauseGameState(bool isPaused, object source)
    {
        if (_isGameOver)
            return;

        if (isPaused)
            _time.PauseGameTime(source);
        else
            _time.ResumeGameTime(source, isHardResume: false);
    }

    public void WonGame()
    {
        if (!_isGameOver)
        {
            LoggingSystem.LogError("[GameManager] Won Game!", LogChannel.GameService);
            _savedGames.MarkAsWon();
        }

        EndGame(OnWonGame);
    }

    public void LoseGame() => EndGame(OnLostGame);

    public override void Dispose()
    {
        if (IsDisposed)
            return;

        _hasComeUp = false;
        GameTimer.StopTimer();
        base.Dispose();
        _order.End();
    }

    protected override void SubscribeToEvents()
    {
        GameTimer.OnUpdated += Tick;
        _countries.OnPlayerLostCountry += LoseWithHomeCountry;
        _countries.OnPlayerColonizedCountry += WinWithLastCountry;
        _relations.OnPlayerGainedVassal += WinWithLastVassal;
    }

    protected override void UnsubscribeFromEvents()
    {
        GameTimer.OnUpdated -= Tick;
        _countries.OnPlayerLostCountry -= LoseWithHomeCountry;
        _countries.OnPlayerColonizedCountry -= WinWithLastCountry;
        _relations.OnPlayerGainedVassal -= WinWithLastVassal;
    }

    private async Task MakeWorld()
    {
        var settings = _choices.GenerateWorldSettingsPresetData();
        var saving = await _worldData.GenerateNewWorldData(settings);
        _saves.Watch(saving).Forget();
        _choices.ResetSelectedSettings();
        _analytics.CustomEvent("CountrySelect", ("country", settings.MainPlayerSettingsPresetData.PlayerCountryKey));
        _analytics.CustomEvent("DifficultySelect", ("difficulty", settings.GameplayWorldDifficultyKey));
    }

    private void Tick()
    {
        if (!_hasComeUp || _worldData.GetCurrentWorldData() is not { } world)
            return;

        var tick = GameTimer.GetTickTime();
        world.TotalTime += tick;
        world.TotalTimeUnscaled += TimeSpan.FromSeconds(tick);
        _order.Tick(tick, GameTimer.GetTime());
    }

    private void LoseWithHomeCountry(PlayerData loser, PlayerCountryData country)
    {
        if (loser == _myPlayer && country.Key == loser.BaseCountryKey)
            LoseGame();
    }

    private void WinWithLastCountry(PlayerCountryData country, PlayerData loser, PlayerData winner)
    {
        if (winner == _myPlayer && OwnsTheWorld(winner))
            WonGame();
    }

    private void WinWithLastVassal(string vassalKey, string playerKey)
    {
        if (playerKey == _myPlayer?.Key && OwnsTheWorld(_myPlayer))
            WonGame();
    }

    /// <summary>Whether every country belongs to the player, or is the home of a player who follows him.</summary>
    private bool OwnsTheWorld(PlayerData player) => _countries.GetAllWorldCountriesData().TrueForAll(country =>
        country.CurrentOwnerPlayerKey == player.Key
        || country.BaseOwnerPlayerKey != null
            && _relations.CheckPointForAlly(_relations.GetRelationValueFromTo(country.BaseOwnerPlayerKey, player.Key)));

    private void EndGame(Action? tell)
    {
        if (_isGameOver)
            return;

        _isGameOver = true;
        _worldData.GetCurrentWorldData()?.IsOver = true;

        // Later events would change the world that the last screen shows.
        GameTimer.StopTimer();
        tell.Tell();
    }
}
