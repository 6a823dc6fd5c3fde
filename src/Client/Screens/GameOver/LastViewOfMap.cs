using System.Numerics;
using Client.Hud;
using Client.Map;
using Client.Map.Ground;
using Client.Map.Layers;
using Client.Shell;
using Client.Views.Facts;
using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.World.Records;
using Geography;

namespace Client.Screens.GameOver;

/// <summary>The map behind the end of a game: without any marks, in the colours of the winner.</summary>
public sealed partial class LastViewOfMap : Component
{
    /// <summary>Seconds.</summary>
    private const float WinFlight = 2.4f;

    /// <summary>How much darker the last country is that the light reaches: it still has to match the legend.</summary>
    private const float Farthest = 0.15f;

    /// <summary>The share of the screen above the words.</summary>
    private const float FreeShare = 0.72f;

    /// <summary>The western edge of the view: from Alaska to the end of Russia, which lies beyond the edge of the map.</summary>
    private const float West = -189;
    private const float East = 214;

    /// <summary>Units of the map that the world moves aside at most, to make room for the leader's face.</summary>
    private const float MostAside = 20;

    private static readonly Colour Unlit = Theme.UnknownLand.Towards(Colour.Black, 0.28f);

    [Service] private GameMap _map;
    [Service] private Stage _stage;
    [Service] private WorldSources _world;
    [Service] private GameStory _story;
    [Service] private IWorldMapLayersManager _layers;
    [Service] private IWorldMapCountriesSurfacesView _surfaces;
    [Service] private WorldMapViewManager _views;
    [Service] private IGameplayScreensManager _screens;
    private CountryOutline? _outline;
    private LandPastDateLine? _landPastDateLine;
    private (Vector2 Centre, float Height) _goal;

    /// <summary>The camera has moved, and with it the capital.</summary>
    public event Action? OnMoved;

    public string CapitalName => Home.Capital?.Name ?? Home.Name;

    /// <summary>Where the player's capital stands on the screen.</summary>
    public Vector2 Capital => ToScreen(Home.CapitalPosition);

    public IReadOnlyList<MapCountry> Countries => _map.World.Countries;

    public MapCountry Home => _map.World.FindByKey(_world.Me.BaseCountryKey)!;

    public Vector2 ToScreen(Vector2 place) => _map.Camera.ToScreen(place);

    /// <summary>Gives a country of the won world its colour.</summary>
    /// <param name="late">How late the light has reached it, from 0 to 1.</param>
    /// <param name="shine">How much brighter it is for a moment, from 0 to 1.</param>
    public void Light(MapCountry country, float late, float shine)
    {
        if (_world.Countries.GetCountryData(country.Key) is not { } owned)
            return;

        // In steps, since each new colour draws the country anew.
        const int steps = 4;
        shine = MathF.Ceiling(shine * steps) / steps;
        _surfaces.SetCountrySurface(
            country.Name, ColourInWonWorld(owned).Towards(Colour.Black, Farthest * late).Towards(Colour.White, 0.5f * shine));
        _landPastDateLine?.Redraw();
    }

    /// <summary>Colours the land and flies to the last view. Completes when the camera has arrived.</summary>
    public Task Show(bool isWin)
    {
        _layers.ShowWorldMapLayer(WorldMapLayer.Default);
        foreach (var country in _world.Countries.GetAllWorldCountriesData())
        {
            if (_map.World.FindByKey(country.Key) is { Name: var name })
                _surfaces.SetCountrySurface(
                    name,
                    !isWin ? ColourInLostWorld(country) : country.Key == _world.Me.BaseCountryKey ? ColourInWonWorld(country) : Unlit);
        }

        _map.Ground.HideOutlines();
        if (isWin && _landPastDateLine is null)
            _map.Add(_landPastDateLine = new LandPastDateLine(_map));

        if (!isWin)
        {
            _outline ??= _map.Ground.AddOutline(Home, new OutlineStyle
            {
                Colour = _story.Colour.Towards(Colour.White, 0.6f),
                Width = 0,
                Glow = 20,
            });
            _outline.IsShown = true;
        }

        _goal = isWin ? FindWorld() : FindHome();
        return Fly(isWin ? WinFlight : MapCamera.CountryFlight);
    }

    /// <summary>Ends the flight at once.</summary>
    public void Arrive() => Fly(0).Forget();

    protected override void WhenEnabled()
    {
        TakeMap(isTaken: true);
        _map.Camera.OnMoved += TellMoved;
    }

    protected override void WhenDisabled()
    {
        TakeMap(isTaken: false);
        _map.Camera.OnMoved -= TellMoved;
        _outline?.IsShown = false;
        _landPastDateLine?.Destroy();
        _landPastDateLine = null;
    }

    private void TakeMap(bool isTaken)
    {
        (_map.Room.IsCleared, _map.Camera.StaysOnMap, _map.Hand.IsAllowed) = (isTaken, !isTaken, !isTaken);
        if (_screens.GetUIScreen<GameplayScreen>() is { IsAlive: true } frame)
            frame.StepAside(isTaken);

        // Ships, planes and routes are no marks, so they are hidden one by one.
        foreach (var thing in _views.Owner.Children)
            if (thing is not MapMark)
                thing.Active = !isTaken;
    }

    private void TellMoved() => OnMoved?.Invoke();

    private Task Fly(float seconds) => _map.Camera.FlyTo(_goal.Centre, seconds, _goal.Height / MapProjection.Frame.Height);

    private Colour ColourInWonWorld(PlayerCountryData country) =>
        country.CurrentOwnerPlayerKey == _world.Me.Key ? _story.Colour
        : _story.IsAlly(country) ? _story.ColourOfAllies
        : Theme.UnknownLand;

    private Colour ColourInLostWorld(PlayerCountryData country)
    {
        var isHome = country.Key == _world.Me.BaseCountryKey;
        if (_story.Victor is not { } victor || country.CurrentOwnerPlayerKey != victor.Key)
            return isHome ? Theme.UnknownLand.Towards(Colour.White, 0.12f) : Unlit;

        return _story.ColourOf(victor).Towards(Unlit, isHome ? 0.35f : 0.62f);
    }

    /// <summary>The whole world above the words, and beside the leader.</summary>
    private (Vector2, float) FindWorld()
    {
        var (frame, proportions) = (MapProjection.Frame, _stage.Size.X / _stage.Size.Y);
        var height = Math.Max(frame.Height / FreeShare, (East - West) / proportions);
        var aside = Math.Min((height * proportions - (East - West)) / 2, MostAside);
        return (new Vector2((West + East) / 2 - aside, frame.Center.Y - height * (1 - FreeShare) / 2), height);
    }

    /// <summary>The lost country with its islands, as large as it can be above the words and beside the leader.</summary>
    private (Vector2, float) FindHome()
    {
        const float width = 0.64f;
        const float height = 0.5f;
        const float aside = 0.12f;
        var (bounds, proportions) = (MapCamera.WithNearIslands(Home), _stage.Size.X / _stage.Size.Y);
        var fitting = Math.Max(bounds.Height / height, bounds.Width / proportions / width);
        var seen = Math.Max(fitting, MapCamera.NearestZoom * MapProjection.Frame.Height);
        return (bounds.Center - new Vector2(aside * proportions, (1 - FreeShare) / 2) * seen, seen);
    }
}
