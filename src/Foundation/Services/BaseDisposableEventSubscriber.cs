namespace Foundation.Services;

/// <summary>A service that listens to others while its scene lives, and stops exactly once.</summary>
public abstract class BaseDisposableEventSubscriber : IDisposable
{
    public bool IsSubscribedToEvents { get; private set; }
    public bool IsDisposed { get; private set; }

    public void EnsureSubscribed()
    {
        if (IsSubscribedToEvents || IsDisposed)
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

    public virtual void Dispose()
    {
        IsDisposed = true;
        EnsureUnsubscribed();
        GC.SuppressFinalize(this);
    }

    protected virtual void SubscribeToEvents() { }
    protected virtual void UnsubscribeFromEvents() { }
}
