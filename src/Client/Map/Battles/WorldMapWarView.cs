using System.Numerics;
using Client.Audio;
using Client.Hud;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Screens;
using Engine.Sound;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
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

    /// <summary>Seconds for which the player reads that his country has held out.</summary>
    private const double SecondsToTell = 20;

    /// <summary>Tanks of its other countries that come to help a side.</summary>
    private const int MostHelpers = 3;

    private static readonly Colour Rose = Colour.Parse("#B5477F");
    private static readonly Colour Blue = Colour.Parse("#5D74C9");

    /// <summary>For players without a colour, or with one that is too close to the enemy's.</summary>
    private static readonly Colour[] Spare = [Rose, Blue, Colour.Parse("#3F8F5B"), Colour.Parse("#B98A3A")];

    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldPlayersManager _players;
    [Service] private IAudioManager _audio;
    [Service] private IRandomSource _chance;
    [Service] private WorldSources _world;
    [Service] private IGameplayScreensManager _screens;

    /// <summary>The player's own battle.</summary>
    private BattleShow? _mine;
    private bool _isSkipped;

    public float Fought => _mine?.Fought ?? 0;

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
        if (isMine)
            await LookAtFront(defender.MainRegion.Bounds);

        if (stop.IsCancellationRequested || !IsAlive)
            return;

        var (mine, theirs) = ColoursOf(battle);
        var isHeard = isMine || isThreatened;
        var show = new BattleShow(
            WorldMap.World,
            attacker,
            defender,
            Side(attack, mine, defence),
            Side(defence, theirs, attack),
            isMine,
            WorldMap.Camera.UnitsPerPoint,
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
        var notice = isThreatened ? ComposeWay(defence.MainCountry, defender) : null;
        await show.Decided;
        if (notice is { IsAlive: true })
            TellOutcome(notice, attack, defence);

        sound?.Stop();
    }

    public async Task ShowWorldUnitAttackToCountry(WorldUnitAttackToCountryBattleResultData strike, Vector2 place)
    {
        var colour = _players.GetPlayerData(strike.WorldArmyUnit.PlayerOwner) is { } owner ? PlayerFacts.Colour.Read(_world, owner) : null;
        var field = new MissileField(place, _chance);
        field.Fire(
            strike.MissilesAttackCountryResult.MissilesBattleResult, colour ?? Blue, ColourOf(strike.DefenseCountryBattleResult) ?? Rose);
        var show = new StrikeShow(field, place);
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

        if (!attacker.Resembles(defender))
            return (attacker, defender);

        // Similar colours can't be told apart on the same land, so one of the two gets another. The player keeps his, else the winner,
        // whose colour the land will have.
        var isAttackerKeeping = attack.OwnerPlayerKey == _world.Me.Key || (attack.IsWin && defence.OwnerPlayerKey != _world.Me.Key);
        return isAttackerKeeping ? (attacker, Apart(attacker)) : (Apart(defender), defender);

        Colour Apart(Colour other) => Spare.MaxBy(colour => Math.Min(colour.DistanceTo(other), colour.DistanceTo(me)));
    }

    private Task LookAt(MapCountry country) => WorldMap.Camera.FlyTo(country, Flight, WorldMap.Camera.ZoomExtentsOf(country) * RoomAround);

    private Task LookAtFront(MapRect land) => WorldMap.Camera.FlyTo(land.Center, Flight, WorldMap.Camera.ZoomExtentsOf(land) * RoomAround);

    /// <summary>A click on it leads to the battle.</summary>
    private NoticeCard? ComposeWay(IGameCountryData attacked, MapCountry place)
    {
        if (_screens.GetUIScreen<GameplayScreen>() is not { } frame)
            return null;

        var card = new NoticeCard
        {
            IconImage = { Picture = new Picture("icons/crossed-swords") },
            TitleText = { Text = _world.Say(Terms.FoughtFor, CountryFacts.NameInText.Read(_world, attacked)) },
            AboutText = { Term = Terms.WatchBattle },
            IsAlarm = true,
        };
        card.OnClick += () => LookAt(place).Forget();
        frame.Notices.Add(card);
        return card;
    }

    /// <summary>A country that was lost has a pop-up of its own.</summary>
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
    }

    private Colour? ColourOf(CountryBattleResultData side) =>
        _players.GetPlayerData(side.OwnerPlayerKey ?? "") is { } owner ? PlayerFacts.Colour.Read(_world, owner) : null;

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
            Flag = PictureLibrary.Find(result.MainCountry.Flag),
            Helpers = helpers,
            Missiles = me.IsPlayerCountry(country) || me.IsCountryExplored(country)
                ? result.MissilesAttackBattleResult?.MissilesBattleResult
                : null,
            Power = result.ArmiesBattlesResults.Sum(army => army.GetFightingPower()),
        };
    }
}
