using Foundation.Services;

namespace Foundation.Tests.Services;

public sealed class EventSubscriberTests
{
    [Fact]
    public void A_service_listens_once_and_never_again_after_its_end()
    {
        var listener = new Listener();

        listener.EnsureSubscribed();
        listener.EnsureSubscribed();
        Assert.Equal(1, listener.Subscriptions);

        listener.Dispose();
        listener.Dispose();
        listener.EnsureSubscribed();
        Assert.Equal(0, listener.Subscriptions);
    }

    private sealed class Listener : BaseDisposableEventSubscriber
    {
        public int Subscriptions { get; private set; }

        protected override void SubscribeToEvents()
        {
            Subscriptions++;
            EnsureSubscribed();
        }

        protected override void UnsubscribeFromEvents() => Subscriptions--;
    }
}
