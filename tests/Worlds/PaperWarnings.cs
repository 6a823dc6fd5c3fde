using Game.Events.News;
using Game.World.Records;

namespace Worlds;

/// <summary>The warnings of attacks that a simulated player has got.</summary>
internal sealed class PaperWarnings
{
    private readonly PaperGame _game;
    private readonly HashSet<string> _announced = [];

    public PaperWarnings(PaperGame game, PlayedWorld world)
    {
        _game = game;
        world.Get<IWorldNewsManager>().OnAddedNewNews += news =>
        {
            if (news is WarningBreakingNewsData { IsPlayer: true })
                _announced.Add(news.OwnerNewsCountryKey);
        };
    }

    /// <summary>Announced attacks on him that are still to come.</summary>
    public List<PlannedAttackData> Find()
    {
        _announced.RemoveWhere(attackerKey => !_game.World.PlannedAttacks.Exists(attack => attack.AttackerKey == attackerKey));
        return _game.World.PlannedAttacks.FindAll(attack => _announced.Contains(attack.AttackerKey));
    }
}
