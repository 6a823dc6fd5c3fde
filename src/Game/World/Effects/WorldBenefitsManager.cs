using Foundation.Services;
using Game.Influence;

namespace Game.World.Effects;

/// <summary>Gives players the benefits of their influence, and removes them when it is gone.</summary>
public interface IWorldBenefitsManager
{
    /// <summary>Replaces everything that the owner has from this source.</summary>
    void AddBenefitsToOwner(string owner, SourceBenefitsContainerData sourceBenefits);
}

/// <inheritdoc cref="IWorldBenefitsManager"/>
public sealed partial class WorldBenefitsManager : IWorldBenefitsManager
{
    private readonly Dictionary<(string Owner, string Source), List<BenefitSphereOfInfluenceData>> _benefits = [];

    [Service] private IWorldEffectsManager _worldEffectsManager;

    public void AddBenefitsToOwner(string owner, SourceBenefitsContainerData sourceBenefits)
    {
        if (!_benefits.TryGetValue((owner, sourceBenefits.Source), out var held))
            _benefits[(owner, sourceBenefits.Source)] = held = [];

        var gained = sourceBenefits.Benefits.FindAll(benefit => !held.Exists(known => known.Key == benefit.Key));
        var lost = held.FindAll(known => !sourceBenefits.Benefits.Exists(benefit => benefit.Key == known.Key));

        foreach (var benefit in gained)
        {
            held.Add(benefit);
            foreach (var effect in benefit.Effects)
                _worldEffectsManager.ActivateEffect(new EffectSendData(owner, sourceBenefits.Source, effect));
        }

        foreach (var benefit in lost)
        {
            held.Remove(benefit);
            foreach (var effect in benefit.Effects)
                _worldEffectsManager.DeactivateEffect(new EffectSendData(owner, sourceBenefits.Source, effect));
        }
    }
}
