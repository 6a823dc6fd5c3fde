using Client.Map;
using Client.Screens.MainMenu;
using Client.Screens.NewGame;
using Client.Shell;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration;
using Game.Session;
using Game.World;
using Game.World.Records;

namespace Client.Scenes;

/// <summary>The menu, where games are begun and continued.</summary>
public static class MainMenuScene
{
    public static void Compose(Scene scene)
    {
        // Some widgets follow the time of a game, and there is one in the menu as well.
        scene.Container.Add<GameTimeManager>().AsAll();
        scene.Container.Start();

        // Most players continue: the list of countries waits until somebody asks for it.
        var backdrop = new Backdrop();
        var canvas = new Canvas { Children = [backdrop, new MainMenuWorldMapController { Backdrop = backdrop }] };
        var menu = MainMenuScreen.Compose(() =>
        {
            scene.Container.Get<NextMap>().Prepare();
            var chooseCountry = ChooseCountryScreen.Compose();
            canvas.Add(chooseCountry);
            return chooseCountry;
        });
        menu.Active = false;
        canvas.Add(menu);
        canvas.Add(new MainMenuSceneController { Menu = menu.Get<MainMenuScreen>()! });
        scene.Add(canvas);
    }

    private sealed class MainMenuSceneController : BaseSceneController
    {
        private IWorldDataManager _worldData = null!;
        private NextMap _map = null!;

        public required MainMenuScreen Menu { get; init; }

        public void Construct(IWorldDataManager worldData, NextMap map) => (_worldData, _map) = (worldData, map);

        public override Task InitScene()
        {
            // Else the next new game would go on with the world that was just left.
            _worldData.ResetWorldData();

            // The ground of the map is large, so it waits until the player wants to see it.
            Menu.ContinueButton.OnClick += _map.Prepare;
            Menu.Open();
            IsStared = true;
            return Task.CompletedTask;
        }

        // The menu is on the screen by now: whatever the player chooses, he will need this soon.
        protected override void EachFrame()
        {
            Task.Run(() => new GameJson(GameRecordTypes.Create()).WarmUp(typeof(WorldData))).Forget();
            Enabled = false;
        }

        public override Task StartScene() => Task.CompletedTask;

        public override Task DisposeScene() => Task.CompletedTask;
    }
}
