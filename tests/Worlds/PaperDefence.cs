using Game.Configuration.Keys;
using Game.Economy.Shops;
using Game.Events.News;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Worlds;

/// <summary>
/// Two hours of a player who has a few colonies and attacks no one. He builds what pays, hires soldiers wherever an attack was announced,
/// and trains them, until he would win or has no money left.
/// </summary>
public sealed class PaperDefence
{
    private const int Seconds = 2 * 60 * 60;

    private readonly PaperGame _game;
    private readonly PlayedWorld _world;
    private readonly PlayerData _me;

    public PaperDefence(string homeKey, string difficultyKey)
    {
        using var game = _game = new PaperGame();
        _me = game.MakeWorld(homeKey, difficultyKey).Player!;
        using var world = _world = new PlayedWorld(game);
        var (countries, news) = (world.Get<IWorldCountriesManager>(), world.Get<IWorldNewsManager>());
        foreach (var neighbour in world.Get<IWorldMapManager>().WorldMap.FindByKey(homeKey)!.Neighbours.Take(Colonies))
            countries.ColonizeCountry(_me.Key, neighbour.Key);

        var warned = new Dictionary<string, double>();
        news.OnAddedNewNews += item =>
        {
            if (item is WarningBreakingNewsData { IsPlayer: true })
                warned[item.TargetNewsCountryKey + item.OwnerNewsCountryKey] = game.World.TotalTime;
        };
        world.Get<IWorldWarManager>().OnCompletedCountryBattleKey += (battle, defenderKey) =>
        {
            if (defenderKey != _me.Key)
                return;

            Attacks.Add((int)game.World.TotalTime / 60);
            var pair = battle.DefenceCountryBattleResult.MainCountry.Key + battle.AttackCountryBattleResult.MainCountry.Key;
            ShortestWarning = Math.Min(ShortestWarning, game.World.TotalTime - warned.GetValueOrDefault(pair, game.World.TotalTime));
        };

        var choices = new PaperChoices(game, world, PaperTemper.Builder);
        for (var second = 0; second < Seconds; second += 3)
        {
            world.Play(3);
            var attacks = game.World.PlannedAttacks.Where(attack => _me.IsPlayerCountry(attack.TargetKey)).ToList();
            attacks.ForEach(Defend);

            // In danger, money stays at hand.
            if (attacks.Count == 0 && choices.Find(second).MinBy(choice => choice.PaysBackIn) is { } best && best.Price <= _me.Balance)
                best.Take();
        }

        Lost = Colonies - _me.ColonizedCountriesKeys.Count;
        IsAlive = world.Get<IWorldPlayersManager>().PlayerIsAlive(_me);
    }

    public static int Colonies => 3;

    /// <summary>The minutes in which he was attacked.</summary>
    public List<int> Attacks { get; } = [];

    public int Lost { get; }

    public bool IsAlive { get; }

    /// <summary>Seconds of game time from an announcement to its battle.</summary>
    public double ShortestWarning { get; private set; } = double.PositiveInfinity;

    private void Defend(PlannedAttackData attack)
    {
        var shop = _world.Get<IWorldCountryShop>();
        var attacker = _world.Get<IWorldCountriesManager>().GetCountryOwner(attack.AttackerKey)!;
        foreach (var army in _game.World.GetCountry(attack.TargetKey)!.Armies.GetAllAbstractArmies())
        {
            if (_world.Get<IWorldWarManager>().CalculateSimplifiedCountriesBattleResult(
                attacker.Key, attack.TargetKey) is not { AttackCountryBattleResult.IsWin: true })
                return;

            // As many as he can pay.
            var known = _world.Get<IWorldArmyManager>().GetGameArmyData(attack.TargetKey, army.Key)!;
            for (var count = known.GetMaxCountUnits() - known.GetCurrentTotalCountUnits(); count > 0; count /= 2)
            {
                var hire = known.Units.Select(unit => new ArmyUnitsShopItemData(attack.TargetKey, army.Key, unit.Key, count))
                    .LastOrDefault(item => shop.Look(item) is { State: OfferState.Open } offer && offer.Price <= _me.Balance);
                if (hire == null || !shop.Buy(hire))
                    continue;

                _world.Tick();
                break;
            }

            // Where no more soldiers fit in, they have to become better.
            if (Improvements(
                attack.TargetKey,
                army).FirstOrDefault(item => shop.Look(item) is { State: OfferState.Open } offer
                    && offer.Price <= _me.Balance) is { } better)
                shop.Buy(better);
        }
    }

    private static IEnumerable<CountryShopItemData> Improvements(string countryKey, PlayerArmyData army) =>
    [
        .. army.Upgrades.Select(track => new ArmyUpgradeShopItemData(countryKey, army.Key, track.Key)),
        .. army.Units.Where(unit => unit.TotalCount > 0).Select(unit => new ArmyUnitUpgradeShopItemData(countryKey, army.Key, unit.Key)),
        new CountryMilitaryUpgradeShopItemData(countryKey, UpgradeKeys.Military),
    ];
}
