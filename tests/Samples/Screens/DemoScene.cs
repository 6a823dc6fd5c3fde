using Engine.Objects;
using Engine.Widgets;

namespace Samples.Screens;

/// <summary>How screens, their manager and the container come together: the shortest scene that has all three.</summary>
public static class DemoScene
{
    public static void Compose(Scene scene)
    {
        var play = new Button { Name = "Play", Caption = "Play", Look = ButtonLook.Primary };
        var back = new Button { Name = "Main menu", Caption = "Main menu" };
        var wait = new Panel { Name = "Wait", Active = false, Children = [new Label { Text = "One moment…" }] };

        var menu = new DemoMainMenuScreen { PlayButton = play, WaitPopUp = wait };
        var game = new DemoGameScreen { MainMenuButton = back };
        var manager = new DemoScreensManager { AllScreens = [menu, game] };

        scene.Container.Add(manager).AsAll();
        scene.Container.Start();

        scene.Add(new Canvas
        {
            Components = [manager],
            Children =
            [
                new Column
                {
                    Name = "Menu screen",
                    Anchors = Anchors.Centre,
                    Gap = Theme.Gap,
                    Components = [menu],
                    Children = [play, wait],
                },
                new Column { Name = "Game screen", Anchors = Anchors.Centre, Active = false, Components = [game], Children = [back] },
            ],
        });
    }
}
