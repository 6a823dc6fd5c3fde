namespace Engine.Objects;

/// <summary>A component that listens to the events of services as long as it exists.</summary>
public abstract class BaseManagerWithEvents : Component
{
    public bool IsSubscribedToEvents { get; private set; }

    public void EnsureSubscribed()
    {
        if (IsSubscribedToEvents)
            return;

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
