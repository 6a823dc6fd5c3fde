using System.Numerics;
using Client.Shell;
using Engine.Input;
using Engine.Motion;
using Engine.Objects;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.World.Players;
using Geography;

namespace Client.Screens.MainMenu;

/// <summary>A click on a country in the background of the menu lets it conquer the world. Then the map goes dark again.</summary>
public sealed partial class WorldWave : Component, IPressTarget
{
    /// <summary>Units of the map that the wave advances in each frame.</summary>
    private const float Step = 9;

    /// <summary>Real time from one picture of the animation to the next.</summary>
    private const double SecondsOfPicture = 0.05;
    private const double SecondsOfVictory = 0.6;
    private const double SecondsToFallAsleep = 1;
    private const float Opacity = 0.85f;

    [Service] private Lazy<WorldMap> _map;
    [Service] private IPlayerSelectColorsDataManager _colours;
    [Service] private IMainMenuScreensManager _screens;
    [Service] private Tweens _tweens;
    private bool _isPlaying;
    private int _played;

    private MainMenuWorldMapController World => (MainMenuWorldMapController)Owner;

    public void Clicked(Pointer pointer)
    {
        if (!_isPlaying && _screens.IsScreenOpened<MainMenuScreen>())
            Begin(pointer.Position).Forget();
    }

    private async Task Begin(Vector2 place)
    {
        // The menu does without the whole map until then, and it takes a few frames to load.
        _isPlaying = true;
        await Task.Run(() => _map.Value);
        if (World.CountryAt(place) is { } country)
            await Play(country);

        _isPlaying = false;
    }

    private async Task Play(MapCountry winner)
    {
        var colours = _colours.GetAllPlayerColorsData();
        var colour = Colour.Parse(colours[_played++ % colours.Count].Hex).WithOpacity(Opacity);
        var others = new Queue<MapCountry>(_map.Value.Countries.OrderBy(country => Vector2.Distance(country.Center, winner.Center)));
        for (var reach = 0f; others.Count > 0; reach += Step)
        {
            while (others.TryPeek(out var next) && Vector2.Distance(next.Center, winner.Center) <= reach)
                World.ShowCountry(others.Dequeue().Name, colour);

            await Delay.Real(SecondsOfPicture, Owner.WhileAlive);
        }

        await Delay.Real(SecondsOfVictory, Owner.WhileAlive);
        await _tweens.Fade(World, 0, SecondsToFallAsleep).InRealTime().Link(this).Finished;
        World.HideAllCountries();
        World.Alpha = 1;
    }
}
