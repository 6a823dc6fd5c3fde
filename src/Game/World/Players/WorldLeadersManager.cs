using Foundation.Numbers;
using Game.Progress.Leaders;
using Game.World.Effects;

namespace Game.World.Players;

/// <summary>Brings the bonuses of all leaders into the world.</summary>
public interface IWorldLeadersManager
{
    void Init();
}

/// <inheritdoc cref="IWorldLeadersManager"/>
public sealed class WorldLeadersManager : IWorldLeadersManager
{
    private IWorldPlayersManager _players = null!;
    private IWorldModificatorsManager _modifiers = null!;
    private ILeadersDataManager _leaders = null!;
    private ILeadersSkillsDataManager _leadersSkills = null!;
    private IWorldSkillsManager _skills = null!;

    public void Construct(
        IWorldPlayersManager players,
        IWorldModificatorsManager modifiers,
        ILeadersDataManager leaders,
        ILeadersSkillsDataManager leadersSkills,
        IWorldSkillsManager skills)
    {
        _players = players;
        _modifiers = modifiers;
        _leaders = leaders;
        _leadersSkills = leadersSkills;
        _skills = skills;
    }

    public void Init()
    {
        foreach (var player in _players.GetAllPlayersData())
        {
            if (player.Leader == null || _leaders.GetLeaderInfo(player.Leader.Key) is not { } leader)
                continue;

            // Copies: a modifier may grow later, and then it must not grow for everyone who has the same card.
            var cards = _leaders.GetBonusesOf(player.Leader)
                .SelectMany(card => card.Modificators)
                .Select(modifier => new TagsFloatModificator(modifier));
            _modifiers.AddModificators(player.Key, cards, isCanDublicate: false);
            _modifiers.AddModificators(
                player.Key, _skills.GetTagFloatModificatorByKey(_leadersSkills.GetSkillKey(leader.Key)), isCanDublicate: false);
        }
    }
}
