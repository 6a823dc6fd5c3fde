using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Game.Diplomacy;

namespace Client.Screens.World;

/// <summary>
/// Leads to those who could be the next allies, as soon as the player's explorers could win one of them. From then on it has its place, also while nobody is
/// ready for it. Whom he courts is up to him. As long as there is something to explore, nobody asks him to begin what takes several journeys.
/// </summary>
public sealed class WinAlliesButton : Row
{
    private const News Changes = News.Explorers | News.Explored | News.Owners | News.Relations;

    private IGameplayScreensManager _screens = null!;
    private WorldSources _world = null!;
    private WorldNews _news = null!;
    private long _seen = -1;

    /// <summary>What its words are about. They may change also while it has to stay.</summary>
    private long _told = -1;

    public WinAlliesButton()
    {
        Add(Button);
        Add(new Every(0.25, Look));
        Button.OnClick += () => _screens.ShowNextAlliesScreen();
    }

    public Button Button { get; } = new() { Term = Terms.WinAlly, Look = ButtonLook.Second, Grow = 1, Active = false };

    /// <summary>Whether it may come or go. Not while it would push aside what the player is about to click.</summary>
    public bool CanMove { get; set; } = true;

    private void Construct(IGameplayScreensManager screens, WorldSources world, WorldNews news) => (_screens, _world, _news) = (screens, world, news);

    /// <summary>For whoever shows something else in the same moment. By itself it looks a few times a second.</summary>
    public void Look()
    {
        var news = _news.CountOf(Changes);
        if (news == _seen || (news == _told && !CanMove))
            return;

        _told = news;
        var (ways, peace) = (_world.Get<Peacemaker>().FindNextAllies(), _world.Get<Peacemaker>());
        var ready = ways.Count(way => way.IsEnough);
        if (CanMove)
        {
            _seen = news;
            Button.Active = ready > 0 || (ways.Count > 0 && (
                Button.Active || PlayerFacts.AlliedCountries.Read(_world, _world.Me) > 0 || (peace.CountReady > 0 && PlayerFacts.KnowsAll.Read(_world, _world.Me))));
        }

        // It always has a second line: with one that comes and goes, all notices below would move.
        Button.Note = ready > 0 ? _world.Say(Terms.WinAllyOf, Figures.Whole(ready)) : _world.Say(Terms.NobodyIsReady);
    }
}
