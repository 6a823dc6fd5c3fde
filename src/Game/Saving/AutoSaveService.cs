using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;
using Game.Economy.Money;
using Game.Military.War;
using Game.Session;
using Game.World;

namespace Game.Saving;

/// <summary>Saves the game without being asked.</summary>
public interface IAutoSaveService
{
    /// <summary>Tells whether a save that interrupts the game has begun or ended.</summary>
    event Action<bool>? OnSaving;

    /// <summary>Tells after each save whether it is good.</summary>
    event Action<bool>? OnSaved;

    /// <summary>False after a failed save, until the next good one: leaving now would lose what was played since.</summary>
    bool IsLastSaveGood { get; }

    /// <param name="tick">Seconds of game time since the last call.</param>
    void UpdateAutoSave(float tick);

    /// <summary>The player turns to something else: saves, unless that has just been done. A battle of his is completed first.</summary>
    Task FlushOnPauseAsync();

    /// <summary>
    /// Saves as soon as it is safe: not during a battle of the player, which a save would decide before he has seen it, nor while his
    /// country is near its ruin.
    /// </summary>
    /// <returns>False when the world was left first: then there is no save.</returns>
    Task<bool> SaveInPeace();

    /// <summary>The player leaves the world: saves it, unless the game is lost anyway.</summary>
    /// <returns>
    /// False when leaving would lose something: the save failed, or his country is so near its ruin that only he can decide to save.
    /// </returns>
    Task<bool> SaveBeforeLeaving();

    /// <summary>Reports the result of a save of this world that was started elsewhere, without waiting for it.</summary>
    /// <returns>Whether it is good.</returns>
    Task<bool> Watch(Task saving);
}

/// <inheritdoc cref="IAutoSaveService"/>
public sealed partial class AutoSaveService : BaseDisposableEventSubscriber, IAutoSaveService, IInitializable
{
    public const float AUTO_SAVE_INTERVAL_SECONDS = 60;

    /// <summary>Game time until the next attempt after a save has failed.</summary>
    public const float RETRY_AFTER_FAIL_SECONDS = 5;

    /// <summary>Real time. Turning to another window sooner after a save makes no new one.</summary>
    public const float MIN_RESAVE_INTERVAL_SECONDS = 15;

    [Service] private IWorldDataManager _worldDataManager;
    [Service] private IGameManager _gameManager;
    [Service] private IGameTimeManager _gameTimeManager;
    [Service] private IGameplayEconomyManager _economy;
    [Service] private IWorldWarManager _wars;
    [Service] private IApplication? _application;
    [Service] private Clock _clock;

    /// <summary>The callers that wait for a save, each with the last one that began too early for it.</summary>
    private readonly List<(int Before, TaskCompletionSource<bool> Saved)> _waiting = [];

    private Task<bool> _saving = Task.FromResult(true);
    private float _timeSinceLastAutoSave;
    private int _begun;
    private int _reported;
    private double _realtimeOfLastSave = double.NegativeInfinity;

    public event Action<bool>? OnSaving;

    public event Action<bool>? OnSaved;

    public bool IsLastSaveGood { get; private set; } = true;

    private bool IsSaveInFlight => !_saving.IsCompleted;

    public void Initialize() => EnsureSubscribed();

    public void UpdateAutoSave(float tick)
    {
        if (IsDisposed || IsSaveInFlight)
            return;

        // A save completes the battle, and the player would know its result before he has seen it.
        _timeSinceLastAutoSave += tick;
        if (_timeSinceLastAutoSave >= AUTO_SAVE_INTERVAL_SECONDS && !_wars.IsPlayerFighting)
            PerformAutoSaveAsync(showLoading: true).Forget();
    }

    public async Task FlushOnPauseAsync()
    {
        if (!IsDisposed && _clock.RealTime - _realtimeOfLastSave >= MIN_RESAVE_INTERVAL_SECONDS)
            await SaveOrWait();
    }

