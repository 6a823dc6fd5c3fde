using System.Numerics;
using Client.Map;
using Client.Screens.Country;
using Client.Shell;
using Client.Views.Facts;
using Engine.Display;
using Engine.Input;
using Engine.Motion;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Foundation.Time;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>
/// Writes over the map what the player shouldn't miss: the welcome of his home when a new world begins, or that a country of his has held
/// out.
/// </summary>
public sealed partial class Greeting : Component
{
    /// <summary>Real seconds: the flight home and the longest line. A click ends it sooner.</summary>
    private const double SecondsToRead = 5.5;

    /// <summary>Real seconds in which a click doesn't end it: it was meant for something else.</summary>
    private const double SecondsToNotice = 1.5;

    /// <summary>Real seconds after the start in which the words may appear. Later they would disturb.</summary>
    private const double SecondsOfNews = 30;

    private const double SecondsToFade = 0.5;

    /// <summary>Units of the screen above its lower edge. News stand below the land of which they tell, as far as there is room.</summary>
    private const float HeightOfWelcome = 230;
    private const float HeightOfNews = 96;

    private static readonly Edges RoomInPlate = new(30, 14);

    /// <summary>News have a plate below them: they may be read above land of any colour.</summary>
    private readonly Box _plate = new() { CatchesPointer = false };
    private readonly Label _line = new()
    {
        Style = Text.Heading,
        Lines = 2,
        Align = TextAlign.Middle,
        Outline = Shades.MenuGround,
        OutlineWidth = 3,
    };
    [Service] private Tweens _tweens;
    [Service] private Clock _clock;
    [Service] private Stage _stage;
    [Service] private Foreground _foreground;
    [Service] private IGameplayScreensManager _screens;
    [Service] private WorldSources _world;

    /// <summary>A newer sentence takes the place of the older one.</summary>
    private int _count;

    /// <summary>Whether the player still reads one.</summary>
    public bool IsShown => ((Widget)Owner).Active;

    public Widget Compose()
    {
        // In a box, so that names on the map keep clear of it.
        _plate.Add(_line);
        return new Column
        {
            Active = false,
            Anchors = Anchors.Bottom,
            Width = 1100,
            Across = Alignment.Centre,
            CatchesPointer = false,
            Children = [_plate],
            Components = [this, new MapCover()],
        };
    }

    /// <returns>Ends when the player has read the welcome of his home.</returns>
    public Task Show(IGameCountryData country)
    {
        (_plate.Style, _plate.Padding, _line.Style, _line.Colour) = (BoxStyles.None, default, Text.Heading, Theme.Bright);
        return Show(CountryInfoFacts.Welcome.Of(CountryFacts.Info).Read(_world, country) ?? "", HeightOfWelcome);
    }

    /// <returns>Ends when the player has read the good news.</returns>
    public async Task ShowNews(string news)
    {
        var isOldAt = _clock.RealTime + SecondsOfNews;
        await Frames.Until(
            () => !_screens.IsScreenOpened<CountryVisitPanel>() || _clock.RealTime >= isOldAt, Owner.WhileAlive);
        if (_clock.RealTime >= isOldAt)
            return;

        (_plate.Style, _plate.Padding, _line.Style, _line.Colour) = (BoxStyles.Mark, RoomInPlate, Text.Title, Theme.Gold);
        await Show(news, HeightOfNews);
    }

    private async Task Show(string sentence, float height)
    {
        var (sign, count) = ((Widget)Owner, ++_count);
        (sign.Active, sign.Alpha, sign.Offset) = (true, 0, new Vector2(0, height));
        _line.Text = sentence;
        _tweens.Fade(sign, 1, SecondsToFade).InRealTime().Link(this);
        var (seen, isOldAt) = (0.0, _clock.RealTime + SecondsOfNews);
        await Frames.Until(IsRead, Owner.WhileAlive);
        if (count != _count)
            return;

        await _tweens.Fade(sign, 0, SecondsToFade).InRealTime().Link(this).Finished;
        sign.Active = count != _count;

        // The time with a screen in front doesn't count.
        bool IsRead()
        {
            if (_foreground.Top is null)
                seen += _clock.UnscaledDeltaTime;

            // The card of a country would lie over it.
            return count != _count
                || seen >= SecondsToRead
                || _clock.RealTime >= isOldAt
                || _screens.IsScreenOpened<CountryVisitPanel>()
                || (seen >= SecondsToNotice && _stage.Pointer.WentDown(PointerButton.Left));
        }
    }
}
