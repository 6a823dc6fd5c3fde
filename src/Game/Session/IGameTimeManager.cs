namespace Game.Session;

/// <summary>The speed of the game, and who holds it in a pause.</summary>
public interface IGameTimeManager
{
    event Action<float>? OnChangedGameTimeScale;

    /// <summary>True when the fast speeds are locked again.</summary>
    event Action<bool>? OnLockedTimeScalesStateChanged;

    /// <summary>Tells the time left and its share of the whole.</summary>
    event Action<TimeSpan, float>? OnLockedTimeScaleTimeLeftChanged;

    bool IsLockedTimeScalesUnlocked { get; }

    float DefaultNormalTime { get; }

    void ResetGameTime();

    void SetGameTimeScale(float value, bool isSetCurrentNormalTime);

    /// <summary>Unlocks the fast speeds for a while.</summary>
    void SetTemporaryGameTimeScale(float value, bool isSetCurrentNormalTime);

    void SetPreviousGameTimeScale(bool isSetCurrentNormalTime);

    float GetCurrentGameTimeScale();

    void PauseGameTime(object source);

    /// <param name="isHardResume">Also lets go of everyone else who holds the game.</param>
    void ResumeGameTime(object source, bool isHardResume);

    /// <summary>Whether somebody holds the game.</summary>
    bool IsPaused();

    /// <summary>Whether time stands still, for whatever reason.</summary>
    bool IsTimePaused();

    float GetUnscaledDeltaTimeWithPause();
}
