using Client.Views.Economy;
using Client.Views.Facts;
using Driver;
using Engine.Widgets;
using Foundation.Services;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Client.Tests.Views;

public sealed class FactsTests : IDisposable
{
    private readonly Player _player = new();
    private double _number = 1000;

    private Container World => _player.Program.Scenes.Active!.Container;

    private IGameCountryData Country(string key) => World.Get<IWorldCountriesManager>().GetCountryGameData(key)!;

    [Fact]
    public void A_card_tells_about_its_country_and_follows_the_world_while_it_is_seen()
    {
        _player.StartWorld();
        var me = World.Get<IWorldPlayersManager>().GetMyPlayerData();
        var economy = World.Get<IGameplayEconomyManager>();
        var (country, player) = (new CountryView(), new PlayerView());
        var (name, status, flag) = (new Label(), new Label(), new Flag());
        var (uncounted, balance) = (new Label(), new Label());
        var card = Show(
            new Column { Components = [country, player] },
            country.Show(CountryFacts.Name, name),
            country.Show(CountryFacts.Status, status),
            country.Show(CountryFacts.Flag.Of(CountryFacts.OwnersHome), flag),
            country.Show(new Figure<IGameCountryData>((_, _) => null, Money.Write), uncounted),
            player.Show(PlayerFacts.Balance, balance));
        country.Init(Country("spain_country"));

        Assert.Equal(("Spain", "Independent", Country("spain_country").Flag), (name.Text, status.Text, flag.Picture));
        Assert.False(uncounted.Active, "Nobody counts it: a zero would be a lie.");

        World.Get<IWorldCountriesManager>().ColonizeCountry(me, "spain_country");
        economy.AddMoneyToMainPlayer(5e6 - me.Balance);
        _player.Wait(0.2);
        Assert.Equal(("Yours", Country("france_country").Flag, "5kk$"), (status.Text, flag.Picture, balance.Text));

        card.Active = false;
        economy.AddMoneyToMainPlayer(1e6);
        _player.Wait(0.2);
        Assert.Equal("5kk$", balance.Text);

        card.Active = true;
        Assert.Equal("6kk$", balance.Text);
    }

    [Theory]
    [InlineData("spain_country", "france_country", "france_country")]
    [InlineData("france_country", "spain_country", "france_country")]
    [InlineData("spain_country", "portugal_country", "portugal_country")]
    public void The_player_stands_at_the_left_of_a_battle_and_so_does_a_friend_whom_he_could_help(
        string attacker, string target, string left)
    {
        _player.StartWorld();
        var battle = World.Get<IWorldWarManager>().CalculateCountriesBattleResult(
            World.Get<IWorldCountriesManager>().GetCountryOwner(attacker)!.Key, target)!;
        Assert.Equal(left, BattleFacts.Mine.Read(World.Get<WorldSources>(), battle)!.MainCountry.Key);
    }

    [Fact]
    public void The_owner_of_a_country_decides_whether_it_is_friendly_and_its_people_whether_it_is_an_ally()
    {
        _player.StartWorld();
        var (sources, relations, countries) =
            (World.Get<WorldSources>(), World.Get<IDiplomaticRelationsService>(), World.Get<IWorldCountriesManager>());
        var (spain, italy) = (Country("spain_country"), Country("italy_country"));
        foreach (var (relation, standing) in new[]
        {
            (0, Standing.Stranger),
            (25, Standing.Stranger),
            (55, Standing.Friend),
            (-45, Standing.Enemy),
            (100, Standing.Ally),
        })
        {
            relations.SetRelationValueFromTo(spain.BaseOwnerKey!, sources.Me.Key, relation, isBothWays: true);
            Assert.Equal(standing, CountryFacts.Standing.Read(sources, spain));
        }

        countries.ColonizeCountry(spain.BaseOwnerKey!, italy.Key);
        _player.Wait(0.2);
        Assert.Equal(
            (Standing.Friend, 100, 0),
            (
                CountryFacts.Standing.Read(sources, italy),
                CountryFacts.Relation.Read(sources, italy),
                CountryFacts.PeoplesRelation.Read(sources, italy)));

        relations.SetRelationValueFromTo(italy.BaseOwnerKey!, sources.Me.Key, 100, isBothWays: true);
        relations.SetRelationValueFromTo(spain.BaseOwnerKey!, sources.Me.Key, -45, isBothWays: true);
        Assert.Equal(Standing.Ally, CountryFacts.Standing.Read(sources, italy));

        countries.ColonizeCountry(sources.Me, italy.Key);
        _player.Wait(0.2);
        Assert.Equal(
            (Standing.Mine, null, null),
            (
                CountryFacts.Standing.Read(sources, italy),
                CountryFacts.Relation.Read(sources, italy),
                CountryFacts.PeoplesRelation.Read(sources, italy)));
    }

