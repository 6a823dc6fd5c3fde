using Foundation.Services;
using Game.Events.Quests;
using Game.Session;
using Game.World.Countries;

namespace Client.Views.Facts;

/// <summary>
/// The missions beside the map. They are chosen anew only when something has happened to the player: wars elsewhere weaken some country for a few
/// seconds all the time, and its mission would come and go. Whoever has just come further with one still finds it there.
/// </summary>
public sealed class MissionsInSight : IInitializable
{
    /// <summary>More at once would cover the map, with their list and with their marks.</summary>
    private const int Most = 2;

    private readonly Dictionary<string, int> _done = [];

    /// <summary>What the player has begun stays until it is done, as far as there is room. The latest progress comes first.</summary>
    private readonly List<IWorldQuestData> _begun = [];
    private WorldSources _world = null!;
    private IGameManager _game = null!;
    private IReadOnlyList<IWorldQuestData> _missions = [];
    private IGameCountryData? _wayOn;
    private (int Missions, int Explored, float Power)? _seen;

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
            StateOfMissions(),
            _world.Me.ExploringCountries?.ExploredCountries.Count ?? 0,
            _world.Countries.GetMyCountryGameData()?.GetCurrentCountryBaseArmiesPower() ?? 0);
        if (now == _seen)
            return _missions;

        _seen = now;
        NoticeProgress();
        var missions = QuestFacts.All.Read(_world, _world.Me)!.Where(quest => !quest.IsCompleted || IsThreatened(quest)).ToList();
        if (_begun.Count == 0)
            _begun.AddRange(missions.Where(QuestFacts.IsBegun).Take(1));

        var seen = missions.OrderBy(RankOf).Take(Most).ToList();

        // Whoever can't go on with any of them sees where he can.
        if (!seen.Exists(IsInReach) && missions.Find(IsInReach) is { } next)
            seen.Add(next);

        // Whoever is on his way to one finds it where it was, unless another one is in danger. What is new stands below.
        var places = _missions.Select(static (quest, place) => (quest, place)).ToDictionary(static one => one.quest, static one => one.place);
        _missions = [.. missions.Where(seen.Contains).OrderBy(quest => !IsThreatened(quest))
            .ThenBy(quest => places.GetValueOrDefault(quest, int.MaxValue))
            .ThenBy(quest => !IsInReach(quest))];
        _begun.AddRange(_missions.Where(QuestFacts.IsBegun).Except(_begun));
        _wayOn = QuestFacts.FindWayWithout(_world, _missions);
        return _missions;
    }

    private void NoticeProgress()
    {
        // The easiest comes first where a country belongs to several.
        foreach (var quest in _world.Quests.GetAllQuests().AsEnumerable().Reverse())
        {
            var done = quest.Tasks.Count(task => task.IsCompleted);
            if (done > _done.GetValueOrDefault(quest.Key, done))
            {
                _begun.Remove(quest);
                _begun.Insert(0, quest);
            }

            _done[quest.Key] = done;
        }

        _begun.RemoveAll(quest => quest.IsCompleted || !QuestFacts.IsBegun(quest));
    }

    /// <summary>Where only allies are missing, there is less to do. But whoever was on his way to it finds it there, and reads why.</summary>
    private int RankOf(IWorldQuestData quest) =>
        IsThreatened(quest) ? -1 : _begun.IndexOf(quest) is not (>= 0 and var place) ? int.MaxValue : CountMissing(quest) > 0 ? place : int.MaxValue - 1;

    private int CountMissing(IWorldQuestData quest) => QuestFacts.CountMissing(_world, quest);

    private bool IsInReach(IWorldQuestData quest) => QuestFacts.IsInReach.Read(_world, quest);

    /// <summary>Another number as soon as any of them stands otherwise. It is asked after each piece of news, so it makes no texts or lists.</summary>
    private int StateOfMissions()
    {
        var state = new HashCode();
        foreach (var quest in _world.Quests.GetAllQuests())
        {
            for (var task = 0; task < quest.Tasks.Count; task++)
                state.Add(quest.Tasks[task].IsCompleted);

            state.Add(CountMissing(quest));
            state.Add(IsThreatened(quest));
        }

        return state.ToHashCode();
    }

    private bool IsThreatened(IWorldQuestData quest) => QuestFacts.Threatened.Read(_world, quest) != null;
}
