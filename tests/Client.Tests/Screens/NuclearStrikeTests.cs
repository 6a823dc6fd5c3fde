using Client.Map;
using Client.Screens.Country;
using Client.Screens.Nuclear;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Driver;
using Engine.Input;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Resources;
using Game.Military.Armies;
using Game.Military.Nuclear;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Client.Tests.Screens;

public sealed class NuclearStrikeTests : IDisposable
{
    private readonly Player _player = new();
    private readonly Container _services;
    private readonly GameplayScreensManager _screens;
    private readonly INuclearService _strikes;
    private readonly PlayerData _me;

    public NuclearStrikeTests()
    {
        _player.StartWorld();
        _services = _player.Program.Scenes.Active!.Container;
        _screens = _services.Get<GameplayScreensManager>();
        _strikes = _services.Get<INuclearService>();
        _me = _services.Get<IWorldPlayersManager>().GetMyPlayerData();
    }

    private string Code => _player.Texts().Single(text => text.Length == 4 && int.TryParse(text, out _));

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_strike_takes_four_steps_and_ends_with_a_report()
    {
        EarnEverything();
        var target = _services.Get<IWorldCountriesManager>().GetCountryData("afghanistan_country")!;
        var army = target.Armies.GetAllAbstractArmies()[0];
        _services.Get<IWorldArmyManager>().AddArmyUnitsToPlayerCountryArmy(
            target.CurrentOwnerPlayerKey!, target.Key, army.Key, army.Units[0].Key, 1000);
        var map = _player.Find<GameMap>()!;
        map.Camera.Show(map.World.FindByKey(target.Key)!.Center, 20);
        _screens.ShowCountryVisitPanel(
            _services.Get<IWorldCountriesManager>().GetCountryGameData(target.Key)!, CountryVisitType.Explored);
        Open();
        var code = Code;
        Type(code == "1234" ? "4321" : "1234");
        Assert.False(CanReach("Choose a target"));
        Type(code);
        _player.Click("Albania");
        _player.Click("Choose Albania");
        _player.Click("Afghanistan");
        Assert.False(CanReach("Launch the rocket"));
        _player.Click("Choose Afghanistan");
        var (view, before) = (_services.Get<IWorldCountriesManager>().GetCountryGameData(target.Key)!, PowerOf(target.Key));
        var forecast = _strikes.ForecastDamage(view);

        // It could hit all of them, but hospitals save some.
        Assert.InRange(forecast, 0.5 * before, 0.95 * before);
        Assert.Contains(_player.Texts(), text => text.StartsWith(
            $"Destroys about {Figures.Power(forecast)} of {Figures.Power(before)} army power", StringComparison.Ordinal));
        _player.Click("Launch the rocket");

        Assert.False(_screens.IsScreenOpened<NuclearWelcomeScreen>());
        Assert.False(_strikes.IsTimerReady());

        // Nothing else may cover the cloud, not even the frame around the map.
        _player.Wait(4);
        Assert.False(_screens.IsScreenOpened<CountryVisitPanel>());
        Assert.True(_services.Get<OpeningQueue>().IsShowRunning);
        Assert.DoesNotContain("army rank", _player.Texts());

        // What has waited meanwhile comes after the report.
        var others = _services.Get<OpeningQueue>().WaitUntilMapSeen(TestContext.Current.CancellationToken);
        _player.Until(() => _player.Texts().Contains("Strike on Afghanistan"), 10);
        Assert.False(others.IsCompleted);
        _player.Until(() => _player.Texts().Contains("army rank"), 1);
        Assert.Contains($"of {Figures.Power(before)} army power destroyed", _player.Texts());
        Assert.InRange(before - PowerOf(target.Key), 0.9 * forecast, 1.1 * forecast);
    }

    [Fact]
    public void Without_all_resources_the_missing_ones_are_named_and_no_code_is_given()
    {
        Open();
        Assert.Contains(_player.Texts(), text => text.EndsWith(" / 10", StringComparison.Ordinal));
        Assert.DoesNotContain("Launch code", _player.Texts());

        EarnEverything();
        _player.Wait(0.3);
        Type(Code);
        Assert.True(CanReach("Choose a target"));

        // The money goes elsewhere meanwhile.
        _me.Balance = 0;
        _player.Wait(0.3);
        Assert.False(CanReach("Choose a target"));
    }

    [Fact]
    public void The_list_of_targets_marks_allies_and_goes_by_the_armies_that_a_strike_can_hit()
    {
        var countries = _services.Get<IWorldCountriesManager>();
        var armies = _services.Get<IWorldArmyManager>();
        foreach (var (country, units, rockets) in new[] { ("spain_country", 1_000_000, 0), ("italy_country", 900_000, 100_000) })
        {
            var target = countries.GetCountryData(country)!;
            countries.ExploreCountry(_me.Key, country);
            armies.AddWorldMapArmyToPlayerCountryArmy(target.CurrentOwnerPlayerKey!, country, ArmyKeys.RocketSystem, 1);
            armies.AddArmyUnitsToPlayerCountryArmy(
                target.CurrentOwnerPlayerKey!, country, ArmyKeys.RocketSystem, "cruise_missile_unit", rockets);
            armies.AddArmyUnitsToPlayerCountryArmy(target.CurrentOwnerPlayerKey!, country, ArmyKeys.Soldiers, "militia_unit", units);
        }

        _services.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(
            countries.GetCountryData("italy_country")!.BaseOwnerPlayerKey!, _me.Key, 100, isBothWays: true);
        _player.Wait(0.3);
        EarnEverything();
        Open();
        Type(Code);
        _player.Wait(0.3);
        var rows = _player.FindAll<CountryView>().Where(view => view.Owner.GetInParents<SelectGameCountryView>() is not null)
            .Select(view => view.Data!.Key)
            .ToList();
        Assert.Equal(["spain_country", "italy_country"], rows[..2]);
        Assert.Single(_player.FindAll<AllyMark>(), mark => mark.ActiveInHierarchy);
    }

    private double PowerOf(string country) => CountryFacts.UnitsPower.Read(
        _services.Get<WorldSources>(), _services.Get<IWorldCountriesManager>().GetCountryGameData(country)!)!.Value;

    /// <summary>Whether its step is open.</summary>
    private bool CanReach(string text) => _player.Texts().Contains(text);

    private void Open()
    {
        _screens.ShowNuclearWelcomeScreen();
        _player.Wait(0.4);
    }

    private void Type(string digits)
    {
        foreach (var digit in digits)
            _player.Press(digit == '0' ? Key.Pad0 : Key.Digit1 + (digit - '1'));

        _player.Frame();
    }

    private void EarnEverything()
    {
        var resources = _services.Get<IWorldStrategicResourcesManager>();
        _me.Balance = _strikes.GetPrice() + 1000;
        foreach (var price in _strikes.GetMissingResources())
            resources.GetResourceByKey(price.Key)?.Count = price.Amount;

        _strikes.SkipTimer();
    }
}
