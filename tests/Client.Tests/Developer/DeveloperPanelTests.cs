using Client.Scenes;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Economy.Resources;
using Game.Military.War;
using Game.Session;
using Game.World.Effects;
using Game.World.Players;

namespace Client.Tests.Developer;

/// <summary>Somebody who works on the game uses the panel with which he can have everything.</summary>
public sealed class DeveloperPanelTests : IDisposable
{
    private readonly Player _player = new(1600, 900);

    public DeveloperPanelTests()
    {
        _player.StartGame(new StartWish("portugal", IsDeveloper: true));
        _player.ReadChapter();
        _player.Press(Key.F10);
        _player.Frame();
    }

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_chosen_resource_comes_alone()
    {
        var (gold, all) = (Count(ResourceKeys.Gold), ResourceKeys.All.Sum(Count));

        Choose("All resources", "Gold");
        Press("Add");

        Assert.Equal((gold + 50, all + 50), (Count(ResourceKeys.Gold), ResourceKeys.All.Sum(Count)));

        int Count(string key) => Get<IWorldStrategicResourcesManager>().GetResourceByKey(key)?.Count ?? 0;
    }

    [Fact]
    public void Battles_in_a_series_wait_for_each_other()
    {
        var (clock, ends) = (Get<Clock>(), new List<(string Loser, double Time)>());
        Get<IWorldWarManager>().OnCompletedCountryBattle += battle =>
            ends.Add((battle.DefenceCountryBattleResult.MainCountry.Key, clock.Time));

        LineUp("Peru", "Bolivia");
        LineUp("Chad", "Niger");
        Press("Fight in turn");
        _player.Until(() => ends.Count > 1);

        Assert.Equal(["bolivia_country", "niger_country"], ends.Select(end => end.Loser));
        Assert.InRange(ends[1].Time - ends[0].Time, 2, 3);

        void LineUp(string attacker, string defender)
        {
            var lists = _player.FindAll<DropDown>().ToList();
            Choose(lists[1], attacker);
            Choose(lists[2], defender);
            Press("Line up");
        }
    }

    [Fact]
    public void All_countries_are_taken_in_turn_after_a_moment_to_look()
    {
        var me = Get<IWorldPlayersManager>().GetMyPlayerData();
        Press("Take all in turn");
        foreach (var (seconds, taken) in (ReadOnlySpan<(double, int)>)[(9, 0), (2, 1), (2, 2)])
        {
            _player.Wait(seconds);
            Assert.Equal(taken, me.ColonizedCountriesKeys.Count);
        }
    }

    [Theory]
    [InlineData("Effect stays", 0.1, 0.1)]
    [InlineData("Effect ends", 0.1, 0)]
    [InlineData("Effect repeats", 0.3, 1.2)]
    public void An_effect_stays_ends_or_repeats(string kind, double afterTwoMonths, double afterTwoYears)
    {
        Choose("Effect stays", kind);
        _player.Find<TextField>(field => field.Hint == "tag, tag")!.Text = "wonder, new";
        _player.Click(_player.FindAll<Button>().Last(button => button.Caption == "Add"));

        Pass(2);
        Assert.Equal(afterTwoMonths, Sum(), 3);
        Pass(22);
        Assert.Equal(afterTwoYears, Sum(), 3);

        double Sum() => Get<IWorldModificatorsManager>()
            .GetModificators(Get<IWorldPlayersManager>().GetMyPlayerData().Key, ["wonder", "new"])
            .Sum(modifier => modifier.Value);

        void Pass(int months)
        {
            for (var i = 0; i < months; i++)
                Get<IGameDateService>().DEBUG_AddMonths(1);
        }
    }

    private T Get<T>() where T : class => _player.Program.Scenes.Active!.Container.Get<T>();

    private void Press(string button) => _player.Click(_player.FindAll<Button>().First(found => found.Caption == button));

    private void Choose(string chosen, string option) => Choose(_player.Find<DropDown>(list => list.VisibleText == chosen)!, option);

    private static void Choose(DropDown list, string option) =>
        list.Value = list.Options.ToList().FindIndex(found => found.Text == option);
}
