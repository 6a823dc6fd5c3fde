using System.Numerics;
using Driver;
using Engine.Display;
using Engine.Objects;
using Engine.Tests.Widgets;
using Engine.Widgets;
using SkiaSharp;

namespace Engine.Tests.Display;

public sealed class KeptPictureTests : IDisposable
{
    private readonly Player _player = new(1920, 1080);
    private readonly Camera _camera = new() { VisibleHeight = 1080 };
    private readonly Block _back = new(SKColors.Red) { Width = 100, Height = 100 };
    private readonly Block _front = new(SKColors.Blue) { Width = 50, Height = 50 };
    private readonly Widget _mark;

    public KeptPictureTests()
    {
        _mark = new Widget { Width = 100, Height = 100, Children = [_back, _front] };
        _player.Show(_camera, new SceneObject { Children = [_mark] });
        Glide();
    }

    public void Dispose() => _player.Dispose();

    [Fact]
    public void What_only_moves_with_the_camera_is_copied_not_painted()
    {
        var before = _back.Paintings;

        Glide();

        Assert.Equal(before, _back.Paintings);
        Assert.Equal(SKColors.Blue, ColourAt(_mark));
    }

    [Fact]
    public void A_change_inside_is_seen_at_once()
    {
        _front.Colour = SKColors.Green;
        Assert.Equal(SKColors.Green, ColourAt(_mark));

        Glide();
        _front.Offset = new Vector2(60, 0);
        Assert.Equal(SKColors.Red, ColourAt(_mark));

        Glide();
        _back.Active = false;
        Assert.Equal(SKColors.Black, ColourAt(_mark));
    }

    [Fact]
    public void A_mark_fades_and_moves_without_new_painting()
    {
        var before = _back.Paintings;
        _mark.Alpha = 0.5f;
        _mark.Parent!.LocalPosition += new Vector3(30, 0, 0);
        Glide();

        Assert.Equal(new SKColor(0, 0, 128), ColourAt(_mark));
        Assert.Equal(before, _back.Paintings);
    }

    [Fact]
    public void What_slides_out_from_behind_an_edge_is_seen_whole()
    {
        var last = new Block(SKColors.Green) { Width = 50, Height = 50, Offset = new Vector2(60, 0), Anchors = Anchors.Left };
        var sliding = new Widget
        {
            Width = 110,
            Height = 50,
            Anchors = Anchors.Left,
            Children = [new Block(SKColors.Red) { Width = 50, Height = 50, Anchors = Anchors.Left }, last],
        };
        _player.Program.Scenes.Active!.Add(new Canvas
        {
            Children = [new Widget { Width = 400, Height = 50, Anchors = Anchors.Centre, Clips = true, Children = [sliding] }],
        });
        for (var way = 400; way > 200; way -= 4)
        {
            sliding.Offset = new Vector2(way, 0);
            _player.Frame();
        }

        Assert.Equal(SKColors.Green, ColourAt(last));
    }

    [Fact]
    public void What_comes_to_rest_beyond_the_edge_leaves_the_window_alone()
    {
        var card = new Widget
        {
            Width = 50,
            Height = 50,
            Anchors = Anchors.Right,
            Children = [new Block(SKColors.Red) { Width = 50, Height = 50 }, new Block(SKColors.Blue) { Width = 20, Height = 20 }],
        };
        _player.Program.Scenes.Active!.Add(new Canvas { Children = [card] });
        for (var way = -60f; way < 45; way += 2.3f)
        {
            card.Offset = new Vector2(way, 0);
            _player.Frame();
        }

        Glide();
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(37)]
    public void What_glides_over_the_screen_comes_to_rest_as_if_it_had_always_been_there(float way)
    {
        using var other = new Player(1920, 1080);
        using var glided = ShowCard(_player, way);
        using var rested = ShowCard(other, 0);

        // Round corners are smoothed slightly differently when less is painted with them. Misplaced letters would differ by far more.
        var most = rested.Bytes.Zip(glided.Bytes, (one, other) => Math.Abs(one - other)).Max();
        Assert.InRange(most, 0, 12);
    }

    private static SKBitmap ShowCard(Player player, float way)
    {
        var behind = new Block(SKColors.Red) { Width = 50, Height = 50 };
        var card = new Panel
        {
            Padding = 20,
            Children = [new Column { Children = [new Label { Text = "Its armies" }, new Label { Text = "are broken" }] }],
        };
        var place = new Widget { Width = 500, Height = 300, Children = [card] };
        player.Show(new Canvas { Children = [behind, place] });
        for (var i = 10; i >= 0; i--)
        {
            place.Offset = new Vector2(0, i * way / 10 + 0.4f);
            player.Frame();
        }

        // A change behind the card makes a part of the card be painted again.
        for (var i = 0; i < 5; i++)
        {
            behind.Colour = SKColors.Green.WithAlpha((byte)(250 - i));
            player.Frame();
        }

        return player.Look();
    }

    private void Glide()
    {
        for (var i = 0; i < 5; i++)
        {
            _camera.Position += new Vector3(2, 0, 0);
            _player.Frame();
        }
    }

    private SKColor ColourAt(Widget widget)
    {
        using var picture = _player.Look();
        var place = _player.Stage.ToPixels(widget.ToScreen(Vector2.Zero));
        return picture.GetPixel((int)place.X, 1080 - (int)place.Y);
    }
}
