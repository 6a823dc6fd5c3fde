using Client.Screens.Country;
using Client.Screens.Dashboards;
using Client.Screens.Diplomacy;
using Client.Screens.Managers;
using Client.Screens.Science;
using Client.Screens.Trade;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Storage;
using Foundation.Time;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Progress.Tutorial;
using Game.Rewards.Tickets;
using Game.World.Countries;

namespace Client.Lessons;

/// <summary>
/// What no lesson has taught the player and he hasn't found out by himself, told beside the map as soon as it would help him: one thing at a time, and each
/// only once. A click leads there.
/// </summary>
public sealed class Hints : BaseManagerWithEvents
{
    /// <summary>Real seconds, in which he tries out what he has just learned.</summary>
    private const double SecondsToHimself = 100;

    /// <summary>Each factory that he builds makes soldiers dearer, so he soon hears why.</summary>
    private const double SecondsToFirst = 15;

    /// <summary>By then he has seen it. Before, it would only sound like a reason not to build any.</summary>
    private const int FactoriesToWonder = 3;

    /// <summary>For which he can read a hint.</summary>
    private const double Lifetime = 60;

    private const double SecondsBetweenLooks = 3;

    private static readonly Hint Decrees = new(
        "knows_decrees", new("icons/diploma"), Terms.HintDecrees, Terms.HintDecreesAbout, null,
        static world => world.Get<ITicketsService>().HasTickets(1) && world.Explorers.GetActiveMissions().Count > 0);

    private static readonly Hint Trade = new(
        "knows_trade", new("icons/cargo-ship"), Terms.HintTrade, Terms.HintTradeAbout, typeof(CountryTransportationScreen),
        static world => !world.Get<ITutorialService>().IsNeedToShowTutorial(TutorialType.Trade) && PlayerFacts.IdleFleets.Read(world, world.Me) is not null,
        static (screens, home) => screens.ShowCountryTab(home, CountryTab.Trade));

    /// <summary>What can't wait comes first.</summary>
    private static readonly Hint[] All =
    [
        new("knows_wages", new("icons/battle-tank"), Terms.HintSoldiers, Terms.HintSoldiersAbout, null, AreSoldiersDearer, static (screens, home) => screens.ShowCountryTab(home, CountryTab.Army)),
        Trade,
        new(
            "knows_science", new("icons/microscope"), Terms.HintScience, Terms.HintScienceAbout, typeof(CountryScienceScreen),
            static world => PlayerFacts.OpenSkills.Read(world, world.Me) is not null,
            static (screens, home) => screens.ShowCountryTab(home, CountryTab.Science)),
        new(
            "knows_managers", new("icons/desk"), Terms.HintManagers, Terms.HintManagersAbout, typeof(CountryManagersScreen),
            static world => world.Managers.ManagersWorldSaveDatas.Keys.Any(world.Managers.HasAvailableManager),
            static (screens, home) => screens.ShowCountryManagersScreen(home.Key)),
        new(
            "knows_allies", CountrySigns.Friendship, Terms.HintAllies, Terms.HintAlliesAbout, typeof(NextAlliesScreen),
            static world => world.Get<Peacemaker>().FindNextAllies().Any(static way => way.IsEnough),
            static (screens, _) => screens.ShowNextAlliesScreen()),
        new(
            "knows_countries", CountrySigns.Land, Terms.HintCountries, Terms.HintCountriesAbout, typeof(CountryDashboardPanel),
            static world => PlayerFacts.Countries.Read(world, world.Me) > 2,
            static (screens, _) => screens.ShowCountryDashboardPanel()),
        Decrees,
    ];

    private IGameplayScreensManager _screens = null!;
    private Foreground _foreground = null!;
    private ITutorialService _tutorial = null!;
    private ITicketsService _tickets = null!;
    private IPreferences _preferences = null!;
    private WorldSources _world = null!;
    private Clock _clock = null!;
    private double _freeFrom;
    private bool _isTelling;
    private long _lessonsEnded = -1;

    /// <summary>Under which the game remembers on this computer who knows what.</summary>
    public static IEnumerable<string> Keys => All.Select(static hint => hint.Key);

