/*
 * Keeps a traveller for each active mission whose home and target are both found on the map.
 * ShowWhoIsAway matches the list to the missions, at Init and at each update of the service, while
 * EachFrame moves the travellers and fades their figures. The order of the list is also their
 * precedence where figures would overlap.
 */
using Client.Views.Facts;
using Foundation.Services;
using Foundation.Time;
using Game.Exploration;

namespace Client.Map.Travellers;

/// <summary>Moves the player's researchers over the map: from home to another country and back, following their missions.</summary>
public sealed partial class WorldMapExploringCountriesView : BaseWorldMapView
{
    private readonly List<Traveller> _travellers = [];
    [Service] private ITimedMissionService _missions;
    [Service] private WorldSources _world;
    [Service] private Clock _clock;

    public IReadOnlyList<Traveller> Travellers => _travellers;

    public override void Init() => ShowWhoIsAway();

    protected override void WhenCreated()
    {
        _missions.OnExplorersUpdate += ShowWhoIsAway;
        WorldMap.Camera.OnZoomChanged += Fit;
    }

    protected override void EachFrame()
    {
        for (var i = 0; i < _travellers.Count; i++)
        {
            var traveller = _travellers[i];
            traveller.Move(_clock.DeltaTime);
            traveller.Way.Active = WorldMap.Room.HasTraffic;
            var hasRoom = traveller.Way.Active && traveller.HasLeftHome && WorldMap.Room.IsFreeAt(traveller.Figure.Place);
            // Only earlier travellers count, which have already moved in this frame. So of two
            // that touch, the later one gives way, not both.
            for (var other = 0; other < i && hasRoom; other++)
                hasRoom = !traveller.Touches(_travellers[other]);

            traveller.Figure.Content!.Fade(hasRoom, _clock.UnscaledDeltaTime);
        }
    }

    protected override void WhenDestroyed()
    {
        _missions.OnExplorersUpdate -= ShowWhoIsAway;
        WorldMap.Camera.OnZoomChanged -= Fit;
    }

    private void ShowWhoIsAway()
    {
        var missions = _missions.GetActiveMissions();
        // Backwards, since RemoveAt shifts those behind the removed one.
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
        // Nothing is stored here, so the next update tries this mission again.
        if (map.FindByKey(_world.Me.BaseCountryKey) is not { } home || map.FindByKey(mission.TargetCountryKey) is not { } target)
            return;

        var traveller = new Traveller(mission, home.CapitalPosition, target.CapitalPosition, MissionFacts.Icon.Read(_world, mission));
        Owner.Add(traveller.Way);
        Owner.Add(traveller.Figure);
        // Needed before the first frame: with 0 units per point, HasLeftHome would be true even at
        // home.
        traveller.Fit(WorldMap.Camera.UnitsPerPoint);
        _travellers.Add(traveller);
    }

    private void Fit(float zoom)
    {
        foreach (var traveller in _travellers)
            traveller.Fit(WorldMap.Camera.UnitsPerPoint);
    }
}
