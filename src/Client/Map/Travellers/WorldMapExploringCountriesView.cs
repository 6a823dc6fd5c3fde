using Client.Views.Facts;
using Foundation.Time;
using Game.Exploration;

namespace Client.Map.Travellers;

/// <summary>
/// Lets the player's researchers travel over the map: from home to another country and back, as far as their missions have come.
/// </summary>
public sealed class WorldMapExploringCountriesView : BaseWorldMapView
{
    private readonly List<Traveller> _travellers = [];
    private ITimedMissionService _missions = null!;
    private WorldSources _world = null!;
    private Clock _clock = null!;

    public IReadOnlyList<Traveller> Travellers => _travellers;

    public void Construct(ITimedMissionService missions, WorldSources world, Clock clock) =>
        (_missions, _world, _clock) = (missions, world, clock);

    public override void Init() => ShowWhoIsAway();

    protected override void WhenCreated()
    {
        _missions.OnExplorersUpdate += ShowWhoIsAway;
        WorldMap.Camera.OnZoomChanged += Fit;
    }

    protected override void EachFrame()
    {
        foreach (var traveller in _travellers)
            traveller.Move(_clock.DeltaTime);
    }

    protected override void WhenDestroyed()
    {
        _missions.OnExplorersUpdate -= ShowWhoIsAway;
        WorldMap.Camera.OnZoomChanged -= Fit;
    }

    private void ShowWhoIsAway()
    {
        var missions = _missions.GetActiveMissions();
        for (var i = _travellers.Count - 1; i >= 0; i--)
        {
            if (missions.Contains(_travellers[i].Mission))
                continue;

            _travellers[i].Leave();
            _travellers.RemoveAt(i);
        }

        foreach (var mission in missions)
            if (!_travellers.Exists(traveller => traveller.Mission == mission))
                Add(mission);
    }

    private void Add(TimedMission mission)
    {
        var map = WorldMap.World;
        if (map.FindByKey(_world.Me.BaseCountryKey) is not { } home || map.FindByKey(mission.TargetCountryKey) is not { } target)
            return;

        var traveller = new Traveller(mission, home.CapitalPosition, target.CapitalPosition, MissionFacts.Icon.Read(_world, mission));
        Owner.Add(traveller.Way);
        Owner.Add(traveller.Figure);
        traveller.Fit(WorldMap.Camera.UnitsPerPoint);
        _travellers.Add(traveller);
    }

    private void Fit(float zoom)
    {
        foreach (var traveller in _travellers)
            traveller.Fit(WorldMap.Camera.UnitsPerPoint);
    }
}
