using Foundation.Services;
using Game.World.Countries;

namespace Toolbox.World;

/// <summary>Is called whenever an army has changed.</summary>
public interface IGameCountryArmiesListener
{
    void GameArmyUpdateHandler_OnGameCountryArmyUpdated(GameArmyUpdateArgs update);
}

/// <summary>Calls its listeners whenever an army has changed.</summary>
public interface IGameCountryArmiesObserver
{
    void Subscribe(IGameCountryArmiesListener listener);

    void Unsubscribe(IGameCountryArmiesListener listener);
}

/// <inheritdoc cref="IGameCountryArmiesObserver"/>
public sealed partial class GameCountryArmiesObserver : BaseDisposableEventSubscriber, IGameCountryArmiesObserver, IInitializable
{
    private readonly List<IGameCountryArmiesListener> _gameCountryArmiesListeners = [];

    [Service] private IGameArmyUpdateHandler _armyUpdates;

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

/// <summary>Collects all changes in the countries of a player in one place. The game itself doesn't use it.</summary>
public sealed class PlayerCountryUpdateHandlersDispatcher
{
    public event Action<GameArmyUpdateArgs>? OnPlayerCountryUpdate { add { } remove { } }

    public void Construct() { }

    public void Init() { }
}