    public void Construct(
        IGameplayScreensManager screens,
        Foreground foreground,
        ITutorialService tutorial,
        ITicketsService tickets,
        IPreferences preferences,
        WorldSources world,
        Clock clock) =>
        (_screens, _foreground, _tutorial, _tickets, _preferences, _world, _clock) = (screens, foreground, tutorial, tickets, preferences, world, clock);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _freeFrom = _clock.RealTime;
        Owner.Add(new Every(SecondsBetweenLooks, Look) { LetsOthersComeFirst = true });
    }

    protected override void SubscribeToEvents()
    {
        _screens.OnOpenedScreen += NoteScreen;
        _tickets.OnTicketsSpent += NoteDecree;
        _tutorial.OnTutorialCompleted += NoteLesson;
    }

    protected override void UnsubscribeFromEvents()
    {
        _screens.OnOpenedScreen -= NoteScreen;
        _tickets.OnTicketsSpent -= NoteDecree;
        _tutorial.OnTutorialCompleted -= NoteLesson;
    }

    /// <summary>They still cost little, and will be needed soon.</summary>
    private static bool AreSoldiersDearer(WorldSources world) => world.Get<IAIAttackDelayProvider>().StartTruceLeft > 60
        && world.Countries.GetMyCountryGameData() is { } home && CountryFacts.Factories.Read(world, home) >= FactoriesToWonder;

    private void Look()
    {
        if (_tutorial.IsAnyTutorialActive)
            _freeFrom = _clock.RealTime;

        if (_isTelling || _foreground.Top is not null)
            return;

        foreach (var hint in All)
            if (_clock.RealTime >= _freeFrom + (hint == All[0] ? SecondsToFirst : SecondsToHimself) && !IsKnown(hint) && hint.IsUseful(_world))
            {
                Tell(hint).Forget();
                return;
            }
    }

    private async Task Tell(Hint hint)
    {
        _isTelling = true;
        var card = new NoticeCard
        {
            IconImage = { Picture = hint.Icon, Tint = Theme.Gold },
            TitleText = { Term = hint.Title },
            AboutText = { Term = hint.About, Lines = 0 },
            Weight = NoticeWeight.Light,
        };
        if (hint.Lead is not null)
        {
            (card.NextButton.Term, card.NextButton.Active) = (Terms.ShowMe, true);
            card.NextButton.OnClick += card.Click;
        }

        await card.Visit(
            Owner,
            Lifetime,
            () =>
            {
                if (_world.Countries.GetMyCountryGameData() is { } home)
                    hint.Lead?.Invoke(_screens, home);
            },
            () => IsKnown(hint) || _tutorial.IsAnyTutorialActive);
        Note(hint);
        (_isTelling, _freeFrom) = (false, _clock.RealTime);
    }

    private bool IsKnown(Hint hint) => _preferences.Has(hint.Key);

    private void Note(Hint hint) => _preferences.SetInt(hint.Key, 1);

    private void NoteDecree(int count) => Note(Decrees);

    /// <summary>Also for whoever has said no to it. But whoever wants no lessons at all ends them in one frame, and has said nothing about trade.</summary>
    private void NoteLesson(object? sender, TutorialType type)
    {
        if (type == TutorialType.Basic)
            _lessonsEnded = _clock.Frame;
        else if (type == TutorialType.Trade && _clock.Frame != _lessonsEnded)
            Note(Trade);
    }

    /// <summary>Whoever has looked around there by himself needs no hint. In a lesson he was led.</summary>
    private void NoteScreen(object? sender, IScreen screen)
    {
        if (!_tutorial.IsAnyTutorialActive && Array.Find(All, hint => hint.Screen == screen.GetType()) is { } known)
            Note(known);
    }

    /// <param name="Key">Under which the game remembers that the player knows it.</param>
    /// <param name="Screen">Where it is done. None where that tells nothing.</param>
    /// <param name="IsUseful">Whether he could do it now.</param>
    /// <param name="Lead">None where it is beside the map already.</param>
    private sealed record Hint(
        string Key,
        Picture Icon,
        string Title,
        string About,
        Type? Screen,
        Func<WorldSources, bool> IsUseful,
        Action<IGameplayScreensManager, IGameCountryData>? Lead = null);
}
