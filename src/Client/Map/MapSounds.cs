using Client.Map.Input;
using Engine.Input;
using Engine.Sound;
using Foundation.Services;
using Game.Session;

namespace Client.Map;

/// <summary>Lets the player hear that the map shows him his country, and that it has noticed his click.</summary>
public sealed class MapSounds : BaseDisposableEventSubscriber, IInitializable
{
    private SoundLibrary _library = null!;
    private AudioSource _source = null!;
    private IGameManager _game = null!;
    private IWorldMouseManager _mouse = null!;

    public void Construct(SoundLibrary library, SoundMixer mixer, IGameManager game, IWorldMouseManager mouse)
    {
        _library = library;
        _source = new AudioSource(mixer, mixer.Group("GameplaySound"));
        _game = game;
        _mouse = mouse;
    }

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents()
    {
        _game.OnStartedGame += PlayFlight;
        _mouse.GetWorldMapCountryMouseInputHandler()?.OnCountryClick += PlayClick;
    }

    protected override void UnsubscribeFromEvents()
    {
        _game.OnStartedGame -= PlayFlight;
        _mouse.GetWorldMapCountryMouseInputHandler()?.OnCountryClick -= PlayClick;
    }

    private void PlayFlight() => Play("UI_MAP_ZOOM_INTRO");

    private void PlayClick(int countryIndex, int regionIndex, int buttonIndex)
    {
        if (buttonIndex == (int)PointerButton.Left)
            Play("UI_PRIMARY_BUTTON_CLICK_SFX");
    }

    private void Play(string sound)
    {
        if (_library.Find(sound) is { } clip)
            _source.PlayOver(clip);
    }
}
