using System.Numerics;
using Driver;
using Engine.Display;
using Engine.Objects;
using Engine.Tests.Widgets;
using Engine.Widgets;
using SkiaSharp;

namespace Engine.Tests.Display;

public sealed class DrawingTests : IDisposable
{
    private readonly Player _player = new(1920, 1080);

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Only_what_has_changed_is_drawn_again()
    {
        var still = new Block(SKColors.Red) { Width = 100, Height = 100, Anchors = Anchors.TopLeft };
        var changing = new Block(SKColors.Blue) { Width = 100, Height = 100, Anchors = Anchors.BottomRight };
        _player.Show(new Canvas { Children = [still, changing] });
        var before = (still.Paintings, changing.Paintings);

        Assert.False(_player.Program.Frame(0.01));
        changing.Colour = SKColors.Green;
        Assert.True(_player.Program.Frame(0.01));

        Assert.Equal(before.Item1, still.Paintings);
        Assert.Equal(before.Item2 + 1, changing.Paintings);
        Assert.Equal(SKColors.Green, ColourAt(1900, 1060));
    }

    [Fact]
    public void What_moves_or_vanishes_leaves_no_trace()
    {
        var block = new Block(SKColors.Red) { Width = 100, Height = 100, Anchors = Anchors.TopLeft };
        _player.Show(new Canvas { Children = [block] });
        Assert.Equal(SKColors.Red, ColourAt(50, 50));

        block.Offset = new Vector2(500, 0);
        Assert.Equal(SKColors.Black, ColourAt(50, 50));
        Assert.Equal(SKColors.Red, ColourAt(550, 50));

        block.Pivot = Vector2.One;
        Assert.Equal(SKColors.Black, ColourAt(550, 50));
        Assert.Equal(SKColors.Red, ColourAt(450, 50));

        block.Active = false;
        Assert.Equal(SKColors.Black, ColourAt(450, 50));
    }

    [Fact]
    public void A_parent_fades_everything_below_it_as_one()
    {
        var group = new Widget { Alpha = 0.5f, Children = [new Block(SKColors.Red), new Block(SKColors.White)] };
        _player.Show(new Canvas { Children = [group] });

        Assert.Equal(new SKColor(128, 128, 128), ColourAt(960, 540));

        group.Alpha = 1;
        Assert.Equal(SKColors.White, ColourAt(960, 540));
    }

    [Fact]
    public void A_clipping_parent_hides_what_reaches_out_of_it()
    {
        var inner = new Block(SKColors.Red) { Width = 500, Height = 500 };
        _player.Show(new Canvas { Children = [new Widget { Width = 100, Height = 100, Clips = true, Children = [inner] }] });

        Assert.Equal(SKColors.Red, ColourAt(960, 540));
        Assert.Equal(SKColors.Black, ColourAt(1020, 540));
    }

    [Fact]
    public void In_the_world_the_nearer_thing_covers_and_on_the_screen_the_later_one()
    {
        var (near, far) = (new Block(SKColors.Red) { Width = 10, Height = 10 }, new Block(SKColors.Blue) { Width = 10, Height = 10 });
        var button = new Block(SKColors.Green) { Width = 20, Height = 20, Order = 1 };
        _player.Show(
            new Camera { VisibleHeight = 108 },
            new SceneObject { LocalPosition = new Vector3(0, 0, 1), Children = [near] },
            new SceneObject { LocalPosition = new Vector3(0, 0, 2), Children = [far] },
            new Canvas { Children = [new Widget { Children = [button] }, new Block(SKColors.White) { Width = 30, Height = 30 }] });

        Assert.Equal(SKColors.Green, ColourAt(960, 540));
        Assert.Equal(SKColors.White, ColourAt(960 + 13, 540));
        Assert.Equal(SKColors.Red, ColourAt(960 + 30, 540));

        far.Parent!.LocalPosition = Vector3.Zero;
        Assert.Equal(SKColors.Blue, ColourAt(960 + 30, 540));
    }

