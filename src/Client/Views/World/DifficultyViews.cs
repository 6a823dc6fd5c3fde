/*
 * Shows a difficulty in words: two text views for the same settings data, with an adapter typed
 * for that data beside them. Both hand just the Key of the settings to the localization, which
 * returns the name or the description. Each view holds its own service, so Construct has to run on
 * both before TextOf.
 */
using Engine.Widgets.Views;
using Game.NewGame;
using Game.Texts;

namespace Client.Views.World;

/// <summary>Fills all views of a difficulty.</summary>
public sealed class GameplayDifficultyViewsAdapter : ViewsAdapter<IGameplayDifficultySettingsData>;

/// <summary>The name of a difficulty.</summary>
public sealed class GameplayDifficultyNameTextView : DataTextView<IGameplayDifficultySettingsData>
{
    private IDifficultiesLocalization _texts = null!;

    public void Construct(IDifficultiesLocalization texts) => _texts = texts;

    protected override string? TextOf(IGameplayDifficultySettingsData difficulty) => _texts.GetDifficultyName(difficulty.Key);
}

/// <summary>What a difficulty is like.</summary>
public sealed class GameplayDifficultyDescriptionTextView : DataTextView<IGameplayDifficultySettingsData>
{
    private IDifficultiesLocalization _texts = null!;

    public void Construct(IDifficultiesLocalization texts) => _texts = texts;

    protected override string? TextOf(IGameplayDifficultySettingsData difficulty) => _texts.GetDifficultyDescription(difficulty.Key);
}
