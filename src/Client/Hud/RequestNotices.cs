using Client.Screens.World;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Foundation.Time;
using Game.Events.Countries;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// Keeps among the notices beside the map who asks for help, where the player has closed the question before he could read it, or has no money for it yet.
/// </summary>
public sealed class RequestNotices : LetterNotices
{
    /// <summary>For which the card is seen.</summary>
    private const double SecondsToAnswer = 60;

    private const double SecondsBetweenLooks = 0.5;

    private IWorldCountriesEventsManager _events = null!;
    private bool _isTelling;

    public void Construct(IWorldCountriesEventsManager events) => _events = events;

    protected override void SubscribeToEvents() => _events.OnStartedWorldCountryEvent += TellWhoeverIsPoor;

    protected override void UnsubscribeFromEvents() => _events.OnStartedWorldCountryEvent -= TellWhoeverIsPoor;

    protected override void WhenStarted() => Owner.Add(new Every(SecondsBetweenLooks, Look));

    private void Look()
    {
        if (!_isTelling && Screens.GetUIScreen<WorldCountryEventScreen>() is { IsOpen: false, IsUnread: true } && _events.GetCurrentStartedWorldCountryEvent() is { } request)
            Tell(request).Forget();
    }

    private void TellWhoeverIsPoor(WorldCountryEventData request)
    {
        if (!_events.IsWorldCountryEventCanResolve(request))
            Tell(request).Forget();
    }

    private async Task Tell(WorldCountryEventData request)
    {
        var card = Compose(PlayerFacts.Leader.Of(RequestFacts.Owner).Read(World, request), RequestFacts.Title.Read(World, request), RequestFacts.Name.Read(World, request));
        card.OnClick += () => Screens.ShowWorldCountryEventScreen(request);
        LetRead(card);
        Owner.Add(card);
        _isTelling = true;
        await card.Stay(SecondsToAnswer, () => _events.GetCurrentStartedWorldCountryEvent() != request);
        _isTelling = false;

        // Nobody else asks as long as this one waits.
        if (_events.GetCurrentStartedWorldCountryEvent() == request && !Screens.IsScreenOpened<WorldCountryEventScreen>())
            _events.CompleteWorldCountryEvent(isResolve: false);
    }
}
