using System.Numerics;
using Client.Audio;
using Client.Hud;
using Client.Screens.Country;
using Client.Screens.Dashboards;
using Client.Screens.Trade;
using Client.Screens.World;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Storage;
using Foundation.Texts;
using Foundation.Values;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.Economy.Shops;
using Game.Economy.Trading;
using Game.Diplomacy;
using Game.Exploration;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Client.Tests.Screens;

public sealed class HudTests : IDisposable
{
    private const string Message = "MENU/not_saved";

    private readonly Player _player = new();

    [Fact]
    public void Money_counts_up_to_what_the_player_has_while_more_comes_in_all_the_time()
    {
        _player.StartWorld();
        Assert.Contains("France", _player.Texts());

        _player.Program.Scenes.Active!.Container.Get<IGameplayEconomyManager>().AddMoneyToMainPlayer(5e6);
        _player.Wait(0.1);
        Assert.DoesNotContain("5M$", _player.Texts());
        _player.Wait(5);
        Assert.Contains("5M$", _player.Texts());
    }

    [Fact]
    public void After_a_conquest_one_finds_the_way_to_all_countries_and_a_mark_at_the_ranking_until_one_has_looked_there()
    {
        _player.StartWorld();
        _player.Until(() => _player.Texts().Contains("army rank"));
        var (services, ranking) = (_player.Program.Scenes.Active!.Container, (Widget)_player.Find<RatingAccentuationMark>()!.Owner);
        var mark = ranking.GetBelow<Badge>()!;
        Assert.DoesNotContain(_player.FindAll<Button>(), button => button.Name == Terms.YourCountries);
        Conquer("belgium_country");
        Assert.Equal("!", mark.Text);

        // From now on there is more than one country to build in.
        _player.Click((Widget)_player.Named(Terms.YourCountries));
        _player.Wait(0.3);
        Assert.True(_player.Find<CountryDashboardPanel>() is { IsOpen: true });

        // Escape closes one thing at a time: first the country that was opened from the list, then the list.
        _player.Click(_player.FindAll<Button>().First(button => button.Term == Terms.Visit));
        _player.Wait(0.3);
        Assert.True(_player.Find<CountryDashboardPanel>() is not { IsOpen: true });
        _player.Press(Key.Escape);
        _player.Wait(0.3);
        Assert.True(_player.Find<CountryDashboardPanel>() is { IsOpen: true });
        _player.Press(Key.Escape);
        _player.Wait(0.3);
        Assert.True(_player.Find<CountryDashboardPanel>() is not { IsOpen: true });

        _player.Click(mark);
        _player.Wait(0.3);
        Assert.True(_player.Find<WorldChartScreen>() is { IsOpen: true });
        Conquer("spain_country");
        Assert.Equal("", mark.Text);

        void Conquer(string country)
        {
            services.Get<IWorldCountriesManager>().ColonizeCountry(services.Get<IWorldPlayersManager>().GetMyPlayerData(), country);
            _player.Wait(0.3);
        }
    }

    [Fact]
    public void What_the_player_points_at_stays_while_other_notices_come_and_go()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var (first, second, third) = (new NoticeCard { TitleText = { Text = "1" } }, new NoticeCard { TitleText = { Text = "2" } }, new NoticeCard { TitleText = { Text = "3" } });
        notices.Add(first);
        notices.Add(second);
        _player.Wait(1);
        _player.MoveTo(second);
        _player.Wait(0.1);
        var place = second.ScreenMiddle();

        // Wherever it is added, it doesn't push the others down.
        notices.Add(third);
        third.ChildIndex = first.ChildIndex;
        _player.Wait(0.1);
        Assert.Equal(place, second.ScreenMiddle());
        Assert.True(third.ScreenMiddle().Y < place.Y);

        first.Destroy();
        _player.Wait(0.1);
        Assert.True(Vector2.Distance(place, second.ScreenMiddle()) < 1);

