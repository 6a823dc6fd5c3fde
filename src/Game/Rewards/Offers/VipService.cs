using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.World.Effects;
using Game.World.Players;

namespace Game.Rewards.Offers;

/// <summary>Whether the player holds a premium plan. This game sells none, so the answer is no.</summary>
public interface IVipService
{
    event Action? OnVipStatusAcquired;

    event Action? OnVipStatusLost;

    bool IsVip { get; }

    void SetVipStatus();

    void ResetVipStatus();
}

/// <inheritdoc cref="IVipService"/>
public sealed partial class VipService : IVipService, IInitializable, IDisposable
{
    [Service] private IEntitlements _entitlements;

    public event Action? OnVipStatusAcquired;
    public event Action? OnVipStatusLost;

    public bool IsVip { get; private set; }

    public void Initialize()
    {
        _entitlements.OnGranted += Begin;
        _entitlements.OnEnded += End;
        if (_entitlements.Held.Contains(OfferKeys.Premium))
            SetVipStatus();
    }

    public void SetVipStatus()
    {
        IsVip = true;
        OnVipStatusAcquired.Tell();
    }

    public void ResetVipStatus()
    {
        IsVip = false;
        OnVipStatusLost.Tell();
    }

    public void Dispose()
    {
        _entitlements.OnGranted -= Begin;
        _entitlements.OnEnded -= End;
    }

    private void Begin(string key)
    {
        if (key == OfferKeys.Premium)
            SetVipStatus();
    }

    private void End(string key)
    {
        if (key == OfferKeys.Premium)
            ResetVipStatus();
    }
}

/// <summary>Raises the income from trade and exploration while the player holds a premium plan.</summary>
public sealed partial class VipBenefitsHandler : IDisposable
{
    private readonly TagsFloatModificator[] _benefits =
    [
        new(FloatModificatorOperation.Multiply, 0.2f, 0, TagSets.TradeReward),
        new(FloatModificatorOperation.Multiply, 0.2f, 0, TagSets.ExplorationMoney),
    ];

    [Service] private IVipService _vip;
    [Service] private IWorldModificatorsManager _store;
    [Service] private IWorldPlayersManager _players;

    public void Init()
    {
        _vip.OnVipStatusAcquired += Give;
        _vip.OnVipStatusLost += TakeBack;
        if (_vip.IsVip)
            Give();
    }

    public void Dispose()
    {
        _vip.OnVipStatusAcquired -= Give;
        _vip.OnVipStatusLost -= TakeBack;
    }

    private void Give()
    {
        // A plan that is bought twice is still one plan.
        TakeBack();
        _store.AddModificators(_players.GetMyPlayerData().Key, _benefits, isCanDublicate: true);
    }

    private void TakeBack() => _store.RemoveModificators(_players.GetMyPlayerData().Key, _benefits);
}
