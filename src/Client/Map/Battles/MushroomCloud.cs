using Engine.Display;
using Engine.Widgets;
using Foundation.Values;
using SkiaSharp;

namespace Client.Map.Battles;

/// <summary>The cloud of a nuclear strike. Its position is its lower edge. It is drawn in three tones like all explosions.</summary>
internal sealed class MushroomCloud : Widget
{
    /// <summary>Seconds until the cloud is gone.</summary>
    public const float Length = 5.6f;

    private const float SecondsToRise = 1.9f;
    private const float SecondsToCool = 2.6f;
    private const float SecondsToFade = 1.4f;
    private const float Zoom = 1.2f;
    private const float StemHeight = 270;

    private static readonly Tones Fire = new(Colour.Parse("#B8401F"), Colour.Parse("#F08A2E"), Colour.Parse("#FFE3A0"));
    private static readonly Tones Smoke = new(Colour.Parse("#3B2F38"), Colour.Parse("#6E5357"), Colour.Parse("#A98474"));
    private static readonly Colour Wave = Colour.Parse("#FFF1CF");

    /// <summary>The light of the fire on the land, 1 in radius.</summary>
    private static readonly SKShader Glow = SKShader.CreateRadialGradient(
        default,
        1,
        [new SKColor(0xFF, 0xC0, 0x60), new SKColor(0xF0, 0x70, 0x28, 0x90), SKColor.Empty],
        [0, 0.4f, 1],
        SKShaderTileMode.Clamp);

    /// <summary>Places and radii of the balls that make up the cap, from its middle.</summary>
    private static readonly (float X, float Y, float Radius)[] Cap =
    [
        (-150, 30, 62),
        (150, 28, 64),
        (-92, -18, 84),
        (96, -22, 82),
        (-36, 40, 66),
        (44, 42, 64),
        (0, -58, 92),
        (-56, -62, 66),
        (62, -66, 62),
    ];

    private static readonly (float X, float Y, float Radius)[] Dust =
    [
        (-190, -6, 34), (-138, -18, 46), (-80, -22, 52), (82, -22, 54), (140, -16, 44), (196, -4, 32), (-24, -30, 58), (34, -30, 56),
    ];

    public MushroomCloud() => (Width, Height) = (600, 600);

    /// <summary>Seconds since the flash.</summary>
    public float Time { get; set { if (field != value) { field = value; Redraw(); } } }

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = base.PaintBounds;
            bounds.Inflate(420, 340);
            return bounds;
        }
    }

    protected override void Paint(Painter painter)
    {
        var canvas = painter.Canvas;
        var fade = Math.Clamp((Length - Time) / SecondsToFade, 0, 1);
        var risen = 1 - MathF.Pow(1 - Math.Min(Time / SecondsToRise, 1), 3);
        var heat = Math.Clamp(1 - Time / SecondsToCool, 0, 1);
        var (hot, cool) = (Smoke.Towards(Fire, heat), Smoke.Towards(Fire, heat * 0.35f));

        canvas.Save();
        canvas.Translate(Size.X / 2, Size.Y);
        canvas.Scale(Zoom);
        PaintGlow(canvas, (0.3f + 0.7f * heat) * fade);
        PaintWave(canvas);
        if (fade < 1)
            canvas.SaveLayer(Brushes.Tint(Colour.White.WithOpacity(fade)));

        PaintStem(canvas, cool, risen);
        PaintBalls(canvas, Dust, cool, 0.35f + 0.65f * risen, 0);

        // It goes on growing slowly once it stands.
        PaintBalls(canvas, Cap, hot, risen * (0.86f + 0.05f * Time), -StemHeight * risen - 60);
        if (fade < 1)
            canvas.Restore();

        canvas.Restore();
    }

    private static void PaintGlow(SKCanvas canvas, float light)
    {
        canvas.Save();
        canvas.Scale(580, 270);
        canvas.DrawCircle(0, 0, 1, Brushes.Fill(Colour.White.WithOpacity(light), Glow));
        canvas.Restore();
    }

    /// <summary>The pressure wave, which runs over the land faster than the cloud rises.</summary>
    private void PaintWave(SKCanvas canvas)
    {
        var share = Time / 1.3f;
        if (share >= 1)
            return;

        var width = 460 * (1 - (1 - share) * (1 - share));
        canvas.DrawOval(0, 0, width, width * 0.36f, Brushes.Line(Wave.WithOpacity(1 - share), 5 + 16 * (1 - share)));
    }

    private static void PaintStem(SKCanvas canvas, Tones tones, float risen)
    {
        var top = -StemHeight * risen - 30;
        Column(62, 34, tones.Dark);
        Column(44, 22, tones.Middle, -8);
        Column(15, 8, tones.Light, -22);

        void Column(float foot, float neck, Colour colour, float aside = 0)
        {
            using var path = new SKPath();
            path.MoveTo(aside - foot, 0);
            path.QuadTo(aside - neck, top * 0.3f, aside - neck, top);
            path.LineTo(aside + neck, top);
            path.QuadTo(aside + neck, top * 0.3f, aside + foot, 0);
            path.Close();
            canvas.DrawPath(path, Brushes.Fill(colour));
        }
    }

    /// <summary>All balls in the dark tone, then smaller ones towards the light in the other two: so they join to one shape.</summary>
    private static void PaintBalls(SKCanvas canvas, (float X, float Y, float Radius)[] balls, Tones tones, float size, float y)
    {
        canvas.Save();
        canvas.Translate(0, y);
        canvas.Scale(size);
        Draw(1, 0, tones.Dark);
        Draw(0.88f, 0.12f, tones.Middle);
        Draw(0.6f, 0.42f, tones.Light);
        canvas.Restore();

        void Draw(float share, float towardsLight, Colour colour)
        {
            var brush = Brushes.Fill(colour);
            foreach (var ball in balls)
                canvas.DrawCircle(
                    ball.X - ball.Radius * towardsLight, ball.Y - ball.Radius * towardsLight * 1.1f, ball.Radius * share, brush);
        }
    }

    private readonly record struct Tones(Colour Dark, Colour Middle, Colour Light)
    {
        public Tones Towards(Tones other, float share) =>
            new(Dark.Towards(other.Dark, share), Middle.Towards(other.Middle, share), Light.Towards(other.Light, share));
    }
}
