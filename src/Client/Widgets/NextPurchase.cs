namespace Client.Widgets;

/// <summary>
/// Of several purchases only one is gold: of those that can be had now, the one that brings the most for its price, or else the first. So
/// the player sees at once where to begin.
/// </summary>
public sealed class NextPurchase
{
    private readonly List<(PurchaseButton Button, Func<double>? Gain)> _offers = [];

    /// <summary>Adds one that stands after the others.</summary>
    /// <param name="gain">What it would bring now, measured alike for all. Call <see cref="Choose"/> when that changes.</param>
    public PurchaseButton Among(PurchaseButton button, Func<double>? gain = null)
    {
        button.IsSecond = true;
        button.OnOfferShown += Choose;
        _offers.Add((button, gain));
        return button;
    }

    public void Choose()
    {
        var (next, most) = ((PurchaseButton?)null, 0.0);
        foreach (var (button, gain) in _offers)
        {
            var more = gain?.Invoke();
            if (!button.Interactable || !button.ActiveInHierarchy || more <= 0)
                continue;

            // In a lesson all is free, and the most expensive one saves the player the most.
            var worth = button.IsFree ? button.Offer.Price : more / button.Offer.Price ?? 0;
            if (next is null || worth > most)
                (next, most) = (button, worth);
        }

        foreach (var (button, _) in _offers)
            button.IsSecond = button != next;
    }
}
