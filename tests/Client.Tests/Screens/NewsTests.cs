using System.Numerics;
using Client.Hud;
using Client.Map;
using Client.Map.Names;
using Client.Screens.World;
using Client.Views.Facts;
using Client.Widgets;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Events.News;
using Game.Influence;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Tests.Screens;

/// <summary>The news that a player of France gets.</summary>
public sealed class NewsTests : IDisposable
{
    private readonly Player _player = new(1920, 1080);
    private readonly List<BreakingNewsData?> _told = [];

    public NewsTests()
    {
        _player.StartWorld();

        // From now on computer players begin nothing new. What has begun still goes on.
        Get<IGameTurnsManager>().SetValidationValue(false);
    }

    private string? Line =>
        _player.FindAll<BrakingNewsViewItem>().SingleOrDefault(item => item.ActiveInHierarchy)?.News.Data?.OwnerNewsCountryKey;

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Danger_is_told_first_and_a_click_on_news_leads_there()
    {
        Tell<ColonizedCountryBreakingNewsData>("turkey", "georgia");
        Tell<ColonizedCountryBreakingNewsData>("egypt", "sudan");
        Tell<WarningBreakingNewsData>("spain", "france", isMine: true);
        _player.Until(() => _player.FindAll<PopUpCard>().Any());
        _player.Wait(1);
        _player.Click("Continue");

        // Others may have begun something before their turns ended.
        _player.Until(() => Line is "spain_country" or "turkey_country" or "egypt_country");
        Assert.Equal("spain_country", Line);

        _player.Until(() => Line == "turkey_country");
        _player.Wait(1.5);
        _player.Click("Georgia");
        _player.Wait(3);
        var map = _player.Find<GameMap>()!;
        var panels = map.Camera.Panels;
        var middle = (_player.Stage.Size + new Vector2(panels.Left - panels.Right, panels.Bottom - panels.Top)) / 2;
        Assert.Equal("georgia_country", map.World.CountryAt(map.Camera.ToMap(middle))?.Key);

        _player.Until(() => Line == "egypt_country");
        _player.Until(() => Line == null);
    }

    [Fact]
    public void Only_what_is_no_longer_true_is_no_news()
    {
        // The first one keeps the line busy.
        Tell<ColonizedCountryBreakingNewsData>("turkey", "georgia");
        _player.Until(() => Line == "turkey_country");
        Tell<WarningBreakingNewsData>("egypt", "sudan");
        Tell<WarningBreakingNewsData>("brazil", "peru");
        var countries = Get<IWorldCountriesManager>();
        countries.ColonizeCountry(countries.GetCountryOwner("egypt_country")!.Key, "sudan_country");

        // An attack was repelled.
        var attacks = Get<IAIAttackDelayProvider>();
        attacks.SelectAndSetTarget("chad_country", "libya_country");
        Tell<WarningBreakingNewsData>("libya", "chad");
        attacks.CompleteAttack("libya_country", "chad_country");
        _player.Until(() => Line != "turkey_country");
        _player.Until(() => Line != null);
        Assert.Equal("brazil_country", Line);

        // A country that was lost again is no longer news.
        Tell<ColonizedCountryBreakingNewsData>("norway", "sweden");
        countries.ColonizeCountry(countries.GetCountryOwner("finland_country")!.Key, "sweden_country");
        Tell<ColonizedCountryBreakingNewsData>("chile", "bolivia");
        _player.Until(() => Line != "brazil_country");
        _player.Until(() => Line != null);
        Assert.Equal("chile_country", Line);

        // Nor is a temple that has waited for months. A conquest always is.
        _player.Until(() => Line == null);
        Tell<CountryUpgradeSpheresOfInfluenceBreakingNewsData>("ghana", "togo");
        Tell<ColonizedCountryBreakingNewsData>("iraq", "jordan");
        (_told[^2]!.Date, _told[^1]!.Date) = (_told[^2]!.Date.AddMonths(-2), _told[^1]!.Date.AddYears(-2));

        _player.Until(() => Line != null);
        Assert.Equal("iraq_country", Line);

        // All other news are shown, even when many come at once.
        string[] tellers = ["spain", "peru", "kenya", "japan", "cuba"];
        foreach (var country in tellers)
            Tell<ColonizedCountryBreakingNewsData>(country, "portugal");

        foreach (var country in tellers)
            _player.Until(() => Line == country + "_country");
    }

