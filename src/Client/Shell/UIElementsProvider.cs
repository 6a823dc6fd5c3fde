using System.Numerics;
using Client.Hud;
using Client.Screens.Country;
using Engine.Display;
using Engine.Input;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.Progress.Tutorial;

namespace Client.Shell;

/// <summary>Tells whether the view of the map is free, for all that waits for it.</summary>
public interface IUIElementsProvider
{
    IReadOnlyList<IScreen> GetAllOpenedScreens();

    IReadOnlyList<BasePopUp> GetAllActivePopups();

    /// <summary>Whether nothing but the frame around the map is open.</summary>
    bool IsAllScreensExceptMainAndPopupsClosed { get; }

    /// <summary>Whether the player is shown something on the map. All who wait for a free view wait for its end, too.</summary>
    bool IsShowRunning { get; }

    /// <summary>Whether the player moves his mouse or clicks, or did so a moment ago. Then the map stays where it is.</summary>
    bool IsPlayerBusy { get; }

    /// <summary>Lets <see cref="IsShowRunning"/> be so until the show is over.</summary>
    Task Watch(Task show);

    /// <summary>
    /// For what opens by itself and must not disturb: ends when the player looks at his map and no lesson runs. Small cards may lie over it, as
    /// he leaves that of a country open while he plays. Of several who wait, one finds the map seen, and the next waits until he has closed again.
    /// </summary>
    /// <remarks>
    /// It also waits until the player's hand rests for a moment, and longer after he has closed something: who is on his way to a button would
    /// click what opens there. What opens then is safe from late clicks, as after <see cref="LetSee"/>.
    /// </remarks>
    /// <param name="patience">
    /// Real seconds after which it no longer waits for his hand, only for the end of his clicks. Whoever goes from sheet to sheet never lets it rest.
    /// </param>
    Task WaitUntilMapSeen(CancellationToken token = default, double patience = double.PositiveInfinity);

    /// <summary>
    /// For what opens over everything at its own time, such as the end of a battle: it takes no clicks and no keys before the player can have
    /// seen it. Whoever has waited until the map was seen needs no more. Small cards have <see cref="ComesUnasked"/>.
    /// </summary>
    void LetSee();
}

/// <inheritdoc cref="IUIElementsProvider"/>
public sealed class UIElementsProvider : IUIElementsProvider, ITickable
{
    private const double SecondsOfRest = 0.4;

    /// <summary>Who clicks often, clicks again before he looks at what has opened.</summary>
    private const double SecondsAfterClick = 1.2;

    /// <summary>Who clicks in a row clicks again within this time.</summary>
    private const double SecondsBetweenClicks = 0.7;

    /// <summary>Who has done nothing for so long watches.</summary>
    private const double SecondsToWatch = 4;

    /// <summary>Whoever has opened the card of a country reads it, and then clicks on it.</summary>
    private const double SecondsToReadCard = 6;

    /// <summary>Whoever still clicks at what lay there before hasn't seen what has come.</summary>
    private const double SecondsToNotice = 1.5;

    /// <summary>By then he has seen it, however fast he clicks, and means what he clicks at.</summary>
    private const double MostSecondsToNotice = 3;

    /// <summary>Who has just closed something is on his way to the next thing, and may have stopped only to look for it.</summary>
    private const double SecondsToLookAround = 2;

    /// <summary>Who has just closed something that he hadn't asked for wants his map, and not the next one.</summary>
    private const double SecondsBetweenCards = 4;

    private IGameplayScreensManager _screens = null!;
    private IGameplayPopUpsManager _popUps = null!;
    private ITutorialService _tutorial = null!;
    private Foreground _foreground = null!;
    private QuietTime _quiet = null!;
    private Stage _stage = null!;
    private Clock _clock = null!;
    private Vector2 _hand;
    private double _restsFrom;
    private double _lastDeed = double.NegativeInfinity;
    private double _lastClick = double.NegativeInfinity;
    private double _deafUntil;
    private int _unheardClicks;
    private int _shows;
    private bool _isInterrupted;

    public bool IsAllScreensExceptMainAndPopupsClosed =>
        _popUps.AllOpenedPopUps.Count == 0 && _screens.AllOpenedScreens.All(static screen => screen is GameplayScreen);

