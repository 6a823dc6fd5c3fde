using Engine.Widgets.Views;
using Game.Influence;

namespace Client.Views.World;

/// <summary>Fills all views of what followers abroad bring.</summary>
public sealed class BenefitSphereOfInfluenceViewsAdapter : ViewsAdapter<IBenefitSphereOfInfluenceData>;
