using System.Numerics;
using Client.Audio;
using Client.Views.Facts;
using Engine.Display;
using Engine.Sound;
using Engine.Widgets;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.World.Players;
using Geography;

namespace Client.Map.Battles;

/// <summary>Shows a nuclear strike: a single rocket, a flash, and a cloud that stays for a while. The game goes on meanwhile.</summary>
public sealed partial class NuclearMapView : BaseWorldMapView
{
    /// <summary>Seconds of each part of the strike.</summary>
    private const float CameraFlight = 1;
    private const float RocketFlight = 2.4f;
    private const float FlashSeconds = 1.1f;
    private const float ShakeSeconds = 0.8f;
    private const float CloudSeconds = 3;

    /// <summary>As a share of the visible height of the map.</summary>
    private const float ShakeStrength = 0.014f;

    /// <summary>Units of the screen. Even at a neighbour, it falls from the sky.</summary>
    private const float LeastRise = 200;

    /// <summary>Visible part of the map, as a multiple of the framed country.</summary>
    private const float RoomAround = 1.3f;

    /// <summary>A share of the map's height.</summary>
    private const float NearestZoom = 0.06f;

    /// <summary>From farther, much of the view above a northern country would be empty.</summary>
    private const float FarthestZoom = 0.3f;

    /// <summary>How far the target lies below the middle of the view, as a share of its height: the cloud rises above it.</summary>
    private const float PlaceBelowMiddle = 0.2f;

    /// <summary>The height of the cloud, and the part of the view in which it and the launch lie, as shares of the view.</summary>
    private const float RoomForCloud = 0.4f;
    private const float FreePart = 0.74f;

    /// <summary>Where the name of the target stands, as a multiple of its own size.</summary>
    private static readonly Vector2 BelowCrosshair = new(0.5f, 2.2f);

    private static readonly Colour Trail = Colour.Parse("#FF5A4A");

    [Service] private IWorldPlayersManager _players;
    [Service] private IAudioManager _audio;
    [Service] private IRandomSource _chance;
    [Service] private Clock _clock;
    [Service] private WorldSources _world;
    [Service] private Stage _stage;

    /// <summary>Done when the cloud begins to drift away.</summary>
    public async Task LaunchMissile(string defenseCountryKey)
    {
        var camera = WorldMap.Camera;
        if (WorldMap.World.FindByKey(_players.GetMyPlayerData().BaseCountryKey) is not { } home
            || WorldMap.World.FindByKey(defenseCountryKey) is not { } target)
            return;

        var (place, capital) = (target.Center, home.CapitalPosition);
        var way = capital - place;
        var proportions = new Vector2(_stage.Size.X / _stage.Size.Y, 1);

        // The launch is seen, too, unless it is too far away.
        var room = Math.Max(
            MathF.Abs(way.X) / proportions.X / FreePart, way.Y > 0 ? way.Y / FreePart : -way.Y / (FreePart - RoomForCloud));
        var zoom = Math.Clamp(camera.ZoomExtentsOf(target) * RoomAround, NearestZoom, FarthestZoom);
        var isNear = room <= FarthestZoom * MapProjection.Frame.Height;
        if (isNear)
            zoom = Math.Max(zoom, room / MapProjection.Frame.Height);

        var height = camera.Limited(zoom * MapProjection.Frame.Height);
        var half = proportions * height / 2;
        var middle = place + new Vector2(0, height * PlaceBelowMiddle);
        if (isNear)
            middle = MapCamera.MiddleAround(
                Vector2.Min(place, capital),
                Vector2.Max(place + new Vector2(0, RoomForCloud * height), capital),
                middle,
                half * FreePart,
                half * FreePart);

        // A flight from the other end of the world would take longer than the strike: it comes from the edge of the view.
        var toEdge = (middle + half * new Vector2(MathF.CopySign(1, way.X), MathF.CopySign(1, way.Y)) - place) / way;
        var shownPart = Math.Min(Math.Min(toEdge.X, toEdge.Y), 1);

        // From the north it falls anyway. If it rose first, it would turn round above its truck.
        var fall = Math.Max(way.Y, 0) / way.Length();
        var field = new MissileField(place, _chance)
        {
            FlightSeconds = RocketFlight, MissileSize = 2.8f, LeastRise = LeastRise * (1 - fall), Time = -CameraFlight,
        };
        field.Fire(
            place + way * shownPart, Trail, truck: shownPart < 1 ? null : PlayerFacts.Colour.Read(_world, _world.Me) ?? Trail);
        WorldMap.Ground.HideOutlines();
        var show = new StrikeShow(WorldMap, target, field, place);
        if (_world.Countries.GetCountryGameData(defenseCountryKey) is { } struck)
            show.Add(new MapMark
            {
                Place = place,
                Pivot = BelowCrosshair,
                AtDepth = MapDepth.Battles,
                Rank = MapRank.Selected,
                Content = BattleShow.ComposeName(struck.Flag, CountryFacts.Name.Read(_world, struck) ?? "", Text.Heading),
            });

        Owner.Add(show);

        // The rocket doesn't wait for the camera, which the player may stop.
        camera.FlyTo(middle, CameraFlight, zoom).Forget();
        await Delay.Real(CameraFlight + RocketFlight, Owner.WhileAlive);
        Explode(place);
        await Delay.Real(CloudSeconds, Owner.WhileAlive);
    }

    private void Explode(Vector2 place)
    {
        _audio.PlaySound(SoundId.EXPLOSIONS_SFX);
        Rise(place).Forget();
        Flash().Forget();
        ShakeCamera().Forget();
    }

    /// <summary>The land below is darkened.</summary>
    private async Task Rise(Vector2 place)
    {
        var cloud = new MushroomCloud();
        var mark = new MapMark
        {
            Place = place,
            Pivot = new Vector2(0.5f, 0),
            AtDepth = MapDepth.Battles,
            Rank = MapRank.Selected,
            Content = cloud,
        };
        var night = new WorldVeil();
        Owner.Add(night);
        Owner.Add(mark);
        for (; cloud.Time < MushroomCloud.Length && IsAlive; cloud.Time += _clock.UnscaledDeltaTime)
        {
            night.Opacity = Math.Min(Math.Min(cloud.Time * 3, MushroomCloud.Length - cloud.Time), 1);
            await Frames.Next();
        }

        night.Destroy();
        mark.Destroy();
    }

    private async Task Flash()
    {
        var flash = new WorldVeil { Colour = Colour.Parse("#FFF6E0"), LocalPosition = new Vector3(0, 0, MapDepth.Battles - 0.05f) };
        Owner.Add(flash);
        for (var time = 0f; time < FlashSeconds && IsAlive; time += _clock.UnscaledDeltaTime)
        {
            var left = 1 - time / FlashSeconds;
            flash.Opacity = left * left * 0.95f;
            await Frames.Next();
        }

        flash.Destroy();
    }

    /// <summary>Only adds a movement to the camera, so that the player can still move it.</summary>
    private async Task ShakeCamera()
    {
        var camera = WorldMap.Camera;
        var last = Vector2.Zero;
        for (var time = 0f; time < ShakeSeconds && IsAlive; time += _clock.UnscaledDeltaTime)
        {
            var left = 1 - time / ShakeSeconds;
            Push(new Vector2(MathF.Sin(time * 71), MathF.Cos(time * 57)) * (ShakeStrength * left * left * camera.Height));
            await Frames.Next();
        }

        if (IsAlive)
            Push(Vector2.Zero);

        void Push(Vector2 push)
        {
            camera.Camera.LocalPosition += new Vector3(push - last, 0);
            last = push;
        }
    }
}
