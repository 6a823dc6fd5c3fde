/*
 * Asks the localization for the description that belongs to the Key of the difficulty settings;
 * Construct has to supply that service before TextOf is called.
 */
using Engine.Widgets.Views;
using Game.NewGame;
using Game.Texts;

namespace Client.Views.World;

/// <summary>What a difficulty is like.</summary>
public sealed class GameplayDifficultyDescriptionTextView : DataTextView<IGameplayDifficultySettingsData>
{
    private IDifficultiesLocalization _texts = null!;

    public void Construct(IDifficultiesLocalization texts) => _texts = texts;

    protected override string? TextOf(IGameplayDifficultySettingsData difficulty) => _texts.GetDifficultyDescription(difficulty.Key);
}
