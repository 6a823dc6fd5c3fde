using System.Numerics;
using Game.Configuration.Keys;
using Game.Economy.Resources;
using Game.Military.Armies;
using Game.Military.Treasures;
using Game.Military.Units;
using Game.World.Players;

namespace Worlds;

/// <summary>Collects one treasure after the other, without a break.</summary>
public static class PaperDiver
{
    /// <summary>Seconds between two treasures. A real player needs more, since he also looks after other things.</summary>
    private const int Pause = 3;

    /// <returns>The number of treasures, the money in them, and the value of their goods.</returns>
    public static (int Treasures, double Money, double Goods) Fetch(string home, int ships, int minutes)
    {
        using var paper = new PaperGame();
        paper.MakeWorld(home);
        using var game = new PlayedWorld(paper);
        var me = game.Get<IWorldPlayersManager>().GetMyPlayerData();
        game.Get<IWorldArmyManager>().AddWorldMapArmyToPlayerCountryArmy(me.Key, home, ArmyKeys.Submarine, ships);
        game.Tick();

        var (slots, goods) = (game.Get<ISubmarineLootSlotsService>(), game.Get<IStrategicResourcesDataManager>());
        var (loot, places, movement) =
            (game.Get<ISubmarineLootService>(), game.Get<IOceanLootSpawnerHandler>(), game.Get<IWorldUnitsMovementManager>());
        var (treasures, money, worth) = (0, 0.0, 0.0);
        loot.OnTreasureOpened += () =>
        {
            treasures++;
            money += me.OpenedTreasure!.Money;
            worth += me.OpenedTreasure.Resources.Sum(found => found.ResourceCount * goods.GetResourcePrice(found.ResourceKey));
            slots.GiveRewardToPlayer();
        };
        for (var second = 0; second < minutes * 60; second++)
        {
            game.Play(1);
            foreach (var treasure in places.ActiveTreasures.ToList())
                loot.OpenTreasure(treasure);

            if (second % Pause != 0)
                continue;

            var submarines =
                game.Get<IWorldMapUnitsManager>().GetAllPlayerWorldUnits(me.Key).Where(unit => unit.ArmyKey == ArmyKeys.Submarine).ToList();
            var taken = submarines.ConvertAll(unit => unit.MoveTarget.GetVector2());
            foreach (var submarine in submarines.Where(unit => movement.GetCurrentFullMoveRoute(unit).Count == 0))
            {
                var place = submarine.CurrentWorldMap2DPosition.GetVector2();
                if (places.ActiveTreasures
                    .Where(treasure => !taken.Contains(treasure.WorldPoint))
                    .MinBy(treasure => Vector2.Distance(place, treasure.WorldPoint)) is not { } next)
                    continue;

                movement.MoveTo(submarine, next.WorldPoint);
                taken.Add(next.WorldPoint);
            }
        }

        return (treasures, money, worth);
    }
}
