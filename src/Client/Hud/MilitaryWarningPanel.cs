using Client.Audio;
using Client.Map;
using Client.Map.Marks;
using Client.Map.Names;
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
using Game.Events.News;
using Game.Military.War;
using Game.Progress.Tutorial;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>
/// Keeps a card beside the map for each attack on the player that was announced, until it is made or given up, and shows a pop-up for new
/// ones. Two cards are always visible, first of all those of countries that would fall. The others fold out.
/// </summary>
public sealed partial class MilitaryWarningPanel : BaseManagerWithEvents
{
    /// <summary>Real seconds in which further attacks join the same pop-up.</summary>
    private const double SecondsToGather = 1;

    private const double SecondsBetweenLooks = 0.25;

    /// <summary>Warnings that are shown even while the list is folded.</summary>
    private const int AlwaysSeen = 2;

    private static readonly Picture Swords = new("icons/crossed-swords");

    private readonly List<Warning> _warnings = [];

    /// <summary>Warnings that a pop-up will show in a moment.</summary>
    private readonly List<Warning> _untold = [];

    [Service] private IWorldNewsManager _news;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldWarManager _wars;
    [Service] private IGameplayScreensManager _screens;
    [Service] private GameplayPopUpsManager _popUps;
    [Service] private OpeningQueue _queue;
    [Service] private ITutorialService _tutorial;
    [Service] private Foreground _foreground;
    [Service] private IWorldMapViewsManager _map;
    [Service] private IAudioManager _audio;
    [Service] private WorldSources _world;
    [Service] private Tweens _tweens;
    private readonly Widget _above;
    private WorldMapLabelsView? _names;
    private AttackSigns? _signs;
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
        // The attacks of a saved game are announced before the first frame.
        (_names, _signs) = (_map.GetWorldMapView<WorldMapLabelsView>(), _map.GetWorldMapView<AttackSigns>());
        _news.OnAddedNewNews += HandleNewNews;
    }

    protected override void UnsubscribeFromEvents() => _news.OnAddedNewNews -= HandleNewNews;

    protected override void WhenStarted()
    {
        Owner.Add(new Every(SecondsBetweenLooks, UpdateWarnings));
        Arrange();
    }

    private void UpdateWarnings()
    {
        for (var i = _warnings.Count - 1; i >= 0; i--)
            if (_warnings[i].Args.SecondsLeft(_world) is null)
                RemoveWarning(_warnings[i]);
            else
                ShowTime(_warnings[i]);

        // Its cards may wait for room, and then they are counted with all other notices that do.
        MoreButton.Active = _warnings.Count > AlwaysSeen
            && _warnings.Exists(static warning => warning.Card is { Active: true, IsWaiting: false });
    }

    private void HandleNewNews(BreakingNewsData news)
    {
        if (news is WarningBreakingNewsData { IsPlayer: true }
            && !_warnings.Exists(warning => (
                warning.Args.AttackerData.Key,
                warning.Args.DefenderData.Key) == (news.OwnerNewsCountryKey, news.TargetNewsCountryKey))
            && _countries.GetCountryGameData(news.OwnerNewsCountryKey) is { } attacker
            && _countries.GetCountryGameData(news.TargetNewsCountryKey) is { } defender)
            ShowWarning(new MilitaryWarningArgs(
                attacker, defender, () => Visit(attacker, CountryTab.Overview).Forget(), () => Visit(defender, CountryTab.Army).Forget()));
    }

    private void ShowWarning(MilitaryWarningArgs args)
    {
        var warning = new Warning(args);
        warning.Card.TitleText.Text = args.Sentence(_world);
        warning.Sign =
            _signs?.Add(
                args.AttackerData.Key,
                args.DefenderData.Key,
                args.DefenderData.Key == _world.Me.BaseCountryKey ? null : CountryFacts.Name.Read(_world, args.DefenderData),
                () => $"{args.Sentence(_world)}\n{warning.Card.AboutText.Text}");
        ShowTime(warning);
        warning.Card.OnClick += Open;
        warning.Sign?.Plate.Button.OnClick += Open;
        _warnings.Add(warning);
        _names?.BeginWar(args.AttackerData.Key);
        _names?.BeginWar(args.DefenderData.Key);
        _names?.GetCountryLabel(args.DefenderData.Key)?.IsAttacked = true;
        Owner.Add(warning.Card);
        Arrange();
        _audio.PlaySound(SoundId.NOTIFICATION_SFX);
        _tweens.Shake(warning.Card, 0.04f).InRealTime().Link(warning.Card);
        _untold.Add(warning);
        if (!_isTelling)
            TellOfAll().Forget();

        // A warning that the player has opened himself doesn't open again.
        void Open()
        {
            _untold.Remove(warning);
            _popUps.ShowMilitaryWarningPopUp(args);
        }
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
        UpdateWarnings();
        var threats = _untold.Where(_warnings.Contains).Select(warning => warning.Args).ToList();
        _untold.Clear();
        if (threats is not [.., var newest])
            return;

        _queue.LetSee();
        _popUps.ShowMilitaryWarningPopUp(newest with { Others = threats[..^1] });
    }

    private void ShowTime(Warning warning)
    {
        var seconds = (int)Math.Ceiling(Math.Max(warning.Args.SecondsLeft(_world) ?? 0, 0));
        var isLost = warning.Args.WouldFall(_world);
        if (warning.Card.IsAlarm != isLost)
        {
            warning.Card.IsAlarm = isLost;
            Arrange();
        }

        warning.Card.AboutText.Text =
            $"{warning.Args.When(_world)}\n{WorldSources.Capitalise(_world.Say(isLost ? Terms.ItWouldFall : Terms.ItWouldHold))}";
        warning.Sign?.Show(seconds > 0 ? Figures.Countdown(seconds) : "!", isLost);
    }

    private async Task Visit(IGameCountryData country, CountryTab tab)
    {
        await _screens.CloseAllCountryScreens();
        _screens.ShowCountryTab(country, tab);
    }

    private void RemoveWarning(Warning warning)
    {
        _warnings.Remove(warning);
        _names?.EndWar(warning.Args.AttackerData.Key);
        _names?.EndWar(warning.Args.DefenderData.Key);
        _names?.GetCountryLabel(warning.Args.DefenderData.Key)?.IsAttacked =
            _warnings.Exists(other => other.Args.DefenderData.Key == warning.Args.DefenderData.Key);
        warning.Sign?.Destroy();
        warning.Card.Leave(Arrange);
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
        MoreButton.Caption = _isOpen
            ? _world.Say(Terms.FewerWarnings)
            : _world.Say(Terms.MoreAnnounced, Figures.Whole(_warnings.Count - AlwaysSeen));
    }

    private sealed class Warning(MilitaryWarningArgs args)
    {
        public MilitaryWarningArgs Args => args;

        public NoticeCard Card { get; } = new()
        {
            IsAlarm = true,
            IsSilent = true,
            IconImage = { Picture = Swords },
            AboutText = { Lines = 2 },
        };

        /// <summary>The same on the map.</summary>
        public AttackSign? Sign { get; set; }
    }
}
