using Engine.Objects;
using Engine.Widgets;

namespace Client.Shell;

/// <summary>The window that opens when something went wrong. The player may report it once.</summary>
public sealed class SaveErrorView : Component
{
    private Action? _onReportBug;

    public required Button CloseButton { get; init; }
    public required Button ReportBugButton { get; init; }

    public static Widget Compose()
    {
        var close = new Button { Term = Terms.Close, Look = ButtonLook.Primary };
        var report = new Button { Term = Terms.ReportBug };
        var frame = new PopUpFrame
        {
            Active = false,
            TitleTerm = Terms.ErrorTitle,
            Content =
            [
                new Label { Term = Terms.ErrorText, Style = Text.Muted, Lines = 0, Width = 460 },
                new Row { Gap = Theme.Gap, Along = Alignment.End, Children = [report, close] },
            ],
        };
        frame.OnClose += () => frame.Active = false;
        frame.Add(new SaveErrorView { CloseButton = close, ReportBugButton = report });
        return frame;
    }

    /// <param name="onReportBug">None where nobody takes reports.</param>
    public void Init(Action? onReportBug)
    {
        _onReportBug = onReportBug;
        ReportBugButton.Active = onReportBug != null;
        Owner.Active = true;
    }

    protected override void WhenCreated()
    {
        CloseButton.OnClick += Hide;
        ReportBugButton.OnClick += Report;
    }

    private void Hide() => Owner.Active = false;

    private void Report()
    {
        var report = _onReportBug;
        _onReportBug = null;
        Hide();
        report?.Invoke();
    }
}
