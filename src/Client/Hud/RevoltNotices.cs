using Client.Screens.Influence;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Influence;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// Tells beside the map, once for each country, that its people would rise for the player, or that its ruler has won some of them back. A click leads
/// to where he can say the word. Whoever would rather wait finds them there all the time, in fewer words.
/// </summary>
public sealed class RevoltNotices : BaseManagerWithEvents
{
    /// <summary>Seconds for which a card is seen in all its words.</summary>
    private const double NoticeLifetime = 40;

    /// <summary>The same for what changes little: nobody wants to hear at length of each sermon in the world.</summary>
    private const double PassingLifetime = 12;

    private const double SecondsBetweenLooks = 0.25;

    private readonly HashSet<string> _told = [];

    /// <summary>Those that the card tells of. The first is the one that a click leads to.</summary>
    private readonly List<IGameCountryData> _ready = [];
    private bool _isNews;
    private IWorldRevoltManager _revolts = null!;
    private Sermons _sermons = null!;
    private IGameplayScreensManager _screens = null!;
    private NotificationManager _notifications = null!;
    private WorldSources _world = null!;

    public void Construct(IWorldRevoltManager revolts, Sermons sermons, IGameplayScreensManager screens, NotificationManager notifications, WorldSources world) =>
        (_revolts, _sermons, _screens, _notifications, _world) = (revolts, sermons, screens, notifications, world);

    protected override void SubscribeToEvents()
    {
        _revolts.OnRevoltPossible += Tell;
        _sermons.OnPreached += TellOfSermon;
    }

    protected override void UnsubscribeFromEvents()
    {
        _revolts.OnRevoltPossible -= Tell;
        _sermons.OnPreached -= TellOfSermon;
    }

    private void TellOfSermon(PlayerCountryData preached, int lost)
    {
        if (_world.Countries.GetCountryGameData(preached.Key) is not { } country)
            return;

        // Once enough of them are back, it is news again.
        _told.Remove(country.Key);
        var card = new NoticeCard { IconImage = { Picture = new Picture("icons/conversation"), Tint = Theme.Bad }, AboutText = { Lines = 0 } };
        card.TitleText.Text = WorldSources.Capitalise(_world.Say(Terms.RulerPreaches, CountryFacts.NameInText.Read(_world, country)));
        card.AboutText.Text = _world.Say(Terms.RulerPreachesText, Figures.People(lost));

        // Whoever weighs a revolt sees its chance fall, and no card beside the map.
        if (_screens.IsScreenOpened<CountryInfluenceScreen>())
            _notifications.ShowNotification($"{card.TitleText.Text}. {card.AboutText.Text}", isHiddenAfterwards: true);

        var isStillReady = CountryFacts.IsRevoltReady.Read(_world, country);
        card.Weight = isStillReady ? NoticeWeight.Light : NoticeWeight.Usual;
        card.Visit(Owner, isStillReady ? PassingLifetime : NoticeLifetime, () => _screens.ShowCountryInfluenceScreen(country, SphereOfInfluenceType.Religion), () => CountryFacts.IsMine.Read(_world, country)).Forget();
    }

    private void Tell(CountryRevoltData revolt)
    {
        if (revolt.RevoltOwnerKey != _world.Me.Key || _world.Countries.GetCountryGameData(revolt.CountryKey) is not { } country || _ready.Contains(country))
            return;

        _isNews |= _told.Add(country.Key);
        _ready.Add(country);
        if (_ready.Count == 1)
            Show().Forget();
    }

    /// <summary>Several countries share one card, and a click leads from one to the next.</summary>
    private async Task Show()
    {
        var card = new NoticeCard { IconImage = { Picture = new Picture("icons/uprising"), Tint = Theme.Gold }, AboutText = { Lines = 0 } };
        var (shown, end) = (0, 0.0);
        card.OnClick += () =>
        {
            if (_ready is not [var country, ..])
                return;

            _ready.RemoveAt(0);
            _ready.Add(country);
            end = 0;
            _screens.ShowCountryInfluenceScreen(country, SphereOfInfluenceType.Religion);
        };
        card.Add(new Every(SecondsBetweenLooks, Look));
        Look();
        Owner.Add(card);
        await Frames.Until(() => _ready.Count == 0, Owner.WhileAlive);
        card.Leave();

        void Look()
        {
            _ready.RemoveAll(country => !CountryFacts.IsRevoltReady.Read(_world, country) || CountryFacts.IsMine.Read(_world, country));
            if (_ready.Count != shown)
                Describe(card);

            shown = _ready.Count;
            if (_isNews)
                (_isNews, end, card.AboutText.Active, card.Weight) = (false, card.SecondsSeen + NoticeLifetime, true, NoticeWeight.Usual);
            else if (card.SecondsSeen >= end)
            {
                // One line, to which the player comes back again and again.
                (card.AboutText.Active, card.Weight) = (false, NoticeWeight.Heavy);
            }
        }
    }

    private void Describe(NoticeCard card)
    {
        if (_ready.Count == 0)
            return;

        var names = _ready.Select(country => CountryFacts.NameInText.Read(_world, country)).ToList();
        card.TitleText.Text = names is [var only]
            ? WorldSources.Capitalise(_world.Say(Terms.RevoltPossible, only))
            : _world.Say(Terms.RevoltsPossible, Figures.Whole(names.Count));
        card.AboutText.Text = names.Count == 1 ? _world.Say(Terms.RevoltPossibleText) : WorldSources.Capitalise(string.Join(", ", names));
    }
}
