using Client.Audio;
using Client.Map;
using Client.Screens.War;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Motion;
using Engine.Objects;
using Engine.Screens;
using Engine.Sound;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.Military.War;
using Game.Progress.Tutorial;

namespace Client.Hud;

/// <summary>
/// Keeps a card beside the map for each attack on the player that was announced, until it is made or given up, and shows a pop-up for new
/// ones. Two cards are visible where there is room, first of all those of countries that would fall. The others fold out.
/// </summary>
public sealed partial class MilitaryWarningPanel : BaseManagerWithEvents
{
    /// <summary>Real seconds in which further attacks join the same pop-up.</summary>
    private const double SecondsToGather = 1;

    /// <summary>Warnings that are shown even while the list is folded.</summary>
    private const int AlwaysSeen = 2;

    private static readonly Picture Swords = new("icons/crossed-swords");

    private readonly List<Warning> _warnings = [];

    /// <summary>Warnings that a pop-up will show in a moment.</summary>
    private readonly List<AnnouncedAttack> _untold = [];

    [Service] private AnnouncedAttacks _attacks;
    [Service] private IWorldWarManager _wars;
    [Service] private GameplayPopUpsManager _popUps;
    [Service] private OpeningQueue _queue;
    [Service] private ITutorialService _tutorial;
    [Service] private Foreground _foreground;
    [Service] private IAudioManager _audio;
    [Service] private WorldSources _world;
    [Service] private Tweens _tweens;
    private readonly Widget _above;
    private bool _isOpen;
    private bool _isTelling;

    private MilitaryWarningPanel(Widget above)
    {
        _above = above;
        MoreButton.OnClick += () =>
        {
            _isOpen = !_isOpen;
            Arrange();
        };
    }

    /// <summary>
    /// A warning comes over open sheets and over the result of a battle, too, since the attack comes nearer meanwhile. It only waits for a
    /// battle of the player's home, and for what holds the attack as well: a film, a lesson, or another card for which the game stands
    /// still.
    /// </summary>
    private bool CanWarn =>
        !_wars.IsCountryInvolvedInBattle(_world.Me.BaseCountryKey)
        && !_queue.IsShowRunning
        && !_tutorial.IsAnyTutorialActive
        && _foreground.Top?.Get<TimeHold>() is null;

    /// <summary>Says how many warnings don't show, and folds them out and in.</summary>
    public Button MoreButton { get; } = new() { Look = ButtonLook.PanelCard with { Height = 40, Text = Text.Small }, Active = false };

    /// <param name="above">What makes room while all warnings are unfolded.</param>
    public static Widget Compose(Widget above)
    {
        var panel = new MilitaryWarningPanel(above);
        return new Column { Gap = 10, Across = Alignment.Fill, Children = [panel.MoreButton], Components = [panel] };
    }

    protected override void SubscribeToEvents()
    {
        _attacks.OnAnnounced += ShowWarning;
        _attacks.OnUpdated += UpdateWarnings;
        _attacks.OnEnded += RemoveWarning;
        _attacks.OnOpened += Open;
    }

    protected override void UnsubscribeFromEvents()
    {
        _attacks.OnAnnounced -= ShowWarning;
        _attacks.OnUpdated -= UpdateWarnings;
        _attacks.OnEnded -= RemoveWarning;
        _attacks.OnOpened -= Open;
    }

    protected override void WhenStarted() => Arrange();

    private void UpdateWarnings()
    {
        _warnings.ForEach(ShowTime);
        CountHidden();
    }

    private void ShowWarning(AnnouncedAttack attack)
    {
        var warning = new Warning(attack);
        warning.Card.TitleText.Text = attack.Warning.Sentence(_world);
        ShowTime(warning);
        warning.Card.OnClick += () => _attacks.Open(attack);
        _warnings.Add(warning);
        Owner.Add(warning.Card);
        Arrange();
        _audio.PlaySound(SoundId.NOTIFICATION_SFX);
        _tweens.Shake(warning.Card, 0.04f).InRealTime().Link(warning.Card);
        _untold.Add(attack);
        if (!_isTelling)
            TellOfAll().Forget();
    }

