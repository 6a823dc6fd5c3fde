using Engine.Widgets.Views;
using Game.Influence;

namespace Client.Views.World;

/// <summary>The name of what followers abroad bring.</summary>
public sealed class BenefitSphereOfInfluenceNameTextView : DataTextView<IBenefitSphereOfInfluenceData>
{
    protected override string? TextOf(IBenefitSphereOfInfluenceData benefit) => benefit.Name;
}
