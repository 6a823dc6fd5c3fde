using System.Globalization;
using Client.Widgets;
using Engine.Display;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Texts;
using Foundation.Time;
using SkiaSharp;

namespace Client.Screens.GameMenu;

/// <summary>Lets the player tell what is wrong, with a picture of his game as it was before he opened the menu.</summary>
/// <remarks>What he has written stays until he has sent it, whatever he opens in between.</remarks>
public sealed class BugReportScreen : MenuPanel
{
    private readonly List<(string Heading, string Facts)> _facts = [];

    private FeedbackOutbox _outbox = null!;
    private IApplication _application = null!;
    private ITermTables _terms = null!;
    private Stage _stage = null!;
    private Clock _clock = null!;
    private TimeProvider _time = null!;
    private bool _isUnderWay;

    public TextField TitleField { get; } = new() { HintTerm = Terms.WhatIsWrong, Limit = 120, Height = 46 };
    public TextField SummaryField { get; } = new() { IsMultiline = true, Limit = 4000, Height = 170 };
    public Switch PictureSwitch { get; } = new() { Name = "Picture" };
    public Button SubmitButton { get; } = new() { Look = ButtonLook.Primary };
    public Button FolderButton { get; } = new() { Term = Terms.OpenFolder, Look = ButtonLook.Secondary };
    public Label ThanksText { get; } = new() { Style = Text.Sentence, Lines = 0 };

    private PictureView View { get; } = new() { Width = 160, Height = 90 };
    private Label FactsText { get; } = new() { Style = Text.Small, Lines = 0 };
    private Column Form { get; } = new() { Gap = 16 };
    private Column ClosePanel { get; } = new() { Gap = 20, Active = false };

    protected override string Title => Terms.ReportFault;

    public void Construct(FeedbackOutbox outbox, IApplication application, ITermTables terms, Stage stage, Clock clock, TimeProvider time) =>
        (_outbox, _application, _terms, _stage, _clock, _time) = (outbox, application, terms, stage, clock, time);

    /// <param name="entry">Leads to it, and is marked as long as it is open.</param>
    /// <param name="picture">Belongs to the menu.</param>
    public void Init(MenuEntry entry, SKImage? picture)
    {
        Init(entry);
        (View.Surface, View.Picture) = (_stage.Surface, picture);
    }

    public override void Open()
    {
        if (!IsOpen)
        {
            GatherFacts();
            if (!Form.Active || SummaryField.Text.Length == 0)
                Begin();
        }

        base.Open();
    }

    protected override Widget ComposeBody()
    {
        Form.Add(TitleField);
        Form.Add(SummaryField);
        var aboutPicture = new Label { Term = _outbox.IsSending ? Terms.PictureStays : Terms.WithPicture, Style = Text.Strong, Grow = 1 };
        Form.Add(new Row { Gap = 20, Children = [View, aboutPicture, PictureSwitch] });
        Form.Add(FactsText);
        Form.Add(new Row { Along = Alignment.End, Children = [SubmitButton] });
        ClosePanel.Add(ThanksText);
        ClosePanel.Add(new Row { Along = Alignment.End, Children = [FolderButton] });
        return new Column { Margin = new Edges(0, 10, 0, 20), Children = [Form, ClosePanel] };
    }

    protected override void WhenCreated()
    {
        TitleField.OnValueChanged += _ => ShowWhetherComplete();
        SummaryField.OnValueChanged += _ => ShowWhetherComplete();
        SubmitButton.OnClick += () => Submit().Forget();
        FolderButton.OnClick += () => _application.Open(_outbox.Path);
    }

    private void Begin()
    {
        (Form.Active, ClosePanel.Active, PictureSwitch.IsOn) = (true, false, true);
        TitleField.Text = "";
        SummaryField.Text = _terms.GetTranslation(Terms.BugReportText) + "\n";
        ShowWhetherComplete();
    }

    private void ShowWhetherComplete()
    {
        SubmitButton.Term = !_outbox.IsSending ? Terms.KeepReport : _isUnderWay ? Terms.SendingReport : Terms.SendReport;
        SubmitButton.Interactable = !_isUnderWay && TitleField.Text.Length > 0 && SummaryField.Text.Length > 0;
    }

    private async Task Submit()
    {
        // Keeps the button closed until the report is sent, also when the player goes on writing.
        _isUnderWay = true;
        ShowWhetherComplete();

        // The menu may close, and take its picture along, before all is written.
        using var picture = PictureSwitch.IsOn && View.Picture is { } seen ? SKBitmap.FromImage(seen) : null;
        ReportFate fate;
        try
        {
            fate = await _outbox.Keep(TitleField.Text, BuildDescription(), "Bug", picture);
        }
        finally
        {
            _isUnderWay = false;
            if (IsAlive)
                ShowWhetherComplete();
        }

        if (!IsAlive)
            return;

        ThanksText.Term = fate switch
        {
            ReportFate.Sent => Terms.ReportSent,
            ReportFate.Kept => _outbox.IsSending ? Terms.ReportNotSent : Terms.ReportKept,
            _ => Terms.ReportLost,
        };
        (Form.Active, ClosePanel.Active) = (fate == ReportFate.Lost, true);
        FolderButton.Active = fate != ReportFate.Lost;
    }

    /// <summary>All that goes along. The player reads it before.</summary>
    private void GatherFacts()
    {
        var (device, played, size) = (_application.Device, TimeSpan.FromSeconds(_clock.RealTime), _stage.Surface.Size);
        var now = _time.GetLocalNow().ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
        _facts.Clear();
        _facts.Add(("App Info", $"Meridian v{_application.Version}\nScreen: {size.Width} × {size.Height}"));
        _facts.Add(("System Info", string.Create(CultureInfo.InvariantCulture, $"""
            OS: {device.System}
            CPU: {device.Processor}
            RAM: {device.MemoryMegabytes} MB
            GPU: {device.Graphics} ({device.GraphicsInterface})
            LANG: {device.Language}
            """)));
        _facts.Add(("Play Time", string.Create(CultureInfo.InvariantCulture, $"Played: {(int)played.TotalMinutes}:{played.Seconds:00} min\nLocal Time: {now}")));
        FactsText.Text = string.Join(" · ", _facts.Select(part => part.Facts.ReplaceLineEndings(" · ")));
    }

    private string BuildDescription() => SummaryField.Text + string.Concat(_facts.Select(part => $"\n\n--- {part.Heading} ---\n{part.Facts}"));

    /// <summary>Shows what the player saw last.</summary>
    private sealed class PictureView : Widget
    {
        /// <summary>So much narrower is the copy. To halve all of a large window until it fits in here would take longer than a frame lasts.</summary>
        private const int Shrink = 4;

        private SKImage? _small;

        public Surface? Surface { get; set; }

        public SKImage? Picture
        {
            get;
            set
            {
                Release();
                field = value;
                Redraw();
            }
        }

        protected override void Paint(Painter painter)
        {
            if (_small is null && Picture is { } picture)
            {
                _small = MakeSmall(picture);
                WhileEnabled.Register(Release);
            }

            if (_small is not null)
                painter.Canvas.DrawImage(_small, SKRect.Create(Size.X, Size.Y), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }

        private SKImage? MakeSmall(SKImage picture)
        {
            var size = new SKSizeI(picture.Width / Shrink, picture.Height / Shrink);
            return Surface?.PaintCopy(size, canvas => canvas.DrawImage(picture, SKRect.Create(size), new SKSamplingOptions(SKFilterMode.Linear)), isOpaque: true);
        }

        private void Release()
        {
            _small?.Dispose();
            _small = null;
        }
    }
}
