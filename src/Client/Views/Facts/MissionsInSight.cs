using Game.Events.Quests;

namespace Client.Views.Facts;

/// <summary>
/// The missions beside the map. They are chosen anew only when something has happened to the player: wars elsewhere weaken some country for a few
/// seconds all the time, and its mission would come and go.
/// </summary>
public sealed class MissionsInSight
{
    /// <summary>More at once would cover the map, with their list and with their marks.</summary>
    private const int Most = 2;

    private WorldSources _world = null!;
    private IReadOnlyList<IWorldQuestData> _missions = [];
    private (string Tasks, int Explored, float Power)? _seen;

    public void Construct(WorldSources world) => _world = world;

    public IReadOnlyList<IWorldQuestData> Choose()
    {
        var now = (
            string.Concat(_world.Quests.GetAllQuests().Select(StateOf)),
            _world.Me.ExploringCountries?.ExploredCountries.Count ?? 0,
            _world.Countries.GetMyCountryGameData()?.GetCurrentCountryBaseArmiesPower() ?? 0);
        if (now == _seen)
            return _missions;

        _seen = now;
        return _missions = [.. QuestFacts.All.Read(_world, _world.Me)!.Where(quest => !quest.IsCompleted || IsThreatened(quest)).Take(Most)];
    }

    private string StateOf(IWorldQuestData quest) =>
        string.Concat(quest.Tasks.Select(static task => task.IsCompleted ? '+' : '-')) + (IsThreatened(quest) ? "!" : " ");

    private bool IsThreatened(IWorldQuestData quest) => QuestFacts.Threatened.Read(_world, quest) != null;
}
