using Client.Views.Facts;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Game.Economy.Shops;

namespace Client.Widgets;

/// <summary>
/// Sends fleets or researchers out with one click instead of one for each: "Send 3 fleets · +496$". While there is nothing to do, it takes
/// no room.
/// </summary>
/// <typeparam name="T">A journey, or whatever else is done.</typeparam>
public abstract partial class SendAllButton<T> : Row, IPurchase
{
    [Service] private WorldNews _news;
    private IReadOnlyList<T> _journeys = [];
    private long _seen = -1;

    protected SendAllButton()
    {
        Add(Button);
        Add(new Every(0.25, Look));
    }

    /// <summary>The least number of journeys for this button: 2 where each has a button of its own.</summary>
    public int Fewest { get; init; } = 1;

    /// <summary>Active as long as there is something to send.</summary>
    public PurchaseButton Button { get; } = new() { Grow = 1, Active = false };

    [Service] protected WorldSources World { get; private set; }

    /// <summary>The news after which the journeys have to be chosen anew.</summary>
    protected abstract News OldAfter { get; }

    Offer IPurchase.Look(int count) => Offer.Free;

    void IPurchase.Buy(int count)
    {
        foreach (var journey in _journeys)
            Start(journey);

        Choose();
    }

    string IPurchase.Explain(int count) => Explain(_journeys);

    /// <summary>The best ones that can begin together, one for each free fleet or researcher.</summary>
    protected abstract IReadOnlyList<T> FindJourneys();

    protected abstract void Start(T journey);

    /// <summary>What is sent, and what it brings.</summary>
    protected abstract string Write(IReadOnlyList<T> journeys);

    /// <summary>The tooltip.</summary>
    protected abstract string Explain(IReadOnlyList<T> journeys);

    /// <summary>Updates the button at once. By itself it does so a few times a second.</summary>
    public void Look()
    {
        if (_news.CountOf(OldAfter) != _seen)
            Choose();
    }

    private void Choose()
    {
        _seen = _news.CountOf(OldAfter);
        var before = _journeys;
        _journeys = FindJourneys();
        Button.Active = _journeys.Count >= Fewest;
        Button.Purchase = this;
        var verb = Button.Active ? Write(_journeys) : null;
        if (Button.Verb == verb)
            return;

        Button.Verb = verb;

        // It may have changed under the pointer, so it can't be clicked for a moment. Changed gains don't matter: they change all the time.
        if (_journeys.Count != before.Count || (_journeys is [var only] && !Equals(only, before[0])))
            Button.LetRead();
    }
}
