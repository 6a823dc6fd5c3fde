using Client.Map.Input;
using Client.Shell;
using Engine.Input;
using Engine.Screens;
using Engine.Sound;
using Foundation.Services;
using Game.Economy.Trading;
using Game.Influence;
using Game.Session;
using Game.World.Players;

namespace Client.Audio;

/// <summary>Plays the sounds of what happens in the world: on the map, to the player's money, to his rule.</summary>
public sealed partial class WorldSounds : BaseDisposableEventSubscriber, IInitializable
{
    [Service] private IAudioManager _audio;
    [Service] private IMusicManager _music;
    [Service] private IGameManager _game;
    [Service] private IWorldMouseManager _mouse;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldTradingsMissionsManager _trades;
    [Service] private IWorldRevoltManager _revolts;
    [Service] private IGameplayPopUpsManager _popUps;

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents()
    {
        _game.OnStartedGame += PlayFlight;
        _game.OnWonGame += PlayVictory;
        _game.OnLostGame += PlayDefeat;
        _trades.OnCompletedMission += PlayTrade;
        _revolts.OnRevoltedInCountry += PlayRevolt;
        _popUps.OnShowedPopUp += PlayNews;
        _mouse.GetWorldMapCountryMouseInputHandler()?.OnCountryClick += PlayClick;
    }

    protected override void UnsubscribeFromEvents()
    {
        _game.OnStartedGame -= PlayFlight;
        _game.OnWonGame -= PlayVictory;
        _game.OnLostGame -= PlayDefeat;
        _trades.OnCompletedMission -= PlayTrade;
        _revolts.OnRevoltedInCountry -= PlayRevolt;
        _popUps.OnShowedPopUp -= PlayNews;
        _mouse.GetWorldMapCountryMouseInputHandler()?.OnCountryClick -= PlayClick;
    }

    private void PlayFlight() => _audio.PlaySound(SoundId.UI_MAP_ZOOM_INTRO);

    private void PlayVictory() => _music.PlayMusic(MusicTrackKey.Win);

    private void PlayDefeat() => _music.PlayMusic(MusicTrackKey.Lose);

    private void PlayTrade(TradingMissionData mission) => _audio.PlaySound(SoundId.TRADING_MISSION_COMPLETED_SFX);

    private void PlayRevolt(CountryRevoltResultData revolt)
    {
        if (revolt.RevoltOwnerKey == _players.GetMyPlayerData().Key)
            _music.PlayMusic(revolt.IsSuccessfully ? MusicTrackKey.RevoltSuccess : MusicTrackKey.RevoltFailed);
    }

    /// <summary>Only small cards need a sound of their own. Pop-ups in front of everything have one already.</summary>
    private void PlayNews(BasePopUp popUp)
    {
        if (popUp.Owner.Get<InFront>() is null)
            _audio.PlaySound(SoundId.NOTIFICATION_SFX);
    }

    private void PlayClick(int countryIndex, int regionIndex, int buttonIndex)
    {
        if (buttonIndex == (int)PointerButton.Left)
            _audio.PlaySound(SoundId.UI_PRIMARY_BUTTON_CLICK_SFX);
    }
}
