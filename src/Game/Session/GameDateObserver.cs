using Game.Texts;

namespace Game.Session;

/// <inheritdoc cref="IGameDateObserver"/>
public sealed class GameDateObserver : IGameDateObserver
{
    private IGameDateService _date = null!;
    private ILocalizationService _texts = null!;

    public void Construct(IGameDateService date, ILocalizationService texts)
    {
        _date = date;
        _texts = texts;
    }

    public void RegisterListener(IGameDateSubscriber subscriber)
    {
        UnregisterListener(subscriber);
        _date.OnDateChanged += subscriber.Invoke;

        // In a pause the next change may be far away.
        subscriber.Invoke(_texts.GetShortDate(_date.GetCurrentDate()));
    }

    public void UnregisterListener(IGameDateSubscriber subscriber) => _date.OnDateChanged -= subscriber.Invoke;
}
