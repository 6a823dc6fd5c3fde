using Driver;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Logging;
using Foundation.Storage;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Tests.Widgets;

/// <summary>All pictures of a program share the memory for their copies: no other test may draw while its limit is tested.</summary>
[CollectionDefinition(DisableParallelization = true)]
public sealed class SharedPictureMemory;

[Collection(typeof(SharedPictureMemory))]
public class PictureTests
{
    [Fact]
    public void Every_flag_and_icon_that_ships_can_be_drawn()
    {
        var folder = ContentFolder.File("pictures");
        var names = Directory.EnumerateFiles(folder, "*.s*", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'))

            // A few sparks in a wide sky.
            .Where(name => name != "menu/firework")
            .ToList();

        Assert.NotEmpty(names);
        Assert.All(names, name => Assert.True(Ink(PictureLibrary.Find(new Picture(name))!) > 40, name));
    }

    [Theory]
    [InlineData(80)]
    [InlineData(100)]
    [InlineData(125)]
    public void A_sun_at_the_edge_of_a_low_place_is_whole_or_gone(float height)
    {
        using var bitmap = new SKBitmap(544, 306);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.SteelBlue);
        using var light = new SKPaint { Color = SKColors.LightYellow };
        canvas.DrawCircle(200, height, 17, light);

        var place = PictureCut.Fill(new ImageDrawing(SKImage.FromBitmap(bitmap)), SKRect.Create(544, 160), top: 0.33f, fades: true);

        Assert.Equal(new SKSize(544, 306), place.Size);
        Assert.False(-place.Top > height - 17 && -place.Top < height + 17, $"The picture begins at {-place.Top}.");
    }

    [Theory]
    [InlineData("peru", 0.30, 0.36)]
    [InlineData("japan", 0.31, 0.37)]
    public void A_soft_sun_at_the_side_of_a_landscape_is_whole_or_gone(string country, float from, float to)
    {
        var landscape = PictureLibrary.Find(new Picture($"titles/{country}_country"))!;

        var place = PictureCut.Fill(landscape, SKRect.Create(565, 501), top: 0, fades: false);

        Assert.False(-place.Left / place.Width > from && -place.Left / place.Width < to, $"The picture begins at {-place.Left}.");
    }

    [Fact]
    public void Leaders_can_look_glad_and_beaten()
    {
        var leaders = Directory.GetFiles(ContentFolder.File("pictures/portraits"), "*_leader.skp")
            .Where((_, i) => i % 20 == 0)
            .Select(Path.GetFileNameWithoutExtension);
        Assert.All(leaders, leader =>
        {
            var faces = ((string[])["", "@1", "@2"])
                .Select(mood => Pixels(PictureLibrary.Find(new Picture($"portraits/{leader}{mood}"))!))
                .ToList();
            foreach (var (one, other) in ((int, int)[])[(0, 1), (0, 2), (1, 2)])
            {
                // The same person in the same clothes: only the features differ.
                var changed = faces[one].Zip(faces[other]).Count(pair => pair.First != pair.Second) / (double)faces[one].Length;
                Assert.True(changed is > 0.001 and < 0.08, $"{leader}: {changed:P1} of the picture changes");
            }
        });

        static SKColor[] Pixels(Drawing drawing)
        {
            using var picture = new SKBitmap(120, 150);
            using var canvas = new SKCanvas(picture);
            drawing.Draw(canvas, SKRect.Create(120, 150), Colour.White);
            return picture.Pixels;
        }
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

    [Fact]
    public void Only_the_pictures_shown_last_stay_in_memory()
    {
        using var screen = new SKBitmap(500, 500);
        using var canvas = new SKCanvas(screen);
        var portraits = Enumerable.Range(0, 50).Select(_ => new Portrait()).ToList();
        portraits.ForEach(Show);

        Show(portraits[^1]);
        Show(portraits[0]);

        Assert.Equal(1, portraits[^1].Paintings);
        Assert.Equal(2, portraits[0].Paintings);
        Assert.Equal(SKColors.Green, screen.GetPixel(250, 250));

        void Show(Drawing portrait) => portrait.Draw(canvas, SKRect.Create(500, 500), Colour.White);
    }

    [Fact]
    public void What_takes_long_is_painted_once_for_each_look_and_never_by_the_thread_that_shows_it()
    {
        using var player = new Player(100, 100);
        var sight = new Sight { Anchors = Anchors.Fill };
        player.Show(new Canvas { Children = [sight] });
        Assert.Equal(SKColors.Red, player.Look().GetPixel(50, 50));

        sight.Colour = SKColors.Blue;
        sight.Redraw();
        Assert.Equal(SKColors.Blue, player.Look().GetPixel(50, 50));

        sight.Redraw();
        player.Wait(1);
        Assert.Equal(2, sight.Paintings);
    }

    private static int Ink(Drawing drawing)
    {
        using var picture = new SKBitmap(32, 24);
        using var canvas = new SKCanvas(picture);
        drawing.Draw(canvas, SKRect.Create(32, 24), Colour.White);
        return picture.Pixels.Count(pixel => pixel.Alpha > 64);
    }

    private sealed class Portrait : ColouredDrawing
    {
        public int Paintings { get; private set; }

        public override SKSize Size => new(500, 500);

        protected override void Draw(SKCanvas canvas, SKRect place)
        {
            Paintings++;
            canvas.DrawColor(SKColors.Green);
        }
    }

    private sealed class Sight : Widget
    {
        private readonly PaintedInBackground<SKColor> _picture;
        private int _paintings;

        public Sight()
        {
            var shown = Environment.CurrentManagedThreadId;
            _picture = new(this, (canvas, _, colour) =>
            {
                Assert.NotEqual(shown, Environment.CurrentManagedThreadId);
                Interlocked.Increment(ref _paintings);
                canvas.Clear(colour);
            });
        }

        public SKColor Colour { get; set; } = SKColors.Red;

        public int Paintings => _paintings;

        public override bool IsComplete => _picture.IsDone;

        protected override void Paint(Painter painter) => _picture.Paint(painter, PaintBounds, Colour);
    }
}
