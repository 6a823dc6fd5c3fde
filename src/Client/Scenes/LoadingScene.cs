using Client.Shell;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.Session;

namespace Client.Scenes;

/// <summary>Stands between two scenes, with the dark world, while the next scene is prepared.</summary>
public static partial class LoadingScene
{
    /// <summary>The canvas lies above all canvases of the next scene.</summary>
    private const int Order = 1000;

    public static void Compose(Scene scene) =>
        scene.Add(new Canvas { Order = Order, Children = [new Backdrop(), TurningSign.InCorner()], Components = [new NextScene()] });

    /// <summary>Loads the next scene, and starts it as soon as it is ready.</summary>
    private sealed partial class NextScene : Component
    {
        [Service] private IGameScenesManager _scenes;

        protected override void WhenCreated() => _scenes.OnSceneReadyToStart += LetIn;

        protected override void WhenStarted()
        {
            // The last world is free by now, and large. Behind this picture a collection isn't noticed.
            if (_scenes.TargetScene == SceneType.MainMenu)
                GC.Collect();

            _scenes.LoadSceneAsync(_scenes.TargetScene, isUseLoadingScene: false).Forget();
        }

        protected override void WhenDestroyed() => _scenes.OnSceneReadyToStart -= LetIn;

        private static void LetIn(ISceneController next) => next.StartScene().Forget();
    }
}
