using Foundation.Numbers;
using Foundation.Services;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Players;

namespace Game.Progress.SkillTree;

/// <summary>Gives the learned skills their effect.</summary>
public interface ISkillTreeModificatorsHandler : IDisposable
{
    void Init();
}

/// <inheritdoc cref="ISkillTreeModificatorsHandler"/>
public sealed partial class SkillTreeModificatorsHandler : BaseDisposableEventSubscriber, ISkillTreeModificatorsHandler
{
    [Service] private ISkillTreeService _skills;
    [Service] private IWorldModificatorsManager _modificators;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;

    public void Init()
    {
        // An older save may know skills that the game no longer has.
        foreach (var learned in _countries.GetMyCountryData()?.SkillTree.Skills ?? [])
            if (_skills.GetSkill(learned.Key) is { } skill)
                Add(skill, learned.UpgradeLevel);

        EnsureSubscribed();
    }

    protected override void SubscribeToEvents() => _skills.OnSkillPurchased += AddLevel;

    protected override void UnsubscribeFromEvents() => _skills.OnSkillPurchased -= AddLevel;

    private void AddLevel(SkillPurchaseEventArg purchase) => Add(purchase.SkillTreeElement, levels: 1);

    /// <summary>A copy, since the skill itself is shared by all games.</summary>
    private void Add(ISkillTreeElement skill, int levels)
    {
        if (skill.ModificatorLevels is not [var level, ..])
            return;

        var modificator = new TagsFloatModificator(level);
        modificator.SetValue(level.Value * levels);
        _modificators.AddModificator(_players.GetMyPlayerData().Key, modificator, isCanDublicate: true);
    }
}
