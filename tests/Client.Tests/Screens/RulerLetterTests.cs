using System.Numerics;
using Client.Hud;
using Client.Screens.Diplomacy;
using Client.Shell;
using Client.Widgets;
using Driver;
using Engine.Widgets;
using Foundation.Services;
using Game.Diplomacy;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Tests.Screens;

public sealed class RulerLetterTests : IDisposable
{
    private readonly Player _player = new();
    private readonly Container _services;
    private readonly WorldData _world;
    private readonly RulerLetters _letters;

    public RulerLetterTests()
    {
        _player.StartWorld();
        _services = _player.Program.Scenes.Active!.Container;
        (_world, _letters) = (_services.Get<IWorldDataManager>().GetCurrentWorldData()!, _services.Get<RulerLetters>());
        _services.Get<IWorldCountriesManager>().ExploreCountry(_world.Player!.Key, "italy_country");

        // In the first minutes nobody writes to a stranger.
        (_world.Player.Balance, _world.TotalTime, _world.ArchRival.NextLetter, _world.Rulers.NextLetter) = (100_000, 700, double.MaxValue, 1);

        // The peace of the beginning has ended with that, and its notice would stand beside the letters.
        _player.Wait(0.1);
        _player.Find<NoticeCard>(card => card.IsAlarm)?.Destroy();
    }

    [Fact]
    public void A_letter_waits_beside_the_map_where_there_is_room_and_goes_when_it_is_answered()
    {
        var (card, other) = BringWithoutRoom();
        other.Destroy();
        _player.Wait(1);
        Assert.True(card.Active);

        _player.Until(() => !_player.Find<GameplayScreen>()!.Greeting.IsShown);
        _player.Click(card.NextButton);
        _player.Wait(1);
        _player.Click(_player.Find<LetterScreen>()!.Answers.First());
        Assert.Null(_letters.Letter);
        _player.Wait(1);
        Assert.False(card.IsAlive);
    }

    [Fact]
    public void An_ally_gets_what_he_wishes_for_with_one_click_beside_the_map()
    {
        var (relations, ally) = (_services.Get<IDiplomaticRelationsService>(), _services.Get<IWorldCountriesManager>().GetCountryOwner("italy_country")!);
        relations.SetRelationValueFromTo(ally.Key, _world.Player!.Key, 85, isBothWays: true);
        (_world.Rulers.NextLetter, _world.Rulers.NextWish, ally.PlayerRelationshipsData!.WishedAt) = (double.MaxValue, 1, double.MinValue);
        _player.Until(() => _player.Find<NoticeCard>(card => card.Answer is not null) is not null);
        var card = _player.Find<NoticeCard>(card => card.Answer is not null)!;
        Assert.Equal("Italy", card.TitleText.Text);
        Assert.StartsWith("your ally ", card.AboutText.Text, StringComparison.Ordinal);

        _player.Until(() => !_player.Find<GameplayScreen>()!.Greeting.IsShown);
        _player.Click(card.Answer!);
        _player.Wait(1);
        Assert.Equal(85 + AllyWishes.PointsOfThanks, relations.GetRelationValueFromTo(ally.Key, _world.Player.Key));
        Assert.False(card.IsAlive);
    }

    [Fact]
    public void An_answer_gives_the_map_back_and_the_next_letter_waits_beside_it()
    {
        var rival = _services.Get<IWorldCountriesManager>().GetCountryData("spain_country")!.BaseOwnerPlayerKey!;
        (_world.ArchRival.PlayerKey, _world.ArchRival.Letter) = (rival, new() { Topic = RivalTopic.Meets, HomeKey = "spain_country", EndsAt = double.MaxValue });
        _world.Rulers.Letter = new() { Topic = RulerTopic.Loan, HomeKey = "italy_country", Money = 100, EndsAt = double.MaxValue, Words = "merry_asks_loan_1" };
        _services.Get<IGameplayScreensManager>().ShowRulerLetterScreen(_letters.Letter!);
        _player.Wait(1);
        _player.Click("Lend the money");
        _player.Wait(1);
        Assert.False(_player.Find<LetterScreen>() is { IsOpen: true });
        Assert.NotNull(_world.ArchRival.Letter);
    }

    [Fact]
    public void In_each_letter_yes_stands_at_the_same_place()
    {
        _world.Rulers.Letter = new() { Topic = RulerTopic.Loan, HomeKey = "italy_country", Money = 100, EndsAt = double.MaxValue, Words = "merry_asks_loan_1" };
        _services.Get<IGameplayScreensManager>().ShowRulerLetterScreen(_letters.Letter!);
        _player.Wait(1);
        var yes = _player.Find<LetterScreen>()!.Answers.Last();
        var place = yes.ScreenMiddle();
        var rival = _services.Get<IWorldCountriesManager>().GetCountryData("spain_country")!.BaseOwnerPlayerKey!;
        _player.Click(yes);
        _player.Wait(1);
        (_world.ArchRival.PlayerKey, _world.ArchRival.Letter) = (rival, new() { Topic = RivalTopic.Joins, HomeKey = "spain_country", CountryKey = "italy_country", EndsAt = double.MaxValue });
        _services.Get<IGameplayScreensManager>().ShowRivalLetterScreen(_world.ArchRival.Letter!);
        _player.Wait(1);
        var next = _player.Find<LetterScreen>()!.Answers.Last();
        Assert.NotSame(yes, next);
        Assert.True(Vector2.Distance(place, next.ScreenMiddle()) < 1);
    }

    [Fact]
    public void A_letter_that_had_no_room_does_not_come_back_at_the_last_moment()
    {
        var (card, other) = BringWithoutRoom();
        _letters.Letter!.EndsAt = _world.TotalTime + 40;
        _player.Wait(0.2);
        other.Destroy();
        _player.Wait(1);
        Assert.False(card.IsAlive);
        Assert.NotNull(_letters.Letter);
    }

    [Fact]
    public void However_fast_the_game_runs_a_letter_waits_as_long_for_the_player_and_never_slows_it()
    {
        var time = _services.Get<IGameTimeManager>();
        _player.Until(() => _letters.Letter is not null);
        time.SetTemporaryGameTimeScale(GameTimeManager.MaxTimeScale, isSetCurrentNormalTime: true);
        var before = _letters.Letter!.EndsAt - _world.TotalTime;
        _player.Wait(10);
        Assert.Equal(before - 10, _letters.Letter.EndsAt - _world.TotalTime, tolerance: 3);

        // Only to save stops it for a moment.
        _player.Until(() => time.GetCurrentGameTimeScale() == GameTimeManager.MaxTimeScale);
    }

    public void Dispose() => _player.Dispose();

    private (NoticeCard Card, Widget Other) BringWithoutRoom()
    {
        _player.Until(() => _letters.Letter is not null);
        _player.Wait(1);
        var card = Assert.Single(_player.FindAll<NoticeCard>(), card => card.NextButton.Active);
        var other = new Widget { Height = 600 };
        _player.Find<GameplayScreen>()!.Notices.Add(other);
        _player.Wait(2);
        Assert.False(card.Active);
        return (card, other);
    }
}
