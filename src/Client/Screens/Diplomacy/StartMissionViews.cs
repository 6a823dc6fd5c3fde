/*
 * Lets the player choose how many explorers go abroad, for business or for theft, and sends them.
 * Init reads how many are free, and every change of the number, by slider or button, passes
 * through Choose, which keeps it in range and renews the widgets, the plan and the promise. Start
 * gives the country and the number to StartMission, which each subclass hands to its own service.
 * Compose has to run before Init, because Choose needs the _promise made there.
 */
using System.Globalization;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Game.Diplomacy;
using Game.Exploration;

namespace Client.Screens.Diplomacy;

/// <summary>Asks how many researchers to send to a country. The expected results follow the choice.</summary>
public abstract partial class BaseForeignMissionView : BasePopUp, IInputCanClosedUI
{
    private const int EXPLORER_MIN_COUNT = 1;

    private readonly FactsView<MissionPlan> _plan = new();
    private readonly PopUpCard _card = new();

    /// <summary>For a single explorer there is nothing to choose.</summary>
    private readonly Row _amount = new() { Gap = Theme.Gap };

    [Service] private ITimedMissionService _missions;
    [Service] private WorldSources _world;
    private MissionPromise _promise = null!;
    private string _targetCountryKey = "";
    private int _explorersMaxCount;
    private int _currentExplorersCount;

    public Label ExplorersCountText { get; } = new() { Style = Text.Heading, Width = 64, Align = TextAlign.Middle };
    public Slider ExplorersSlider { get; } = new() { WholeNumbers = true, Colour = Theme.Pale, Grow = 1 };
    public Button RemoveExplorer { get; } = new() { Icon = Icons.Minus };
    public Button AddExplorer { get; } = new() { Icon = Icons.Plus };
    public Button MaxExplorer { get; } = new() { Term = Terms.AllExplorers };
    public Button CloseButton { get; } = new() { Term = Terms.Cancel, Look = ButtonLook.Answer };
    public Button StartButton { get; } = new() { Look = ButtonLook.BestAnswer };

    /// <summary>
    /// Read while composing for the sign and the promise, and again for each plan, so it has to
    /// stay the same for the life of the view.
    /// </summary>
    protected abstract bool IsTheft { get; }

    public void Init(string targetCountryKey)
    {
        _targetCountryKey = targetCountryKey;
        _card.Picture = LeaderHead.LandOf(_world, targetCountryKey);
        // A free count below zero is taken as 0, so that the range of the slider can't turn
        // negative.
        _explorersMaxCount = Math.Max(_missions.GetFreeExplorersCount(), 0);
        // With one explorer or none, the whole row of controls and the question are hidden, and
        // the button speaks of a single explorer.
        _amount.Active = _explorersMaxCount > EXPLORER_MIN_COUNT;
        _card.SentenceText.Active = _amount.Active;
        StartButton.Term = _amount.Active ? Terms.Send : Terms.SendExplorer;
        // With nobody free the slider runs from 0 to 0; a fixed minimum of 1 would lie above its
        // maximum.
        ExplorersSlider.MinValue = Math.Min(EXPLORER_MIN_COUNT, _explorersMaxCount);
        ExplorersSlider.MaxValue = _explorersMaxCount;

        // Whoever goes abroad nearly always sends everybody.
        Choose(_explorersMaxCount);
    }

    /// <summary>
    /// Gets at least 1 explorer from the button, since Choose locks it at 0.
    /// </summary>
    protected abstract void StartMission(string targetCountryKey, int explorersCount);

    protected override Widget Compose()
    {
        _promise = new MissionPromise(IsTheft, namesTime: true);
        _card.SentenceText.Term = Terms.HowMany;
        LeaderHead.Compose(_card, new Image { Picture = IsTheft ? MissionSigns.Theft : MissionSigns.Business, Tint = Theme.Gold });
        _plan.Show(MissionPlanFacts.Title, _card.TitleText);
        _card.Add(_plan);
        _card.More.Margin = new Edges(0, 18, 0, 0);
        _card.More.Gap = Theme.BigGap;
        foreach (var part in (Widget[])[RemoveExplorer, ExplorersSlider, AddExplorer, ExplorersCountText, MaxExplorer])
            _amount.Add(part);

        _card.More.Add(_amount);
        _card.More.Add(_promise);
        _card.Answers = [CloseButton, StartButton];
        return _card;
    }

    protected override void WhenCreated()
    {
        // Rounded before the cast, which would cut 2.9999 down to 2.
        ExplorersSlider.OnValueChanged += count => Choose((int)Math.Round(count));
        // Neither this nor the next button checks the limits; Choose does it for them.
        RemoveExplorer.OnClick += () => Choose(_currentExplorersCount - 1);
        AddExplorer.OnClick += () => Choose(_currentExplorersCount + 1);
        MaxExplorer.OnClick += () => Choose(_explorersMaxCount);
        CloseButton.OnClick += Hide;
        StartButton.OnClick += Start;
    }

    private void Choose(int count)
    {
        // The upper limit is applied last, so it wins where nobody is free: 0 is raised to 1 and
        // then lowered to 0. With 3 free, 5 becomes 3 and 0 becomes 1. Math.Clamp would throw for
        // a minimum of 1 above a maximum of 0.
        _currentExplorersCount = Math.Min(Math.Max(count, EXPLORER_MIN_COUNT), _explorersMaxCount);
        // Set without the event, which would call Choose again from within itself.
        ExplorersSlider.SetSilently(_currentExplorersCount);
        ExplorersCountText.Text = _currentExplorersCount.ToString(CultureInfo.InvariantCulture);
        RemoveExplorer.Interactable = _currentExplorersCount > EXPLORER_MIN_COUNT;
        AddExplorer.Interactable = MaxExplorer.Interactable = _currentExplorersCount < _explorersMaxCount;
        StartButton.Interactable = _currentExplorersCount > 0;

        // The title and the promise get the same plan, so both speak of the number just chosen.
        var plan = new MissionPlan(_targetCountryKey, IsTheft, _currentExplorersCount);
        _plan.Init(plan);
        _promise.Show(plan);
    }

    private void Start()
    {
        StartMission(_targetCountryKey, _currentExplorersCount);
        Hide();
    }
}

/// <inheritdoc/>
public sealed partial class StartBusinessMissionView : BaseForeignMissionView
{
    [Service] private IBusinessMissionService _business;

    protected override bool IsTheft => false;

    protected override void StartMission(string targetCountryKey, int explorersCount) =>
        _business.StartBusinessMission(targetCountryKey, explorersCount);
}

/// <inheritdoc/>
public sealed partial class StartStealMissionView : BaseForeignMissionView
{
    [Service] private IStealMissionService _theft;

    /// <summary>
    /// Has to agree with the service used below: the sign, title and promise follow this value, but
    /// the mission that starts follows StartMission.
    /// </summary>
    protected override bool IsTheft => true;

    protected override void StartMission(string targetCountryKey, int explorersCount) =>
        _theft.StartStealMission(targetCountryKey, explorersCount);
}