    public Task<bool> SaveInPeace()
    {
        if (IsDisposed)
            return Task.FromResult(false);

        var saved = new TaskCompletionSource<bool>();
        _waiting.Add((_begun, saved));
        SaveOrWait().Forget();
        return saved.Task;
    }

    public async Task<bool> SaveBeforeLeaving()
    {
        // A save that is still being written lacks the last moments, so another one follows it.
        await _saving;
        return IsDisposed || await PerformAutoSaveAsync(showLoading: false);
    }

    public async Task<bool> Watch(Task saving)
    {
        var number = ++_begun;
        try
        {
            await saving;
            Report(number, true);
            return true;
        }
        catch (Exception failure)
        {
            LogFailure(failure, showLoading: false);
            Report(number, false);
            return false;
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        foreach (var (_, saved) in _waiting)
            saved.TrySetResult(false);
    }

    protected override void SubscribeToEvents()
    {
        _gameTimeManager.OnChangedGameTimeScale += OnGameTimeScaleChanged;
        _application?.OnFocusChanged += OnFocusChanged;
    }

    protected override void UnsubscribeFromEvents()
    {
        _gameTimeManager.OnChangedGameTimeScale -= OnGameTimeScaleChanged;
        _application?.OnFocusChanged -= OnFocusChanged;
    }

    private Task SaveOrWait()
    {
        // Counts as due, so that the first tick that may save does it.
        _timeSinceLastAutoSave = AUTO_SAVE_INTERVAL_SECONDS;
        return _wars.IsPlayerFighting ? Task.CompletedTask : PerformAutoSaveAsync(showLoading: false);
    }

    private Task<bool> PerformAutoSaveAsync(bool showLoading)
    {
        if (IsSaveInFlight)
            return _saving;

        // A lost world must not become the newest save.
        if (!_gameManager.IsWorthSaving || _worldDataManager.GetCurrentWorldData() == null)
            return Task.FromResult(true);

        // Nor a world that is nearly lost: after loading it, the player must have time to save his country.
        if (_economy.IsNearRuin)
            return Task.FromResult(false);

        return _saving = Save(showLoading);
    }

    private async Task<bool> Save(bool showLoading)
    {
        var number = ++_begun;
        var isSaved = false;
        try
        {
            _gameManager.SetPauseGameState(true, this);
            if (showLoading)
                OnSaving.Tell(true);

            await _worldDataManager.SaveGameState(SaveType.Auto);
            _realtimeOfLastSave = _clock.RealTime;
            isSaved = true;
        }
        catch (Exception failure)
        {
            LogFailure(failure, showLoading);
        }

        _saving = Task.FromResult(isSaved);
        Report(number, isSaved);
        _gameManager.SetPauseGameState(false, this);
        if (showLoading)
            OnSaving.Tell(false);

        return isSaved;
    }

    private void Report(int number, bool isSaved)
    {
        // Saves may end in another order than they began. Only the newest one counts.
        if (number < _reported)
            return;

        _reported = number;
        var served = isSaved ? _waiting.FindAll(waiting => waiting.Before < number) : [];
        _waiting.RemoveAll(served.Contains);
        _timeSinceLastAutoSave = !isSaved ? AUTO_SAVE_INTERVAL_SECONDS - RETRY_AFTER_FAIL_SECONDS
            : _waiting.Count > 0 ? AUTO_SAVE_INTERVAL_SECONDS
            : 0;
        foreach (var (_, saved) in served)
            saved.TrySetResult(true);

        IsLastSaveGood = isSaved;
        OnSaved.Tell(isSaved);
    }

    private static void LogFailure(Exception failure, bool showLoading) =>
        LoggingSystem.LogError(
            $"[AutoSave] FAILED (showLoading={showLoading}): {failure.GetType().Name}: {failure.Message}", LogChannel.Data);

    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            FlushOnPauseAsync().Forget();
    }

    // A new speed must not let the game run while it is being saved.
    private void OnGameTimeScaleChanged(float timeScale)
    {
        if (timeScale > 0 && IsSaveInFlight)
            _gameTimeManager.SetGameTimeScale(0, isSetCurrentNormalTime: false);
    }
}
