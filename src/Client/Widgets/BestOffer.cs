using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;

namespace Client.Widgets;

/// <summary>
/// Lets gold point somewhere in a list of offers: only the best one that can be had now is filled, the others are dark with gold words. Add it
/// to what holds the list, and a <see cref="Worth"/> to each button.
/// </summary>
public sealed class BestOffer : Component
{
    private const double SecondsBetween = 0.2;

    private readonly List<Worth> _offers = [];
    private Clock _clock = null!;
    private double _next;

    public void Construct(Clock clock) => _clock = clock;

    internal void Add(Worth offer)
    {
        _offers.Add(offer);
        _next = 0;
    }

    internal void Remove(Worth offer) => _offers.Remove(offer);

    protected override void EachFrame()
    {
        if (_clock.RealTime < _next)
            return;

        _next = _clock.RealTime + SecondsBetween;
        Worth? best = null;
        var most = 0.0;
        foreach (var offer in _offers)
        {
            if (offer.Look() is { } worth && worth > most)
                (best, most) = (offer, worth);
        }

        foreach (var offer in _offers)
            offer.IsBest = offer == best;
    }
}

/// <summary>How good the offer of its button is, compared with the others below the same <see cref="BestOffer"/>.</summary>
/// <param name="read">The more, the better. None for what is no step forward at all.</param>
public sealed class Worth(Func<double?> read) : Component
{
    private BestOffer? _list;

    private Button Button => (Button)Owner;

    internal bool IsBest
    {
        set
        {
            if (Button is PurchaseButton purchase)
                purchase.IsSecond = !value;
            else
                Button.Look = (value ? ButtonLook.Primary : ButtonLook.Second).SizedAs(Button.Look);
        }
    }

    /// <returns>Nothing as long as it can't be had.</returns>
    internal double? Look() => Button.IsInteractable ? read() : null;

    protected override void WhenCreated() => IsBest = false;

    protected override void WhenEnabled() => (_list = Owner.GetInParents<BestOffer>())?.Add(this);

    protected override void WhenDisabled() => _list?.Remove(this);
}
