using System.Text.RegularExpressions;
using Client.Advertising;
using Client.Screens.Shop;
using Client.Shell;
using Client.Views.Economy;
using Driver;
using Engine.Input;
using Foundation.Services;
using Game.Economy.Boosts;
using Game.Rewards.Tickets;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Tests.Screens;

public sealed class IncomeBoostOfferTests : IDisposable
{
    private readonly Player _player = new();
    private readonly Container _world;
    private readonly GameplayScreensManager _screens;

    public IncomeBoostOfferTests()
    {
        _player.StartWorld();
        _world = _player.Program.Scenes.Active!.Container;
        _screens = _world.Get<GameplayScreensManager>();
    }

    [Fact]
    public void The_courier_raises_the_income_for_three_minutes()
    {
        var (me, tickets) = (_world.Get<IWorldPlayersManager>().GetMyPlayerData(), _world.Get<ITicketsService>());
        tickets.SpendTicket(tickets.CurrentTickets);

        // Less at the beginning of a game.
        _world.Get<IWorldDataManager>().GetCurrentWorldData()!.TotalTime = 600;
        _player.Wait(0.2);
        var income = me.Income;
        _screens.ShowIncomeBoostScreen(isContinue: false);
        _player.Wait(0.3);

        _player.Click("Order it");
        _player.Wait(0.5);

        Assert.False(_screens.IsScreenOpened<IncomeBoostScreen>());
        Assert.InRange(me.Income, 1.1 * income, 2 * income);
        Assert.Contains("Overtime: " + Money.PerSecond(me.Income - income), _player.Texts());
        Assert.Contains("3:00", _player.Texts());
    }

    [Fact]
    public void More_is_offered_when_a_boost_has_ended_and_the_player_looks_at_his_map_in_peace()
    {
        _world.Get<IIncomeBoostService>().ActivateIncomeBoostWithPercentage(100, 2);
        _player.Wait(1);
        Assert.Contains(_player.Texts(), text => text.StartsWith("Overtime: ", StringComparison.Ordinal));

        _screens.ShowCountryMenuScreen(_world.Get<IWorldCountriesManager>().GetMyCountryGameData()!);
        _player.Wait(2);
        _screens.CloseLastScreen();
        _player.Wait(2.5);
        Assert.False(_screens.IsScreenOpened<IncomeBoostScreen>());
        Assert.DoesNotContain(_player.Texts(), text => text.StartsWith("Overtime: ", StringComparison.Ordinal));
        Assert.Contains(_player.Texts(), static text => Regex.IsMatch(text, @"^about [\d.]+k?\$ in 3 minutes$"));
        _player.Click("A little overtime?");
        _player.Wait(0.5);
        Assert.Contains("Everybody is tired", _player.Texts());
    }

    [Fact]
    public void Overtime_from_a_pause_is_told_also_after_a_look_at_a_country()
    {
        _player.Press(Key.Space);
        _player.Wait(0.5);
        _world.Get<IIncomeBoostService>().ActivateIncomeBoostWithPercentage(100, 60);
        _player.Wait(0.3);
        Assert.Contains("1:00", _player.Texts());

        _screens.ShowCountryMenuScreen(_world.Get<IWorldCountriesManager>().GetMyCountryGameData()!);
        _player.Wait(0.5);
        _screens.CloseLastScreen();
        _player.Wait(0.5);
        Assert.Contains("1:00", _player.Texts());
    }

    [Fact]
    public void An_offer_goes_as_soon_as_the_courier_is_away_for_something_else()
    {
        _world.Get<IIncomeBoostService>().ActivateIncomeBoostWithPercentage(100, 1);
        _player.Until(() => _player.Texts().Contains("A little overtime?"));

        var tickets = _world.Get<ITicketsService>();
        tickets.SpendTicket(tickets.CurrentTickets);
        _world.Get<IAdsProvider>().ShowReward("test", onCompleted: null);
        _player.Wait(2);
        Assert.DoesNotContain("A little overtime?", _player.Texts());
    }

    [Fact]
    public void An_offer_can_be_read_and_clicked_also_in_a_fast_game()
    {
        _world.Get<IGameTimeManager>().SetGameTimeScale(GameTimeManager.MaxTimeScale, isSetCurrentNormalTime: true);
        _world.Get<IIncomeBoostService>().ActivateIncomeBoostWithPercentage(100, 1);
        _player.Until(() => _player.Texts().Contains("A little overtime?"));

        _player.Wait(25);
        Assert.Contains("A little overtime?", _player.Texts());
        _player.Until(() => !_player.Texts().Contains("A little overtime?"));
    }

    [Fact]
    public void After_a_change_of_speed_the_notice_promises_as_much_as_the_card_behind_it()
    {
        _world.Get<IIncomeBoostService>().ActivateIncomeBoostWithPercentage(100, 1);
        _player.Until(() => _player.Texts().Contains("A little overtime?"));
        var before = ReadPromise();

        _world.Get<IGameTimeManager>().SetGameTimeScale(2, isSetCurrentNormalTime: true);
        _player.Wait(0.5);
        var promised = ReadPromise();
        Assert.NotEqual(before, promised);

        _player.Click("A little overtime?");
        _player.Wait(0.5);
        Assert.Contains(_player.Texts(), text => text.EndsWith($" overtime make about {promised}.", StringComparison.Ordinal));

        string ReadPromise() => _player.Texts()
            .Select(static text => Regex.Match(text, @"^about (\S+) in 3 minutes$"))
            .Single(static match => match.Success)
            .Groups[1].Value;
    }

    public void Dispose() => _player.Dispose();
}
