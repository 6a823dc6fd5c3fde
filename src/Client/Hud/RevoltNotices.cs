using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Motion;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Foundation.Values;
using Game.Influence;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>Tells beside the map, once for each country, that its people would rise for the player. A click leads to where he can say the word.</summary>
public sealed class RevoltNotices : BaseManagerWithEvents
{
    /// <summary>Game time for which a card is seen.</summary>
    private const double NoticeLifetime = 40;

    private readonly HashSet<string> _told = [];
    private IWorldRevoltManager _revolts = null!;
    private IGameplayScreensManager _screens = null!;
    private WorldSources _world = null!;
    private Tweens _tweens = null!;

    public void Construct(IWorldRevoltManager revolts, IGameplayScreensManager screens, WorldSources world, Tweens tweens) =>
        (_revolts, _screens, _world, _tweens) = (revolts, screens, world, tweens);

    protected override void SubscribeToEvents() => _revolts.OnRevoltPossible += Tell;

    protected override void UnsubscribeFromEvents() => _revolts.OnRevoltPossible -= Tell;

    private void Tell(CountryRevoltData revolt)
    {
        if (revolt.RevoltOwnerKey == _world.Me.Key && _world.Countries.GetCountryGameData(revolt.CountryKey) is { } country && _told.Add(country.Key))
            Show(country).Forget();
    }

    private async Task Show(IGameCountryData country)
    {
        var card = new NoticeCard
        {
            IconImage = { Picture = new Picture("icons/uprising"), Tint = Theme.Gold },
            TitleText = { Text = WorldSources.Capitalise(_world.Say(Terms.RevoltPossible, CountryFacts.NameInText.Read(_world, country))) },
            AboutText = { Term = Terms.RevoltPossibleText, Lines = 0 },
        };
        var isRead = false;
        card.OnClick += () =>
        {
            isRead = true;
            _screens.ShowCountryInfluenceScreen(country, SphereOfInfluenceType.Religion);
        };
        Owner.Add(card);
        await Frames.Until(() => isRead || card.SecondsSeen >= NoticeLifetime || !CountryFacts.IsRevoltReady.Read(_world, country), Owner.WhileAlive);
        card.Leave(_tweens, static () => { });
    }
}
