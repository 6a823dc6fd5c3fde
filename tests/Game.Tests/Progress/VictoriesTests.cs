using Game.Progress;
using Game.Session;
using Worlds;

namespace Game.Tests.Progress;

public sealed class VictoriesTests : IDisposable
{
    private readonly PaperGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_earliest_victory_on_a_difficulty_is_the_one_to_beat()
    {
        var (first, later, earlier, last) = (Win(2012), Win(2014), Win(2009), Win(2010));

        Assert.Null(first.Before);
        Assert.Equal((2012, 2012, 2009), (later.Before!.Date.Year, earlier.Before!.Date.Year, last.Before!.Date.Year));
        Assert.Equal(PaperGame.Home, last.Before.HomeKey);
        Assert.Null(Win(2005, "hard_gameplay_difficulty").Before);
    }

    private Victories Win(int year, string difficulty = "normal_gameplay_difficulty")
    {
        var world = _game.MakeWorld(difficultyKey: difficulty);
        using var played = new PlayedWorld(_game);
        world.GameTime = new DateTime(year, 5, 4);
        played.Get<IGameManager>().WonGame();
        _game.Wait(() => Task.CompletedTask);
        return played.Services.Get<Victories>();
    }
}