    /// <summary>A warning that the player has opened himself doesn't open again.</summary>
    private void Open(AnnouncedAttack attack)
    {
        _untold.Remove(attack);
        _popUps.ShowMilitaryWarningPopUp(attack.Warning);
    }

    /// <summary>
    /// Attacks that are announced while the player reads of others share the next card, which leaves him time for a click.
    /// </summary>
    private async Task TellOfAll()
    {
        _isTelling = true;
        while (_untold.Count > 0)
        {
            await ShowMilitaryWarningPopup();
            await Frames.Until(() => _popUps.GetOpenedPopup<MilitaryWarningPopUp>() is null, Owner.WhileAlive);
            await Delay.Real(OpeningQueue.SecondsBetween, Owner.WhileAlive);
        }

        _isTelling = false;
    }

    private async Task ShowMilitaryWarningPopup()
    {
        // At the beginning of an evening, the card that welcomes the player comes first.
        await Frames.Until(() => CanWarn, Owner.WhileAlive);
        await Delay.Real(SecondsToGather, Owner.WhileAlive);
        await Frames.Until(() => CanWarn, Owner.WhileAlive);

        // The attacks may have been made during a battle.
        _attacks.Update();
        var threats = _untold.Where(_attacks.All.Contains).Select(attack => attack.Warning).ToList();
        _untold.Clear();
        if (threats is not [.., var newest])
            return;

        _queue.LetSee();
        _popUps.ShowMilitaryWarningPopUp(newest with { Others = threats[..^1] });
    }

    private void ShowTime(Warning warning)
    {
        var attack = warning.Attack;
        if (warning.Card.IsAlarm != attack.IsLost)
        {
            warning.Card.IsAlarm = attack.IsLost;
            Arrange();
        }

        warning.Card.AboutText.Text = attack.About(_world);
    }

    private void RemoveWarning(AnnouncedAttack attack)
    {
        if (_warnings.Find(warning => warning.Attack == attack) is not { } over)
            return;

        _warnings.Remove(over);
        over.Card.Leave(Arrange);
    }

    private void Arrange()
    {
        // An empty column would still leave a gap above the cards below it.
        Owner.Active = _warnings.Count > 0;
        var isAnyFolded = _warnings.Count > AlwaysSeen;
        var first = _warnings.OrderByDescending(static warning => warning.Card.IsAlarm).Take(AlwaysSeen).ToList();
        foreach (var warning in _warnings)
            (warning.Card.Active, warning.Card.IsAskedFor) = (_isOpen || first.Contains(warning), _isOpen);

        (_above.Active, MoreButton.Active) = (!_isOpen || !isAnyFolded, isAnyFolded);
        MoreButton.ChildIndex = int.MaxValue;
        CountHidden();
    }

    /// <summary>Those that are folded away, and those that have no room at the moment.</summary>
    private void CountHidden()
    {
        if (!MoreButton.Active)
            return;

        var hidden = _warnings.Count(static warning => warning.Card is not { Active: true, IsWaiting: false });
        var more = _world.Say(Terms.MoreAnnounced, Figures.Whole(hidden));
        MoreButton.Caption = !_isOpen ? more
            : hidden > 0 ? $"{_world.Say(Terms.FewerWarnings)}{Text.Dot}{more}"
            : _world.Say(Terms.FewerWarnings);
    }

    private sealed class Warning(AnnouncedAttack attack)
    {
        public AnnouncedAttack Attack => attack;

        public NoticeCard Card { get; } = new()
        {
            IsAlarm = true,
            IsBrief = true,
            IsSilent = true,
            IconImage = { Picture = Swords },
            AboutText = { Lines = 2 },
        };
    }
}
