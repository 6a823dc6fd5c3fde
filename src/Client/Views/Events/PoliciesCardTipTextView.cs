using Engine.Widgets.Tooltips;
using Engine.Widgets.Views;
using Game.Events.Policies;
using Game.Texts;

namespace Client.Views.Events;

/// <summary>What a policy does, for those who point at its card.</summary>
public sealed class PoliciesCardTipTextView : DataView<IPoliciesCardInfo>
{
    private IPoliciesLocalization _texts = null!;

    public required TextTooltip Tip { get; set; }

    public void Construct(IPoliciesLocalization texts) => _texts = texts;

    public override void UpdateView() => Tip.Text = Data is { } card ? _texts.GetPolicyDescription(card.Key) ?? "" : "";
}
