using Game.Progress.Tutorial;
using Game.Saving;
using Worlds;

namespace Game.Tests.Saving;

public sealed class GlobalSaveServiceTests(PaperGame game) : IClassFixture<PaperGame>
{
    [Fact]
    public void What_the_player_has_outlasts_the_program()
    {
        var first = game.Program.Get<IGlobalSaveService>();
        var counts = new List<int>();
        first.OnTotalColoniesCountChanged += counts.Add;
        game.Wait(first.Init);
        Assert.Equal(3, game.Wait(first.GetData).Tickets);

        game.Wait(first.GetData).GetCurrency("BooksCount").CurrencyCount += 5;
        first.AddColonyToTotal();
        game.Program.Get<ITutorialService>().CompleteTutorial(TutorialType.Basic);
        first.AddColonyToTotal();
        first.AddColonyToTotal();
        game.Wait(first.SaveData);
        var second = new GlobalSaveService();
        game.Program.Inject(second);

        Assert.Equal(0, second.GetTotalColoniesCount());
        Assert.Equal(5, game.Wait(second.GetData).GetCurrency("BooksCount").CurrencyCount);
        Assert.Equal(2, second.GetTotalColoniesCount());
        Assert.Equal([1, 2], counts);
    }
}
