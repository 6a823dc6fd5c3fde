using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Values;
using Game.Analytics;

namespace Client.Screens.MainMenu;

/// <summary>Asks once whether the game may note down what is done in it. It waits at the edge of the menu and keeps nobody from playing.</summary>
public sealed class DiaryQuestion : Panel
{
    private static readonly ControlLook AnswerLook = ButtonLook.Secondary with { Height = 40 };

    public DiaryQuestion(PlayerConsent consent)
    {
        (Anchors, Offset, Padding) = (Anchors.BottomRight, new Vector2(-131, 26), new Edges(24, 10, 12, 10));
        NoButton.OnClick += () => consent.IsGiven = false;
        YesButton.OnClick += () => consent.IsGiven = true;
        Add(new Row { Gap = 12, Children = [new Label { Term = Terms.DiaryQuestion, Style = Text.Muted, Margin = new Edges(0, 0, 12, 0) }, NoButton, YesButton] });
        Add(new Appearing());
        Add(new ComesUnasked());
        Add(new End(consent));
    }

    public Button NoButton { get; } = new() { Term = Terms.NoDiary, Look = AnswerLook };
    public Button YesButton { get; } = new() { Term = Terms.KeepDiary, Look = AnswerLook };

    /// <summary>The settings take an answer, too.</summary>
    private sealed class End(PlayerConsent consent) : Component
    {
        protected override void EachFrame()
        {
            if (consent.IsKnown)
                Owner.Destroy();
        }
    }
}
