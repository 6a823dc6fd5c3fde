using System.Numerics;
using Client.Audio;
using Client.Hud;
using Client.Map.Layers;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Display;
using Engine.Sound;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Players;
using Geography;

namespace Client.Map.Battles;

/// <summary>Shows battles on the map. Their results are known already, and several may run at once.</summary>
public interface IWorldMapWarView : IWorldMapView
{
    /// <summary>Done when the winner holds the country.</summary>
    /// <param name="isMine">Whether the player is the attacker: then the camera flies there, and the rest of the map is dark.</param>
    Task ShowCountriesBattle(CountriesBattleResultData battle, bool isMine, CancellationToken stop);

    /// <summary>Done when the last smoke is gone.</summary>
    Task ShowWorldUnitAttackToCountry(WorldUnitAttackToCountryBattleResultData strike, Vector2 place);

    /// <summary>The colours in which the two sides fight, on the map and on all sheets about it.</summary>
    (Colour Attacker, Colour Defender) ColoursOf(CountriesBattleResultData battle);

    /// <summary>The part of the player's own battle that is over, from 0 to 1.</summary>
    float Fought { get; }

    /// <summary>How many of the rockets in that battle have hit each side by now, from 0 to 1.</summary>
    (float Attacker, float Defender) Struck { get; }

    /// <summary>Goes on with the end of the player's own battle.</summary>
    void Skip();
}

/// <inheritdoc cref="IWorldMapWarView"/>
public sealed partial class WorldMapWarView : BaseWorldMapView, IWorldMapWarView
{
    /// <summary>Seconds that the camera flies.</summary>
    private const float Flight = 1;

    /// <summary>Visible part of the map, as a multiple of the framed country.</summary>
    private const float RoomAround = 1.12f;

    /// <summary>Units of the battle from the middle of a tank to the upper edge of the number above it.</summary>
    private const float RoomAroundTank = 130;

    /// <summary>The part of the window that the frame around the map leaves free on both sides of its middle.</summary>
    private static readonly Vector2 PartBesidePanels = new(0.6f, 0.62f);

    /// <summary>From where the missiles of a strike are seen, as shares of the map's height.</summary>
    private static readonly (float Nearest, float Farthest) StrikeZoom = (0.055f, 0.1f);

    /// <summary>The part of the view that their way takes up, and the most if they come from far away.</summary>
    private const float PartOfStrike = 0.55f;
    private const float MostOfStrike = 0.68f;

    /// <summary>The part of the view in which both its ends lie.</summary>
    private const float FreePartOfStrike = 0.84f;

    /// <summary>Units of the screen that stay free above it, for the tower and the flag of a submarine.</summary>
    private const float RoomForTower = 40;

    /// <summary>Units of the map around the aimed place in which they may hit.</summary>
    private const float RoomForHits = 2;

    /// <summary>Seconds that they fly.</summary>
    private const float StrikeSeconds = 2.2f;

    /// <summary>Seconds from one of them to the next.</summary>
    private const float StrikeInterval = 0.2f;

    /// <summary>Seconds for which the player reads that his country has held out.</summary>
    private const double SecondsToTell = 20;

    /// <summary>Tanks of its other countries that come to help a side.</summary>
    private const int MostHelpers = 3;

    /// <summary>The part of the flight to a battle after which the tanks come.</summary>
    private const float ShareBeforeTanks = 0.5f;

    /// <summary>How far a battle of others shrinks at most, so that both tanks stand in a narrow country.</summary>
    private const float SmallestShare = 0.7f;

    /// <summary>The parts of half a view in which both tanks stand, to the right and above, and to the left and below.</summary>
    private static readonly (Vector2 Upper, Vector2 Lower) FreeView = (new(0.78f, 0.45f), new(0.78f, 0.72f));

    /// <summary>The same for the country: below the panel of the battle, and above the line of news that comes back after it.</summary>
    private static readonly (Vector2 Upper, Vector2 Lower) FreeViewOfLand = (new(0.95f, 0.72f), new(0.95f, 0.85f));

    /// <summary>How much farther away he may be for all of the country to be in view.</summary>
    private const float MostStepBack = 1.2f;

    /// <summary>
    /// Sizes of the player's own battle on the screen, the best first, and how near he may be for each, as a share of the view in which the
    /// whole country is seen.
    /// </summary>
    private static readonly (float Scale, float Nearest)[] ViewsOfMine = [(1.1f, 0.7f), (0.9f, 0.4f), (0.7f, 0.06f)];

