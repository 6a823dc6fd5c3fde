using Foundation.Services;

namespace Game.World.Countries;

/// <inheritdoc cref="IGameCountryArmiesObserver"/>
public sealed class GameCountryArmiesObserver : BaseDisposableEventSubscriber, IGameCountryArmiesObserver, IInitializable
{
    private readonly List<IGameCountryArmiesListener> _gameCountryArmiesListeners = [];

    private IGameArmyUpdateHandler _armyUpdates = null!;

    public void Construct(IGameArmyUpdateHandler armyUpdates) => _armyUpdates = armyUpdates;

    public void Initialize() => EnsureSubscribed();

    public void Subscribe(IGameCountryArmiesListener listener) => _gameCountryArmiesListeners.Add(listener);

    public void Unsubscribe(IGameCountryArmiesListener listener) => _gameCountryArmiesListeners.Remove(listener);

    protected override void SubscribeToEvents() => _armyUpdates.OnGameCountryArmyUpdated += TellListeners;

    protected override void UnsubscribeFromEvents() => _armyUpdates.OnGameCountryArmyUpdated -= TellListeners;

    private void TellListeners(GameArmyUpdateArgs update)
    {
        // A view may close, and stop listening, because of what it hears.
        foreach (var listener in _gameCountryArmiesListeners.ToArray())
            listener.GameArmyUpdateHandler_OnGameCountryArmyUpdated(update);
    }
}
