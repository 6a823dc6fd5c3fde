using Driver;
using Engine.Screens;
using Engine.Tests.Widgets;
using Engine.Widgets;
using Foundation.Logging;
using Samples.Screens;
using SkiaSharp;

namespace Engine.Tests.Screens;

public sealed class ScreenTests : IDisposable
{
    private readonly Player _player = new();
    private readonly Menu _menu = new() { Key = "menu" };
    private readonly Menu _second = new();
    private readonly SubMenu _sub = new() { Guid = new ScreenGuidAsset("sub") };
    private readonly BaseScreenManager _manager;

    public ScreenTests()
    {
        _manager = new BaseScreenManager { AllScreens = [_menu, _second, _sub] };
        _player.Show(new Canvas
        {
            Name = "Screens",
            Components = [_manager],
            Children =
            [
                new Widget { Components = [_menu] },
                new Widget { Components = [_second], Active = false },
                new Widget { Components = [_sub], Active = false },
            ],
        });
    }

    [Fact]
    public void The_manager_lists_every_open_screen_once()
    {
        var told = 0;
        _manager.OnOpenedScreen += (_, _) => told++;
        Assert.Equal([_menu], _manager.AllOpenedScreens);

        _menu.Open();
        _sub.Open();
        var snapshot = ((IScreensManager)_manager).AllOpenedScreens;
        _manager.CloseAllScreens<Menu>();

        Assert.Equal(2, told);
        Assert.Equal([_menu, _sub], snapshot);
        Assert.Empty(_manager.AllOpenedScreens);
    }

    [Fact]
    public void A_screen_is_found_by_its_exact_class_its_key_or_its_name_tag()
    {
        Assert.Same(_menu, _manager.GetScreen<Menu>());
        Assert.Same(_sub, _manager.GetScreen<SubMenu>());
        Assert.Null(_manager.GetScreen<BaseScreen>());
        Assert.Same(_menu, _manager.GetScreen<Menu>("menu"));
        Assert.Same(_sub, _manager.GetScreen<SubMenu>(_sub.Guid));
        Assert.Null(_manager.GetScreen<SubMenu>(new ScreenGuidAsset("sub")));
    }

    [Fact]
    public async Task Showing_a_missing_screen_only_says_so_in_the_log()
    {
        var log = LoggingSystem.Listen();
        await _manager.ShowScreen(null);
        Assert.Contains(log.Entries, entry => entry.ToString()!.Contains("Screens Screen == null!"));
    }

    [Fact]
    public void A_newer_wish_ends_the_wait_for_an_older_one()
    {
        var first = _sub.OpenAsync(CancellationToken.None);
        Assert.False(first.IsCompleted);

        var second = _sub.OpenAsync(CancellationToken.None);
        _sub.Finish();

        Assert.True(first.IsCompletedSuccessfully);
        Assert.True(second.IsCompletedSuccessfully);
        Assert.True(_sub.IsOpen);
    }

    [Fact]
    public void The_menu_of_the_sample_stays_until_the_game_screen_is_ready()
    {
        using var player = new Player();
        player.Program.Scenes.Plan("Demo", DemoScene.Compose);
        player.Open("Demo");

        player.Click("Play");
        player.Wait(1.5);
        Assert.Equal(["Play", "One moment…"], player.Texts());

        player.Wait(0.7);
        Assert.Equal(["Main menu"], player.Texts());

        player.Click("Main menu");
        Assert.Equal(["Play"], player.Texts());
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(100, 2)]
    public void What_comes_in_front_is_made_and_filled_before_anybody_sees_it(int steps, int hiddenFrames)
    {
        _player.Show(new Canvas { Children = [new Block(SKColors.Red)] });
        var block = new Block(SKColors.Blue);
        _player.Program.Scenes.Active!.Add(new Canvas { Children = [block], Components = [new InFront()] });
        var foreground = _player.Program.Services.Get<Foreground>();
        Assert.Equal(hiddenFrames > 1, foreground.TryHideLonger(steps));

        for (var frame = 0; frame < hiddenFrames; frame++)
        {
            Assert.Equal(frame == 0, foreground.IsHiding);
            _player.Frame();
            Assert.Equal(0, block.Paintings);
        }

        _player.Frame();
        Assert.Equal(1, block.Paintings);
    }

    public void Dispose() => _player.Dispose();

    private class Menu : BaseScreen;

    private sealed class SubMenu : Menu
    {
        public override Task OpenAsync(CancellationToken token = default)
        {
            InitTaskCompletionSource();
            Open();
            return TaskCompletionSource!.Task;
        }

        public void Finish() => SetResultTaskCompletionSource(true);
    }
}
