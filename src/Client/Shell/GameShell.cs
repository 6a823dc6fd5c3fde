using Client.Hud;
using Client.Lessons;
using Client.Map;
using Client.Screens.GameMenu;
using Client.Screens.GameOver;
using Engine.Widgets;
using Foundation.Services;

namespace Client.Shell;

/// <summary>Puts together what the screens of a game stand on.</summary>
public static class GameShell
{
    /// <returns>The places for screens and, above them, for pop-ups. Add them to the scene once the container has started.</returns>
    public static Canvas[] Compose(Container services, GameMap map)
    {
        var screens = new GameplayScreensManager();
        var popUps = new GameplayPopUpsManager();
        var notifications = new NotificationManager();
        var flights = new LaunchIconController();
        var purchases = new GamePurchaseHandler();
        services.Add(screens).AsAll();
        services.Add(popUps).AsAll();
        services.Add(notifications);
        services.Add(flights);
        services.Add(purchases).AsAll();
        services.Add<GameStory>();
        services.Add<MapPhotographer>();
        services.Add<ScreensSequencesHandler>().AsAll();
        services.Add<GameKeyboardManager>().AsAll();
        services.Add<GameInputHandler>();
        services.Add<UIElementsProvider>().AsAll();
        services.Add<OpeningQueue>();
        services.Add<UntoldNews>();
        services.Add<LessonTargets>();
        popUps.Cards.Add(new MapCover { IsLasting = true });
        return
        [
            new Canvas { Name = "Screens", Components = [screens] },
            new Canvas { Name = "Pop-ups", Order = 10, Children = [popUps.Cards], Components = [popUps] },
            TutorialHandler.Compose(map),
            notifications.Compose(),
            purchases.Compose(),
            flights.Compose(),
            FeedbackComponent.Compose(),
        ];
    }
}
