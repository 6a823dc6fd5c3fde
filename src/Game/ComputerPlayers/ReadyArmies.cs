using Foundation.Randoms;
using Foundation.Time;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.World;
using Game.World.Players;

namespace Game.ComputerPlayers;

/// <summary>
/// Announces attacks. Whoever prepares to march against the player has called up everybody at home. To be there before him brings his land, and so it
/// costs clearly more than to wait for him at the gates. Those whom he has called up stay at home, and go back to their fields once he has left.
/// </summary>
public sealed class ReadyArmies : IDisposable
{
    /// <summary>How many times as dear as soldiers who hold out.</summary>
    private static readonly (float Least, float Most) Price = (1.9f, 2.7f);

    /// <summary>Nobody has more people to call up: in times of his own power.</summary>
    private const float Most = 6;

    private const float Spare = 0.7f;
    private const int Guesses = 8;

    private readonly CancellationTokenSource _end = new();

    private IAIAttackDelayProvider _attacks = null!;
    private IWorldDataManager _world = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountryShop _shop = null!;
    private Bargains _bargains = null!;
    private IRandomSource _random = null!;

    public void Construct(
        IAIAttackDelayProvider attacks, IWorldDataManager world, IWorldPlayersManager players, IWorldCountryShop shop, Bargains bargains, IRandomSource random) =>
        (_attacks, _world, _players, _shop, _bargains, _random) = (attacks, world, players, shop, bargains, random);

    /// <summary>The attack has been planned. Now the world hears of it.</summary>
    public async Task Announce(string attackerKey, string targetKey)
    {
        if (_players.GetMyPlayerData().IsPlayerCountry(targetKey))
            await CallUp(attackerKey, targetKey);

        if (!_attacks.IsNeedNewTarget(attackerKey))
            _attacks.PrepareAttack(attackerKey, targetKey);
    }

    public void Dispose() => _end.Cancel();

    private async Task CallUp(string attackerKey, string targetKey)
    {
        if (_world.GetCurrentWorldData()!.PlannedAttacks.Find(attack => attack.AttackerKey == attackerKey) is not { } attack
            || _shop.Look(new DefenceShopItemData(targetKey, attackerKey)) is not { State: OfferState.Open } defence)
            return;

        var wanted = _random.Float(Price.Least, Price.Most) * defence.Price;
        var (least, most, isRoomEnough) = (0f, Most, true);
        for (var guess = 0; guess < Guesses; guess++)
        {
            attack.Readiness = (least + most) / 2;
            var price = _bargains.GetPrice(attackerKey);
            if (price <= wanted)
                least = attack.Readiness;
            else
                (most, isRoomEnough) = (attack.Readiness, double.IsFinite(price));

            // To weigh a war takes time that the picture needs.
            await Frames.Next(_end.Token);
        }

        // Whoever could just find beds for enough soldiers at home must still find them a minute later.
        attack.Readiness = isRoomEnough ? least : Spare * least;
    }
}
