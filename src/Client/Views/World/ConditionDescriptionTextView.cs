/*
 * Looks up the description of a condition through the localization service, which Construct has to
 * supply before TextOf is first called.
 */
using Engine.Widgets.Views;
using Game.Texts;
using Game.World.Effects;

namespace Client.Views.World;

/// <summary>What has to be reached.</summary>
public sealed class ConditionDescriptionTextView : DataTextView<IGameConditionData>
{
    private ILocalizationService _texts = null!;

    public void Construct(ILocalizationService texts) => _texts = texts;

    protected override string? TextOf(IGameConditionData condition) => _texts.GetLocalization(condition.Info.Description);
}
