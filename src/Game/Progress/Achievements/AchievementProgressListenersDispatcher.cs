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
        await _saves.SaveData(save);
    }
}
