using System.Numerics;
using Client.Shell;
using Engine.Input;
using Engine.Motion;
using Engine.Widgets;
using Foundation.Services;

namespace Client.Screens.NewGame;

/// <summary>
/// A step on the way into a new game. From one step to the next the choices stay at the left, the picture at the right, and the gold button
/// at its lower corner.
/// </summary>
public abstract partial class NewGameStep : GameScreen, IInputCanClosedUI
{
    protected const float PictureHeight = 634;
    protected const float SwitchSeconds = 0.2f;

    private const float FootHeight = 228;

    private static readonly BoxStyle FootStyle = new()
    {
        Fill = Theme.Panel with { Alpha = byte.MaxValue },
        EdgeWidth = 0,
        Radius = 0,
        RadiusBelow = Theme.PanelRadius - 1,
    };

    private readonly ClickGuard _guard = new();
    [Service] private Keyboard _keyboard;
    [Service] private Tweens _tweens;
    private bool _leadsOn;

    public Button BackButton { get; } = new()
    {
        Term = Terms.Back,
        Icon = Icons.Left,
        Look = ButtonLook.Plain,
        Margin = new Edges(-8, 0, 0, 10),
    };
    public Label TitleText { get; } = new() { Style = Text.Title, Lines = 2, Margin = new Edges(0, 0, 0, 20) };

    public Button ContinueButton { get; } = new()
    {
        Term = Terms.Continue,
        Look = ButtonLook.Primary with { Height = 72, Text = Text.Heading },
        MinSize = new Vector2(210, 0),
        Anchors = Anchors.Right,
        Offset = new Vector2(-40, 0),
    };

    /// <summary>What stands below the title, from top to bottom.</summary>
    protected abstract IReadOnlyList<Widget> ComposeChoices();

    /// <summary>Its lower edge is hidden by the foot.</summary>
    protected abstract Widget ComposePicture();

    /// <summary>Describes the picture in words, left of the gold button.</summary>
    protected abstract IReadOnlyList<Widget> ComposeFoot();

    protected abstract void GoBack();

    protected abstract void GoOn();

    /// <summary>Makes room for the next step.</summary>
    protected void LeadOn(Action show)
    {
        _leadsOn = true;
        Close();
        _leadsOn = false;
        show();
    }

    /// <summary>Fades from the last view to the new one.</summary>
    protected void FadeAway(Widget before, Widget now, float seconds)
    {
        _tweens.Kill(before);
        _tweens.Kill(now);
        before.Alpha = now.Alpha = 1;
        before.ChildIndex = int.MaxValue;
        _tweens.Fade(before, 0, seconds).InRealTime();
    }

    protected sealed override Widget Compose() => new()
    {
        Children =
        [
            new Column
            {
                Anchors = Anchors.LeftEdge,
                Margin = new Edges(130, 100, 0, 109),
                Width = 430,
                Children =
                [
                    new Row { Children = [BackButton] },
                    TitleText,
                    .. ComposeChoices(),
                ],
            },
            new Panel
            {
                Anchors = Anchors.TopRight,
                Offset = new Vector2(-131, -109),
                Width = 1128,
                Height = PictureHeight + FootHeight,
                Padding = 1,
                Children =
                [
                    ComposePicture(),
                    new Box
                    {
                        Style = FootStyle,
                        Anchors = Anchors.BottomEdge,
                        Height = FootHeight,
                        Children = [.. ComposeFoot(), ContinueButton],
                    },
                ],
            },
        ],
    };

    protected override void WhenCreated()
    {
        Owner.Add(_guard);
        BackButton.OnClick += Close;
        ContinueButton.OnClick += GoOn;
        OnClosed += (_, _) =>
        {
            if (!_leadsOn)
                GoBack();
        };
    }

    protected override void EachFrame()
    {
        if ((_keyboard.WentDown(Engine.Input.Key.Enter) || _keyboard.WentDown(Engine.Input.Key.PadEnter))
            && ContinueButton.IsInteractable
            && _guard.IsOver)
            GoOn();
    }
}
