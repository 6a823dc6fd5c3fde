using System.Numerics;
using System.Text.RegularExpressions;
using Engine.Input;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Storage;

namespace Client.Screens.MainMenu;

/// <summary>Thanks those whose pictures and fonts are in the game, as their licences ask. It is as wide as its place.</summary>
public sealed partial class CreditsView : Column
{
    public CreditsView()
    {
        Gap = Theme.SmallGap;
        foreach (var line in File.ReadLines(ContentFolder.File("CREDITS.md")))
        {
            if (line.StartsWith("## ", StringComparison.Ordinal))
                Add(new Label { Text = line[3..], Style = Text.Strong, Margin = new Edges(0, Theme.Gap, 0, 0) });
            else if (line.Length > 0 && line[0] != '#')
                Add(new Label { Text = Link.Replace(line, "$1 ($2)").Replace("`", ""), Style = Text.Muted, Lines = 0 });
        }
    }

    /// <summary>In the corner of a menu, beside the version.</summary>
    public static Button ComposeButton()
    {
        var button = new Button
        {
            Term = Terms.Credits, Look = ButtonLook.Plain, Anchors = Anchors.BottomLeft, Pivot = new Vector2(0, 0.5f), Offset = new Vector2(220, 50),
        };
        button.OnClick += () => button.Parent!.Add(Window());
        return button;
    }

    private static PopUpFrame Window()
    {
        var frame = new PopUpFrame
        {
            TitleTerm = Terms.Credits,
            Content = [new CreditsView { Width = 1000 }],
            Components = [new ClosedByClick()],
        };
        frame.OnClose += frame.Destroy;
        frame.Add(new InFront { OnEscape = frame.Destroy });
        return frame;
    }

    [GeneratedRegex(@"\[([^\]]+)\]\(([^)]+)\)")]
    private static partial Regex Link { get; }
}

/// <summary>Ends a window that is only read, by a click wherever nothing else wants it.</summary>
public sealed class ClosedByClick : Component, IPressTarget
{
    public void Clicked(Pointer pointer) => Owner.Destroy();
}
