using Client.Hud;
using Driver;
using Foundation.Time;
using Game.Saving;

namespace Client.Tests;

/// <summary>Leaves a world, as a player does.</summary>
internal static class Leaving
{
    /// <param name="save">"Save and leave" or "Don't save".</param>
    public static void LeaveToMenu(this Player player, string save)
    {
        player.AskToLeave("Main menu", save);
        player.Until(() => player.Texts().Contains("Load game"));
        player.Wait(0.3);
    }

    /// <summary>Closes the window, whatever lies in front, and goes on with the last game.</summary>
    public static void CloseAndComeBack(this Player player)
    {
        var before = player.Program.Scenes.Active!;
        var saving = before.Container.Get<IAutoSaveService>().SaveBeforeLeaving();
        player.Until(() => saving.IsCompleted);
        player.Program.Services.Get<IGameLoader>().TryLoadLastSave().Forget();
        player.Until(() => player.Program.Scenes.Active != before && player.Find<GameplayScreen>() is { IsOpen: true });
    }

    /// <param name="entry">The entry of the game's menu.</param>
    public static void AskToLeave(this Player player, string entry, string save)
    {
        player.Click(player.Find<MenuButton>()!.Button);
        player.Wait(0.3);
        player.Click(entry);
        player.Wait(0.3);
        player.Click("Leave");
        player.Wait(0.3);
        player.Click(save);
    }
}
