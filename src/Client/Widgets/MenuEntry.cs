using System.Numerics;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;

namespace Client.Widgets;

/// <summary>A line of a menu, with room for a note at its right end.</summary>
public sealed class MenuEntry : Button
{
    private static readonly ControlLook Entry = ButtonLook.Menu with { IconSize = 32, IconGap = 16 };

    /// <summary>Its words stand above those of the other entries.</summary>
    private static readonly ControlLook Next = ButtonLook.NextOfMenu with
    {
        Padding = Entry.Padding, IconSize = Entry.IconSize, IconGap = Entry.IconGap,
    };

    private readonly Divider _wayToPanel = new()
    {
        Anchors = Anchors.Right,
        Pivot = new Vector2(0, 0.5f),
        Width = MenuPanels.Distance,
        Height = 1,
        Colour = Theme.Edge,
        Active = false,
    };

    private readonly Divider _line = new() { Anchors = Anchors.BottomEdge, Height = 1 };

    /// <param name="term">The name of its text.</param>
    public MenuEntry(string term, string icon)
    {
        (Term, Icon, Look, Align) = (term, new Picture(icon), Entry, TextAlign.Start);
        Add(_line);
        Add(NoteText);
        Add(_wayToPanel);
    }

    public Label NoteText { get; } = new() { Style = Text.Small, Anchors = Anchors.Right, Offset = new Vector2(-22, 0) };

    /// <summary>Whether it is what most players want now.</summary>
    public bool IsNextStep
    {
        set => (Look, _line.Active, Margin) = (value ? Next : Entry, !value, new Edges(0, 0, 0, value ? Theme.Gap : 0));
    }

    /// <summary>Whether the panel that it leads to stands beside the menu.</summary>
    public bool LeadsToPanel
    {
        set => IsSelected = _wayToPanel.Active = value;
    }
}
