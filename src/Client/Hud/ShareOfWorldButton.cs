using Client.Map;
using Client.Shell;
using Client.Views.Facts;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Values;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// How much of the world the player has won, below his flag, and whose friendship he could win next. A click shows who holds the rest. Near the end
/// it counts what is left, and whoever points at it sees where that is.
/// </summary>
public sealed class ShareOfWorldButton : Component, IHoverTarget
{
    private static readonly Fact<PlayerData, string?> Way = new(
        "PlayerWayToVictory",
        (world, me) => PlayerFacts.CountriesToGo.Read(world, me) ?? PlayerFacts.ShareOfWorld.Read(world, me),
        PlayerFacts.CountriesToGo.OldAfter);

    private readonly TextTooltip _tooltip = new();
    private IGameplayScreensManager _screens = null!;
    private IWorldMapViewsManager _map = null!;
    private WorldSources _world = null!;

    public void Construct(IGameplayScreensManager screens, IWorldMapViewsManager map, WorldSources world) => (_screens, _map, _world) = (screens, map, world);

    public static Button Compose()
    {
        var me = new PlayerView();
        return new Button
        {
            Look = ButtonLook.PanelCard,
            Padding = new Edges(14, 6),
            Children =
            [
                new Row
                {
                    Gap = 8,
                    Children =
                    [
                        new Image { Picture = new Picture("icons/world"), Width = 22, Height = 22, Tint = Theme.Gold },
                        new Column
                        {
                            Children =
                            [
                                me.Show(Way, new Label { Style = Text.Small }),
                                me.ShowIf(PlayerFacts.NextAlly, me.Show(PlayerFacts.NextAlly, new Label { Style = Text.Small with { Colour = Theme.Good } })),
                            ],
                        },
                    ],
                },
            ],
            Components = [me, new ShareOfWorldButton()],
        };
    }

    public void PointerEntered(Pointer pointer) => LightUp(Last);

    public void PointerLeft(Pointer pointer) => LightUp([]);

    protected override void WhenCreated()
    {
        ((Button)Owner).OnClick += _screens.ShowWorldChartScreen;
        _tooltip.Ask = Explain;
        Owner.Add(_tooltip);
    }

    protected override void WhenDisabled() => LightUp([]);

    private IReadOnlyList<IGameCountryData> Last => PlayerFacts.LastCountries.Read(_world, _world.Me) ?? [];

    private string Explain() => Last is [] ? _world.Say(Terms.ShareOfWorldAbout)
        : $"{string.Join(", ", Last.Select(country => CountryFacts.Name.Read(_world, country)))}\n{_world.Say(Terms.ShareOfWorldAbout)}";

    private void LightUp(IReadOnlyList<IGameCountryData> countries) => _map.WorldMapCountriesOutlineView?.LightUp(countries.Select(country => country.Key));
}
