using Foundation.Services;
using Foundation.Time;
using Game.Saving;

namespace Game.Progress.Achievements;

/// <summary>Counts the player's achievements, over all his games.</summary>
public interface IAchievementProgressListenersDispatcher
{
    void AddAchievementProgressionValue(Achievement achievement, int value);
}

/// <inheritdoc cref="IAchievementProgressListenersDispatcher"/>
public sealed partial class AchievementProgressListenersDispatcher : IAchievementProgressListenersDispatcher
{
    [Service] private IGlobalSaveService _saves;
    [Service] private MainThreadDispatcher _dispatcher;
    private bool _isWaiting;

    public void AddAchievementProgressionValue(Achievement achievement, int value)
    {
        if (achievement != Achievement.None && value > 0)
            Add(achievement, value).Forget();
    }

    private async Task Add(Achievement achievement, int value)
    {
        var save = await _saves.GetData();
        save.Achievements.AddAchievementProgressValue(achievement, value);
        if (_isWaiting)
            return;

        // A full cart raises a hundred events, which are saved together. Only the main thread may write them: on another one they could
        // change meanwhile.
        _isWaiting = true;
        _dispatcher.Enqueue(() =>
        {
            _isWaiting = false;
            _saves.SaveData(save).Forget();
        });
    }
}
