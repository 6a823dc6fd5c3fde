using Foundation.Numbers;
using Foundation.Services;
using Game.Progress.Leaders;
using Game.World.Effects;

namespace Game.World.Players;

/// <summary>Brings the bonuses of all leaders into the world.</summary>
public interface IWorldLeadersManager
{
    void Init();
}

/// <inheritdoc cref="IWorldLeadersManager"/>
public sealed partial class WorldLeadersManager : IWorldLeadersManager
{
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldModificatorsManager _modifiers;
    [Service] private ILeadersDataManager _leaders;
    [Service] private ILeadersSkillsDataManager _leadersSkills;
    [Service] private IWorldSkillsManager _skills;

    public void Init()
    {
        foreach (var player in _players.GetAllPlayersData())
        {
            if (player.Leader == null || _leaders.GetLeaderInfo(player.Leader.Key) is not { } leader)
                continue;

            // Copies: a modifier may grow later, and then must not grow for all players with the same card.
            var cards = _leaders.GetBonusesOf(player.Leader)
                .SelectMany(card => card.Modificators)
                .Select(modifier => new TagsFloatModificator(modifier));
            _modifiers.AddModificators(player.Key, cards, isCanDublicate: false);
            _modifiers.AddModificators(
                player.Key, _skills.GetTagFloatModificatorByKey(_leadersSkills.GetSkillKey(leader.Key)), isCanDublicate: false);
        }
    }
}
