/*
 * Shows the truce left at the start as a countdown and hides it at zero. Compose builds a hidden
 * label and puts the view on the column around it, so hiding the label leaves the view's owner
 * active. EachFrame then reads the time left.
 */
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Services;
using Foundation.Texts;
using Game.ComputerPlayers;

namespace Client.Views.World;

/// <summary>Peace 7:40: how long a new player is safe from attacks. It never comes back.</summary>
public sealed partial class PeaceView : Component
{
    private readonly Label _text;
    [Service] private IAIAttackDelayProvider _attacks;
    [Service] private ITermTables _terms;
    /// <summary>
    /// Starts below zero, so that a first reading of 0 still counts as a change.
    /// </summary>
    private int _shownSeconds = -1;

    private PeaceView(Label text) => _text = text;

    public static Widget Compose()
    {
        var text = new Label
        {
            Style = Text.Small,
            Colour = Theme.Good,
            Active = false,
            Components = [new TextTooltip { Term = Terms.PeaceAbout }],
        };
        return new Column { Children = [text], Components = [new PeaceView(text)] };
    }

    protected override void EachFrame()
    {
        // Rounded up: 0.2 seconds left still shows as 1.
        var seconds = (int)Math.Ceiling(_attacks.StartTruceLeft);
        if (seconds == _shownSeconds)
            return;

        _shownSeconds = seconds;
        _text.Active = seconds > 0;
        _text.Text = string.Format(null, _terms.GetTranslation(Terms.Peace) ?? "{0}", Figures.Countdown(seconds));
    }
}
