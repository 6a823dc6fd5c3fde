using Game.Rewards.Books;
using Game.Saving;
using Worlds;

namespace Game.Tests.Rewards;

public sealed class CurrencyTests : IDisposable
{
    private readonly PaperGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Books_are_kept_for_the_next_game_and_never_run_below_none()
    {
        _game.MakeWorld();
        using var world = new PlayedWorld(_game);
        var books = world.Get<BooksCurrencyController>();
        var heard = new List<string>();
        books.OnAddCount += amount => heard.Add($"added {amount}");
        books.OnUpdateCount += count => heard.Add($"has {count}");
        books.OnAdd += () => heard.Add("done");

        books.Add(5);
        Assert.Equal((true, false, false), (books.CanSpend(5), books.CanSpend(6), books.CanSpend(-1)));
        books.Spend(7);
        books.Set(10);

        Assert.Equal(["added 5", "has 5", "done", "has 0", "has 10"], heard);
        Assert.Equal(10, _game.Wait(_game.Program.Get<IGlobalSaveService>().GetData).GetCurrency("BooksCount").CurrencyCount);
    }
}
