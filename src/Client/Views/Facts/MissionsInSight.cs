using Foundation.Services;
using Game.Events.Quests;
using Game.Session;
using Game.World.Countries;

namespace Client.Views.Facts;

/// <summary>
/// The missions beside the map. They are chosen anew only when something has happened to the player: wars elsewhere weaken some country for a few
/// seconds all the time, and its mission would come and go.
/// </summary>
public sealed class MissionsInSight : IInitializable
{
    /// <summary>More at once would cover the map, with their list and with their marks.</summary>
    private const int Most = 2;

    private WorldSources _world = null!;
    private IGameManager _game = null!;
    private IReadOnlyList<IWorldQuestData> _missions = [];
    private IGameCountryData? _wayOn;
    private (string Tasks, int Explored, float Power)? _seen;

    public void Construct(WorldSources world, IGameManager game) => (_world, _game) = (world, game);

    /// <summary>Until the game has begun, the armies of others are as weak as they were before they learned anything.</summary>
    public void Initialize() => _game.OnStartedGame += () => _seen = null;

    /// <summary>A country for who can go on with none of them. It stays as long as they do.</summary>
    public IGameCountryData? WayOn
    {
        get
        {
            Choose();
            return _wayOn;
        }
    }

    public IReadOnlyList<IWorldQuestData> Choose()
    {
        var now = (
            string.Concat(_world.Quests.GetAllQuests().Select(StateOf)),
            _world.Me.ExploringCountries?.ExploredCountries.Count ?? 0,
            _world.Countries.GetMyCountryGameData()?.GetCurrentCountryBaseArmiesPower() ?? 0);
        if (now == _seen)
            return _missions;

        _seen = now;
        var missions = QuestFacts.All.Read(_world, _world.Me)!.Where(quest => !quest.IsCompleted || IsThreatened(quest)).ToList();
        _missions = [.. missions.Take(Most)];

        // Whoever has begun one shall see how far he is, also while others are easier.
        if (!_missions.Any(QuestFacts.IsBegun) && missions.Find(QuestFacts.IsBegun) is { } begun)
            _missions = [.. missions.Take(Most - 1), begun];

        _wayOn = QuestFacts.FindWayWithout(_world, _missions);
        return _missions;
    }

    private string StateOf(IWorldQuestData quest) =>
        string.Concat(quest.Tasks.Select(static task => task.IsCompleted ? '+' : '-')) + (IsThreatened(quest) ? "!" : " ");

    private bool IsThreatened(IWorldQuestData quest) => QuestFacts.Threatened.Read(_world, quest) != null;
}
