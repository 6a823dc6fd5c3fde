using Client.Views.World;
using Driver;
using Engine.Widgets;
using Foundation.Storage;
using Foundation.Texts;
using Game.Configuration;
using Game.NewGame;
using Game.World.Buildings;

namespace Client.Tests.Views;

public sealed class DataViewsTests
{
    [Fact]
    public void A_card_shows_the_record_that_it_is_given()
    {
        using var player = new Player();
        player.Program.Services.AddGameData(new GameFolders(ContentFolder.Path, Path.GetTempPath()), usesSavedCopies: false);
        player.Program.Start();

        var name = new Label();
        var level = new Label();
        var price = new Label();
        var difficulty = new GameplayDifficultyViewsAdapter();
        var building = new BuildingViewsAdapter();
        var upgrade = new BuildingUpgradeViewsAdapter();
        player.Show(new Canvas
        {
            Children =
            [
                new Column { Children = [name, level, price] },
            ],
            Components =
            [
                difficulty, new GameplayDifficultyNameTextView { Text = name },
                building, new BuildingLevelTextView { Text = level },
                upgrade, new BuildingUpgradePriceTextView { Text = price },
            ],
        });

        difficulty.Init(new GameplayDifficultySettingsData { Key = "easy_gameplay_difficulty" });
        building.Init(new GameBuildingData(new BuildingInfo(), currentLevel: 3));
        upgrade.Init(new BuildingUpgradeLevelData { UpgradePrice = 12_500 });
        difficulty.UpdateView();
        building.UpdateView();
        upgrade.UpdateView();

        var terms = player.Program.Services.Get<ITermTables>();
        Assert.Equal(terms.GetTranslation("DIFFICULTY/easy_gameplay_difficulty_name"), name.Text);
        Assert.Equal(("LVL 3", "12.5k$"), (level.Text, price.Text));
    }
}
