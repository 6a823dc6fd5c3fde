using Client.Map;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Services;
using Foundation.Values;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// How much of the world the player has won, below his flag. A click shows who holds the rest. Near the end it counts the missing
/// countries, and its tooltip says where they are.
/// </summary>
public sealed partial class ShareOfWorldButton : Component, IHoverTarget
{
    private static readonly Fact<PlayerData, string?> Way = new(
        (world, me) => PlayerFacts.CountriesToGo.Read(world, me) ?? PlayerFacts.ShareOfWorld.Read(world, me),
        PlayerFacts.CountriesToGo.OldAfter);

    /// <summary>The rival with the most countries. Null near the end, when only the last countries count.</summary>
    private static readonly Fact<PlayerData, PlayerData?> Largest = new(
        (world, me) => PlayerFacts.CountriesToGo.Read(world, me) is null ? PlayerFacts.LargestOther.Read(world, me) : null,
        PlayerFacts.CountriesToGo.OldAfter);

    private static readonly Fact<PlayerData, Picture?> LargestFlag = CountryFacts.Flag.Of(PlayerFacts.Home).Of(Largest);
    private static readonly Fact<PlayerData, string?> LargestCount = new Fact<PlayerData, string?>(
        (_, player) => Figures.Whole(player.GetAllCountriesKeys().Count), News.Owners).Of(Largest);

    private readonly TextTooltip _tooltip = new();
    [Service] private IGameplayScreensManager _screens;
    [Service] private IWorldMapViewsManager _map;
    [Service] private WorldSources _world;

    public static Button Compose()
    {
        var me = new PlayerView();
        var shares = new Row
        {
            Gap = 7,
            Children =
            [
                me.Show(Way, new Label { Style = Text.Small }),
                me.ShowIf(Largest, new Row
                {
                    Gap = 5,
                    Children =
                    [
                        me.Show(LargestFlag, new Flag { Width = 22, Height = 16 }),
                        me.Show(LargestCount, new Label { Style = Text.Small with { Colour = Theme.Gold } }),
                    ],
                }),
            ],
        };
        return new SignButton(new("icons/world"), shares)
        {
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

    private string Explain()
    {
        var about = PlayerFacts.AboutVictory.Read(_world, _world.Me)!;
        return Last is not [] ? $"{string.Join(", ", Last.Select(country => CountryFacts.Name.Read(_world, country)))}\n{about}"
            : Largest.Read(_world, _world.Me) is { } largest
                ? $"{_world.Say(Terms.LargestOther, _world.Texts.GetCountryNameInText(largest.BaseCountryKey))}\n{about}"
            : about;
    }

    private void LightUp(IReadOnlyList<IGameCountryData> countries) =>
        _map.WorldMapCountriesOutlineView?.LightUp(countries.Select(country => country.Key));
}
