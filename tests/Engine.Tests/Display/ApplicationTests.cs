using Driver;
using Foundation.Logging;

namespace Engine.Tests.Display;

public sealed class ApplicationTests : IDisposable
{
    private readonly Player _player = new();

    [Fact]
    public void The_game_is_saved_on_lost_focus_though_another_listener_fails()
    {
        var log = LoggingSystem.Listen();
        var saves = 0;
        var application = _player.Program.Application;
        application.OnFocusChanged += _ => throw new InvalidOperationException("Out of order");
        application.OnFocusChanged += _ => saves++;

        application.HasFocus = false;

        Assert.Equal(1, saves);
        Assert.Single(log.Errors);
    }

    [Fact]
    public void The_last_save_ends_before_the_program_but_not_for_ever()
    {
        var saving = new TaskCompletionSource<bool>();
        var application = _player.Program.Application;
        application.OnQuitting += () => saving.Task;

        application.Quit();
        _player.Wait(2);
        Assert.False(application.HasEnded);

        _player.Wait(10);
        Assert.True(application.HasEnded);
    }

    [Fact]
    public void Closing_asks_each_time_except_when_the_system_shuts_down()
    {
        var mayLeave = false;
        var application = _player.Program.Application;
        application.OnQuitting += () => Task.FromResult(mayLeave);

        application.Quit();
        _player.Wait(1);
        Assert.False(application.HasEnded);

        application.QuitByOrder();
        _player.Wait(1);
        Assert.Equal((true, true), (application.HasEnded, application.HasLostSomething));

        mayLeave = true;
        application.Quit();
        _player.Wait(1);
        Assert.Equal((true, false), (application.HasEnded, application.HasLostSomething));
    }

    [Fact]
    public void A_bug_report_knows_the_machine()
    {
        var device = _player.Program.Application.Device;

        Assert.Equal("Processor", device.Graphics);
        Assert.InRange(device.MemoryMegabytes, 100, int.MaxValue);
        Assert.Contains("cores", device.Processor);
    }

    public void Dispose() => _player.Dispose();
}
