using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Texts;
using Foundation.Time;

namespace Client.Screens.GameMenu;

/// <summary>The form for reports of faults.</summary>
/// <remarks>An unsent report stays, whatever the player opens in between.</remarks>
public sealed partial class BugReportScreen : MenuPanel
{
    [Service] private FeedbackOutbox _outbox;
    [Service] private ReportFacts _facts;
    [Service] private IApplication _application;
    [Service] private ITermTables _terms;
    private bool _isUnderWay;

    /// <summary>One report for each session, so that there aren't too many to read.</summary>
    private bool _isSent;
    private string _ratio = "";
    private IReadOnlyList<ReportSection> _sections = [];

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
        ThanksText.Term = _outbox.GetThanks(fate);
        (Form.Active, ClosePanel.Active) = (fate == ReportFate.Lost, true);
        FolderButton.Active = fate != ReportFate.Lost;
    }

    private void GatherFacts()
    {
        (_ratio, _sections) = (_facts.ScreenRatio, _facts.Gather(withDevice: true));
        FactsText.Text = string.Join(" · ", _sections.Select(section => section.Facts.ReplaceLineEndings(" · ")).Prepend(_ratio));
    }

    private string BuildDescription() => $"{SummaryField.Text}\n\n{_ratio}{string.Concat(_sections)}";
}