    [Fact]
    public void News_run_on_behind_a_sheet_so_that_the_line_never_falls_minutes_behind()
    {
        foreach (var country in (string[])["spain", "peru", "kenya", "japan", "cuba"])
            Tell<ColonizedCountryBreakingNewsData>(country, "portugal", isMine: true);

        _player.Click("Breaking news");
        _player.Wait(90);
        Tell<ColonizedCountryBreakingNewsData>("turkey", "georgia", isMine: true);
        _player.Wait(1);
        _player.Press(Key.Escape);
        _player.Until(() => Line != null);
        Assert.Equal("turkey_country", Line);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void News_call_a_conquered_country_a_partner_unless_it_was_the_players_own(bool isMine)
    {
        Get<IDiplomaticRelationsService>().SetRelationValueFromTo(
            Get<IWorldCountriesManager>().GetCountryOwner("georgia_country")!.Key,
            Get<IWorldPlayersManager>().GetMyPlayerData().Key,
            90,
            isBothWays: true);
        Tell<ColonizedCountryBreakingNewsData>("turkey", "georgia", isMine);
        _player.Until(() => Line == "turkey_country");
        _player.Wait(0.5);
        Assert.Equal(!isMine, _player.Texts().Any(text => text.EndsWith(" your partner", StringComparison.Ordinal)));
    }

    [Fact]
    public void Attacks_on_the_player_that_are_announced_together_stop_the_game_once_and_stay_in_sight_until_they_come()
    {
        Tell<WarningBreakingNewsData>("turkey", "georgia");
        Tell<WarningBreakingNewsData>("spain", "france", isMine: true);
        Tell<WarningBreakingNewsData>("italy", "france", isMine: true);
        Expect(isStopped: true);
        Assert.Contains("Italy prepares to attack you in France", _player.FindAll<PopUpCard>().Single().TitleText.Text);
        Assert.Contains(
            _player.FindAll<PopUpCard>().Single().AllBelow<Label>(), line => line.Text == "Spain prepares to attack you in France");
        _player.Click("Continue");
        Expect(isStopped: false);
        Get<IWorldMapViewsManager>().FlyToCountry("France", 0.3f);
        _player.Wait(50);
        Assert.True(IsNamed("Spain") && IsNamed("Italy"));
        Assert.Equal(2, Cards());
        foreach (var attacker in (string[])["spain_country", "italy_country"])
            Get<IAIAttackDelayProvider>().CompleteAttack(attacker, "france_country");

        _player.Until(() => Cards() == 0);
        _player.Until(() => !IsNamed("Spain"));

        bool IsNamed(string country) => _player.FindAll<CountryName>().Any(name => name.Country!.Name == country && name.ActiveInHierarchy);

        int Cards() =>
            _player.FindAll<NoticeCard>().Count(card => card.TitleText.Text.Contains("prepares to attack") && card.ActiveInHierarchy);
    }

    [Fact]
    public void All_announced_attacks_can_be_unfolded_and_then_have_room()
    {
        foreach (var attacker in (string[])["spain", "italy", "germany", "belgium"])
            Tell<WarningBreakingNewsData>(attacker, "france", isMine: true);

        Expect(isStopped: true);
        _player.Click("Continue");
        Expect(isStopped: false);
        Assert.Equal(2, Cards());

        _player.Click("2 more announced");
        _player.Wait(0.5);
        Assert.Equal(4, Cards());
        Assert.DoesNotContain("Missions", _player.Texts());

        _player.Click("Fewer");
        _player.Wait(0.5);
        Assert.Equal(2, Cards());
        Assert.Contains("Missions", _player.Texts());

        int Cards() => _player.FindAll<NoticeCard>().Count(
            card => card is { IsWaiting: false, ActiveInHierarchy: true } && card.TitleText.Text.Contains("prepares to attack"));
    }

    [Fact]
    public void More_attacks_than_have_room_make_room_for_a_battle_and_can_be_folded_again()
    {
        string[] attackers = ["spain", "italy", "germany", "belgium", "poland", "greece", "norway", "sweden"];
        foreach (var attacker in attackers)
            Tell<WarningBreakingNewsData>(attacker, "france", isMine: true);

        Expect(isStopped: true);
        var (card, title) = (_player.FindAll<PopUpCard>().Single(), "Spain prepares to attack you in France");
        Assert.Contains(title, Lines());
        _player.Click("All fights");
        _player.Wait(0.3);
        Assert.DoesNotContain(title, Lines());
        Assert.InRange(card.Size.Y, 0, _player.Stage.Size.Y);
        _player.Click("Continue");
        Expect(isStopped: false);

        var (notices, weapons) = (_player.Find<GameplayScreen>()!.Notices, (Widget)_player.Find<UnitButtons>()!.Owner);
        _player.Click("6 more announced");
        _player.Wait(0.5);
        var seen = CountSeen();
        var battle = new NoticeCard { IsAlarm = true, ComesFirst = true, TitleText = { Text = "1\n2\n3" } };
        notices.Add(battle);
        _player.Wait(0.5);
        Assert.False(battle.IsWaiting);
        Assert.InRange(CountSeen(), 3, seen - 1);
        Assert.True(notices.ScreenMiddle().Y - notices.Size.Y / 2 > weapons.ScreenMiddle().Y + weapons.Size.Y / 2);

        _player.Click(_player.FindAll<Button>().Single(
            button => button.VisibleText?.EndsWith($"{attackers.Length - CountSeen()} more announced", StringComparison.Ordinal) == true));
        _player.Wait(0.5);
        Assert.Contains("Missions", _player.Texts());

        IEnumerable<string> Lines() =>
            card.AllBelow<Label>().Where(static line => line.ActiveInHierarchy).Select(static line => line.Text);

        int CountSeen() => notices.AllBelow<NoticeCard>().Count(
            notice => notice is { IsWaiting: false, ActiveInHierarchy: true } && notice.TitleText.Text.Contains("prepares to attack"));
    }

    [Fact]
    public void The_list_of_all_news_grows_while_it_is_read_and_shows_one_kind_if_asked()
    {
        Tell<ColonizedCountryBreakingNewsData>("turkey", "georgia");
        _player.Click("Breaking news");
        _player.Wait(0.3);
        Tell<ColonizedCountryBreakingNewsData>("spain", "portugal", isMine: true);
        Tell(
            new CountryUpgradeSpheresOfInfluenceBreakingNewsData { SpheresOfInfluenceType = SphereOfInfluenceType.Religion },
            "egypt",
            "egypt",
            isMine: false);
        _player.Wait(0.3);
        Assert.Equal((3, 1), Shown());

        _player.Click("Faiths");
        _player.Wait(0.3);
        Assert.Equal((1, 0), Shown());
        Assert.Contains("Egypt", _player.Texts());

        (int Lines, int Cards) Shown() => (
            _player.FindAll<BrakingNewsViewItem>().Count(item => item.ActiveInHierarchy && _told.Contains(item.News.Data)),
            _player.FindAll<NewsBlockViewItem>().Count(card => card.ActiveInHierarchy));
    }

    [Fact]
    public void News_are_told_in_many_words_and_never_in_none()
    {
        var world = Get<WorldSources>();
        foreach (var make in new Func<BreakingNewsData>[]
        {
            () => new ColonizedCountryBreakingNewsData(),
            () => new WarningBreakingNewsData(),
            () => new CountryUpgradeSpheresOfInfluenceBreakingNewsData { SpheresOfInfluenceType = SphereOfInfluenceType.Culture },
        })
        {
            foreach (var target in new[] { "spain_country", "france_country" })
            {
                var told = Enumerable.Range(0, 15).Select(day =>
                {
                    var news = make();
                    (news.OwnerNewsCountryKey, news.TargetNewsCountryKey, news.Date) =
                        ("france_country", target, new DateTime(2031, 1, 1).AddDays(day));
                    return NewsFacts.Sentence.Read(world, news)!;
                }).ToList();

                Assert.Equal(told.Count, told.Distinct().Count());
                Assert.All(told, sentence => Assert.DoesNotMatch("[0-9{]", sentence));
            }
        }
    }

    private void Expect(bool isStopped)
    {
        // The game stands still while it saves itself, which takes long on a busy machine. Nothing opens in that time.
        if (isStopped)
            _player.Until(IsStopped, atMostSeconds: 120);

        _player.Wait(2.5);
        Assert.Equal(isStopped, IsStopped());

        bool IsStopped() => _player.FindAll<PopUpCard>().Any() && Get<IGameTimeManager>().IsTimePaused();
    }

    private T Get<T>() where T : class => _player.Program.Scenes.Active!.Container.Get<T>();

    private void Tell<T>(string owner, string target, bool isMine = false) where T : BreakingNewsData, new() =>
        Tell(new T(), owner, target, isMine);

    private void Tell(BreakingNewsData news, string owner, string target, bool isMine)
    {
        (news.OwnerNewsCountryKey, news.TargetNewsCountryKey, news.IsPlayer) = (owner + "_country", target + "_country", isMine);
        news.Date = Get<IGameDateService>().GetCurrentDate();
        _told.Add(news);

        // Only an attack that is really planned is a warning to the player.
        if (isMine && news is WarningBreakingNewsData)
        {
            var attacks = Get<IAIAttackDelayProvider>();
            if (attacks.FindPlan(news.OwnerNewsCountryKey) is { } plan)
                attacks.CompleteAttack(plan.AttackerKey, plan.TargetKey);

            attacks.SelectAndSetTarget(news.TargetNewsCountryKey, news.OwnerNewsCountryKey);
        }

        Get<IWorldNewsManager>().AddNews(news);
    }
}
