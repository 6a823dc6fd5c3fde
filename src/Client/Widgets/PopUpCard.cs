using Client.Screens.Managers;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Client.Widgets;

/// <summary>The card of a pop-up: a picture or a face, a title, two or three sentences, and the answers below.</summary>
public sealed class PopUpCard : Panel
{
    private const float PictureHeight = 300;

    internal static readonly BoxStyle Look = BoxStyles.Panel with
    {
        Radius = 18,
        Fill = Theme.Ground,
        Shadow = new Shadow(45, 30, Colour.Black.WithOpacity(0.6f)),
    };

    private readonly ManagerFace _speaker = new() { Width = 124, Height = 124, Radius = 12, Active = false };
    private readonly Column _lower = new() { Padding = new Edges(36, 34, 36, 34) };
    private readonly Row _answers = new() { Gap = 16, Margin = new Edges(0, 30, 0, 0), Active = false };

    public PopUpCard()
    {
        (Style, Anchors, Width, Padding) = (Look, Anchors.Centre, 760, 1);
        _lower.Add(new Row { Gap = 28, Children = [_speaker, Words] });
        _lower.Add(More);
        _lower.Add(_answers);
        Words.Add(TitleText);
        Words.Add(SentenceText);
        Add(new Column { Children = [View, _lower] });

        // The picture would cover the upper half of the edge.
        Add(new Box { Style = Look.EdgeAlone(), Margin = -1 });
    }

    /// <summary>Fills the upper part and fades into the card. Widgets on it stand on <see cref="CardPicture"/> itself.</summary>
    public CardPicture View { get; } = new() { Height = PictureHeight, Active = false };

    public Label TitleText { get; } = new() { Style = Text.CardTitle, Lines = 0 };

    public Label SentenceText { get; } = new() { Style = Text.Sentence, Lines = 0, Margin = new Edges(0, 14, 0, 0) };

    /// <summary>The title and the sentences, beside the speaker if there is one.</summary>
    public Column Words { get; } = new() { Grow = 1 };

    /// <summary>Whatever else stands between the sentences and the answers.</summary>
    public Column More { get; } = new() { Gap = Theme.Gap };

    public Picture? Picture
    {
        get => View.Picture;
        set
        {
            View.Picture = value;
            View.Active = value != null;
        }
    }

    /// <summary>Who says it, on a card without a picture.</summary>
    public Picture? Speaker
    {
        set
        {
            _speaker.Picture = value;
            _speaker.Active = value != null;
        }
    }

    public string? Title { get => TitleText.Term; init => TitleText.Term = value; }

    public string? Sentence { get => SentenceText.Term; init => SentenceText.Term = value; }

    /// <summary>
    /// From left to right, in the looks of <see cref="ButtonLook.Answer"/>. The one that the game recommends is the last, and the widest.
    /// </summary>
    public IReadOnlyList<Button> Answers
    {
        set
        {
            foreach (var answer in value)
            {
                answer.Grow = answer == value[^1] && value.Count > 1 ? 1.35f : 1;
                _answers.Add(answer);
            }

            _answers.Active = value.Count > 0;
        }
    }
}

/// <summary>A picture that fills its whole width and fades into the card below it.</summary>
public sealed class CardPicture : Image
{
    /// <summary>
    /// How far above the middle of its best part a picture is cut at most, as a share of its height: so towers, heads and mountains are
    /// seen up to their tops, and stand above the lower half, which fades.
    /// </summary>
    private const float SeenAboveMiddle = 0.26f;

    /// <summary>Grey and dark, weighted by how bright each colour looks.</summary>
    private static readonly float[] Mourning =
    [
        0.15f, 0.30f, 0.06f, 0, 0,
        0.15f, 0.31f, 0.06f, 0, 0,
        0.16f, 0.33f, 0.07f, 0, 0,
        0, 0, 0, 1, 0,
    ];

    /// <summary>The glow of a fire.</summary>
    private static readonly float[] Burning =
    [
        0.42f, 0.42f, 0.12f, 0, 0,
        0.14f, 0.17f, 0.05f, 0, 0,
        0.10f, 0.12f, 0.05f, 0, 0,
        0, 0, 0, 1, 0,
    ];

    /// <summary>Dry and yellow.</summary>
    private static readonly float[] Dusty =
    [
        0.52f, 0.46f, 0.12f, 0, 0,
        0.38f, 0.48f, 0.10f, 0, 0,
        0.20f, 0.28f, 0.14f, 0, 0,
        0, 0, 0, 1, 0,
    ];

    private readonly PaintedInBackground<Look> _picture;

    public CardPicture() => _picture = new(this, Compose);

    /// <summary>Of its upper edge.</summary>
    public float Corner { get; init; } = 17;

    /// <summary>How much darker it is, for words that stand on it, from 0 to 1.</summary>
    public float Shade { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Whether it shows something that is lost.</summary>
    public bool IsInMourning { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Whether it shows something that the player has set on fire.</summary>
    public bool IsBurning { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Whether it shows a day on which things go wrong.</summary>
    public bool IsDusty { get; set { if (field != value) { field = value; Redraw(); } } }

    public override bool IsComplete => _picture.IsDone;

    protected override void Paint(Painter painter)
    {
        var colours = IsBurning ? Burning : IsInMourning ? Mourning : IsDusty ? Dusty : null;
        if (Drawing is { } drawing)
            _picture.Paint(painter, SKRect.Create(Size.X, Size.Y), new Look(drawing, Tint, Shade, colours, Picture?.Middle ?? 0.5f));
    }

    private void Compose(SKCanvas canvas, SKSize size, Look look)
    {
        var room = SKRect.Create(size);
        using var corners = new SKRoundRect();
        corners.SetRectRadii(room, [new(Corner, Corner), new(Corner, Corner), default, default]);
        canvas.ClipRoundRect(corners, antialias: true);

        // Cut a little above its lower edge, where a line of it would shine through.
        canvas.Save();
        canvas.ClipRect(SKRect.Create(0, 0, size.Width, size.Height - 2));
        if (look.Colours is { } colours)
        {
            using var tone = new SKPaint();
            using var filter = SKColorFilter.CreateColorMatrix(colours);
            tone.ColorFilter = filter;
            canvas.SaveLayer(tone);
        }

        var place = PictureCut.Fill(look.Drawing, room, look.Middle - SeenAboveMiddle, fades: true);
        look.Drawing.Draw(canvas, place, look.Tint, 0);
        if (look.Colours is not null)
            canvas.Restore();

        canvas.Restore();
        if (look.Shade > 0)
            canvas.DrawRect(room, Brushes.Fill(Theme.Ground.WithOpacity(look.Shade)));

        using var fade = new SKPaint();
        fade.Shader = SKShader.CreateLinearGradient(
            new SKPoint(0, size.Height * 0.55f), new SKPoint(0, size.Height - 3),
            [
                new SKColor(Theme.Ground.Red, Theme.Ground.Green, Theme.Ground.Blue, 0),
                new SKColor(Theme.Ground.Red, Theme.Ground.Green, Theme.Ground.Blue, 0x90),
                new SKColor(Theme.Ground.Red, Theme.Ground.Green, Theme.Ground.Blue),
            ],
            [0, 0.45f, 1],
            SKShaderTileMode.Clamp);
        room.Inflate(1, 1);
        canvas.DrawRect(room, fade);
    }

    private readonly record struct Look(Drawing Drawing, Colour Tint, float Shade, float[]? Colours, float Middle);
}
