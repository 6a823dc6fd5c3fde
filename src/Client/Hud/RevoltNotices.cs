using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Foundation.Values;
using Game.Influence;

namespace Client.Hud;

/// <summary>Tells beside the map, once for each country, that enough of its people follow the player for a revolt. A click leads to where he can start it.</summary>
public sealed class RevoltNotices : BaseManagerWithEvents
{
    /// <summary>Seconds for which a card is seen.</summary>
    private const double Lifetime = 40;

    private readonly HashSet<string> _told = [];
    private IWorldRevoltManager _revolts = null!;
    private IGameplayScreensManager _screens = null!;
    private WorldSources _world = null!;

    public void Construct(IWorldRevoltManager revolts, IGameplayScreensManager screens, WorldSources world) =>
        (_revolts, _screens, _world) = (revolts, screens, world);

    protected override void SubscribeToEvents() => _revolts.OnRevoltPossible += Tell;

    protected override void UnsubscribeFromEvents() => _revolts.OnRevoltPossible -= Tell;

    private void Tell(CountryRevoltData revolt)
    {
        if (revolt.RevoltOwnerKey != _world.Me.Key || _world.Countries.GetCountryGameData(revolt.CountryKey) is not { } country || !_told.Add(country.Key))
            return;

        var card = new NoticeCard { IconImage = { Picture = new Picture("icons/uprising"), Tint = Theme.Gold }, AboutText = { Lines = 0 } };
        card.TitleText.Text = WorldSources.Capitalise(_world.Say(Terms.RevoltPossible, CountryFacts.NameInText.Read(_world, country)));
        card.AboutText.Text = _world.Say(Terms.RevoltPossibleText);
        card.Visit(
            Owner,
            Lifetime,
            () => _screens.ShowCountryInfluenceScreen(country, SphereOfInfluenceType.Religion),
            () => !CountryFacts.IsRevoltReady.Read(_world, country)).Forget();
    }
}
