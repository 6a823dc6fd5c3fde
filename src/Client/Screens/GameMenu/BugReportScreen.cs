using System.Globalization;
using System.Runtime.InteropServices;
using Client.Widgets;
using Engine.Display;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Texts;
using Foundation.Time;

namespace Client.Screens.GameMenu;

/// <summary>The form for reports of faults.</summary>
/// <remarks>An unsent report stays, whatever the player opens in between.</remarks>
public sealed partial class BugReportScreen : MenuPanel
{
    private readonly List<(string Heading, string Facts)> _facts = [];

    [Service] private FeedbackOutbox _outbox;
    [Service] private IApplication _application;
    [Service] private ITermTables _terms;
    [Service] private Stage _stage;
    [Service] private Clock _clock;
    [Service] private TimeProvider _time;
    private bool _isUnderWay;

    /// <summary>One report for each session, so that there aren't too many to read.</summary>
    private bool _isSent;
    private string _ratio = "";

    public TextField TitleField { get; } = new() { HintTerm = Terms.WhatIsWrong, Limit = 120, Height = 46 };
    public TextField SummaryField { get; } = new() { IsMultiline = true, Limit = 4000, Height = 170 };
    public Button SubmitButton { get; } = new() { Look = ButtonLook.Primary };
    public Button FolderButton { get; } = new() { Term = Terms.OpenFolder, Look = ButtonLook.Secondary };
    public Label ThanksText { get; } = new() { Style = Text.Sentence, Lines = 0 };

    private Label FactsText { get; } = new() { Style = Text.Small, Lines = 0 };
    private Column Form { get; } = new() { Gap = 16 };
    private Column ClosePanel { get; } = new() { Gap = 20, Active = false };

    protected override string Title => Terms.ReportFault;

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
        Form.Add(new Column { Gap = 4, Children = [new Label { Term = Terms.AddedToReport, Style = Text.Caption }, FactsText] });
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
        (Form.Active, ClosePanel.Active) = (true, false);
        TitleField.Text = "";
        SummaryField.Text = _terms.GetTranslation(Terms.BugReportText) + "\n";
        ShowWhetherComplete();
    }

    private void ShowWhetherComplete()
    {
        SubmitButton.Term = !_outbox.IsSending ? Terms.KeepReport
            : _isUnderWay ? Terms.SendingReport
            : _isSent ? Terms.SentReport
            : Terms.SendReport;
        SubmitButton.Interactable = !_isUnderWay && !_isSent && TitleField.Text.Length > 0 && SummaryField.Text.Length > 0;
    }

    private async Task Submit()
    {
        // Keeps the button closed until the report is sent, also when the player goes on writing.
        _isUnderWay = true;
        ShowWhetherComplete();

        ReportFate fate;
        try
        {
            fate = await _outbox.Keep(TitleField.Text, BuildDescription(), "Bug");
        }
        finally
        {
            _isUnderWay = false;
            if (IsAlive)
                ShowWhetherComplete();
        }

        if (!IsAlive)
            return;

        _isSent = fate == ReportFate.Sent;
        ThanksText.Term = fate switch
        {
            ReportFate.Sent => Terms.ReportSent,
            ReportFate.Kept => _outbox.IsSending ? Terms.ReportNotSent : Terms.ReportKept,
            _ => Terms.ReportLost,
        };
        (Form.Active, ClosePanel.Active) = (fate == ReportFate.Lost, true);
        FolderButton.Active = fate != ReportFate.Lost;
    }

    /// <summary>The facts that are sent with the report. The player can read them before.</summary>
    private void GatherFacts()
    {
        var (device, played, size) = (_application.Device, TimeSpan.FromSeconds(_clock.RealTime), _stage.Surface.Size);
        var now = _time.GetLocalNow().ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
        _facts.Clear();
        _facts.Add((
            "App Info",
            $"Meridian\nv{_application.Version} ({RuntimeInformation.RuntimeIdentifier})\n{RuntimeInformation.FrameworkDescription}"));
        _facts.Add(("System Info", string.Create(CultureInfo.InvariantCulture, $"""
            OS: {device.System}
            CPU: {device.Processor}
            RAM: {device.MemoryMegabytes} MB
            GPU: {device.Graphics} ({device.GraphicsInterface})
            LANG: {device.Language}
            """)));
        _facts.Add((
            "Play Time",
            string.Create(CultureInfo.InvariantCulture, $"{(int)played.TotalHours}:{played.Minutes:00}h (Local Time: {now})")));
        _ratio = $"Screen ratio: {size.Width} : {size.Height}";
        FactsText.Text = string.Join(" · ", _facts.Select(part => part.Facts.ReplaceLineEndings(" · ")).Prepend(_ratio));
    }

    private string BuildDescription() =>
        $"{SummaryField.Text}\n\n{_ratio}" + string.Concat(_facts.Select(part => $"\n\n--- {part.Heading} ---\n{part.Facts}"));
}
