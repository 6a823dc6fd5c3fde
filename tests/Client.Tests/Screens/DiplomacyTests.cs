using Client.Screens.Diplomacy;
using Client.Shell;
using Client.Widgets;
using Driver;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.Exploration;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Client.Tests.Screens;

public sealed class DiplomacyTests : IDisposable
{
    private const string People = "poland_country_ai_player";

    private readonly Player _player = new(1920, 1080);
    private readonly string _me;

    public DiplomacyTests()
    {
        _player.StartWorld();
        _me = Get<IWorldPlayersManager>().GetMyPlayerData().Key;
        Get<IGameplayEconomyManager>().AddMoneyToMainPlayer(100_000);
        Get<IWorldCountriesManager>().ExploreCountry(_me, "poland_country");
        Relations.AddRelationValueFromTo(_me, People, 36, isBothWays: true, RelationCause.Trade);
        Get<IGameplayScreensManager>().ShowCountryDiplomacyScreen(Get<IWorldCountriesManager>().GetCountryGameData("poland_country")!);
        _player.Wait(0.5);
    }

    private IDiplomaticRelationsService Relations => Get<IDiplomaticRelationsService>();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void The_player_reads_what_a_country_thinks_and_why_and_answers_once()
    {
        Reads("+ 36", "friendly", "trade\u00A0+36", "Gift of goods", "18% cheaper for friends");
        _player.Click("Relation + 5");
        _player.Wait(0.3);

        Reads("+ 41", "trade\u00A0+36, talk\u00A0+5");
        Assert.DoesNotContain("Nothing changes", _player.Texts());
    }

    [Fact]
    public void Researchers_do_business_and_tell_of_it_once_the_map_is_seen()
    {
        _player.Find<StartMissionsAdapter>()!.StartBusinessMissionButton.Click();
        _player.Wait(0.3);
        Reads("Business in Poland");
        _player.Click(_player.Find<StartBusinessMissionView>()!.StartButton);
        _player.Wait(0.3);

        var missions = Get<ITimedMissionService>();
        missions.SkipMission(Assert.Single(missions.GetActiveMissions()));
        _player.Wait(0.5);
        Reads("+ 41");
        Assert.Null(_player.Find<BusinessMissionPopUp>());

        Get<IGameplayScreensManager>().CloseAllCountryScreens();
        _player.Until(() => _player.Find<BusinessMissionPopUp>() != null);
        _player.Wait(0.3);
        Reads("Good business in Poland");
    }

    [Fact]
    public void What_a_country_sells_runs_out_for_a_while()
    {
        var trade = Get<IStrategicResourcesTradingService>();
        var resource = Get<IWorldCountriesManager>().GetCountryGameData("poland_country")!.StrategicResources[0].Key;
        for (var bought = 0; bought < 19; bought++)
            trade.TryBuyResourcesFromCountryToMyPlayer(resource, People);

        _player.Wait(1);
        Reads("19 / 20");
        _player.Click(_player.WithText("19 / 20").Parent!.AllBelow<PurchaseButton>().Single());
        _player.Wait(1);
        Reads("20 / 20");
        Assert.Contains(_player.Texts(), text => text.StartsWith("new in ", StringComparison.Ordinal));
    }

    private T Get<T>()
        where T : class => _player.Program.Scenes.Active!.Container.Get<T>();

    private void Reads(params string[] texts) => Assert.Superset(texts.ToHashSet(), _player.Texts().ToHashSet());
}
