using Client.Hud;
using Client.Screens.Diplomacy;
using Client.Screens.Trade;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Driver;
using Engine.Widgets;
using Game.Diplomacy;
using Game.Economy.Resources;
using Game.World;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Tests.Screens;

public sealed class RivalLetterTests : IDisposable
{
    /// <summary>Of the lower edge of all notices, where a line of one row would still have room below.</summary>
    private const float LowestPlace = 720;

    private readonly Player _player = new();

    [Fact]
    public void A_letter_low_beside_the_map_can_be_read_while_fleets_come_home()
    {
        _player.StartWorld();
        var services = _player.Program.Scenes.Active!.Container;
        var (world, countries) = (services.Get<IWorldDataManager>().GetCurrentWorldData()!, services.Get<IWorldCountriesManager>());
        countries.ExploreCountry(world.Player!.Key, "italy_country");
        services.Get<IWorldStrategicResourcesManager>().AddAllStrategicResourcesToCountry(world.Player.BaseCountryKey, 10_000);
        countries.ColonizeCountry(world.Player.Key, "belgium_country");
        (world.ArchRival.PlayerKey, world.ArchRival.NextLetter) = (countries.GetCountryData("spain_country")!.BaseOwnerPlayerKey!, double.MaxValue);
        _player.Wait(0.5);
        services.Get<ArchRival>().Demand("spain_country", "belgium_country");
        world.Player.Balance = 1e6;
        _player.Wait(1);

        var notices = _player.Find<GameplayScreen>()!.Notices;
        var letter = _player.FindAll<NoticeCard>().Last(card => card.NextButton.Active);
        var room = new Widget();
        notices.Add(room);
        _player.Until(() => !_player.Find<GameplayScreen>()!.Greeting.IsShown);
        room.ChildIndex = letter.ChildIndex;
        _player.MoveTo(_player.Stage.Size / 2);
        services.Get<IGameplayPopUpsManager>().ShowTradingMissionCompletedPopUp(Examples.TradingMission(services));
        _player.Wait(1);

        // Something above the letter grows until its button lies where the fleets were told of.
        room.Height = LowestPlace - notices.Size.Y;
        _player.Wait(1);
        Assert.NotNull(_player.Find<PlayerTradingMissionCompletedPopup>());
        _player.Click(letter.NextButton);
        _player.Wait(0.3);
        Assert.True(_player.Find<LetterScreen>() is { IsOpen: true });
        Assert.False(Assert.Single(_player.Stage.ReadScreen(), text => text.Text.Contains("nobody attacks Belgium", StringComparison.Ordinal)).IsCut);
    }

    [Fact]
    public void A_bet_stands_beside_the_map_with_its_time_until_it_is_won()
    {
        _player.StartWorld();
        var services = _player.Program.Scenes.Active!.Container;
        var (world, countries) = (services.Get<IWorldDataManager>().GetCurrentWorldData()!, services.Get<IWorldCountriesManager>());
        (world.ArchRival.PlayerKey, world.ArchRival.NextLetter, world.ArchRival.WishKey) =
            (countries.GetCountryData("spain_country")!.BaseOwnerPlayerKey!, double.MaxValue, "portugal_country");
        world.ArchRival.Letter = new()
        {
            Topic = RivalTopic.Wants, HomeKey = "spain_country", CountryKey = "portugal_country", Prize = 2000, Otherwise = 1000, EndsAt = world.TotalTime + 200,
        };
        services.Get<ArchRival>().Answer(RivalAnswer.Defy);
        _player.Wait(0.5);
        Assert.Contains("Be first in Portugal", _player.Texts());
        Assert.Contains(_player.Texts(), text => text.StartsWith("Your rival attacks in 3:", StringComparison.Ordinal) && text.EndsWith("You win 2k$, or pay 1k$.", StringComparison.Ordinal));

        countries.ColonizeCountry(world.Player!.Key, "portugal_country");
        _player.Wait(1);
        Assert.DoesNotContain("Be first in Portugal", _player.Texts());
    }

    [Fact]
    public void A_rivalry_that_ends_without_a_battle_ends_with_his_last_letter_before_the_players_eyes()
    {
        _player.StartWorld();
        var services = _player.Program.Scenes.Active!.Container;
        var world = services.Get<IWorldDataManager>().GetCurrentWorldData()!;
        (world.ArchRival.PlayerKey, world.ArchRival.NextLetter) = (services.Get<IWorldCountriesManager>().GetCountryData("spain_country")!.BaseOwnerPlayerKey!, double.MaxValue);
        _player.Wait(1);

        services.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(world.ArchRival.PlayerKey!, world.Player!.Key, 100, isBothWays: true);

        _player.Until(() => _player.Find<LetterScreen>() is { IsOpen: true });
        Assert.Contains("The rivalry is over", _player.Texts());
    }

    [Fact]
    public void Each_temper_has_words_of_its_own_for_whatever_a_rival_writes_and_the_player_for_whatever_he_answers()
    {
        _player.StartWorld();
        var world = _player.Program.Scenes.Active!.Container.Get<WorldSources>();
        var (words, answers) = (new List<string>(), new List<string>());
        foreach (var topic in Enum.GetValues<RivalTopic>())
        {
            foreach (var temper in Enum.GetValues<RivalTemper>())
                words.AddRange(world.Repertoire.WaysOf(Terms.ArchRival + $"{temper}_{topic}".ToLowerInvariant())
                    .Select(way => ArchRivalFacts.Words.Read(world, Letter(topic, temper, way))!));

            foreach (var former in Enumerable.Range(0, 4))
            {
                world.World!.ArchRival.FormerKeys = [.. Enumerable.Repeat("", former)];
                answers.AddRange(ArchRival.AnswersTo(Letter(topic)).Select(answer => ArchRivalFacts.DescribeAnswer(world, Letter(topic), answer).Words));
            }
        }

        Assert.DoesNotContain(words.Concat(answers), text => text.Contains(Terms.ArchRival));
        Assert.Equal(words.Count, words.Distinct().Count());

        static RivalLetterData Letter(RivalTopic topic, RivalTemper temper = default, string words = "") =>
            new() { Topic = topic, Temper = temper, Words = words, HomeKey = "spain_country", CountryKey = "portugal_country" };
    }

    public void Dispose() => _player.Dispose();
}
