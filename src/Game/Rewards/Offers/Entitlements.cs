namespace Game.Rewards.Offers;

/// <summary>
/// The source of everything that other games sell: plans, packs, and larger gifts. <see cref="Configuration.Keys.OfferKeys"/> names it.
/// </summary>
public interface IEntitlements
{
    /// <summary>The player has just got something.</summary>
    event Action<string>? OnGranted;

    /// <summary>A plan has ended.</summary>
    event Action<string>? OnEnded;

    /// <summary>The plans and packs that the player has.</summary>
    IReadOnlyCollection<string> Held { get; }

    /// <summary>Whether it can be had at all. Otherwise it isn't shown.</summary>
    bool CanHave(string key);

    /// <summary>Asks for it. <see cref="OnGranted"/> tells if it is given.</summary>
    void Ask(string key);
}

/// <inheritdoc cref="IEntitlements"/>
/// <remarks>This game sells nothing, so nothing is ever granted.</remarks>
public sealed class NoEntitlements : IEntitlements
{
    public event Action<string>? OnGranted { add { } remove { } }

    public event Action<string>? OnEnded { add { } remove { } }

    public IReadOnlyCollection<string> Held => [];

    public bool CanHave(string key) => false;

    public void Ask(string key) { }
}
