namespace Game.Rewards.Offers;

/// <summary>
/// The one source of all that other games sell: plans, packs, and more of what the shop gives. <see cref="Configuration.Keys.OfferKeys"/>
/// names it.
/// </summary>
public interface IEntitlements
{
    /// <summary>The player has just got something.</summary>
    event Action<string>? OnGranted;

    /// <summary>A plan has ended.</summary>
    event Action<string>? OnEnded;

    /// <summary>The plans and packs that the player has.</summary>
    IReadOnlyCollection<string> Held { get; }

    /// <summary>Whether there is a way to get it. What can't be had isn't shown.</summary>
    bool CanHave(string key);

    /// <summary>Asks for it. <see cref="OnGranted"/> tells if it is given.</summary>
    void Ask(string key);
}

/// <inheritdoc cref="IEntitlements"/>
/// <remarks>This game sells nothing, so there is nothing to be had.</remarks>
public sealed class NoEntitlements : IEntitlements
{
    public event Action<string>? OnGranted { add { } remove { } }

    public event Action<string>? OnEnded { add { } remove { } }

    public IReadOnlyCollection<string> Held => [];

    public bool CanHave(string key) => false;

    public void Ask(string key) { }
}
