using Foundation.Services;
using Game.Configuration.Keys;
using Game.World.Effects;
using Game.World.Players;

namespace Toolbox.World;

/// <summary>Knows which parts of the game the effects of a building have opened for the player.</summary>
public interface IPlayerEffectsObserver
{
    event Action? OnPlayerOpenedBank;

    event Action? OnPlayerClosedBank;

    event Action? OnPlayerOpenedTrade;

    event Action? OnPlayerClosedTrade;

    bool IsBankOpened { get; }

    bool IsTradeOpened { get; }

    void Init();
}

/// <inheritdoc cref="IPlayerEffectsObserver"/>
public sealed partial class PlayerEffectsObserver : BaseDisposableEventSubscriber, IPlayerEffectsObserver
{
    [Service] private IWorldEffectsManager _effects;
    [Service] private IWorldPlayersManager _players;

    public event Action? OnPlayerOpenedBank;
    public event Action? OnPlayerClosedBank;
    public event Action? OnPlayerOpenedTrade;
    public event Action? OnPlayerClosedTrade;

    public bool IsBankOpened => _effects.ContainsEffect(Me, EffectKeys.OpenBank);

    public bool IsTradeOpened => _effects.ContainsEffect(Me, EffectKeys.OpenTrade);

    private string Me => _players.GetMyPlayerData().Key;

    public void Init() => EnsureSubscribed();

    protected override void SubscribeToEvents()
    {
        _effects.OnActivatedEffect += TellOpened;
        _effects.OnDeactivatedEffect += TellClosed;
    }

    protected override void UnsubscribeFromEvents()
    {
        _effects.OnActivatedEffect -= TellOpened;
        _effects.OnDeactivatedEffect -= TellClosed;
    }

    private void TellOpened(IEffectSendData message) => Tell(message, OnPlayerOpenedBank, OnPlayerOpenedTrade);

    private void TellClosed(IEffectSendData message) => Tell(message, OnPlayerClosedBank, OnPlayerClosedTrade);

    private void Tell(IEffectSendData message, Action? bank, Action? trade)
    {
        if (message.Owner != Me)
            return;

        if (message.Effect.Key == EffectKeys.OpenBank)
            bank?.Invoke();
        else if (message.Effect.Key == EffectKeys.OpenTrade)
            trade?.Invoke();
    }
}
