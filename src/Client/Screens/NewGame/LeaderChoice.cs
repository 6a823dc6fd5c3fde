using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.Progress.Leaders;

namespace Client.Screens.NewGame;

/// <summary>The leaders of a country beside each other, each with what he is good at.</summary>
public sealed class LeaderChoice : Row
{
    private static readonly ControlLook Look = ButtonLook.Card with
    {
        Normal = BoxStyles.Row,
        Hovered = BoxStyles.Row with { Fill = Theme.Hover, Edge = Theme.EdgeBright },
        Pressed = BoxStyles.Row with { Fill = Theme.Well },
        Selected = BoxStyles.Row with { Fill = Colour.Parse("#1D2A3C"), Edge = Theme.Gold, EdgeWidth = 2 },
    };

    private readonly List<(Button Button, FactsView<ILeaderInfo> Leader)> _leaders = [];

    public LeaderChoice()
    {
        Gap = Theme.Gap;
        for (var i = 0; i < LeadersSettings.LeadersCount; i++)
            Add(ComposeLeader(new FactsView<ILeaderInfo>()));
    }

    public event Action<ILeaderInfo>? OnChosen;

    /// <summary>The first one leads until the player takes another.</summary>
    public void Show(IReadOnlyList<ILeaderInfo> leaders)
    {
        for (var i = 0; i < _leaders.Count; i++)
        {
            _leaders[i].Button.Active = i < leaders.Count;
            _leaders[i].Button.IsSelected = i == 0;
            if (i < leaders.Count)
                _leaders[i].Leader.Init(leaders[i]);
        }
    }

    private Button ComposeLeader(FactsView<ILeaderInfo> leader)
    {
        var button = new Button
        {
            Look = Look,
            Width = 353,
            Height = 112,
            Components = [leader],
            Children =
            [
                new Row
                {
                    Padding = new Edges(10, 8, 14, 8),
                    Gap = 14,
                    Children =
                    [
                        leader.Show(ContentFacts.LeaderPortrait, new Image { Width = 72, Height = 92, Radius = 8 }),
                        new Column
                        {
                            Grow = 1,
                            Children =
                            [
                                leader.Show(ContentFacts.LeaderName, new Label { Style = Text.Strong }),
                                leader.Show(ContentFacts.LeaderSkill, new Label { Style = Text.Small, Colour = Theme.Good, Lines = 3 }),
                            ],
                        },
                    ],
                },
            ],
        };
        button.OnClick += () => Choose(leader.Data!);
        _leaders.Add((button, leader));
        return button;
    }

    private void Choose(ILeaderInfo chosen)
    {
        foreach (var (button, leader) in _leaders)
            button.IsSelected = leader.Data == chosen;

        OnChosen?.Invoke(chosen);
    }
}
