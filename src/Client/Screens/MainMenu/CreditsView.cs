using System.Numerics;
using Client.Widgets;
using Engine.Input;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Storage;
using Foundation.Values;

namespace Client.Screens.MainMenu;

/// <summary>Thanks those whose pictures and fonts are in the game, as their licences ask. It is as wide as its place.</summary>
public sealed class CreditsView : Column
{
    private const float SignSize = 56;

    /// <summary>Where the panels of the menu begin, right of the game's name.</summary>
    private const float LeftEdge = 700;

    /// <summary>The authors come first, and below them, smaller, the licence.</summary>
    private static readonly TextStyle Names = Text.Name with { LineHeight = 1.3f };
    private static readonly TextStyle Licence = Text.Small with { Colour = Theme.Faint };

    /// <summary>Beside each part of the file, by its heading.</summary>
    private static readonly Dictionary<string, Picture> Signs = new()
    {
        ["Map"] = new("icons/world"),
        ["Icons"] = new("icons/paint-bucket"),
        ["Flags"] = new("icons/flag-objective"),
        ["Fonts"] = new("icons/quill-ink"),
        ["Instruments"] = new("icons/violin"),
    };

    public CreditsView()
    {
        (Gap, Padding) = (26, new Edges(0, 14, 0, 0));
        var thanks = new Column();
        foreach (var line in File.ReadLines(ContentFolder.File("CREDITS.md")))
        {
            if (line.StartsWith("## ", StringComparison.Ordinal))
                Add(new Row
                {
                    Gap = Theme.BigGap,
                    Across = Alignment.Start,
                    Children =
                    [
                        new Box
                        {
                            Style = BoxStyles.Row with { Radius = SignSize / 2 },
                            Width = SignSize,
                            Height = SignSize,
                            Children =
                            [
                                new Image
                                {
                                    Picture = Signs.GetValueOrDefault(line[3..], Icons.Info),
                                    Tint = Theme.Pale,
                                    Anchors = Anchors.Centre,
                                    Width = 32,
                                    Height = 32,
                                },
                            ],
                        },
                        thanks = new Column { Grow = 1, Gap = 2, Children = [new Label { Text = line[3..], Style = Text.Caption }] },
                    ],
                });
            else if (line.Length > 0 && line[0] != '#')
                thanks.Add(new Label { Text = line.Replace("`", ""), Style = thanks.Children.Count == 1 ? Names : Licence, Lines = 0 });
        }
    }

    /// <summary>In the corner of a menu, beside the version.</summary>
    /// <param name="panels">They close, and what lies beside them waits while the credits are open.</param>
    public static Button ComposeButton(MenuPanels panels)
    {
        var button = new Button
        {
            Term = Terms.Credits,
            Look = ButtonLook.Plain with { InkSelected = Theme.Gold },
            Anchors = Anchors.BottomLeft,
            Pivot = new Vector2(0, 0.5f),
            Offset = new Vector2(220, 50),
        };
        button.OnClick += () =>
        {
            panels.CloseAll();
            var window = Window();
            button.IsSelected = true;
            panels.Aside?.Active = false;
            window.AtEnd(() =>
            {
                button.IsSelected = false;
                panels.Aside?.Active = true;
            });
            button.Parent!.Add(window);
        };
        return button;
    }

    private static PopUpFrame Window()
    {
        var frame = new PopUpFrame
        {
            TitleTerm = Terms.Credits,
            IsVeiling = false,
            Content = [new CreditsView { Width = 900 }],
            Components = [new ClosedByClick()],
        };
        frame.Panel.Padding = new Edges(40, 32, 40, 40);
        (frame.Panel.Anchors, frame.Panel.Offset) = (Anchors.Left, new Vector2(LeftEdge, 0));
        frame.OnClose += frame.Destroy;
        frame.Add(new InFront { OnEscape = frame.Destroy });
        return frame;
    }
}

/// <summary>Closes a window without buttons by a click anywhere.</summary>
public sealed class ClosedByClick : Component, IPressTarget
{
    public void Clicked(Pointer pointer) => Owner.Destroy();
}
