using Foundation.Time;
using Game.Saving;

namespace Game.Progress.Achievements;

/// <summary>Counts what the player achieves. It stays with him from game to game.</summary>
public interface IAchievementProgressListenersDispatcher
{
    void AddAchievementProgressionValue(Achievement achievement, int value);
}

/// <inheritdoc cref="IAchievementProgressListenersDispatcher"/>
public sealed class AchievementProgressListenersDispatcher : IAchievementProgressListenersDispatcher
{
    private IGlobalSaveService _saves = null!;
    private bool _isSaving;
    private bool _isSaved;

    public void Construct(IGlobalSaveService saves) => _saves = saves;

    public void AddAchievementProgressionValue(Achievement achievement, int value)
    {
        if (achievement != Achievement.None && value > 0)
            Add(achievement, value).Forget();
    }

    private async Task Add(Achievement achievement, int value)
    {
        var save = await _saves.GetData();
        save.Achievements.AddAchievementProgressValue(achievement, value);
        _isSaved = false;
        if (_isSaving)
            return;

        // A full cart is a hundred deeds at once: what comes while one save is written lies in the next one together.
        _isSaving = true;
        try
        {
            while (!_isSaved)
            {
                _isSaved = true;
                await _saves.SaveData(save);
            }
        }
        finally
        {
            _isSaving = false;
        }
    }
}
