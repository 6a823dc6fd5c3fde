using Driver;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Storage;
using Foundation.Texts;
using Samples.Widgets;

namespace Engine.Tests.Widgets;

public class GalleryTests
{
    /// <summary>Look at the pictures in artifacts/gallery after a change of the theme.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Every_widget_shows_itself_in_every_state(int size)
    {
        Save("controls", gallery => gallery.Controls());
        Save("numbers", gallery => gallery.Numbers());
        Save("words", gallery => gallery.Words());
        Save("surfaces", gallery => gallery.Surfaces(), player => player.Find<DropDown>()!.Open());
        Save("sheet", _ => ShellPages.Sheet());
        Save("pop-up-card", _ => ShellPages.PopUp());
        Save("cards", _ => ShellPages.Cards());
        Save("pop-up", gallery => new Canvas { Children = [gallery.Surfaces(), gallery.PopUp()] });

        void Save(string name, Func<Gallery, SceneObject> page, Action<Player>? prepare = null)
        {
            using var player = new Player(1920 * size, 1080 * size);
            player.Program.Services.Add(new TermTables(ContentFolder.File("texts"))).AsAll();
            player.Show(page(new Gallery(player.Stage.Pointer)));
            prepare?.Invoke(player);
            player.Wait(0.2);

            using var picture = player.Look();
            Assert.Equal(100, picture.Pixels.Distinct().Take(100).Count());
            player.SavePicture(PathOf($"{name}-{size * 100}.png"));
        }
    }

    [Fact]
    public void Whole_screens_are_composed_from_the_toolkit_alone()
    {
        Save("main-menu", SampleScreens.MainMenu());
        Save("hud", SampleScreens.Hud());
        Save("dashboard", SampleScreens.Dashboard());

        static void Save(string name, SceneObject screen)
        {
            using var player = new Player(1920, 1080);
            player.Show(screen);
            player.SavePicture(PathOf(name + ".png"));
            Assert.NotEmpty(player.Texts());
        }
    }

    private static string PathOf(string file)
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Meridian.slnx")))
            folder = folder.Parent!;
        return Path.Combine(folder.CreateSubdirectory("artifacts/gallery").FullName, file);
    }
}
