using System.Numerics;
using Client.Map.Ground;
using Client.Shell;
using Client.Views.Facts;
using Engine.Display;
using Engine.Motion;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.Military.War;
using Game.World.Records;
using Geography;

namespace Client.Map.Battles;

/// <summary>
/// Lets the countries that the player has won light up as soon as he sees the map again. Of those that he has held against an attack, only
/// the edge shines: they keep his colour.
/// </summary>
public sealed partial class NewLandLight : Component
{
    private const float SecondsToCome = 0.25f;

    /// <summary>Seconds for which all of it is bright, in which the player's colour comes, and in which its edge still shines.</summary>
    private const float Bright = 0.6f;
    private const float Seconds = 1.4f;
    private const float Afterglow = 0.8f;
    private const float SecondsToFade = 0.3f;
    private const float SecondsOfEdge = SecondsToCome + Bright + Seconds + SecondsToFade + Afterglow;

    /// <summary>Seconds for which the light waits for a player who looks at other land.</summary>
    private const double SecondsOfNews = 20;

    private static readonly Colour Light = Theme.LessonLight.Towards(Colour.White, 0.2f);

    /// <summary>For a player whose own colour is golden.</summary>
    private static readonly Colour WhiteLight = Light.Towards(Colour.White, 0.45f);

    private static readonly OutlineStyle Line = new() { Colour = Theme.LessonLight, Width = 0.14f, Glow = 26 };

    private readonly List<MapCountry> _won = [];
    private readonly List<MapCountry> _held = [];
    [Service] private GameMap _map;
    [Service] private WorldSources _world;
    [Service] private Foreground _foreground;
    [Service] private OpeningQueue _queue;
    [Service] private Tweens _tweens;
    [Service] private Clock _clock;
    [Service] private Stage _stage;
    private double _from;

    private bool IsPlayerGolden => PlayerFacts.Colour.Read(_world, _world.Me)?.Resembles(Light) == true;

    protected override void WhenCreated()
    {
        _world.Countries.OnCountryOwnerChanged += Note;
        _world.Wars.OnCompletedCountryBattle += NoteDefence;
    }

    protected override void WhenDestroyed()
    {
        _world.Countries.OnCountryOwnerChanged -= Note;
        _world.Wars.OnCompletedCountryBattle -= NoteDefence;
    }

    protected override void EachFrame()
    {
        if (_won.Count + _held.Count == 0 || _queue.IsShowRunning || _foreground.Top is not null || _clock.RealTime < _from)
            return;

        ShowSeen(_won);
        ShowSeen(_held);
        if (_clock.RealTime <= _from + SecondsOfNews)
            return;

        _won.Clear();
        _held.Clear();
    }

    private void ShowSeen(List<MapCountry> news)
    {
        for (var i = news.Count - 1; i >= 0; i--)
        {
            var country = news[i];
            if (!IsInView(country))
                continue;

            news.RemoveAt(i);
            ShineAround(country);
            if (news == _won)
                Shine(country);
        }
    }

    private void Note(PlayerCountryData country, PlayerData loser, PlayerData winner)
    {
        if (_map.World.FindByKey(country.Key) is not { } place)
            return;

        _won.Remove(place);
        _held.Remove(place);
        if (winner == _world.Me)
            Add(place, _won);
    }

    private void NoteDefence(CountriesBattleResultData battle)
    {
        var defence = battle.DefenceCountryBattleResult;
        if (defence.IsWin && defence.OwnerPlayerKey == _world.Me.Key && _map.World.FindByKey(defence.MainCountry.Key) is { } place)
            Add(place, _held);
    }

    private void Add(MapCountry place, List<MapCountry> news)
    {
        // The colours of its battle are still fading, and the light comes with the last of them.
        news.Remove(place);
        news.Add(place);
        _from = _clock.RealTime + BattleTimes.SecondsToGo - SecondsToCome;
    }

    private bool IsInView(MapCountry country)
    {
        var bounds = country.MainRegion.Bounds;
        var low = _map.Camera.ToScreen(new Vector2(bounds.Left, bounds.Bottom));
        var high = _map.Camera.ToScreen(new Vector2(bounds.Right, bounds.Top));
        return high.X > 0 && high.Y > 0 && low.X < _stage.Size.X && low.Y < _stage.Size.Y;
    }

    private void ShineAround(MapCountry country)
    {
        var outline = _map.Ground.AddOutline(country, IsPlayerGolden ? Line with { Colour = WhiteLight } : Line);
        outline.IsShown = true;
        _tweens.Sequence().AppendPause(SecondsOfEdge).InRealTime().Link(Owner).OnComplete(() => outline.IsShown = false);
    }

    private void Shine(MapCountry country)
    {
        // The player's colour runs over the light: one that fades into the other would be grey halfway.
        var colour = IsPlayerGolden ? WhiteLight : Light;
        var light = new FoughtLand(_map.World, country, WayTo(country), colour, colour) { IsLight = true, Opacity = 0 };
        _map.Add(light);
        _tweens.Sequence()
            .Append(Fade(1, SecondsToCome))
            .AppendPause(Bright)
            .Append(_tweens.To(light, static light => light.Taken, static (light, taken) => light.Taken = taken, 1f, Seconds)
                .Ease(Ease.InOutSine))
            .Append(Fade(0, SecondsToFade))
            .InRealTime()
            .Link(light)
            .OnComplete(light.Destroy);

        Tween Fade(float opacity, float seconds) =>
            _tweens.To(light, static light => light.Opacity, static (light, opacity) => light.Opacity = opacity, opacity, seconds);
    }

    /// <returns>The direction from the nearest land that the player had before.</returns>
    private Vector2 WayTo(MapCountry country)
    {
        var nearest = _world.Countries.GetAllPlayerCountriesData(_world.Me.Key)
            .Select(owned => _map.World.FindByKey(owned.Key))
            .Where(owned => owned is not null && owned != country && !_won.Contains(owned))
            .MinBy(owned => Vector2.DistanceSquared(owned!.Center, country.Center));
        return nearest is null ? Vector2.UnitX : country.Center - nearest.Center;
    }
}
