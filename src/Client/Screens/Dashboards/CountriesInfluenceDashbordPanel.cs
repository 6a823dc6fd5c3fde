using Client.Screens.Country;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Influence;
using Game.World.Records;

namespace Client.Screens.Dashboards;

/// <summary>All countries where people can follow the player, how far he is there, and temples and preachers for each.</summary>
public sealed class CountriesInfluenceDashbordPanel : BaseTableDashboardPanel<Faith, FactsView<Faith>>
{
    private const int ShareColumn = 3;

    private readonly Table<Faith> _table;
    private IGameplayScreensManager _screens = null!;

    public CountriesInfluenceDashbordPanel()
    {
        var people = CountryFacts.Population.As(Figures.People).Of(FaithFacts.Country);
        _table = new Table<Faith>(
            Cells(
                new TableColumn(Terms.Country, 250),
                faith => Named(
                    faith.Show(CountryFacts.Flag.Of(FaithFacts.Country), new Flag()),
                    faith.Show(CountryFacts.Name.Of(FaithFacts.Country), new Label { Style = Text.Strong })),
                CountryFacts.Name.Of(FaithFacts.Country)),
            Cells(
                new TableColumn(Terms.Region, 160),
                faith => faith.Show(CountryFacts.Continent.Of(FaithFacts.Country), new Label { Style = Text.Muted }),
                CountryFacts.Continent.Of(FaithFacts.Country)),
            Cells(new TableColumn(Terms.PeopleHeld, 130), faith => faith.Show(people, new Label { Style = Text.Body }), people),
            Cells(new TableColumn(Terms.FollowYou, 150), faith => faith.Show(FaithFacts.SoFar, new Label { Style = Text.Strong, Colour = ProgressMark.Pale }), FaithFacts.Share),
            Cells(new TableColumn(Terms.FollowOthers, 130), faith => faith.Show(FaithFacts.ShareOfOthers, new Label { Style = Text.Body }), FaithFacts.ShareOfOthers),
            Cells(
                new TableColumn(Terms.CountOfTemples, 130),
                faith => faith.Show(FaithFacts.TemplesOfMost, new Label { Style = Text.Body }),
                FaithFacts.Temples),
            Cells(
                new TableColumn(Terms.NewFollowers, 150),
                faith => faith.Show(FaithFacts.Growth, new Label { Style = Text.Strong, Colour = Theme.Good }),
                FaithFacts.Growth),
            new Cells<Faith>(new TableColumn(Terms.NextLevel, Align: TextAlign.End), () => new NextSteps(), (cell, faith) => ((NextSteps)cell).Show(faith)));
        _table.SortBy(ShareColumn);
        _table.OnRowClicked += faith =>
        {
            if (FaithFacts.Country.Read(World, faith) is { } country)
                _screens.ShowCountryInfluenceScreen(country, SphereOfInfluenceType.Religion);
        };
        Add(_table);
    }

    public override string Term => Terms.Influence;

    public override Picture Icon => CountrySigns.Influence;

    public override Fact<PlayerData, string?> About { get; } = new(
        "InfluenceDashboardAbout",
        (world, me) => world.Say(Terms.FollowersInWorld, Figures.Percent(PlayerFacts.Faith.Read(world, me) ?? 0)),
        News.Followers);

    public void Construct(IGameplayScreensManager screens) => _screens = screens;

    public override void Init() => _table.Items =
        [.. (World.Faith?.GetAllPlayerSpheresOfInfluenceInWorld(World.Me.Key) ?? []).Select(sphere => new Faith(sphere.CountryKey, sphere.OwnerKey))];

    private sealed class NextSteps : Row
    {
        private readonly PurchaseButton _temple = new() { Verb = Terms.Temple, Width = 190 };
        private readonly PurchaseButton _preachers = new() { Verb = Terms.Preachers, Width = 210 };
        private readonly FactsView<Faith> _faith = new();
        private CountryShopCounter _counter = null!;

        public NextSteps()
        {
            (Gap, Children) = (12, [_temple, _preachers]);

            // Without a temple, nobody would hear them.
            _faith.Follow(FaithFacts.Gain(UpgradeKeys.SpreadingSpeedReligion), more => _preachers.IsSecond = more <= 0);
            Add(_faith);
        }

        public void Construct(CountryShopCounter counter) => _counter = counter;

        public void Show(Faith faith)
        {
            _faith.Init(faith);
            _temple.Purchase = _counter.Sell(new CountrySphereOfInfluenceUpgradeShopItemData(faith.CountryKey, UpgradeKeys.CountReligionBuildings));
            _preachers.Purchase = _counter.Sell(new CountrySphereOfInfluenceUpgradeShopItemData(faith.CountryKey, UpgradeKeys.SpreadingSpeedReligion));
        }
    }
}
