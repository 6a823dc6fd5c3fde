using System.Numerics;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Services;
using Game.Progress.SkillTree;
using Game.Progress.Tutorial;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.Science;

/// <summary>
/// The skills of the player's home: four ways, each from skill to skill, and beside them the details of the selected one.
/// </summary>
[FillsTab(CountryTab.Science)]
public sealed partial class CountryScienceScreen : BaseCountryScreen, IInputCanClosedUI
{
    private const float SideWidth = 422;
    private const float NamesWidth = 156;
    private const float NodeWidth = 272;
    private const float NodeMargin = 6;
    private const float LineTop = NodeMargin + SkillTreeElementViewItem.RingTop + SkillTreeElementViewItem.RingSize / 2;

    /// <summary>The ways of the tree, from top to bottom.</summary>
    private static readonly string[] Ways = [Terms.Production, Terms.Trade, Terms.Army, Terms.Influence];

    private readonly List<SkillTreeElementViewItem> _nodes = [];
    [Service] private WorldSources _world;
    [Service] private ISkillTreeDataManager _skills;
    [Service] private ITutorialService _tutorial;

    public InfoSkillPanel InfoPanel { get; } = new() { Width = SideWidth };

    public override void Init(IGameCountryData country, CountryTab tab)
    {
        base.Init(country, tab);

        // The last selected skill stays, as long as it has levels left. A lesson shows one that can be learned.
        if (_tutorial.IsAnyTutorialActive || !_nodes.Exists(node => node.IsSelected && !IsFull(node)))
            Select(_nodes.Find(node => !IsFull(node) && ScienceFacts.Standing.Read(_world, node.Skill).IsOpen) ?? _nodes[0]);

        bool IsFull(SkillTreeElementViewItem node) => ScienceFacts.IsFull.Read(_world, node.Skill);
    }

    protected override Widget ComposeTab()
    {
        var ways = _world.SkillTree.Nodes.GroupBy(node => (int)node.Row).OrderBy(way => way.Key).Select(ComposeWay).ToList();
        return new Row
        {
            Margin = -Sheet.Panel.Padding.Left,
            Across = Alignment.Fill,
            Children = [new Column { Grow = 1, Padding = new Edges(0, 12, 0, 0), Children = [.. ways] }, new Divider(), InfoPanel],
        };
    }

    private Widget ComposeWay(IGrouping<int, SkillTreeNode> way)
    {
        var skills = way.OrderBy(node => node.Column).Select(node => _skills.GetSkill(node.Key)).OfType<ISkillTreeElement>().ToList();
        var learned = new PlayerView();
        var sum = new Fact<PlayerData, string?>(
            (world, _) => world.Say(
                Terms.LevelsOf,
                Figures.Whole(skills.Sum(skill => ScienceFacts.LevelOf(world, skill))),
                Figures.Whole(skills.Sum(skill => skill.LevelsCount))),
            News.Science);

        var lane = new Widget
        {
            Grow = 1,
            Components = [learned],
            Children =
            [
                new Column
                {
                    Anchors = Anchors.TopLeft,
                    Margin = new Edges(24, LineTop - 15, 0, 0),
                    Children =
                    [
                        new Label { Term = Ways[way.Key], Style = Text.SmallSection },
                        learned.Show(sum, new Label { Style = Text.Small }),
                    ],
                },
            ],
        };
        if (way.Key > 0)
            lane.Add(new Divider { Anchors = Anchors.TopEdge });

        // The frame of the selected skill covers the lines.
        for (var i = 0; i < skills.Count; i++)
            AddLine(lane, skills[i], i);

        for (var i = 0; i < skills.Count; i++)
            AddNode(lane, skills[i], i);

        return lane;
    }

    private void AddNode(Widget lane, ISkillTreeElement skill, int column)
    {
        var node = new SkillTreeElementViewItem(skill)
        {
            Anchors = Anchors.LeftEdge,
            Margin = new Edges(NamesWidth + column * NodeWidth + 4, NodeMargin, 0, NodeMargin),
            Width = NodeWidth - 8,
        };
        node.OnClick += () => Select(node);
        _nodes.Add(node);
        lane.Add(node);
    }

    /// <summary>The line to a skill is blue once it is open.</summary>
    private static void AddLine(Widget lane, ISkillTreeElement skill, int column)
    {
        var middle = NamesWidth + (column + 0.5f) * NodeWidth;
        var start = column == 0 ? NamesWidth - 16 : middle - NodeWidth + SkillTreeElementViewItem.RingSize / 2;
        var arrow = new Box
        {
            Anchors = Anchors.TopLeft,
            Offset = new Vector2(start, -LineTop + 2),
            Width = middle - SkillTreeElementViewItem.RingSize / 2 - start,
            Height = 4,
        };
        var view = new FactsView<ISkillTreeElement>();
        view.Follow(ScienceFacts.Standing, standing => arrow.Style = BoxStyles.None with
        {
            Fill = standing.IsOpen ? Theme.Growth : Shades.ClosedWay,
        });
        view.Init(skill);
        arrow.Add(view);
        lane.Add(arrow);
    }

    private void Select(SkillTreeElementViewItem chosen)
    {
        foreach (var node in _nodes)
            node.IsSelected = node == chosen;

        InfoPanel.Show(chosen.Skill);
    }
}