    private static readonly Colour Rose = Colour.Parse("#B5477F");
    private static readonly Colour Blue = Colour.Parse("#5D74C9");

    /// <summary>For players without a colour, or with one that is too close to the enemy's.</summary>
    private static readonly Colour[] Spare = [Rose, Blue, Colour.Parse("#3F8F5B"), Colour.Parse("#B98A3A")];

    /// <summary>How different both sides look at least: drones and bars are small.</summary>
    private const float LeastContrast = 0.15f;

    /// <summary>How strong the colour of an attacker is on land that is grey like his own.</summary>
    private const float ShareOfColour = 0.6f;

    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldPlayersManager _players;
    [Service] private IAudioManager _audio;
    [Service] private IRandomSource _chance;
    [Service] private WorldSources _world;
    [Service] private IGameplayScreensManager _screens;
    [Service] private IWorldMapLayersManager _layers;
    [Service] private Stage _stage;

    /// <summary>The player's own battle.</summary>
    private BattleShow? _mine;
    private bool _isSkipped;

    public float Fought => _mine?.Fought ?? 0;

    public (float Attacker, float Defender) Struck => _mine?.Struck ?? default;

    public async Task ShowCountriesBattle(CountriesBattleResultData battle, bool isMine, CancellationToken stop)
    {
        var (attack, defence) = (battle.AttackCountryBattleResult, battle.DefenceCountryBattleResult);
        if (WorldMap.World.FindByKey(attack.MainCountry.Key) is not { } attacker
            || WorldMap.World.FindByKey(defence.MainCountry.Key) is not { } defender)
            return;

        if (isMine)
            (_mine, _isSkipped) = (null, false);

        // The camera only moves for the player's own attack. For an attack on him, a notice leads there.
        var isThreatened = defence.OwnerPlayerKey == _players.GetMyPlayerData().Key;
        var ground = isMine ? await LookAtFront(attacker, attack, defender) : FindGround(attacker, attack, defender);
        if (stop.IsCancellationRequested || !IsAlive)
            return;

        var (mine, theirs) = ColoursOf(battle);
        var isHeard = isMine || isThreatened;
        var show = new BattleShow(
            WorldMap.World,
            defender,
            ground,
            Side(attack, mine, defence),
            Side(defence, theirs, attack),
            FromAfar(attacker, defender, mine),
            isMine,
            _chance,
            stop)
        {
            OnBlast = isHeard ? () => _audio.PlaySound(SoundId.EXPLOSIONS_SFX) : null,
        };
        Owner.Add(show);
        if (isMine)
        {
            _mine = show;
            if (_isSkipped)
                show.Skip();
        }

        var sound = isHeard ? _audio.GetAndPlaySound(SoundId.BATTLE_SCENE_SFX) : null;
        var notice = isThreatened ? ComposeWay(attack.MainCountry, defence.MainCountry, defender, ground) : null;
        await show.Decided;
        if (notice is { IsAlive: true })
            TellOutcome(notice, attack, defence);

        sound?.Stop();
    }

    public async Task ShowWorldUnitAttackToCountry(WorldUnitAttackToCountryBattleResultData strike, Vector2 place)
    {
        var (unit, struck) = (strike.WorldArmyUnit, strike.DefenseCountryBattleResult);
        if (WorldMap.World.FindByKey(struck.MainCountry.Key) is not { } target)
            return;

        WorldMap.Ground.HideOutlines();
        var from = unit.CurrentWorldMap2DPosition.GetVector2();
        var scale = LookAtStrike(from, place, target);
        var colour = (_players.GetPlayerData(unit.PlayerOwner) is { } owner ? PlayerFacts.Colour.Read(_world, owner) : null) ?? Blue;
        var field = new MissileField(place, _chance)
        {
            FlightSeconds = StrikeSeconds,
            Interval = StrikeInterval,
            MissileSize = 1.5f,
            Spread = 0.04f,
            HasNumbers = false,
            Time = -Flight,
        };
        var isAtSea = unit.ArmyKey == ArmyKeys.Submarine;
        var launcher = isAtSea ? FindWaterFor(from, scale) : from;
        var missiles = strike.MissilesAttackCountryResult.MissilesBattleResult;
        var hits = field.Fire(missiles, colour, ColourOf(struck) ?? Rose, launcher: launcher).Length;
        var lost = struck.GetTotalArmiesLossPower();
        var isFromAbove = from.Y > place.Y;
        var lostText = new Label { Style = Text.Heading, Colour = Theme.Bad };
        var show = new StrikeShow(WorldMap, target, field, place)
        {
            OnHit = count => lostText.Text = lost > 0 ? $"\u2212{Figures.Power(lost * count / hits)}" : "",
        };
        show.Add(new MapMark
        {
            Place = launcher,
            AtDepth = MapDepth.Battles,
            TakesRoom = false,
            Content = new LauncherPicture(
                isAtSea,
                isToLeft: place.X < from.X,
                colour,
                PictureLibrary.Find(_countries.GetCountryGameData(unit.CountryKey)?.Flag)),
        });
        show.Add(new MapMark
        {
            // On the far side of the hits: the missiles fly past it.
            Place = place + new Vector2(0, isFromAbove ? -RoomForHits : RoomForHits),
            Pivot = new Vector2(0.5f, isFromAbove ? 1 : 0),
            AtDepth = MapDepth.Battles,
            Rank = MapRank.Selected,
            Content = BattleShow.ComposeName(
                struck.MainCountry.Flag, CountryFacts.Name.Read(_world, struck.MainCountry) ?? "", Text.Heading, lostText),
        });
        Owner.Add(show);
        var sound = _audio.GetAndPlaySound(SoundId.BATTLE_SCENE_SFX);
        await show.Ended;
        sound?.Stop();
    }

