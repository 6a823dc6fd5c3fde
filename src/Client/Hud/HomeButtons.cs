using System.Numerics;
using Client.Map;
using Client.Screens.Country;
using Client.Shell;
using Client.Views.Facts;
using Engine.Input;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Services;
using Foundation.Values;
using Game.World.Countries;

namespace Client.Hud;

/// <summary>
/// The buttons for the player's own country, below each other at the left edge. The key Home shows the country on the map. After his first
/// conquest there is also a button for all of his countries at once.
/// </summary>
public sealed partial class HomeButtons : Component
{
    private static readonly (CountryTab Tab, string Icon)[] Tabs =
    [
        (CountryTab.Overview, "icons/modern-city"),
        (CountryTab.Production, "icons/factory"),
        (CountryTab.Trade, "icons/cargo-ship"),
        (CountryTab.Finances, "icons/bank"),
        (CountryTab.Science, "icons/microscope"),
        (CountryTab.Army, "icons/battle-tank"),
    ];

    [Service] private IGameplayScreensManager _screens;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldMapViewsManager _map;
    [Service] private Keyboard _keyboard;
    [Service] private Foreground _foreground;

    private Column Column => (Column)Owner;

    public static Widget Compose() => new Column
    {
        Anchors = Anchors.Left,

        // Aligned to the top, so that a further button moves none of the others.
        Pivot = Vector2.UnitY,
        Offset = new Vector2(24, 280),
        Gap = 12,
        Components = [new HomeButtons()],
    };

    protected override void WhenCreated()
    {
        var me = new PlayerView();
        var later = new List<Widget>();
        foreach (var (tab, icon) in Tabs)
        {
            var button = Add(new Picture(icon), CountryHead.TermOf(tab), () => Open(tab));
            if (tab is CountryTab.Trade or CountryTab.Finances or CountryTab.Science)
                later.Add(button);

            if (tab == CountryTab.Trade)
                MarkIdleFleets(button, me);
        }

        later.Add(Add(new Picture("icons/scroll-unfurled"), Terms.Missions, () => _screens.ShowMissionsScreen()));
        var countries = Add(CountrySigns.Land, Terms.YourCountries, _screens.ShowCountryDashboardPanel);
        me.Follow(PlayerFacts.Countries, count => countries.Active = count > 1);
        Column.Add(new OfflineRewardButton());
        Column.Add(me);
        Column.Add(new BasicTutorialActivitySwitcher { Targets = later });
    }

    protected override void EachFrame()
    {
        if (_keyboard.WentDown(Key.Home) && _foreground.Top is null && _countries.GetMyCountryGameData() is { } home)
            _map.FlyToCountry(home.Name);
    }

    private static void MarkIdleFleets(Button button, PlayerView me)
    {
        var (badge, tooltip) = (new Badge { Colour = Theme.Gold }, button.Get<TextTooltip>()!);
        tooltip.Term = null;
        me.Follow(PlayerFacts.IdleFleets, count => badge.Text = count ?? "");
        me.Follow(PlayerFacts.AboutFleets, text => tooltip.Text = text ?? "");
        button.Add(badge);
    }

    private Button Add(Picture icon, string term, Action open)
    {
        var button = new Button { Name = term, Icon = icon, Look = ButtonLook.Tile, Components = [new TextTooltip { Term = term }] };
        button.OnClick += open;
        Column.Add(button);
        return button;
    }

    private void Open(CountryTab tab)
    {
        if (_countries.GetMyCountryGameData() is { } home)
            _screens.ShowCountryTab(home, tab);
    }
}
