using Engine.Widgets.Pictures;
using Foundation.Logging;
using Foundation.Storage;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Tests.Widgets;

public class PictureTests
{
    [Fact]
    public void Every_flag_and_icon_that_ships_can_be_drawn()
    {
        var folder = ContentFolder.File("pictures");
        var names = Directory.EnumerateFiles(folder, "*.s*", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'))
            .ToList();

        Assert.NotEmpty(names);
        Assert.All(names, name => Assert.True(Ink(PictureLibrary.Find(new Picture(name))!) > 40, name));
    }

    [Theory]
    [InlineData("../fonts/Inter-Bold")]
    [InlineData("/etc/passwd")]
    [InlineData("icons/no-such-thing")]
    public void A_picture_that_is_not_there_is_named_in_the_log(string name)
    {
        var log = LoggingSystem.Listen();

        Assert.Null(PictureLibrary.Find(new Picture(name)));
        Assert.Contains(log.Entries, entry => entry.ToString()!.Contains(name));
    }

    private static int Ink(Drawing drawing)
    {
        using var picture = new SKBitmap(32, 24);
        using var canvas = new SKCanvas(picture);
        drawing.Draw(canvas, SKRect.Create(32, 24), Colour.White);
        return picture.Pixels.Count(pixel => pixel.Alpha > 64);
    }
}
