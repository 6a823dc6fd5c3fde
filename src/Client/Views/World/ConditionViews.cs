using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Views;
using Game.Texts;
using Game.World.Effects;

namespace Client.Views.World;

/// <summary>Fills all views of a condition.</summary>
public sealed class ConditionViewsAdapter : ViewsAdapter<IGameConditionData>;

/// <summary>What has to be reached.</summary>
public sealed class ConditionDescriptionTextView : DataTextView<IGameConditionData>
{
    private ILocalizationService _texts = null!;

    public void Construct(ILocalizationService texts) => _texts = texts;

    protected override string? TextOf(IGameConditionData condition) => _texts.GetLocalization(condition.Info.Description);
}

/// <summary>Everything that has to be reached, each on its own line.</summary>
public sealed class ConditionsContainerDescriptionTextView : DataTextView<IGameConditionsContainerData>
{
    private ILocalizationService _texts = null!;

    public void Construct(ILocalizationService texts) => _texts = texts;

    protected override string? TextOf(IGameConditionsContainerData conditions) => string.Join('\n', conditions.Conditions.Select(condition => _texts.GetLocalization(condition.Info.Description)));
}

/// <summary>Leads from a condition to the place where the player can fulfil it.</summary>
public sealed class ConditionHyperLinkButtonView : Component
{
    public required Button Button { get; init; }

    public void Init(Action onClick) => Button.OnClick += onClick;

    public void Enable() => Owner.Active = true;

    public void Disable() => Owner.Active = false;
}
