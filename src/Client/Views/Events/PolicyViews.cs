using Engine.Widgets.Tooltips;
using Engine.Widgets.Views;
using Foundation.Values;
using Game.Events.Policies;
using Game.Texts;

namespace Client.Views.Events;

/// <summary>Fills all views of a policy.</summary>
public sealed class PoliciesCardViewsAdapter : ViewsAdapter<IPoliciesCardInfo>;

/// <summary>The name of a policy.</summary>
public sealed class PoliciesCardNameTextView : DataTextView<IPoliciesCardInfo>
{
    private IPoliciesLocalization _texts = null!;

    public void Construct(IPoliciesLocalization texts) => _texts = texts;

    protected override string? TextOf(IPoliciesCardInfo card) => _texts.GetPolicyName(card.Key);
}

/// <summary>What a policy does.</summary>
public sealed class PoliciesCardDescriptionTextView : DataTextView<IPoliciesCardInfo>
{
    private IPoliciesLocalization _texts = null!;

    public void Construct(IPoliciesLocalization texts) => _texts = texts;

    protected override string? TextOf(IPoliciesCardInfo card) => _texts.GetPolicyDescription(card.Key);
}

/// <summary>What a policy does, for those who point at its card.</summary>
public sealed class PoliciesCardTipTextView : DataView<IPoliciesCardInfo>
{
    private IPoliciesLocalization _texts = null!;

    public required TextTooltip Tip { get; set; }

    public void Construct(IPoliciesLocalization texts) => _texts = texts;

    public override void UpdateView() => Tip.Text = Data is { } card ? _texts.GetPolicyDescription(card.Key) ?? "" : "";
}

/// <summary>The picture of a policy.</summary>
public sealed class PoliciesCardIconImageView : DataImageView<IPoliciesCardInfo>
{
    protected override Picture? PictureOf(IPoliciesCardInfo card) => card.Icon;
}

/// <summary>The picture of a policy that is chosen.</summary>
public sealed class PoliciesCardSelectedIconImageView : DataImageView<IPoliciesCardInfo>
{
    protected override Picture? PictureOf(IPoliciesCardInfo card) => card.SelectedIcon;
}

/// <summary>The picture of what a policy brings.</summary>
public sealed class PoliciesBonusIconImageView : DataImageView<IPoliciesCardInfo>
{
    protected override Picture? PictureOf(IPoliciesCardInfo card) => card.BonusIcon;
}
