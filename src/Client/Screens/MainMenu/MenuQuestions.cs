using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Game.Analytics;

namespace Client.Screens.MainMenu;

/// <summary>A question at the edge of the menu, which doesn't block the other buttons.</summary>
public class MenuQuestion : Panel
{
    private static readonly ControlLook AnswerLook = ButtonLook.Secondary with { Height = 40 };

    public MenuQuestion(string term, Button no, Button yes)
    {
        (Anchors, Offset, Padding) = (Anchors.BottomRight, new Vector2(-131, 26), new Edges(24, 10, 12, 10));
        (no.Look, yes.Look) = (AnswerLook, AnswerLook);
        QuestionText.Term = term;
        Add(new Row { Gap = 12, Children = [QuestionText, no, yes] });
        Add(new Appearing());
        Add(new ClickGuard { IsUnasked = true });
    }

    protected Label QuestionText { get; } = new() { Style = Text.Muted, Margin = new Edges(0, 0, 12, 0) };
}

/// <summary>Asks once whether the game may note down what is done in it.</summary>
public sealed class DiaryQuestion : MenuQuestion
{
    public DiaryQuestion(PlayerConsent consent)
        : this(consent, new Button { Term = Terms.NoDiary }, new Button { Term = Terms.KeepDiary }) { }

    private DiaryQuestion(PlayerConsent consent, Button no, Button yes)
        : base(Terms.DiaryQuestion, no, yes)
    {
        no.OnClick += () => consent.IsGiven = false;
        yes.OnClick += () => consent.IsGiven = true;
        Add(new CloseWhenAnswered(consent));
    }

    /// <summary>Closes the question when the player has answered it in the settings.</summary>
    private sealed class CloseWhenAnswered(PlayerConsent consent) : Component
    {
        protected override void EachFrame()
        {
            if (consent.IsKnown)
                Owner.Destroy();
        }
    }
}
