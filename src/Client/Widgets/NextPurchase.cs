namespace Client.Widgets;

/// <summary>Of several purchases only one is gold: the first that can be had now. So the player sees at once where to begin.</summary>
public sealed class NextPurchase
{
    private readonly List<(PurchaseButton Button, Func<bool>? IsWorthIt)> _offers = [];

    /// <summary>Adds one that stands after the others.</summary>
    /// <param name="isWorthIt">Whether it would bring anything now. Call <see cref="Choose"/> when that changes.</param>
    public PurchaseButton Among(PurchaseButton button, Func<bool>? isWorthIt = null)
    {
        button.IsSecond = true;
        button.OnOfferShown += Choose;
        _offers.Add((button, isWorthIt));
        return button;
    }

    public void Choose()
    {
        PurchaseButton? next = null;
        foreach (var (button, isWorthIt) in _offers)
        {
            if (!button.Interactable || !button.ActiveInHierarchy || isWorthIt?.Invoke() == false)
                continue;

            // In a lesson all is free, and the most expensive one gives the player the most.
            if (next is null || (button.IsFree && button.Offer.Price > next.Offer.Price))
                next = button;
        }

        foreach (var (button, _) in _offers)
            button.IsSecond = button != next;
    }
}
