using Game.Economy.Shops;
using Game.Events.News;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Worlds;

/// <summary>
/// Two hours of a player who has a few colonies and attacks no one. He builds what pays, and hires the soldiers that a warning offers as
/// soon as he has the money. After that he trusts them.
/// </summary>
public sealed class PaperDefence
{
    private const int Seconds = 2 * 60 * 60;

    private readonly PlayedWorld _world;
    private readonly PlayerData _me;

    /// <summary>The attacks for which he has paid.</summary>
    private readonly HashSet<(string Attacker, string Target)> _defended = [];

    public PaperDefence(string homeKey, string difficultyKey)
    {
        using var game = new PaperGame();
        _me = game.MakeWorld(homeKey, difficultyKey).Player!;
        using var world = _world = new PlayedWorld(game);
        var (countries, news) = (world.Get<IWorldCountriesManager>(), world.Get<IWorldNewsManager>());
        foreach (var neighbour in world.Get<IWorldMapManager>().WorldMap.FindByKey(homeKey)!.Neighbours.Take(Colonies))
            countries.ColonizeCountry(_me.Key, neighbour.Key);

        var warned = new Dictionary<(string Attacker, string Target), double>();
        news.OnAddedNewNews += item =>
        {
            if (item is WarningBreakingNewsData { IsPlayer: true })
                warned[(item.OwnerNewsCountryKey, item.TargetNewsCountryKey)] = game.World.TotalTime;
        };
        world.Get<IWorldWarManager>().OnCompletedCountryBattleKey += (battle, defenderKey) =>
        {
            if (defenderKey != _me.Key)
                return;

            Attacks.Add((int)game.World.TotalTime / 60);
            var pair = (battle.AttackCountryBattleResult.MainCountry.Key, battle.DefenceCountryBattleResult.MainCountry.Key);
            ShortestWarning = Math.Min(ShortestWarning, game.World.TotalTime - warned.GetValueOrDefault(pair, game.World.TotalTime));
            if (!_defended.Remove(pair))
                return;

            Paid++;
            Held += battle.DefenceCountryBattleResult.IsWin ? 1 : 0;
        };

        var choices = new PaperChoices(game, world, PaperTemper.Builder);
        for (var second = 0; second < Seconds; second += 3)
        {
            world.Play(3);
            var attacks = game.World.PlannedAttacks.FindAll(attack => _me.IsPlayerCountry(attack.TargetKey));
            attacks.ForEach(Defend);

            // In danger, money stays at hand.
            if (attacks.Count == 0 && choices.Find(second).MinBy(choice => choice.PaysBackIn) is { } best && best.Price <= _me.Balance)
                best.Take();
        }

        Lost = Colonies - _me.ColonizedCountriesKeys.Count;
    }

    public static int Colonies => 3;

    /// <summary>The minutes in which he was attacked.</summary>
    public List<int> Attacks { get; } = [];

    public int Lost { get; }

    /// <summary>Attacks for which he had hired the soldiers that were offered, and those of them that he repelled.</summary>
    public int Paid { get; private set; }

    public int Held { get; private set; }

    /// <summary>Seconds of game time from an announcement to its battle.</summary>
    public double ShortestWarning { get; private set; } = double.PositiveInfinity;

    private void Defend(PlannedAttackData attack)
    {
        var shop = _world.Get<IWorldCountryShop>();
        var soldiers = new MissingArmyShopItemData(attack.TargetKey, attack.AttackerKey);
        if (_defended.Contains((attack.AttackerKey, attack.TargetKey))
            || shop.Look(soldiers) is not { State: OfferState.Open, Price: > 0 and var price }
            || price > _me.Balance)
            return;

        shop.Buy(soldiers);
        _defended.Add((attack.AttackerKey, attack.TargetKey));
        _world.Tick();
    }
}
