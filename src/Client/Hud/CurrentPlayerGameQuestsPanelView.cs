using Client.Map;
using Client.Shell;
using Client.Views.Facts;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Services;
using Game.Events.Quests;

namespace Client.Hud;

/// <summary>
/// The missions nearest to their end. While the player points at one, its countries are lit on the map; a click tells more.
/// </summary>
public sealed partial class CurrentPlayerGameQuestsPanelView : Panel
{
    private static readonly ControlLook RowLook = ButtonLook.Menu with { Height = 0, Padding = 0 };

    private readonly PlayerView _me = new();
    [Service] private IGameplayScreensManager _screens;
    [Service] private IWorldMapViewsManager _map;
    [Service] private WorldSources _world;

    public CurrentPlayerGameQuestsPanelView()
    {
        Padding = new Edges(10, 10, 10, 8);
        HeadingButton.OnClick += () => _screens.ShowMissionsScreen();
        Rows = _me.ShowEach(QuestFacts.InSight, new Column(), ComposeRow);
        Add(new Column
        {
            Gap = 2,
            Children =
            [
                new Row
                {
                    Padding = new Edges(10, 0),
                    Children =
                    [
                        HeadingButton,
                        new Widget { Grow = 1 },
                        _me.Show(QuestFacts.CompletedOfAll, new Label { Style = Text.Small }),
                    ],
                },
                Rows,
            ],
        });
        Add(_me);
    }

    /// <summary>Leads to all missions.</summary>
    public Button HeadingButton { get; } = new()
    {
        Term = Terms.Missions,
        Look = ButtonLook.Plain with { Text = Text.Caption, Padding = 0 },
    };

    public Widget Rows { get; }

    private Button ComposeRow(FactsView<IWorldQuestData> mission)
    {
        var row = new Button
        {
            Look = RowLook,
            Padding = new Edges(10, 5),
            Components =
            [
                new TextTooltip { Ask = () => mission.Data is { } quest ? QuestFacts.Description.Read(_world, quest) ?? "" : "" },
                new PointedAt(this, mission),
            ],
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
                        mission.Show(QuestFacts.Reward, new Label { Style = Text.Small, Colour = Theme.Good, Lines = 2 }),
                    ],
                },
            ],
        };
        row.OnClick += () => _screens.ShowMissionsScreen(mission.Data);
        return row;
    }

    /// <summary>While the player points at a mission, all countries that it still needs are lit.</summary>
    private sealed class PointedAt(CurrentPlayerGameQuestsPanelView panel, FactsView<IWorldQuestData> mission) : Component, IHoverTarget
    {
        public void PointerEntered(Pointer pointer) =>
            LightUp(mission.Data is { } quest ? QuestFacts.MissingOf(panel._world, quest).Select(static country => country.Key) : []);

        public void PointerLeft(Pointer pointer) => LightUp([]);

        protected override void WhenDisabled() => LightUp([]);

        private void LightUp(IEnumerable<string> countryKeys) => panel._map.WorldMapCountriesOutlineView?.LightUp(countryKeys);
    }
}
