using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;

namespace Client.Shell;

/// <summary>Tells the player that something went wrong that he can't mend himself.</summary>
public interface IGameErrorService
{
    void ShowError();
}

/// <inheritdoc cref="IGameErrorService"/>
public sealed class GameErrorService : IGameErrorService
{
    /// <summary>Above everything, loading screens included.</summary>
    private const int Order = 2000;

    private Engine.Objects.Scenes _scenes = null!;

    public void Construct(Engine.Objects.Scenes scenes) => _scenes = scenes;

    public void ShowError()
    {
        if (_scenes.Active is not { } scene || scene.Find<SaveErrorView>() is { IsActive: true })
            return;

        var view = SaveErrorView.Compose();
        scene.Add(new Canvas { Order = Order, Children = [view] });

        // Nobody takes reports of bugs yet.
        view.Get<SaveErrorView>()!.Init(null);
    }
}

/// <summary>The window that opens when something went wrong. The player may report it once.</summary>
public sealed class SaveErrorView : Component
{
    private Action? _onReportBug;

    public Button CloseButton { get; } = new() { Term = Terms.Close, Look = ButtonLook.Primary };
    public Button ReportBugButton { get; } = new() { Term = Terms.ReportBug };

    public static Widget Compose()
    {
        var view = new SaveErrorView();
        var frame = new PopUpFrame
        {
            Active = false,
            TitleTerm = Terms.ErrorTitle,
            Content =
            [
                new Label { Term = Terms.ErrorText, Style = Text.Muted, Lines = 0, Width = 460 },
                new Row { Gap = Theme.Gap, Along = Alignment.End, Children = [view.ReportBugButton, view.CloseButton] },
            ],
        };
        frame.OnClose += view.Hide;
        frame.Add(new InFront { OnEscape = view.Hide });
        frame.Add(view);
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
