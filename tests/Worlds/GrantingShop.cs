using Game.Rewards.Offers;

namespace Worlds;

/// <summary>Has everything, and gives it away.</summary>
public sealed class GrantingShop : IEntitlements
{
    private readonly HashSet<string> _held = [];

    public event Action<string>? OnGranted;
    public event Action<string>? OnEnded;

    public IReadOnlyCollection<string> Held => _held;

    public bool CanHave(string key) => true;

    public void Ask(string key)
    {
        _held.Add(key);
        OnGranted?.Invoke(key);
    }

    public void End(string key)
    {
        _held.Remove(key);
        OnEnded?.Invoke(key);
    }
}
