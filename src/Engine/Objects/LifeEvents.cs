/*
 * Ties subscriptions to a component's creation and destruction, and keeps a flag so that repeated
 * calls of either Ensure method neither subscribe nor unsubscribe twice.
 */
namespace Engine.Objects;

/// <summary>A component that hears the events of services exactly as long as it lives.</summary>
public abstract class BaseManagerWithEvents : Component
{
    public bool IsSubscribedToEvents { get; private set; }

    public void EnsureSubscribed()
    {
        if (IsSubscribedToEvents)
            return;

        // Set before the call, so that a handler leading back here can't subscribe a second time.
        IsSubscribedToEvents = true;
        SubscribeToEvents();
    }

    public void EnsureUnsubscribed()
    {
        if (!IsSubscribedToEvents)
            return;

        IsSubscribedToEvents = false;
        UnsubscribeFromEvents();
    }

    protected virtual void SubscribeToEvents()
    {
    }

    protected virtual void UnsubscribeFromEvents()
    {
    }

    protected override void WhenCreated() => EnsureSubscribed();

    protected override void WhenDestroyed() => EnsureUnsubscribed();
}