    [Fact]
    public void Siblings_that_change_places_cover_each_other_anew()
    {
        var (first, second) = (new Block(SKColors.Red), new Block(SKColors.Blue));
        _player.Show(new Canvas { Children = [first, second] });
        Assert.Equal(SKColors.Blue, ColourAt(5, 5));

        first.ChildIndex = 1;

        Assert.Equal(SKColors.Red, ColourAt(5, 5));
    }

    [Fact]
    public void What_a_picture_hides_is_not_painted()
    {
        var hidden = new Block(SKColors.Red);
        _player.Show(new Canvas { Children = [hidden, new Block(SKColors.Blue)] });

        Assert.Equal(0, hidden.Paintings);
    }

    [Theory]
    [InlineData(1280, 720, 1920, 1080)]
    [InlineData(1600, 1200, 1920, 1440)]
    [InlineData(3000, 1000, 2160, 1080)]
    public void The_screen_fits_any_window(int width, int height, float unitsWide, float unitsHigh)
    {
        using var player = new Player(width, height);
        var block = new Block();
        player.Show(new Canvas { Children = [block] });

        Assert.Equal(new Vector2(unitsWide, unitsHigh), block.Size);
    }

    [Fact]
    public void The_world_ends_where_the_bars_of_an_odd_window_begin()
    {
        using var player = new Player(900, 300);
        player.Show(new Camera { VisibleHeight = 100 }, new Boundless { Width = 1000, Height = 1000 });
        using var picture = player.Look();

        Assert.Equal((SKColors.Black, SKColors.Red, SKColors.Red, SKColors.Black),
            (picture.GetPixel(149, 150), picture.GetPixel(150, 150), picture.GetPixel(749, 150), picture.GetPixel(750, 150)));
    }

    [Fact]
    public void Pixels_that_a_widget_writes_itself_lie_between_those_behind_and_in_front()
    {
        var writer = new Writer { Width = 100, Height = 100, Anchors = Anchors.TopLeft };
        var front = new Block(SKColors.Blue.WithAlpha(254))
        {
            Width = 50,
            Height = 50,
            Anchors = Anchors.TopLeft,
            Offset = new Vector2(75, 0),
        };
        _player.Show(new Canvas { Children = [new Block(SKColors.Red), writer, front] });

        Assert.Equal((SKColors.White, SKColors.Red), (ColourAt(50, 20), ColourAt(50, 120)));
        Assert.Equal(new SKColor(1, 1, 255), ColourAt(80, 20));
    }

    [Theory]
    [InlineData(640, 360)]
    [InlineData(1920, 1080)]
    [InlineData(1357, 801)]
    public void A_soft_picture_fills_any_place_without_steps(int width, int height)
    {
        using var player = new Player(width, height);
        using var picture = new SoftPicture(new SKSizeI(320, 180));
        picture.Compose(canvas =>
        {
            using var paint = new SKPaint
            {
                Shader = SKShader.CreateLinearGradient(
                    default, new SKPoint(320, 0), [SKColors.Black, new SKColor(16, 160, 0)], SKShaderTileMode.Clamp),
            };
            canvas.DrawPaint(paint);
        });
        var small = new Block(SKColors.White) { Width = 101, Height = 57 };
        player.Show(new Canvas { Children = [new Soft(picture), small] });
        using var whole = player.Look();
        small.Active = false;
        using var mended = player.Look();

        // Dithering: some of the neighbouring pixels are a shade lighter, so that their average is a colour between two shades.
        for (var x = 8; x < width - 16; x += 8)
        {
            var square = Enumerable.Range(0, 64).Select(i => mended.GetPixel(x + i % 8, height / 2 - 4 + i / 8)).ToList();
            var wanted = (x + 4f) / width;
            Assert.Equal(wanted * 16, square.Average(pixel => pixel.Red), 0.15f);
            Assert.Equal(wanted * 160, square.Average(pixel => pixel.Green), 0.15f);
        }

        Assert.Equal(whole.GetPixel(width - 3, 2), mended.GetPixel(width - 3, 2));
    }

