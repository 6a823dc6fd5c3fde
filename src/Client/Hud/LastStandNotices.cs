using Client.Map.Input;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Foundation.Values;
using Game.Diplomacy;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>
/// Tells that the last free countries stand together, and who leads them: on a card as long as he does, and in large words over the map when they find him, and
/// when he has been won. A click leads to him.
/// </summary>
public sealed class LastStandNotices : BaseManagerWithEvents
{
    private LastStand _stand = null!;
    private CountryGuide _guide = null!;
    private IGameplayScreensManager _screens = null!;
    private IUIElementsProvider _view = null!;
    private WorldSources _world = null!;

    public void Construct(LastStand stand, CountryGuide guide, IGameplayScreensManager screens, IUIElementsProvider view, WorldSources world) =>
        (_stand, _guide, _screens, _view, _world) = (stand, guide, screens, view, world);

    protected override void SubscribeToEvents()
    {
        _stand.OnChanged += Tell;
        _stand.OnWon += Celebrate;
    }

    protected override void UnsubscribeFromEvents()
    {
        _stand.OnChanged -= Tell;
        _stand.OnWon -= Celebrate;
    }

    /// <summary>Whoever comes back to his game finds the card again.</summary>
    protected override void WhenStarted()
    {
        if (Leader is { } leader)
            Show(leader);
    }

    private IGameCountryData? Leader => _stand.LeaderKey is { } key ? _world.Countries.GetCountryGameData(key) : null;

    private void Tell()
    {
        if (Leader is not { } leader)
            return;

        Show(leader);
        Announce(leader, Terms.LeadsTheLast).Forget();
    }

    private void Celebrate()
    {
        if (Leader is { } leader)
            Announce(leader, Terms.LastOnesFollow).Forget();
    }

    private void Show(IGameCountryData leader)
    {
        var card = new NoticeCard
        {
            Portrait = RulerFacts.PortraitOf(_world, leader),
            Weight = NoticeWeight.Heavy,
            TitleText = { Text = _world.Say(Terms.LastStand) },
            AboutText = { Text = _world.Say(Terms.LastStandAbout, CountryFacts.NameInText.Read(_world, leader)), Lines = 0 },
            Gist = new Label { Style = Text.Strong, Text = _world.Say(Terms.WinLeaderOfLast, CountryFacts.NameInText.Read(_world, leader)) },
        };
        (card.NextButton.Caption, card.NextButton.Active) = (_world.Say(Terms.MissionGoTo, CountryFacts.NameInText.Read(_world, leader)), true);
        card.NextButton.OnClick += card.Click;
        card.OnClick += () => _guide.LeadTo(leader).Forget();
        Owner.Add(card);
        card.Stay(double.PositiveInfinity, () => _stand.LeaderKey != leader.Key || CountryFacts.IsMine.Read(_world, leader) || CountryFacts.IsAlly.Read(_world, leader)).Forget();
    }

    private async Task Announce(IGameCountryData leader, string term)
    {
        await _view.WaitUntilMapSeen(Owner.WhileAlive);
        if (_screens.GetUIScreen<GameplayScreen>()?.Greeting is { IsShown: false } greeting)
            await greeting.Show(leader, _world.Say(term));
    }
}