    public void Skip()
    {
        // The camera may still be on its way.
        _isSkipped = true;
        _mine?.Skip();
    }

    public (Colour Attacker, Colour Defender) ColoursOf(CountriesBattleResultData battle)
    {
        // In a battle between others, neither side gets a colour like the player's.
        var (attack, defence) = (battle.AttackCountryBattleResult, battle.DefenceCountryBattleResult);
        var me = PlayerFacts.Colour.Read(_world, _world.Me) ?? Blue;
        var attacker = ColourOf(attack) ?? Apart(ColourOf(defence) ?? me);
        var defender = ColourOf(defence) ?? Apart(attacker);

        if (attacker.SeenDistanceTo(defender) >= LeastContrast)
            return (attacker, defender);

        // Similar colours can't be told apart on the same land, so one of the two gets another. The player keeps his, else the winner,
        // whose colour the land will have.
        var isAttackerKeeping = attack.OwnerPlayerKey == _world.Me.Key || (attack.IsWin && defence.OwnerPlayerKey != _world.Me.Key);
        return isAttackerKeeping ? (attacker, Apart(attacker)) : (Apart(defender), defender);

        Colour Apart(Colour other) => Spare.MaxBy(colour => Math.Min(colour.SeenDistanceTo(other), colour.SeenDistanceTo(me)));
    }

    /// <summary>That of his other countries, unless both sides look alike on the map, or he isn't known.</summary>
    /// <param name="colour">In which he fights.</param>
    private Colour FromAfar(MapCountry attacker, MapCountry defender, Colour colour)
    {
        var (his, theirs) = (WorldMap.Ground.ColourOf(attacker), WorldMap.Ground.ColourOf(defender));
        return _world.Me.Knows(attacker.Key) && his.SeenDistanceTo(theirs) >= LeastContrast
            ? his
            : Theme.KnownLand.Towards(colour, ShareOfColour);
    }

    /// <summary>Flies to where the whole country is in view, and both tanks: the attacker's stands outside of it.</summary>
    private Task LookAt(MapCountry country, BattleGround ground)
    {
        var (bounds, (one, other)) = (country.MainRegion.Bounds, ground.Tanks);
        var (low, high) = (new Vector2(bounds.Left, bounds.Bottom), new Vector2(bounds.Right, bounds.Top));
        var around = new Vector2(RoomAroundTank * ground.Size);
        (low, high) = (Vector2.Min(low, Vector2.Min(one, other) - around), Vector2.Max(high, Vector2.Max(one, other) + around));
        var room = (high - low) / PartBesidePanels;
        var height = Math.Max(room.Y, room.X * _stage.Size.Y / _stage.Size.X);
        return WorldMap.Camera.FlyTo((low + high) / 2, Flight, height / MapProjection.Frame.Height);
    }

    /// <returns>Where the picture of a submarine covers the least land, as near to its place as possible.</returns>
    /// <param name="unit">Units of the map for each unit of the screen.</param>
    private Vector2 FindWaterFor(Vector2 place, float unit)
    {
        const int farthest = 48;
        const int step = 12;
        const int directions = 12;
        var (best, most) = (place, WaterAt(place));
        for (var aside = step; aside <= farthest; aside += step)
        {
            for (var i = 0; i < directions; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / directions);
                var other = place + aside * unit * new Vector2(cos, sin);
                if (WaterAt(other) is var water && water > most)
                    (best, most) = (other, water);
            }
        }

