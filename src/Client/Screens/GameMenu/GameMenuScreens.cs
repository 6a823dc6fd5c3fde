namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    Task ShowMenuScreen();
}

// Not built yet: nothing opens, and no button leads here.
public sealed partial class GameplayScreensManager
{
    public Task ShowMenuScreen() => Task.CompletedTask;
}
