using Engine.Widgets.Views;
using Game.Events.Policies;
using Game.Texts;

namespace Client.Views.Events;

/// <summary>The name of a policy.</summary>
public sealed class PoliciesCardNameTextView : DataTextView<IPoliciesCardInfo>
{
    private IPoliciesLocalization _texts = null!;

    public void Construct(IPoliciesLocalization texts) => _texts = texts;

    protected override string? TextOf(IPoliciesCardInfo card) => _texts.GetPolicyName(card.Key);
}
