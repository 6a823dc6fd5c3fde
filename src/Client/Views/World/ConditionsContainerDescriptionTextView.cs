/*
 * Puts the localized description of each condition in a container on a line of its own, in the
 * container's order. Without conditions the text is empty, not null. Construct comes before
 * TextOf.
 */
using Engine.Widgets.Views;
using Game.Texts;
using Game.World.Effects;

namespace Client.Views.World;

/// <summary>Everything that has to be reached, each on its own line.</summary>
public sealed class ConditionsContainerDescriptionTextView : DataTextView<IGameConditionsContainerData>
{
    private ILocalizationService _texts = null!;

    public void Construct(ILocalizationService texts) => _texts = texts;

    protected override string? TextOf(IGameConditionsContainerData conditions) => string.Join('\n', conditions.Conditions.Select(condition => _texts.GetLocalization(condition.Info.Description)));
}