        // He may only have looked away. When he is busy elsewhere, the gap closes.
        _player.MoveTo(_player.Stage.Size / 2);
        _player.Wait(3);
        Assert.True(Vector2.Distance(place, second.ScreenMiddle()) < 1);
        _player.Click(PointerButton.Middle);
        _player.Wait(0.1);
        Assert.True(second.ScreenMiddle().Y > place.Y + 10);
    }

    [Fact]
    public void What_costs_money_takes_no_click_that_was_meant_for_the_notice_in_its_place()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var (first, offer) = (new NoticeCard { TitleText = { Text = "1" } }, new Offered());
        notices.Add(first);
        notices.Add(new Row { Children = [new PurchaseButton { Purchase = offer, Grow = 1 }] });
        _player.Wait(1);
        var button = _player.FindAll<PurchaseButton>().Single(button => button.Purchase == offer);
        var place = button.ScreenMiddle();
        first.Destroy();
        _player.MoveTo(_player.Stage.Size / 2);
        _player.Wait(2);
        _player.Click(PointerButton.Middle);
        _player.Wait(0.7);
        Assert.True(button.ScreenMiddle().Y > place.Y + 10);

        ClickOffer();
        Assert.Equal(0, offer.Bought);
        _player.Wait(0.7);
        ClickOffer();
        Assert.Equal(1, offer.Bought);

        void ClickOffer()
        {
            _player.MoveTo(button);
            _player.Click();
        }
    }

    [Fact]
    public void Nothing_moves_while_the_mouse_is_near_and_what_comes_into_the_middle_waits()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var cards = Enumerable.Range(0, 5).Select(number => new NoticeCard { TitleText = { Text = $"{number}" } }).ToList();
        var list = new Column { Gap = 12, Children = [cards[1], cards[2]] };
        foreach (var notice in (Widget[])[cards[0], list, cards[3], cards[4]])
            notices.Add(notice);

        _player.Wait(1);
        _player.MoveTo(notices.ScreenMiddle() - new Vector2(notices.Size.X / 2 + 60, 0));
        _player.Wait(0.1);
        var places = cards.ConvertAll(card => card.ScreenMiddle());
        var late = new NoticeCard { TitleText = { Text = "late" } };
        cards[0].Leave();
        cards[1].Destroy();
        list.Add(late);
        for (var frame = 0; frame < 60; frame++)
        {
            _player.Frame();
            Assert.All(cards[2..], (card, i) => Assert.True(Vector2.Distance(places[i + 2], card.ScreenMiddle()) < 1));
        }

        Assert.True(late.ScreenMiddle().X > _player.Stage.Size.X);

        // The mouse has only swung past.
        _player.MoveTo(_player.Stage.Size / 2);
        _player.Wait(0.8);
        Assert.True(Vector2.Distance(places[2], cards[2].ScreenMiddle()) < 1);
        _player.Wait(0.4);
        Assert.True(cards[2].ScreenMiddle().Y > places[2].Y + 10);
        Assert.Equal(cards[2].ScreenMiddle().X, late.ScreenMiddle().X);
        Assert.InRange(late.ScreenMiddle().Y, cards[3].ScreenMiddle().Y, cards[2].ScreenMiddle().Y);
    }

    [Fact]
    public void What_comes_later_waits_for_room_and_moves_nothing_that_the_player_may_be_about_to_click()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var buttons = (Widget)_player.Find<UnitButtons>()!.Owner;
        var height = (notices.ScreenMiddle().Y - notices.Size.Y / 2 - buttons.ScreenMiddle().Y - buttons.Size.Y / 2) / 2 - 2 * notices.Gap;
        var (first, second, late) = (new NoticeCard { Height = height }, new NoticeCard { Height = height }, new NoticeCard { Height = height });
        notices.Add(first);
        notices.Add(second);
        _player.Wait(1);
        var place = second.ScreenMiddle();
        first.Destroy();
        _player.Wait(0.1);
        notices.Add(late);
        _player.Wait(3);
        Assert.Equal((place, false), (second.ScreenMiddle(), late.Active));

        _player.Click(PointerButton.Middle);
        _player.Wait(0.1);
        Assert.True(late.Active);
        Assert.True(second.ScreenMiddle().Y > place.Y + 10);
    }

    /// <summary>He sees the notices beside a letter, and goes on to one of them as soon as he has answered.</summary>
    [Fact]
    public void Notices_stay_in_place_while_the_player_answers_a_question_beside_them()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var (first, second) = (new NoticeCard { TitleText = { Text = "1" } }, new NoticeCard { TitleText = { Text = "2" } });
        notices.Add(first);
        notices.Add(second);
        _player.Wait(1);
        var place = second.ScreenMiddle();
        var answer = _player.Program.Scenes.Active!.Container.Get<IGameplayPopUpsManager>().Ask(new Question(Terms.LeaveGame, Terms.LeaveGameText, Terms.Leave, Terms.Stay));
        _player.Wait(1);

        first.Destroy();
        _player.Wait(10);
        _player.Click("Stay");
        _player.Wait(0.5);
        Assert.True(answer.IsCompleted);
        Assert.True(Vector2.Distance(place, second.ScreenMiddle()) < 1);
    }

    [Fact]
    public void What_has_come_behind_a_sheet_is_seen_when_that_closes_wherever_the_mouse_is()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var list = new Column { Children = [new NoticeCard { TitleText = { Text = "1" } }] };
        notices.Add(list);
        notices.Add(new NoticeCard { TitleText = { Text = "2" } });
        _player.Wait(1);
        var place = notices.ScreenMiddle();
        _player.Program.Scenes.Active!.Container.Get<IGameplayScreensManager>().ShowMissionsScreen();
        _player.Wait(1);

        var late = new NoticeCard { TitleText = { Text = "late" } };
        list.Add(late);
        _player.MoveTo(place);
        _player.Press(Key.Escape);
        _player.Wait(0.5);
        Assert.InRange(late.ScreenMiddle().X, 0, _player.Stage.Size.X);
    }

    [Fact]
    public void While_the_mouse_is_near_the_same_missions_stand_there_and_a_click_where_a_notice_has_ended_meets_no_country()
    {
        _player.StartWorld("rwanda");
        _player.Wait(1);
        var (services, notices) = (_player.Program.Scenes.Active!.Container, _player.Find<GameplayScreen>()!.Notices);
        var card = new NoticeCard { TitleText = { Text = "1" } };
        notices.Add(card);
        _player.Wait(1);
        var place = card.ScreenMiddle();
        _player.MoveTo(place);
        _player.Wait(0.1);
        var mission = _player.Find<CurrentPlayerGameQuestsPanelView>()!.Rows.AllBelow<Label>().First(label => label.Text == "A Thousand Hills");
        var row = mission.ScreenMiddle();

        services.Get<IWorldCountriesManager>().ColonizeCountry(services.Get<IWorldPlayersManager>().GetMyPlayerData(), "burundi_country");
        card.Destroy();
        _player.Wait(1);
        Assert.Equal(("A Thousand Hills", row), (mission.Text, mission.ScreenMiddle()));
        Assert.Same(notices, _player.Stage.Pointer.Touched);

        _player.MoveTo(_player.Stage.Size / 2);
        _player.Wait(1.5);
        Assert.DoesNotContain(_player.Find<CurrentPlayerGameQuestsPanelView>()!.Rows.AllBelow<Label>(), label => label.Text == "A Thousand Hills");
    }

    [Theory]
    [InlineData(6, 2)]
    [InlineData(0, 0)]
    public void A_notice_is_seen_as_long_in_a_fast_game_and_grows_no_older_in_a_pause(float speed, double seconds)
    {
        _player.StartWorld();
        _player.Wait(1);
        var card = new NoticeCard();
        _player.Find<GameplayScreen>()!.Notices.Add(card);
        _player.Program.Services.Get<Foundation.Time.Clock>().TimeScale = speed;
        _player.Wait(2);
        Assert.Equal(seconds, card.SecondsSeen, tolerance: 0.2);
    }

    [Theory]
    [InlineData(60, true)]
    [InlineData(20, false)]
    public void The_player_reads_that_friends_have_lost_their_country(float relation, bool isNews)
    {
        _player.StartWorld();
        var world = _player.Program.Scenes.Active!.Container;
        var (countries, me) = (world.Get<IWorldCountriesManager>(), world.Get<IWorldPlayersManager>().GetMyPlayerData());
        countries.ExploreCountry(me.Key, "sweden_country");
        world.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(countries.GetCountryOwner("sweden_country")!.Key, me.Key, relation, isBothWays: true);
        _player.Wait(1);

        countries.ColonizeCountry(countries.GetCountryOwner("russia_country")!.Key, "sweden_country");
        _player.Wait(1);
        Assert.Equal(isNews, _player.Texts().Contains("Sweden has just fallen to Russia"));
    }

    /// <summary>Both had trusted him, and he has attacked one of their kind.</summary>
    [Fact]
    public void The_player_reads_who_is_no_ally_any_more_and_why()
    {
        _player.StartWorld();
        _player.Wait(1);
        var world = _player.Program.Scenes.Active!.Container;
        var (countries, relations, me) = (world.Get<IWorldCountriesManager>(), world.Get<IDiplomaticRelationsService>(), world.Get<IWorldPlayersManager>().GetMyPlayerData().Key);
        string[] allies = [.. new[] { "sweden_country", "norway_country" }.Select(country => countries.GetCountryOwner(country)!.Key)];
        foreach (var ally in allies)
            relations.SetRelationValueFromTo(ally, me, 85, isBothWays: true);

        relations.RemoveRelationValueFromTo(allies[0], me, 4, isBothWays: true, RelationCause.Friends);
        _player.Wait(0.5);
        Assert.DoesNotContain("Sweden is no longer your ally", _player.Texts());

        relations.RemoveRelationValueFromTo(me, allies[0], 15, isBothWays: true, RelationCause.Friends);
        _player.Wait(0.5);
        Assert.Contains("Sweden is no longer your ally", _player.Texts());
        Assert.Contains(_player.Texts(), text => text.StartsWith("You attacked a country that trusted you.", StringComparison.Ordinal));

        relations.RemoveRelationValueFromTo(allies[1], me, 15, isBothWays: true, RelationCause.Friends);
        _player.Wait(0.5);
        Assert.Contains("No longer your allies: Sweden, Norway", _player.Texts());
    }

    [Fact]
    public void What_comes_last_stands_last_and_what_only_tells_something_becomes_one_line_before_a_question_does()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var talk = Enumerable.Range(0, 4).Select(number => new NoticeCard { TitleText = { Text = $"{number}" }, AboutText = { Text = "1\n2\n3\n4", Lines = 0 } }).ToList();
        foreach (var card in talk)
            notices.Add(card);

        var question = new NoticeCard { TitleText = { Text = "Yes?" }, AboutText = { Text = "1\n2\n3\n4", Lines = 0 }, NextButton = { Caption = "Yes", Active = true } };
        notices.Add(question);
        _player.Wait(0.5);

        // Nothing changes its place while the player may be choosing a notice. Now he is busy elsewhere.
        _player.MoveTo(_player.Stage.Size / 2);
        _player.Click(PointerButton.Middle);
        _player.Wait(0.5);
        Assert.All(talk, card => Assert.True(card.Active && card.ScreenMiddle().Y > question.ScreenMiddle().Y));
        Assert.True(talk[0].IsBrief);
        Assert.False(question.IsBrief);

        // With room enough for a while, all is told again. Until then the next one may come.
        question.Destroy();
        foreach (var card in talk[1..])
            card.Destroy();

        _player.Wait(5);
        Assert.True(talk[0].IsBrief);
        _player.Wait(40);
        Assert.True(talk[0] is { IsBrief: false, AboutText.Active: true });
    }

    [Fact]
    public void However_much_there_is_to_read_the_first_mission_stays_and_questions_become_one_line()
    {
        _player.StartWorld();
        _player.Wait(1);
        var (notices, missions) = (_player.Find<GameplayScreen>()!.Notices, _player.Find<CurrentPlayerGameQuestsPanelView>()!);
        var first = missions.Rows.AllBelow<Label>().First().Text;
        var questions = Enumerable.Range(0, 5).Select(number => new NoticeCard { TitleText = { Text = $"{number}?" }, AboutText = { Text = "1\n2\n3\n4", Lines = 0 }, NextButton = { Caption = "Yes", Active = true } }).ToList();
        foreach (var question in questions)
            notices.Add(question);

        _player.Wait(1);
        Assert.Equal(first, missions.Rows.AllBelow<Label>().First().Text);
        Assert.False(missions.IsOpen);
        Assert.All(questions, question => Assert.True(question.Active));
        Assert.True(questions[0] is { IsBrief: true, AsksForSomething: true });

        // What it says goes on changing.
        questions[0].TitleText.Text = "Now?";
        _player.Wait(0.1);
        Assert.Contains("Now?", _player.Texts());

        questions.ForEach(question => question.Destroy());
        _player.Until(() => missions.IsOpen);
    }

    [Fact]
    public void A_message_above_a_sheet_says_whole_sentences_and_all_of_it_on_the_map()
    {
        const string message = "Hail in the garden\nNobody's fault.";
        _player.StartWorld();
        var services = _player.Program.Scenes.Active!.Container;
        services.Get<GameplayScreensManager>().ShowMissionsScreen();
        _player.Wait(0.5);
        services.Get<NotificationManager>().ShowNotification(message, isHiddenAfterwards: true);
        _player.Wait(0.5);
        Assert.Contains("Hail in the garden", _player.Texts());
        _player.Press(Key.Escape);
        _player.Wait(0.5);
        Assert.Contains(message, _player.Texts());
    }

    [Fact]
    public void A_message_beside_the_card_of_a_country_stays_in_the_window()
    {
        _player.StartWorld();
        var services = _player.Program.Scenes.Active!.Container;
        services.Get<NotificationManager>().ShowNotification(string.Join(' ', Enumerable.Repeat("Hail in the garden.", 12)), isHiddenAfterwards: false);
        services.Get<GameplayScreensManager>().ShowCountryVisitPanel(services.Get<IWorldCountriesManager>().GetCountryGameData("belgium_country")!, CountryVisitType.Explored);
        _player.Wait(1);
        var card = _player.Find<CountryVisitPanel>()!.Card;
        var message = (Widget)_player.Find<NotificationView>()!.Owner;
        foreach (var left in (float[])[100, 460, 700])
        {
            card.Offset = card.Offset with { X = left };
            _player.Frame();
            _player.Frame();
            Assert.InRange(message.ScreenMiddle().X, message.Size.X / 2, _player.Stage.Size.X - message.Size.X / 2);
        }
    }

    [Fact]
    public void Where_not_even_single_lines_have_room_a_question_stays_and_news_wait()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var question = new NoticeCard { TitleText = { Text = "Yes?" }, NextButton = { Caption = "Yes", Active = true } };
        notices.Add(question);
        var talk = Enumerable.Range(0, 12).Select(number => new NoticeCard { TitleText = { Text = $"{number}" } }).ToList();
        foreach (var card in talk)
            notices.Add(card);

        _player.Wait(1);
        Assert.True(question.Active);
        Assert.Contains(talk, card => !card.Active);
    }

    [Fact]
    public void A_question_that_waited_for_the_mouse_comes_back_where_others_can_become_lines()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var questions = Enumerable.Range(0, 4).Select(_ => new NoticeCard { TitleText = { Text = "1\n2\n3\n4", Lines = 0 }, NextButton = { Caption = "Yes", Active = true } }).ToList();
        _player.MoveTo(notices.ScreenMiddle() - new Vector2(notices.Size.X / 2 + 60, 0));
        questions.ForEach(notices.Add);
        _player.Wait(0.5);
        Assert.Contains(questions, question => !question.Active);

        _player.MoveTo(_player.Stage.Size / 2);
        _player.Wait(8);
        Assert.All(questions, question => Assert.True(question.Active));
    }

    [Fact]
    public void The_button_for_explorers_never_moves_and_nothing_folds_while_the_mouse_is_near()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var explorations = _player.Find<CountriesExplorationPanel>()!;
        var button = _player.Find<SendExplorersButton>()!.Button;
        var place = button.ScreenMiddle();
        _player.MoveTo(place - new Vector2(250, 0));
        for (var i = 0; i < 8; i++)
            notices.Add(new NoticeCard { TitleText = { Text = "1\n2\n3", Lines = 0 } });

        _player.Wait(0.5);
        Assert.True(explorations.Rows.Active);

        _player.MoveTo(_player.Stage.Size / 2);
        _player.Wait(1.5);
        Assert.False(explorations.Rows.Active);
        Assert.Equal(place, button.ScreenMiddle());
        Assert.True(button.ActiveInHierarchy);
    }

    [Fact]
    public void Notices_without_room_wait_the_oldest_first_and_never_reach_the_buttons_below()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var buttons = (Widget)_player.Find<UnitButtons>()!.Owner;
        var cards = new List<NoticeCard>();
        for (var i = 0; i < 9; i++)
        {
            cards.Add(new NoticeCard { TitleText = { Text = "1\n2\n3", Lines = 0 }, Weight = i == 0 ? NoticeWeight.Heavy : i == 8 ? NoticeWeight.Light : NoticeWeight.Usual });
            notices.Add(cards[i]);
            _player.Frame();
            Assert.True(notices.ScreenMiddle().Y - notices.Size.Y / 2 > buttons.ScreenMiddle().Y + buttons.Size.Y / 2);
        }

        Assert.Equal((true, false, true, false), (cards[0].Active, cards[1].Active, cards[7].Active, cards[8].Active));

        foreach (var card in cards.Where(card => card.Active).ToList())
            card.Destroy();

        _player.Wait(0.5);
        Assert.True(cards[1].Active);
    }

    [Fact]
    public void A_notice_that_grows_while_the_mouse_is_near_moves_up_before_it_reaches_the_buttons_below()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var buttons = (Widget)_player.Find<UnitButtons>()!.Owner;
        var cards = Enumerable.Range(0, 5).Select(_ => new NoticeCard { TitleText = { Text = "1\n2\n3", Lines = 0 } }).ToList();
        cards.ForEach(notices.Add);
        _player.Wait(1);
        _player.MoveTo(notices.ScreenMiddle() - new Vector2(notices.Size.X / 2 + 60, 0));
        _player.Wait(0.1);
        cards.Find(card => card.Active)!.Destroy();
        var last = cards.FindLast(card => card.Active)!;
        last.TitleText.Text = "1\n2\n3\n4\n5\n6\n7";
        for (var frame = 0; frame < 10; frame++)
        {
            _player.Frame();
            Assert.True(last.Active);
            Assert.True(last.ScreenMiddle().Y - last.Size.Y / 2 > buttons.ScreenMiddle().Y + buttons.Size.Y / 2);
        }
    }

    [Fact]
    public void Danger_is_seen_at_once_where_there_is_no_room_and_also_while_the_mouse_is_near()
    {
        _player.StartWorld();
        _player.Wait(1);
        var notices = _player.Find<GameplayScreen>()!.Notices;
        var buttons = (Widget)_player.Find<UnitButtons>()!.Owner;
        for (var i = 0; i < 9; i++)
            notices.Add(new NoticeCard { TitleText = { Text = "1\n2\n3", Lines = 0 } });

        _player.Wait(1);
        _player.MoveTo(notices.ScreenMiddle() - new Vector2(notices.Size.X / 2 + 60, 0));
        _player.Wait(0.1);
        var danger = new NoticeCard { TitleText = { Text = "1\n2\n3", Lines = 0 }, Weight = NoticeWeight.Heavy, IsAlarm = true };
        notices.Add(danger);
        _player.Wait(0.1);
        Assert.True(danger.ActiveInHierarchy);
        Assert.True(danger.ScreenMiddle().X < _player.Stage.Size.X);
        Assert.True(notices.ScreenMiddle().Y - notices.Size.Y / 2 > buttons.ScreenMiddle().Y + buttons.Size.Y / 2);
    }

    [Fact]
    public void Missions_stay_where_they_are_when_explorers_leave_and_come_home()
    {
        _player.StartWorld();
        _player.Wait(1);
        var services = _player.Program.Scenes.Active!.Container;
        var explorers = services.Get<ITimedMissionService>();
        var missions = _player.Find<CurrentPlayerGameQuestsPanelView>()!.HeadingButton;
        var place = missions.ScreenMiddle();
        _player.Click(_player.Find<SendExplorersButton>()!.Button);
        _player.Wait(0.5);
        Assert.Equal(place, missions.ScreenMiddle());
        explorers.SkipMission(explorers.GetActiveMissions()[0]);
        _player.Wait(0.5);
        Assert.Equal(place, missions.ScreenMiddle());

        services.Get<IWorldExploringCountriesManager>().ApplyExplorerCountModifier(3);
        _player.Wait(0.5);
        _player.Click(_player.Find<SendExplorersButton>()!.Button);
        _player.Wait(0.5);
        Assert.Equal(place, missions.ScreenMiddle());

        // All of them unfold as soon as the mouse has left.
        _player.MoveTo(_player.Stage.Size / 2);
        _player.Wait(1.5);
        Assert.True(missions.ScreenMiddle().Y < place.Y);
        place = missions.ScreenMiddle();
        foreach (var mission in explorers.GetActiveMissions().ToList())
        {
            // Who comes home could win an ally now, but no button may push aside what the player is about to click.
            services.Get<IDiplomaticRelationsService>().SetRelationValueFromTo(
                mission.TargetCountryKey.Replace("_country", "_country_ai_player"), services.Get<IWorldPlayersManager>().GetMyPlayerData().Key, 79, isBothWays: true);
            explorers.SkipMission(mission);
            _player.Wait(1);
            Assert.Equal(place, missions.ScreenMiddle());
        }

        // Nobody seems to send them again, so the others get the room.
        _player.Wait(90);
        Assert.True(missions.ScreenMiddle().Y > place.Y);

        _player.Click(_player.Find<CountriesExplorationPanel>()!.SwitchButton);
        _player.Wait(0.2);
        var folded = missions.ScreenMiddle();
        _player.Click(_player.Find<SendExplorersButton>()!.Button);
        _player.Wait(0.5);
        Assert.Equal(folded, missions.ScreenMiddle());
        Assert.Contains(_player.Texts(), text => text.StartsWith("All are away. The next one is home in 0:", StringComparison.Ordinal));
    }

    [Fact]
    public void A_resource_names_who_buys_it_and_leads_there_by_a_click()
    {
        _player.StartWorld();
        var services = _player.Program.Scenes.Active!.Container;
        var me = services.Get<IWorldPlayersManager>().GetMyPlayerData();
        services.Get<IWorldCountriesManager>().ExploreCountry(me.Key, "spain_country");
        _player.Wait(0.5);
        var offer = services.Get<IWorldTradingsMissionsManager>().GetAllMissions()[0];
        var wanted = offer.RequiredResources[0].Key;
        services.Get<IWorldStrategicResourcesManager>().AddStrategicResourceToCountry(me.BaseCountryKey, wanted, 10_000);
        _player.Wait(0.5);

        var resource = _player.FindAll<ResourceCount>().First(count => count.AllBelow<Image>()[0].Picture == services.Get<IStrategicResourcesDataManager>().GetGameStrategicResourceInfo(wanted)!.Icon);
        _player.MoveTo(resource);
        _player.Wait(0.5);
        var about = resource.Get<TextTooltip>()!.Text;
        Assert.Contains("so no more is made", about);
        Assert.Contains("Send a fleet to sell it: Spain.", about);

        _player.Click(resource);
        _player.Wait(0.5);
        Assert.True(_player.Find<CountryTransportationScreen>() is { IsOpen: true });
    }

    [Fact]
    public void A_notification_goes_by_itself_also_in_a_pause_and_comes_again_after_it_was_closed()
    {
        var notifications = ShowNotifications();
        _player.Program.Services.Get<Foundation.Time.Clock>().TimeScale = 0;
        notifications.ShowNotification(Message, isHiddenAfterwards: true);
        _player.Wait(1);
        _player.Click(_player.Find<NotificationView>()!.CloseButton);
        Assert.Null(_player.Find<NotificationView>(view => view.Owner.Active));

        notifications.ShowNotification(Message, isHiddenAfterwards: true);
        _player.Wait(3.5);
        Assert.Equal(1, ((Widget)_player.Find<NotificationView>()!.Owner).Alpha);
        _player.Wait(1);
        Assert.Null(_player.Find<NotificationView>(view => view.Owner.Active));
    }

    [Fact]
    public void A_notification_that_shall_stay_stands_where_it_was_wanted_until_it_is_hidden()
    {
        var notifications = ShowNotifications();
        var point = new Widget { Anchors = Anchors.At(0.25f, 0.5f), Width = 10, Height = 10 };
        _player.Program.Scenes.Active!.Add(new Canvas { Children = [point] });
        _player.Frame();

        var view = notifications.ShowNotification(Message, point, isHiddenAfterwards: false)!;
        _player.Wait(10);
        Assert.True(Vector2.Distance(point.ScreenMiddle(), ((Widget)view.Owner).ScreenMiddle()) < 1);

        notifications.HideCurrentNotification();
        _player.Wait(0.5);
        Assert.False(view.Owner.Active);
    }

    [Theory]
    [InlineData(-1, 3)]
    [InlineData(2, 2)]
    [InlineData(9, 3)]
    public void Icons_fly_in_a_bow_to_their_counter_and_are_gone(int wanted, int flying)
    {
        var flights = new LaunchIconController();
        var icons = Enumerable.Range(0, 3)
            .Select(_ => new Image { Picture = new Picture("icons/diploma"), Anchors = Anchors.Left, Width = 40, Height = 40, Components = [new LaunchIcon()] })
            .ToList();
        var counter = new Widget { Anchors = Anchors.TopRight, Width = 20, Height = 20 };
        _player.Program.Services.Add<AudioManager>().AsAll();
        _player.Show(new Canvas { Children = [.. icons, counter] }, flights.Compose());
        _player.Frame();
        icons.ForEach(icon => flights.RegisterLaunchIcon(icon.Get<LaunchIcon>()!));
        flights.SetTarget(counter);

        var landing = flights.Launch(wanted);
        _player.Wait(0.5);
        var copies = flights.Owner.Children.OfType<Image>().Where(copy => copy.Active).ToList();
        Assert.Equal(flying, copies.Count);
        Assert.All(copies, copy => Assert.True(copy.ScreenMiddle().Y > (icons[0].ScreenMiddle().Y + counter.ScreenMiddle().Y) / 2));

        _player.Wait(0.49);
        Assert.All(copies, copy => Assert.True(Vector2.Distance(copy.ScreenMiddle(), counter.ScreenMiddle()) < 20));
        _player.Wait(0.3);
        Assert.True(landing.IsCompletedSuccessfully);
        Assert.DoesNotContain(copies, copy => copy.Active);
    }

    public void Dispose() => _player.Dispose();

    private sealed class Offered : IPurchase
    {
        public int Bought { get; private set; }

        public Offer Look(int count) => Offer.Free;

        public void Buy(int count) => Bought++;
    }

    private NotificationManager ShowNotifications()
    {
        var notifications = new NotificationManager();
        _player.Program.Services.Add(new TermTables(ContentFolder.File("texts"))).AsAll();
        _player.Show(notifications.Compose());
        return notifications;
    }
}