    [Fact]
    public void A_number_is_read_once_in_a_frame_and_runs_to_its_new_value()
    {
        _player.StartWorld();
        var reads = 0;
        var figure = new Figure<PlayerData>((_, _) => { reads++; return _number; }, Money.Write, News.Ranks);
        var player = new PlayerView();
        var (plain, running) = (new Label(), new Label());
        Show(new Column { Components = [player] }, player.Show(figure, plain), player.Count(figure, running));
        _player.Frame();

        (reads, _number) = (0, 3000);
        for (var i = 0; i < 5; i++)
            World.Get<WorldNews>().Tell(News.Ranks);
        _player.Wait(0.25);

        Assert.Equal((2, "3k$"), (reads, plain.Text));
        Assert.NotEqual("1k$", running.Text);
        Assert.NotEqual("3k$", running.Text);
        _player.Wait(0.5);
        Assert.Equal("3k$", running.Text);
    }

    [Fact]
    public void A_list_has_a_row_for_each_thing_and_uses_rows_again()
    {
        _player.StartWorld();
        var countries = new FactsView<CountryGroup>();
        var list = new Column();
        countries.ShowEach(GroupFacts.Countries, list, country => country.Show(CountryFacts.Name, new Label()));
        Show(new Column { Components = [countries] }, list);

        countries.Init(new CountryGroup("Europe", [Country("spain_country"), Country("france_country")]));
        var first = list.Children[0];
        countries.Init(new CountryGroup("Europe", [Country("italy_country")]));

        Assert.Same(first, list.Children[0]);
        Assert.Equal(["Italy"], list.Children.OfType<Label>().Where(row => row.Active).Select(row => row.Text));

        var all = countries.ShowEach(GroupFacts.Countries, country => country.Show(CountryFacts.Name, new Label()));
        all.Height = 300;
        list.Parent!.Add(all);
        countries.Init(new CountryGroup("World", [.. Enumerable.Repeat(Country("italy_country"), 1000)]));
        _player.Frame();
        Assert.InRange(all.AllBelow<Label>().Count(), 3, 10);
    }

    [Fact]
    public void Countries_with_an_article_get_it_in_sentences_and_a_capital_letter_where_one_begins()
    {
        _player.StartWorld();
        var world = _player.Program.Scenes.Active!.Container.Get<WorldSources>();
        var (dutch, filipino) = (
            CountryFacts.NameInText.Read(world, Country("netherlands_country")),
            CountryFacts.NameInText.Read(world, Country("philippines_country")));

        Assert.Equal("Attack the Netherlands", world.Say(Terms.AttackCountry, dutch));
        Assert.Equal("The Netherlands has held out against the Philippines", world.Say(Terms.AttackRepelled, dutch, filipino));
        Assert.Equal("Attack Italy", world.Say(Terms.AttackCountry, CountryFacts.NameInText.Read(world, Country("italy_country"))));
    }

    [Fact]
    public void In_the_menu_a_country_tells_what_is_known_before_anything_is_played()
    {
        _player.StartGame();
        _player.Until(() => _player.Texts().Contains("New game"));
        var country = new FactsView<ICountryInfo>();
        var (people, area) = (new Label(), new Label());
        Show(
            new Column { Components = [country] },
            country.Show(CountryInfoFacts.Population, people),
            country.Show(CountryInfoFacts.AreaInBoth, area));

        country.Init(new CountrySettingsData { Key = "spain_country", Population = 1_234_567, TotalAreaKm2 = 100 });

        Assert.Equal(("1.23", "100 km2 (38.61 sq mi)"), (people.Text, area.Text));
    }

    public void Dispose() => _player.Dispose();

    private Column Show(Column card, params Widget[] parts)
    {
        foreach (var part in parts)
            card.Add(part);

        _player.Program.Scenes.Active!.Add(new Canvas { Children = [card] });
        return card;
    }
}
