using Client.Hud;
using Client.Views.Economy;
using Client.Views.Facts;
using Engine.Objects;
using Game.Economy.Trading;

namespace Client.Screens.Trade;

/// <summary>
/// Fleets are paid when they are home, by what friendship adds then. Whoever has been promised clearly more hears at once that it is less, and why. Of fleets
/// that leave by themselves nobody reads each promise.
/// </summary>
public sealed class PromisedPay : Component
{
    /// <summary>Prices move a little all the time.</summary>
    private const double LeastLoss = 0.1;

    private readonly Dictionary<TradingMissionData, Promise> _promises = [];
    private NotificationManager _notifications = null!;
    private WorldSources _world = null!;

    public void Construct(NotificationManager notifications, WorldSources world) => (_notifications, _world) = (notifications, world);

    protected override void WhenCreated()
    {
        _world.Trade.OnStartedMission += Remember;
        _world.Trade.OnCompletedMission += Forget;
        _world.Trade.OnUpdatedProgressMissions += Compare;
    }

    protected override void WhenDestroyed()
    {
        _world.Trade.OnStartedMission -= Remember;
        _world.Trade.OnCompletedMission -= Forget;
        _world.Trade.OnUpdatedProgressMissions -= Compare;
    }

    private void Remember(TradingMissionData mission) => _promises[mission] = Read(mission);

    private void Forget(TradingMissionData mission) => _promises.Remove(mission);

    private void Compare()
    {
        var (colder, money, promised) = (new List<TradingMissionData>(), 0.0, 0.0);
        foreach (var (mission, promise) in _promises)
        {
            var now = Read(mission);
            if (now.Relation >= promise.Relation || now.Money > (1 - LeastLoss) * promise.Money)
                continue;

            _promises[mission] = now;
            (money, promised) = (money + now.Money, promised + promise.Money);
            colder.Add(mission);
        }

        if (colder.Count == 0 || Harbourmaster.IsAtWork.Read(_world, _world.Me))
            return;

        var reason = colder is [var only] ? _world.Say(Terms.LikesYouLess, _world.Texts.GetCountryNameInText(only.ClientCountryKey)) : _world.Say(Terms.FriendsLikeYouLess);
        _notifications.ShowNotification($"{reason} {_world.Say(Terms.FleetsBringLess, Money.Write(money), Money.Write(promised))}", isHiddenAfterwards: true);
    }

    private Promise Read(TradingMissionData mission) => new(
        TradingMissionFacts.Reward.Read(_world, mission) ?? 0,
        TradingMissionFacts.Country.Read(_world, mission) is { } country ? CountryFacts.PeoplesRelation.Read(_world, country) ?? 0 : 0);

    /// <param name="Relation">Of those who pay.</param>
    private readonly record struct Promise(double Money, double Relation);
}
