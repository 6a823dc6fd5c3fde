using Client.Shell;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.Saving;
using Game.Session;
using Game.World.Countries;

namespace Client.Scenes;

/// <summary>The first scene: it gets the game ready, then leads the player into the menu, or where he wished to go.</summary>
public static class LoaderScene
{
    public static void Compose(Scene scene) => scene.Add(new Canvas { Children = [new Backdrop()], Components = [new Start()] });

    private sealed class Start : Component
    {
        private IGameInitializer _game = null!;
        private IGameLoader _loader = null!;
        private IGameScenesManager _scenes = null!;
        private IGameErrorService _errors = null!;
        private ICountriesDataManager _countries = null!;
        private StartWish _wish = null!;
        private Cursor _cursor = null!;

        public void Construct(
            IGameInitializer game,
            IGameLoader loader,
            IGameScenesManager scenes,
            IGameErrorService errors,
            ICountriesDataManager countries,
            StartWish wish,
            Cursor cursor)
        {
            _game = game;
            _loader = loader;
            _scenes = scenes;
            _errors = errors;
            _countries = countries;
            _wish = wish;
            _cursor = cursor;
        }

        protected override void WhenStarted() => Run().Forget();

        private async Task Run()
        {
            _cursor.IsVisible = false;
            await _game.Init();
            if (await TryFulfilWish())
                return;

            await _scenes.LoadSceneAsync(SceneType.MainMenu, isUseLoadingScene: false);
            if (_wish != new StartWish())
                _errors.ShowError();
        }

        private async Task<bool> TryFulfilWish()
        {
            if (_wish.Continues)
                return await _loader.TryLoadLastSave();

            return _wish.Country is { } name && Find(name) is { } country && await _loader.TryLoadNewGame(country);
        }

        private ICountrySettingsData? Find(string name) => _countries.GetAllCountriesSettingsData().FirstOrDefault(country =>
            country.Name.Equals(name, StringComparison.OrdinalIgnoreCase)
            || country.Key.Equals(name, StringComparison.OrdinalIgnoreCase)
            || country.Key.Equals(name + "_country", StringComparison.OrdinalIgnoreCase));
    }
}
