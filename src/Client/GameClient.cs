using Client.Advertising;
using Client.Audio;
using Client.Map;
using Client.Scenes;
using Client.Screens.GameMenu;
using Client.Shell;
using Engine;
using Foundation.Storage;
using Foundation.Time;
using Game;
using Game.Configuration;
using Game.Session;

namespace Client;

/// <summary>Puts the game together and opens its first scene.</summary>
public static class GameClient
{
#if DEBUG
    private const bool UsesSavedCopies = false;
#else
    private const bool UsesSavedCopies = true;
#endif

    public static void Open(GameProgram program, StartWish? wish = null)
    {
        program.Services.AddGame(new GameFolders(ContentFolder.Path, program.Services.Get<DataFolder>().Path), UsesSavedCopies);
        program.Services.Add(wish ?? new StartWish());
        program.Services.Add<BackdropPainter>();
        program.Services.Add<NextMap>();
        program.Services.Add<GameErrorService>().AsAll();
        program.Services.Add<AudioManager>().AsAll();
        program.Services.Add<MusicManager>().AsAll();
        program.Services.Add<AdsProvider>().AsAll();
        if (ChorelaneConfig.FromEnvironment().GenerateApi(new HttpClient()) is { } tracker)
            program.Services.Add(tracker);

        program.Services.Add<FeedbackOutbox>();
        program.Services.Add<GameScenesManager>().AsAll();

        program.Scenes.Plan(nameof(SceneType.Loader), LoaderScene.Compose);
        program.Scenes.Plan(nameof(SceneType.MainMenu), MainMenuScene.Compose);
        program.Scenes.Plan(nameof(SceneType.Loading), LoadingScene.Compose);
        program.Scenes.Plan(nameof(SceneType.Gameplay), GameplayScene.Compose);

        program.Start();
        program.Scenes.Load(nameof(SceneType.Loader)).Forget();
    }
}