        return best;

        int WaterAt(Vector2 middle) => LauncherPicture.Keel.Count(part => WorldMap.World.IsWater(middle + part * unit));
    }

    /// <summary>
    /// Flies to where the missiles are seen from their launch on or, if that is too far away, on most of their way. The country that they
    /// hit is in view as far as there is room.
    /// </summary>
    /// <returns>Units of the map for each unit of the screen at the end of the flight.</returns>
    private float LookAtStrike(Vector2 from, Vector2 place, MapCountry target)
    {
        var way = from - place;
        var proportions = new Vector2(_stage.Size.X / _stage.Size.Y, 1);
        var length = Math.Max(MathF.Abs(way.Y), MathF.Abs(way.X) / proportions.X);
        var zoom = Math.Clamp(length / PartOfStrike / MapProjection.Frame.Height, StrikeZoom.Nearest, StrikeZoom.Farthest);
        var height = WorldMap.Camera.Limited(zoom * MapProjection.Frame.Height);
        var start = place + way * Math.Min(MostOfStrike * height / Math.Max(length, float.Epsilon), 1);
        var half = proportions * height / 2 * FreePartOfStrike;
        var unit = height / _stage.Size.Y;
        var middle = MapCamera.MiddleAround(
            Vector2.Min(place, start),
            Vector2.Max(place, start),
            target.MainRegion.Bounds.Center,
            half,
            half - new Vector2(0, RoomForTower * unit));
        WorldMap.Camera.FlyTo(middle, Flight, zoom).Forget();
        return unit;
    }

    /// <summary>Flies to where both armies and, if they have room on it, the whole country are in view.</summary>
    /// <returns>Where the player's battle is fought. The tanks come while the camera arrives.</returns>
    private async Task<BattleGround> LookAtFront(MapCountry attacker, CountryBattleResultData attack, MapCountry defender)
    {
        var camera = WorldMap.Camera;
        var farthest = camera.Limited(camera.ZoomExtentsOf(defender) * RoomAround * MapProjection.Frame.Height);
        var (height, found) = (farthest, default(BattleGround?));

        // The smaller the attacker beside a large country, the nearer he is looked at.
        foreach (var isRough in (bool[])[false, true])
            foreach (var (scale, nearest) in ViewsOfMine)
                for (var next = farthest; found is null && next >= camera.Limited(0) && next > farthest * nearest; next *= 0.75f)
                    if (FindOnBorder(attacker, attack, defender, scale * UnitsPerPointAt(next), isRough) is { } border)
                        (height, found) = (next, border);

        var unit = UnitsPerPointAt(height);
        var ground = found ?? BattleGround.FindInside(
            WorldMap.World,
            attacker,
            defender,
            Math.Clamp(BattleGround.SizeOn(defender), BattleGround.SmallestOfMine * unit, BattleGround.Largest * unit),
            BattleGround.SmallestOfMine * unit);

        // A panel hides the upper part of the view.
        var (one, other) = ground.Tanks;
        var (low, high, land) = (Vector2.Min(one, other), Vector2.Max(one, other), defender.MainRegion.Bounds);
        var room = 2 * Vector2.Max(
            (high - new Vector2(land.Left, land.Bottom)) / (FreeView.Upper + FreeViewOfLand.Lower),
            (new Vector2(land.Right, land.Top) - low) / (FreeView.Lower + FreeViewOfLand.Upper));
        var whole = camera.Limited(Math.Max(room.Y, room.X * _stage.Size.Y / _stage.Size.X));
        if (whole > height && whole < height * MostStepBack)
            height = whole;

        var half = _stage.Size / 2 * UnitsPerPointAt(height);
        var centre = MapCamera.MiddleAround(
            low,
            high,
            land.Center,
            half * FreeView.Lower,
            half * FreeView.Upper);
        camera.FlyTo(centre, Flight, height / MapProjection.Frame.Height).Forget();
        await Delay.Real(Flight * ShareBeforeTanks);
        return ground;

        float UnitsPerPointAt(float height) => height / _stage.Size.Y;
    }

    private BattleGround FindGround(MapCountry attacker, CountryBattleResultData attack, MapCountry defender)
    {
        var size = BattleGround.SizeOn(defender);
        return FindOnBorder(attacker, attack, defender, size, isRough: false)
            ?? FindOnBorder(attacker, attack, defender, size * SmallestShare, isRough: false)
            ?? FindOnBorder(attacker, attack, defender, size, isRough: true)
            ?? BattleGround.FindInside(WorldMap.World, attacker, defender, size, size * SmallestShare);
    }

    /// <summary>From the attacker's home or, if that lies elsewhere, from another country that he holds.</summary>
    private BattleGround? FindOnBorder(
        MapCountry attacker, CountryBattleResultData attack, MapCountry defender, float size, bool isRough) =>
        BattleGround.FindOnBorder(WorldMap.World, defender, country => country == attacker, size, isRough)
        ?? BattleGround.FindOnBorder(
            WorldMap.World,
            defender,
            country => _countries.GetCountryData(country.Key)?.CurrentOwnerPlayerKey == attack.OwnerPlayerKey && country != defender,
            size,
            isRough);

    /// <summary>A click on it leads to the battle.</summary>
    private NoticeCard? ComposeWay(IGameCountryData attacker, IGameCountryData attacked, MapCountry place, BattleGround ground)
    {
        if (_screens.GetUIScreen<GameplayScreen>() is not { } frame)
            return null;

        var card = new NoticeCard
        {
            IconImage = { Picture = new Picture("icons/crossed-swords") },
            TitleText =
            {
                Text = _world.Say(
                    Terms.AttackRuns, CountryFacts.NameInText.Read(_world, attacker), CountryFacts.NameInText.Read(_world, attacked)),
            },
            AboutText = { Term = Terms.WatchBattle },
            IsAlarm = true,
        };
        card.OnClick += () =>
        {
            card.AboutText.Active = false;
            _layers.ShowWorldMapLayer(WorldMapLayer.Default);
            LookAt(place, ground).Forget();
        };
        frame.Notices.Add(card);
        return card;
    }

    /// <summary>
    /// That his country has held out is written over the map, wherever the player is. A country that was lost has a pop-up of its own.
    /// </summary>
    private void TellOutcome(NoticeCard notice, CountryBattleResultData attack, CountryBattleResultData defence)
    {
        if (!defence.IsWin)
        {
            notice.Leave();
            return;
        }

        (notice.IsAlarm, notice.IconImage.Tint, notice.AboutText.Active) = (false, Theme.Good, false);
        notice.TitleText.Text = _world.Say(
            Terms.AttackRepelled,
            CountryFacts.NameInText.Read(_world, defence.MainCountry),
            CountryFacts.NameInText.Read(_world, attack.MainCountry));
        notice.Stay(SecondsToTell, static () => false).Forget();
        _screens.GetUIScreen<GameplayScreen>()?.Greeting
            .ShowNews(_world.Say(Terms.HeldOut, CountryFacts.NameInText.Read(_world, defence.MainCountry))).Forget();
        _audio.PlaySound(SoundId.ACHIEVEMENT_SFX);
    }

    private Colour? ColourOf(CountryBattleResultData side) =>
        _players.GetPlayerData(side.OwnerPlayerKey ?? "") is { } owner ? PlayerFacts.Colour.Read(_world, owner) : null;

    /// <summary>Armies in a colony fight for its owner.</summary>
    private Picture? FlagOf(CountryBattleResultData side) =>
        _players.GetPlayerData(side.OwnerPlayerKey ?? "") is { } owner && _countries.GetCountryGameData(owner.BaseCountryKey) is { } home
            ? home.Flag
            : side.MainCountry.Flag;

    private BattleSide Side(CountryBattleResultData result, Colour colour, CountryBattleResultData opposite)
    {
        var (me, country) = (_players.GetMyPlayerData(), result.MainCountry.Key);
        var helpers = new List<Drawing?>();
        if (result.OwnerPlayerKey is { } owner)
            foreach (var helper in _countries.GetAllPlayerCountriesData(owner))
                if (helpers.Count < MostHelpers && helper.Key != country && helper.Key != opposite.MainCountry.Key)
                    helpers.Add(PictureLibrary.Find(_countries.GetCountryGameData(helper)?.Flag));

        return new BattleSide
        {
            Result = result,
            Name = CountryFacts.Name.Read(_world, result.MainCountry) ?? "",
            Colour = colour,
            Flag = PictureLibrary.Find(FlagOf(result)),
            Helpers = helpers,
            Missiles = me.Knows(country) ? result.MissilesAttackBattleResult?.MissilesBattleResult : null,
            Power = result.ArmiesBattlesResults.Sum(army => army.GetFightingPower()),
            Drones = result.ArmiesBattlesResults.FirstOrDefault(static army =>
                army.CountryArmy.BaseArmy.Key == ArmyKeys.Drones && army.GetFightingPower() > 0),
        };
    }
}
