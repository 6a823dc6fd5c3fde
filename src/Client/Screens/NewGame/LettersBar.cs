using System.Globalization;
using System.Numerics;
using Engine.Widgets;

namespace Client.Screens.NewGame;

/// <summary>The alphabet beside a long list. A click leads to the first name with this letter.</summary>
public sealed class LettersBar : Column
{
    private const string Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    private static readonly ControlLook Look = ButtonLook.Plain with { Text = Text.Badge, Padding = 0, Height = 0 };

    private readonly Button[] _letters;

    public LettersBar()
    {
        (Width, Along) = (28, Alignment.Fill);
        _letters = [.. Alphabet.Select(ComposeLetter)];
        Children = [.. _letters];
    }

    public event Action<char>? OnLetterClicked;

    /// <summary>A character outside of the alphabet selects none.</summary>
    public char Selected
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            for (var i = 0; i < _letters.Length; i++)
                _letters[i].IsSelected = Alphabet[i] == value;
        }
    }

    /// <summary>Å stands with A.</summary>
    public static char LetterOf(string name) =>
        name.Length == 0 ? '\0' : char.ToUpperInvariant(name[..1].Normalize(System.Text.NormalizationForm.FormD)[0]);

    private Button ComposeLetter(char letter)
    {
        var button = new Button
        {
            Caption = letter.ToString(CultureInfo.InvariantCulture),
            Look = Look,
            Grow = 1,
            MinSize = new Vector2(28, 0),
        };
        button.OnClick += () =>
        {
            if (Selected != letter)
                OnLetterClicked?.Invoke(letter);
        };
        return button;
    }
}