    public bool IsShowRunning => _shows > 0;

    public bool IsPlayerBusy => _stage.Pointer.IsPressing || _clock.RealTime < _lastDeed + SecondsToWatch;

    private bool IsMapSeen => _foreground.Top is null && !IsShowRunning && !_tutorial.IsAnyTutorialActive;

    private bool IsHandAtRest => _clock.RealTime >= _restsFrom && !_stage.Pointer.IsPressing && !IsReadingCard;

    private bool IsReadingCard => _clock.RealTime < _lastDeed + SecondsToReadCard && _screens.IsScreenOpened<CountryVisitPanel>();

    private bool IsClicking => _stage.Pointer.IsPressing || _clock.RealTime < _lastClick + SecondsBetweenClicks;

    public void Construct(
        IGameplayScreensManager screens,
        IGameplayPopUpsManager popUps,
        ITutorialService tutorial,
        Foreground foreground,
        QuietTime quiet,
        Stage stage,
        Clock clock) =>
        (_screens, _popUps, _tutorial, _foreground, _quiet, _stage, _clock) = (screens, popUps, tutorial, foreground, quiet, stage, clock);

    public void Tick()
    {
        if (_foreground.Top is not null)
            _restsFrom = _clock.RealTime + (_isInterrupted ? SecondsBetweenCards : SecondsToLookAround);
        else
            _isInterrupted = false;

        var pointer = _stage.Pointer;

        // A click that nobody has heard is followed by the next one, too.
        if (pointer.WentUp(PointerButton.Left) || pointer.UnheardClicks != _unheardClicks)
            (_lastClick, _unheardClicks) = (_clock.RealTime, pointer.UnheardClicks);

        if (pointer.Pixels == _hand && !pointer.IsPressing && !pointer.WentUp(PointerButton.Left))
            return;

        var rest = pointer.Pixels == _hand ? SecondsAfterClick : SecondsOfRest;
        (_hand, _restsFrom, _lastDeed) = (pointer.Pixels, Math.Max(_restsFrom, _clock.RealTime + rest), _clock.RealTime);
    }

    public async Task Watch(Task show)
    {
        _shows++;
        try
        {
            await show;
        }
        finally
        {
            _shows--;
        }
    }

    public async Task WaitUntilMapSeen(CancellationToken token = default, double patience = double.PositiveInfinity)
    {
        var end = _clock.RealTime + patience;

        // Several may wait for this. The first one that goes on may cover the map again.
        do
            await Frames.Until(() => IsMapSeen && (IsHandAtRest || (_clock.RealTime >= end && !IsClicking)), token);
        while (!IsMapSeen);

        LetSee();
    }

    public void LetSee() => LetSeeInFront().Forget();

    public IReadOnlyList<IScreen> GetAllOpenedScreens() => _screens.AllOpenedScreens;

    public IReadOnlyList<BasePopUp> GetAllActivePopups() => _popUps.AllOpenedPopUps;

    private async Task LetSeeInFront()
    {
        _stage.IsDeaf = true;
        await Frames.Next();

        // Only if something has really opened: some who waited have nothing to show any more.
        if (_foreground.Top is not null || _tutorial.IsAnyTutorialActive)
            _deafUntil = _clock.RealTime + ComesUnasked.SecondsToSee;

        // Whatever it was, nothing else that can wait follows on its heels.
        if (_foreground.Top is not null)
        {
            _isInterrupted = true;
            _quiet.BeginAfterClosing(QuietTime.ToBreathe, CancellationToken.None).Forget();
        }

        // Something else may open meanwhile, which moves that moment further back.
        var (clicks, latest) = (_stage.Pointer.UnheardClicks, _clock.RealTime + MostSecondsToNotice);
        await Frames.Until(() =>
        {
            if (_stage.Pointer.UnheardClicks != clicks)
                (clicks, _deafUntil) = (_stage.Pointer.UnheardClicks, Math.Max(_deafUntil, Math.Min(_clock.RealTime + SecondsToNotice, latest)));

            return _clock.RealTime >= _deafUntil;
        });
        _stage.IsDeaf = false;
    }
}
