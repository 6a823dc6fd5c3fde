using Client.Map.Input;
using Client.Shell;
using Client.Views.Facts;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Time;
using Game.Events.Quests;
using Game.World.Records;

namespace Client.Hud;

/// <summary>The missions that the player can do next, above all other notices. A click leads to the country that is missing.</summary>
public sealed class CurrentPlayerGameQuestsPanelView : Panel
{
    private const int MostRows = 2;

    private static readonly Fact<PlayerData, IReadOnlyList<IWorldQuestData>?> Next = new(
        "CurrentPlayerGameQuestsPanelView", (world, me) => QuestFacts.Next.Read(world, me)?.Take(MostRows).ToList(), News.Owners);

    private static readonly ControlLook RowLook = ButtonLook.Menu with { Height = 0, Padding = 0 };

    private readonly PlayerView _me = new();
    private IGameplayScreensManager _screens = null!;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;

    public CurrentPlayerGameQuestsPanelView()
    {
        Padding = new Edges(10, 10, 10, 8);
        HeadingButton.OnClick += () => _screens.ShowMissionsScreen();
        Add(new Column
        {
            Gap = 2,
            Children = [new Row { Padding = new Edges(10, 0), Children = [HeadingButton] }, _me.ShowEach(Next, new Column(), ComposeRow)],
        });
        Add(_me);
    }

    /// <summary>Leads to all missions.</summary>
    public Button HeadingButton { get; } = new() { Term = Terms.Missions, Look = ButtonLook.Plain with { Text = Text.Caption, Padding = 0 } };

    public void Construct(IGameplayScreensManager screens, CountryGuide guide, WorldSources world) => (_screens, _guide, _world) = (screens, guide, world);

    private Button ComposeRow(FactsView<IWorldQuestData> mission)
    {
        var tooltip = new TextTooltip();
        mission.Follow(QuestFacts.Description, text => tooltip.Text = text ?? "");
        var row = new Button
        {
            Look = RowLook,
            Padding = new Edges(10, 5),
            Components = [tooltip],
            Children =
            [
                new Column
                {
                    Children =
                    [
                        new Row
                        {
                            Gap = 8,
                            Children =
                            [
                                mission.Show(QuestFacts.Name, new Label { Style = Text.Strong, Grow = 1 }),
                                mission.Show(QuestFacts.DoneOfAll, new Label { Style = Text.Small }),
                            ],
                        },
                        mission.Show(QuestFacts.Reward, new Label { Style = Text.Small, Colour = Theme.Good }),
                    ],
                },
            ],
        };
        row.OnClick += () =>
        {
            if (mission.Data is { } quest && QuestFacts.NextCountry.Read(_world, quest) is { } country)
                _guide.LeadTo(country).Forget();
        };
        return row;
    }
}
