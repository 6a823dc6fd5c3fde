using Foundation.Services;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Events.Countries;
using Game.Events.Policies;
using Game.Military.War;
using Game.World;
using Game.World.Players;
using Game.World.Records;

namespace Game.Events;

/// <summary>
/// Knows when nothing goes on: the player only saves, fights nobody, and nobody has asked him anything for a while. Whoever wants something from him
/// comes then, and has patience while there is more to do.
/// </summary>
public sealed class Lulls : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Seconds of game time after which somebody who waits begins to look at the clock.</summary>
    private const double SecondsToNotice = 25;

    /// <summary>Seconds of his income. Who buys less than that only kills time.</summary>
    private const double LeastPurchase = 10;

    private IWorldDataManager _world = null!;
    private IWorldPlayersManager _players = null!;
    private IGameplayEconomyManager _economy = null!;
    private IWorldWarManager _wars = null!;
    private IWorldPoliciesManager _policies = null!;
    private IWorldCountriesEventsManager _requests = null!;
    private RulerLetters _letters = null!;
    private AllyWishes _wishes = null!;
    private ArchRival _rival = null!;
    private double _lastDeed;

    public void Construct(
        IWorldDataManager world,
        IWorldPlayersManager players,
        IGameplayEconomyManager economy,
        IWorldWarManager wars,
        IWorldPoliciesManager policies,
        IWorldCountriesEventsManager requests,
        RulerLetters letters,
        AllyWishes wishes,
        ArchRival rival)
    {
        (_world, _players, _economy, _wars) = (world, players, economy, wars);
        (_policies, _requests, _letters, _wishes, _rival) = (policies, requests, letters, wishes, rival);
    }

    /// <summary>Whoever has just come back to his world has to look round first.</summary>
    public bool IsNow
    {
        get
        {
            if (_lastDeed == 0)
                _lastDeed = Now;

            return Now - _lastDeed >= SecondsToNotice && !_policies.IsWaitingForChoice;
        }
    }

    private double Now => _world.GetCurrentWorldData()!.TotalTime;

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents()
    {
        _economy.OnSpentMoney += HearOfPurchase;
        _wars.OnCompletedCountryBattleKey += HearOfWar;
        _policies.OnActivatedPolicies += HearOfPolicies;
        _requests.OnCompletedWorldCountryEvent += HearOfRequest;
        _letters.OnLetter += HearOfLetter;
        _wishes.OnWish += HearOfWish;
        _rival.OnLetter += HearOfRival;
    }

    protected override void UnsubscribeFromEvents()
    {
        _economy.OnSpentMoney -= HearOfPurchase;
        _wars.OnCompletedCountryBattleKey -= HearOfWar;
        _policies.OnActivatedPolicies -= HearOfPolicies;
        _requests.OnCompletedWorldCountryEvent -= HearOfRequest;
        _letters.OnLetter -= HearOfLetter;
        _wishes.OnWish -= HearOfWish;
        _rival.OnLetter -= HearOfRival;
    }

    private void HearOfPurchase(PlayerData player, double price)
    {
        if (player == _players.GetMyPlayerData() && price >= LeastPurchase * _economy.GetPlayerIncome(player))
            End();
    }

    private void HearOfWar(CountriesBattleResultData battle, string defenderKey)
    {
        var me = _players.GetMyPlayerData();
        if (defenderKey == me.Key || me.IsPlayerCountry(battle.AttackCountryBattleResult.MainCountry.Key))
            End();
    }

    private void HearOfPolicies(PlayerPoliciesData policies) => End();

    private void HearOfRequest(WorldCountryEventData request) => End();

    private void HearOfLetter(RulerLetterData letter) => End();

    private void HearOfWish(AllyWishData wish) => End();

    private void HearOfRival(RivalLetterData letter) => End();

    private void End() => _lastDeed = Now;
}
