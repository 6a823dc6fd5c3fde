using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Values;
using Game.World.Records;

namespace Client.Screens.World;

/// <summary>Rankings of the world: most countries, strongest armies, and all countries by continent.</summary>
public sealed class WorldChartScreen : GameScreen, IInputCanClosedUI
{
    /// <summary>Units of the screen: the names of the continents just fit.</summary>
    private const float WidthOfCountries = 600;

    private readonly Sheet _sheet = new() { Title = Terms.WorldChart, Icon = new Picture("icons/laurel-crown") };
    private readonly PlayerView _me = new();
    private bool _isNew;

    public TotalColonizedCountriesWorldChartTableView HeldCountries { get; } = new();

    public TotalMilitaryPowerWorldChartTableView Armies { get; } = new();

    public ExploredCountriesChartTableView AllCountries { get; } = new(1);

    public void Init()
    {
        _isNew = true;
        Armies.Init();
        AllCountries.Init();
    }

    public override void Open()
    {
        // Owners and allies may have changed since the last time.
        HeldCountries.Init();
        base.Open();

        // After a visit to a country, the lists stay where they were.
        if (!_isNew)
            return;

        _isNew = false;
        HeldCountries.ShowMe();
        Armies.ShowMe();
        AllCountries.GoOn();
    }

    protected override Widget Compose()
    {
        _me.Show(new Fact<PlayerData, string?>(Tell, News.Owners | News.Relations | News.Ranks), _sheet.AboutText);
        var rule = new TextTooltip();
        _me.Follow(PlayerFacts.AboutVictory, about => rule.Text = about ?? "");
        _sheet.AboutText.Add(rule);
        AllCountries.Grow = 1;
        _sheet.Panel.Add(new Row
        {
            Gap = 24,
            Across = Alignment.Fill,
            Children =
            [
                // The few conquerors take little room, and leave the rest to the armies.
                new Column { Grow = 1, Width = 0, Gap = 20, Children = [HeldCountries, Armies] },
                new Column
                {
                    Width = WidthOfCountries,
                    Gap = 10,
                    Children =
                    [
                        ChartHeading.Compose(Terms.AllCountries, _me.Show(PlayerFacts.KnownCountries, new Label { Style = Text.Muted })),
                        AllCountries,
                    ],
                },
            ],
        });
        _sheet.Add(_me);
        return _sheet;
    }

    /// <summary>You have 3 of 171 countries · army rank 2</summary>
    private string Tell(WorldSources world, PlayerData me) => string.Join(
        Text.Dot,
        ((string?[])
        [
            world.Say(Terms.YouHold, PlayerFacts.ShareOfWorld.Read(world, me)),

            // As the list below has it, which stands still while the player points at it.
            PlayerFacts.Rank.Read(world, me) is null ? null : world.Say(Terms.Place, Figures.Whole(Armies.PlaceOf(me))),
        ]).OfType<string>());
}