    [Fact]
    public void A_soft_picture_takes_other_tones_row_by_row()
    {
        using var player = new Player(320, 180);
        using var picture = new SoftPicture(new SKSizeI(320, 180));
        using var plain = SKSurface.Create(new SKImageInfo(320, 180, SKColorType.Rgba8888));
        plain.Canvas.Clear(new SKColor(200, 100, 0));
        using var pixels = plain.PeekPixels();

        // The upper half becomes darker, the lower one gets some blue.
        picture.Compose(pixels, row => row < 90 ? Matrix4x4.CreateScale(0.5f) : Matrix4x4.CreateTranslation(0, 0, 0.2f));
        player.Show(new Canvas { Children = [new Soft(picture)] });
        using var seen = player.Look();

        Assert.Equal(new SKColor(100, 50, 0), seen.GetPixel(160, 40));
        Assert.Equal(new SKColor(200, 100, 51), seen.GetPixel(160, 140));
    }

    [Fact]
    public void A_soft_picture_that_another_thread_composes_is_whole_when_it_is_shown()
    {
        using var player = new Player(320, 180);
        using var picture = new SoftPicture(new SKSizeI(320, 180));
        player.Show(new Canvas { Children = [new Soft(picture)] });
        foreach (var colour in (SKColor[])[SKColors.Red, SKColors.Blue])
        {
            picture.ComposeAside(() => picture.Compose(canvas => canvas.Clear(colour)));
            player.Resize(320, colour == SKColors.Red ? 170 : 180);
            using var seen = player.Look();
            Assert.Equal(colour, seen.GetPixel(160, 90));
        }
    }

    [Fact]
    public void A_kept_picture_of_the_window_does_not_change_with_the_window()
    {
        var block = new Block(SKColors.Red);
        _player.Show(new Canvas { Children = [block] });
        var surface = _player.Stage.Surface;
        using var red = surface.Keep()!;
        var alsoRed = surface.Keep()!;
        Assert.Equal(AddressOf(red), AddressOf(alsoRed));

        block.Colour = SKColors.Blue;
        _player.Frame();
        using var blue = surface.Keep()!;
        alsoRed.Dispose();
        block.Colour = SKColors.Green;
        _player.Frame();
        using var green = surface.Keep()!;

        Assert.Equal([SKColors.Red, SKColors.Blue, SKColors.Green], new[] { red, blue, green }.Select(ColourOf));

        static nint AddressOf(SKImage image)
        {
            using var pixels = image.PeekPixels();
            return pixels.GetPixels();
        }

        static SKColor ColourOf(SKImage image)
        {
            using var pixels = image.PeekPixels();
            return pixels.GetPixelColor(900, 500);
        }
    }

    private SKColor ColourAt(int x, int y)
    {
        using var picture = _player.Look();
        return picture.GetPixel(x, y);
    }

    private sealed class Soft(SoftPicture picture) : Widget
    {
        public override bool IsOpaque => true;

        protected override void Paint(Painter painter) => picture.Paint(painter, PaintBounds);
    }

    /// <summary>Fills its place without the canvas.</summary>
    private sealed class Writer : Widget
    {
        protected override void Paint(Painter painter)
        {
            using var pixels = painter.TakePixels()!;
            for (var row = 0; row < 100; row++)
                pixels.GetPixelSpan().Slice(row * pixels.RowBytes, 400).Fill(byte.MaxValue);
        }
    }

    /// <summary>Paints wherever it may, as the ground of the map does.</summary>
    private sealed class Boundless : Widget
    {
        protected override void Paint(Painter painter) => painter.Canvas.DrawColor(SKColors.Red);
    }
}
