using Engine.Widgets.Views;
using Game.Influence;

namespace Client.Views.World;

/// <summary>Fills all views of what followers abroad bring.</summary>
public sealed class BenefitSphereOfInfluenceViewsAdapter : ViewsAdapter<IBenefitSphereOfInfluenceData>;

/// <summary>The name of what followers abroad bring.</summary>
public sealed class BenefitSphereOfInfluenceNameTextView : DataTextView<IBenefitSphereOfInfluenceData>
{
    protected override string? TextOf(IBenefitSphereOfInfluenceData benefit) => benefit.Name;
}

/// <summary>What followers abroad bring.</summary>
public sealed class BenefitSphereOfInfluenceDescriptionTextView : DataTextView<IBenefitSphereOfInfluenceData>
{
    protected override string? TextOf(IBenefitSphereOfInfluenceData benefit) => benefit.Description;
}
