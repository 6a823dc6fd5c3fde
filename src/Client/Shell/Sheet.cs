using System.Numerics;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;

namespace Client.Shell;

/// <summary>
/// A large screen: a head where the frame of the map was, tabs, and a panel below them. Behind it the map stands still. The content goes
/// into <see cref="Body"/>.
/// </summary>
public class Sheet : Widget
{
    /// <summary>The width of head and panel in units of the screen, for all shapes of windows.</summary>
    public const float ContentWidth = 1680;

    /// <summary>Free above the head, and below the panel: the sheet stands in the middle of the screen.</summary>
    private const float Edge = 70;

    private const float TabsTop = 159;
    private const float TabHeight = 51;

    private static readonly BoxStyle Plain = BoxStyles.Panel with
    {
        Fill = Theme.Sheet,
        Shadow = new Shadow(30, 16, Colour.Black.WithOpacity(0.5f)),
    };

    private static readonly BoxStyle BelowTabs = Plain with { RadiusTopLeft = 0 };

    private readonly Row _tabs = new()
    {
        Anchors = Anchors.TopLeft,
        Margin = new Edges(0, TabsTop, 0, 0),
        Height = TabHeight,
        Gap = 6,
        Across = Alignment.Start,
        Clips = true,
    };

    private readonly Panel _panel = new() { Style = Plain, Margin = new Edges(0, TabsTop + 1, 0, Edge) };
    private readonly Widget _frame;

    public Sheet()
    {
        CloseButton.Add(new CloseScreenButton());
        _frame = new Widget
        {
            Anchors = new Anchors(new Vector2(0.5f, 0), new Vector2(0.5f, 1)),
            Width = ContentWidth,
            Children =
            [
                new Row
                {
                    Anchors = Anchors.TopEdge,
                    Margin = new Edges(0, Edge, 0, 0),
                    Height = 68,
                    Gap = 18,
                    Children =
                    [
                        IconImage,
                        Flag,
                        new Column { Grow = 1, Children = [TitleText, new Row { Children = [AboutText] }] },
                        Resources,
                        new Row { Gap = 12, Children = [MoneyPanel, CloseButton] },
                    ],
                },
                _panel,
                _tabs,
                BesideTabs,
            ],
        };
        Add(new StillMap());

        // In the menu there is no money, and no panel for it.
        var me = new PlayerView();
        me.ShowIf(PlayerFacts.Balance, MoneyPanel);
        me.Tint(PlayerFacts.BalanceColour, me.Show(PlayerFacts.Balance, MoneyPanel.ValueText));
        Add(me);
        Add(_frame);
    }

    /// <summary>A gold sign at the head, where there is no flag.</summary>
    public Image IconImage { get; } = new() { Width = 42, Height = 42, Tint = Theme.Gold, Active = false };

    public Flag Flag { get; } = new() { Width = 64, Height = 48, Radius = 5, Active = false };

    public Label TitleText { get; } = new() { Style = Text.Title with { LineHeight = 1.17f } };

    /// <summary>Beside full stores it has little room.</summary>
    public Label AboutText { get; } = new() { Style = Text.About, Smallest = Text.Tiny.Size };

    /// <summary>Goods that can be spent here besides money. Empty, it takes no room.</summary>
    public Row Resources { get; } = new() { Gap = 24 };

    /// <summary>At the right end of the tabs: actions for the whole, such as "Attack".</summary>
    public Row BesideTabs { get; } = new() { Anchors = Anchors.TopRight, Margin = new Edges(0, TabsTop - 7, 0, 0), Gap = 12 };

    public MoneyPanel MoneyPanel { get; } = new();

    public Button CloseButton { get; } = new()
    {
        Name = "Close",
        Icon = Icons.Close,
        Look = ButtonLook.Tile with { IconSize = 18, Padding = 20 },
    };

    public string? Title { get => TitleText.Term; init => TitleText.Term = value; }

    public string? About { get => AboutText.Term; init => AboutText.Term = value; }

    public Picture? Icon
    {
        get => IconImage.Picture;
        set
        {
            IconImage.Picture = value;
            IconImage.Active = value != null;
        }
    }

    /// <summary>What the sheet is about. It fills the panel, whose padding is 24.</summary>
    public Widget Body { init => _panel.Add(value); }

    public Panel Panel => _panel;

    public IReadOnlyList<Button> Tabs => [.. _tabs.Children.OfType<Button>()];

    /// <summary>Adds a tab. The first one is open; <see cref="OpenTab"/> changes that.</summary>
    /// <param name="term">The name of its text.</param>
    public Button AddTab(string term, Action choose)
    {
        // One unit higher than its place: the lower edge is cut off, and the open tab becomes one with the panel.
        var tab = new Button
        {
            Caption = term,
            Term = term,
            Look = ButtonLook.Tab with { Height = TabHeight + 2 },
            IsSelected = _tabs.Children.Count == 0,
        };
        tab.OnClick += choose;
        _tabs.Add(tab);
        _panel.Margin = new Edges(0, TabsTop + TabHeight - 1, 0, Edge);
        _panel.Style = BelowTabs;
        return tab;
    }

    /// <summary>For a sheet that shows something else now.</summary>
    public void ClearTabs()
    {
        foreach (var tab in _tabs.Children)
            tab.Destroy();

        _panel.Margin = new Edges(0, TabsTop + 1, 0, Edge);
        _panel.Style = Plain;
    }

    /// <summary>Shows a tab as the open one.</summary>
    public void OpenTab(Button open)
    {
        foreach (var tab in Tabs)
            tab.IsSelected = tab == open;
    }
}

/// <summary>How much money the player has.</summary>
public sealed class MoneyPanel : Box
{
    public const float PanelHeight = 57;

    /// <summary>Units of the screen for 123.45k$.</summary>
    private const float MostWidth = 118;

    public MoneyPanel()
    {
        Style = BoxStyles.Panel with { Shadow = Shadow.Card };
        (Height, Padding) = (PanelHeight, new Edges(22, 0));
        Add(ValueText);

        // As wide as most sums, so that nothing beside it moves when the money changes.
        ValueText.MinSize = new Vector2(MostWidth, 0);
    }

    public Label ValueText { get; } = new() { Style = Text.Figure with { EvenFigures = true }, Colour = Theme.Gold };
}
