using Engine.Widgets.Views;
using Game.Events.Policies;
using Game.Texts;

namespace Client.Views.Events;

/// <summary>What a policy does.</summary>
public sealed class PoliciesCardDescriptionTextView : DataTextView<IPoliciesCardInfo>
{
    private IPoliciesLocalization _texts = null!;

    public void Construct(IPoliciesLocalization texts) => _texts = texts;

    protected override string? TextOf(IPoliciesCardInfo card) => _texts.GetPolicyDescription(card.Key);
}
