using System.Numerics;
using Client.Hud;
using Client.Screens.MainMenu;
using Client.Shell;
using Client.Widgets;
using Driver;
using Engine.Input;
using Foundation.Services;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Saving;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Worlds;

namespace Client.Tests;

/// <summary>What screens tell the player's diary. The rules tell the rest by themselves.</summary>
public sealed class DiaryTests : IDisposable
{
    // The picture isn't checked here, and a small one is drawn faster.
    private readonly Player _player = new(480, 270);

    private Container Services => _player.Program.Scenes.Active!.Container;

    private GameplayScreensManager Screens => Services.Get<GameplayScreensManager>();

    private PlayerData Me => Services.Get<IWorldPlayersManager>().GetMyPlayerData();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_custom_game_is_told_from_the_first_menu_to_the_last()
    {
        _player.StartGame();
        var diary = new DiaryReader(_player.Program.Services);
        _player.Until(() => _player.Texts().Contains("Custom game"));
        Go("Custom game");
        Go("Continue");
        Go("Hard");
        Go("Continue");
        _player.Press(Key.Enter);
        _player.Wait(0.3);
        _player.Press(Key.Enter);
        _player.Until(() => _player.Find<TimePanel>() is not null);
        _player.Wait(1);
        Assert.Equal(
            [
                """GameStartLanguage {"language":"English"}""",
                """DifficultySelect {"difficulty":"Hard"}""",
                $$"""CountrySelect {"country":"{{Me.BaseCountryKey}}"}""",
                """DifficultySelect {"difficulty":"hard_gameplay_difficulty"}""",
                "StartJourney {}",
            ],
            TakeNews(diary));

        var income = (int)Math.Floor(Services.Get<IGameplayEconomyManager>().GetPlayerIncome(Me));
        Me.Statistics!.EconomyStatistics.TotalSpendMoney = 12.9f;
        _player.Click(_player.Find<MenuButton>()!.Button);
        _player.Wait(0.3);
        Go("Settings");
        Go("Main menu");
        Go("Leave");
        _player.Click("Save and leave");
        _player.Until(() => _player.Texts().Contains("Load game"));
        Assert.Equal(
            [
                "SettingsOpen {}",
                $$"""Income {"value":{{income}}}""",
                """ColonizedCountries {"count":0}""",
                """MoneySpend {"value":12}""",
                "ExitMainMenu {}",
                """GameStartLanguage {"language":"English"}""",
            ],
            TakeNews(diary));

        _player.Wait(0.3);
        Go("Load game");
        _player.Click(_player.Find<SaveView>()!.SaveButton);
        _player.Until(() => _player.Find<TimePanel>() is not null);
        _player.Wait(1);
        Assert.Equal(["LoadGame {}", "StartJourney {}"], TakeNews(diary));
    }

    [Fact]
    public void Experienced_players_are_asked_for_a_rating_in_the_menu_and_never_on_the_map()
    {
        _player.StartGame();
        _player.Until(() => _player.Texts().Contains("New game"));
        for (var i = 0; i < 3; i++)
            _player.Program.Services.Get<IGlobalSaveService>().AddColonyToTotal();

        var diary = new DiaryReader(_player.Program.Services);
        _player.Until(() => _player.Texts().Contains("Do you like ruling the world?"));
        Go("I love it");
        Assert.Contains("Thank you! That made our day.", _player.Texts());
        _player.Wait(5);
        Assert.Equal(["RateUsShown {}", "RateUsLoveIt {}", "RateUsClosed {}"], TakeNews(diary));
        Assert.Null(_player.Find<RateUsPopUp>());
    }

    [Fact]
    public void Visits_purchases_and_wars_are_told_by_the_screens_on_which_they_happen()
    {
        _player.StartWorld();
        var diary = new DiaryReader(_player.Program.Services);
        var countries = Services.Get<IWorldCountriesManager>();
        countries.ColonizeCountry(Me, "morocco_country");
        countries.ExploreCountry(Me.Key, "germany_country");
        Me.Balance = 1e6;
        _player.Wait(0.3);
        Go("Faiths");
        Assert.Equal(["""LayerChanged {"layer":"Religions"}"""], TakeNews(diary));

        Screens.ShowCountryDashboardPanel();
        _player.Wait(0.5);
        Go("Morocco");
        Go("Visit");
        Assert.Equal(["""VisitCountry {"country":"Morocco"}""", """OpenCountryMenu {"country":"morocco_country"}"""], TakeNews(diary));

        Screens.CloseAllCountryScreens().Forget();
        Screens.ShowPlayerDashboardersScreen();
        _player.Wait(0.5);
        Go("Production");
        var step = _player.FindAll<PurchaseButton>().First(button => button.Caption.StartsWith("Build", StringComparison.Ordinal));
        _player.Click(step);
        _player.Wait(0.5);
        _player.MoveTo(Vector2.Zero);
        _player.Click(step);
        _player.Wait(0.5);
        var news = TakeNews(diary);
        Assert.Equal(["ProductionBuy", "ProductionUpgrade", "ProductionUpgradeGeneric"], news.ConvertAll(line => line.Split(' ')[0]));
        Assert.Equal($$"""ProductionUpgradeGeneric {"upgrade":"{{UpgradeKeys.ProductionSpeed}}"}""", news[^1]);

        _player.Click(_player.Find<CartTick>(tick => tick.ActiveInHierarchy && tick.Interactable)!);
        _player.Click(_player.Find<CartView>()!.BuyButton);
        _player.Wait(0.5);
        Assert.Equal(["ProductionUpgrade", "ConfirmPurchase"], TakeNews(diary).ConvertAll(line => line.Split(' ')[0]));

        Screens.CloseLastScreen();
        Screens.ShowCountryPreWarScreen(countries.GetMyCountryGameData()!, countries.GetCountryGameData("germany_country")!);
        _player.Wait(0.5);
        Go("Take Germany");
        Assert.Equal(["WarStart {}"], TakeNews(diary));
        _player.MoveTo(_player.Stage.Size / 2);
        _player.Click();
        _player.Until(() => _player.Texts().Contains("Continue"));
        Assert.Equal(["WarLose {}"], TakeNews(diary));
    }

    /// <summary>Without the entries about the time played, which can come at any point.</summary>
    private static List<string> TakeNews(DiaryReader diary) =>
        diary.TakeNews().FindAll(line => !line.StartsWith("playtime", StringComparison.Ordinal));

    private void Go(string text)
    {
        _player.Click(text);
        _player.Wait(0.5);
    }
}
