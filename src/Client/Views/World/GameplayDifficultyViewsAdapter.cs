using Engine.Widgets.Views;
using Game.NewGame;

namespace Client.Views.World;

/// <summary>Fills all views of a difficulty.</summary>
public sealed class GameplayDifficultyViewsAdapter : ViewsAdapter<IGameplayDifficultySettingsData>;
