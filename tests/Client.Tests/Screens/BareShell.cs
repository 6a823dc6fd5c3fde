using Client.Shell;
using Engine.Widgets;
using Foundation.Services;

namespace Client.Tests.Screens;

/// <summary>What opens and closes screens, without the world that the screens of a game tell of.</summary>
internal static class BareShell
{
    public static Canvas[] Compose(Container services)
    {
        var (screens, popUps) = (new GameplayScreensManager(), new GameplayPopUpsManager());
        services.Add(screens).AsAll();
        services.Add(popUps).AsAll();
        services.Add<GameKeyboardManager>().AsAll();
        services.Add<GameInputHandler>();
        services.Add<UIElementsProvider>().AsAll();
        services.Add<OpeningQueue>();
        return [new Canvas { Components = [screens] }, new Canvas { Order = 10, Children = [popUps.Cards], Components = [popUps] }];
    }
}
