using Engine.Widgets.Views;
using Game.Influence;

namespace Client.Views.World;

/// <summary>What followers abroad bring.</summary>
public sealed class BenefitSphereOfInfluenceDescriptionTextView : DataTextView<IBenefitSphereOfInfluenceData>
{
    protected override string? TextOf(IBenefitSphereOfInfluenceData benefit) => benefit.Description;
}
