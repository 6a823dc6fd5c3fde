using Client.Hud;
using Driver;

namespace Client.Tests;

/// <summary>Leaves a world by the menu, as a player does.</summary>
internal static class Leaving
{
    /// <param name="save">"Save and leave" or "Don't save".</param>
    public static void LeaveToMenu(this Player player, string save)
    {
        player.AskToLeave("Main menu", save);
        player.Until(() => player.Texts().Contains("Load game"));
        player.Wait(0.3);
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
