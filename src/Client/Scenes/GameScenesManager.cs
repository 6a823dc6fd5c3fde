using Client.Shell;
using Engine.Input;
using Engine.Objects;
using Foundation.Logging;
using Foundation.Services;
using Game.Saving;
using Game.Session;

namespace Client.Scenes;

/// <inheritdoc cref="IGameScenesManager"/>
public sealed partial class GameScenesManager : IGameScenesManager, IInitializable, IDisposable
{
    [Service] private Engine.Objects.Scenes _scenes;
    [Service] private Cursor _cursor;
    [Service] private IGameErrorService _errors;
    [Service] private IGameLoader _loader;
    private Task _entering = Task.CompletedTask;
    private int _wishes;

    public event Action? OnSceneChanged;
    public event Action<ISceneController>? OnSceneReadyToStart;

    public SceneType CurrentScene { get; private set; }

    public SceneType TargetScene { get; private set; }

    public void Initialize() => _scenes.OnActiveSceneChanged += Follow;

    public void Dispose() => _scenes.OnActiveSceneChanged -= Follow;

    public async Task LoadSceneAsync(SceneType target, bool isUseLoadingScene)
    {
        if (target == SceneType.Loading && isUseLoadingScene)
        {
            LoggingSystem.LogError("[GameScenesManager] Error!", LogChannel.GameService);
            target = SceneType.MainMenu;
        }

        // A scene that ends while it is still being prepared would leave the player in the dark. Of the wishes in the meantime, the last
        // one counts.
        TargetScene = target;
        var wish = ++_wishes;
        while (!_entering.IsCompleted)
            await Task.WhenAny(_entering);

        if (wish != _wishes)
            return;

        try
        {
            if (FindController() is { } controller)
                await controller.DisposeScene();

            _cursor.IsVisible = false;
            if (isUseLoadingScene)
                await _scenes.Load(nameof(SceneType.Loading));
            else
                await (_entering = Enter(target));
        }
        catch (Exception failure)
        {
            LoggingSystem.LogException(failure, LogChannel.GameService);
            _cursor.IsVisible = true;
            if (target != SceneType.MainMenu && wish == _wishes)
                await LoadSceneAsync(SceneType.MainMenu, isUseLoadingScene: false);

            // The menu names a game that can't be opened.
            if (_loader.BrokenSave == null)
                _errors.ShowError();
            return;
        }

        OnSceneChanged?.Invoke();
    }

    private async Task Enter(SceneType target)
    {
        var scene = await _scenes.Load(target.ToString(), alone: false);
        if (scene.Find<ISceneController>() is { } controller)
        {
            await controller.InitScene();
            _cursor.IsVisible = true;
            OnSceneReadyToStart?.Invoke(controller);
            await controller.WaitToStartScene();
        }

        _cursor.IsVisible = true;
        foreach (var other in _scenes.Open.Where(other => other != scene).ToList())
            await _scenes.Unload(other);
    }

    private ISceneController? FindController() =>
        _scenes.Open.Select(scene => scene.Find<ISceneController>()).FirstOrDefault(found => found is not null);

    private void Follow(Scene? scene)
    {
        if (Enum.TryParse<SceneType>(scene?.Name, out var type))
            CurrentScene = type;
    }
}
