using Client.Views.Facts;
using Driver;
using Engine.Widgets;
using Game.Economy.Money;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Tests.Views;

public sealed class FactsTests
{
    [Fact]
    public void A_card_tells_about_its_country_and_follows_the_world_while_it_is_seen()
    {
        using var player = new Player();
        player.StartWorld();
        var services = player.Program.Scenes.Active!.Container;
        var (countries, players, economy) = (services.Get<IWorldCountriesManager>(), services.Get<IWorldPlayersManager>(), services.Get<IGameplayEconomyManager>());

        var (name, status, army, balance) = (new Label(), new Label(), new Label(), new Label());
        var (country, me) = (new CountryView(), new PlayerView());
        var card = new Column
        {
            Components = [country, me],
            Children = [country.Show(CountryFacts.Name, name), country.Show(CountryFacts.Status, status), country.Show(CountryFacts.ArmyPower, army), me.Show(PlayerFacts.Balance, balance)],
        };
        player.Program.Scenes.Active.Add(new Canvas { Children = [card] });
        country.Init(countries.GetCountryGameData("spain_country")!);
        Assert.Equal(("Spain", "Independent"), (name.Text, status.Text));

        // Nobody counts armies yet, and a zero would be a lie.
        Assert.False(army.Active);

        countries.ColonizeCountry(players.GetMyPlayerData(), "spain_country");
        economy.AddMoneyToMainPlayer(5e6 - players.GetMyPlayerData().Balance);
        player.Wait(0.2);
        Assert.Equal("Yours", status.Text);
        Assert.StartsWith("5kk$", balance.Text, StringComparison.Ordinal);

        card.Active = false;
        economy.AddMoneyToMainPlayer(1e6);
        player.Wait(0.2);
        Assert.StartsWith("5kk$", balance.Text, StringComparison.Ordinal);

        card.Active = true;
        Assert.StartsWith("6kk$", balance.Text, StringComparison.Ordinal);
    }
}
