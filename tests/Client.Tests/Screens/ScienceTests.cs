using Client.Screens.Science;
using Client.Shell;
using Client.Views.Facts;
using Driver;
using Engine.Widgets;
using Foundation.Time;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Progress.SkillTree;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Tests.Screens;

/// <summary>A player of France opens his science.</summary>
public sealed class ScienceTests : IDisposable
{
    private readonly Player _player = new(1920, 1080);

    public ScienceTests()
    {
        _player.StartWorld();
        Get<IGameplayScreensManager>().ShowCountryTab(Get<IWorldCountriesManager>().GetMyCountryGameData()!, CountryTab.Science);
        _player.Wait(0.6);
    }

    private string Home => Get<IWorldCountriesManager>().GetMyCountryData()!.Key;

    private void BuildFactories()
    {
        using (_player.Program.Loop.Enter())
            foreach (var factory in Get<IWorldCountriesManager>().GetMyCountryGameData()!.Productions!.Buildings.ToList())
                Get<IWorldProductionsManager>().BuildProductionBuildingInCountry(Home, factory.Key).Forget();

        _player.Wait(0.3);
    }

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_skill_is_learned_with_a_click_and_opens_the_one_behind_it()
    {
        Assert.Contains(_player.Texts(), text => text.EndsWith(" Steel short", StringComparison.Ordinal));
        Select("Deeper Cellars");
        Assert.Contains("Learn Better Tools first", _player.Texts());

        Get<IWorldStrategicResourcesManager>().AddAllStrategicResourcesToCountry(Home, 200);
        Select("Better Tools");
        _player.Wait(0.6);
        _player.Click("Learn");
        _player.Wait(0.6);

        Assert.Equal(1, Get<ISkillTreeService>().GetCountryCurrentSkillLevel(Home, "better_tools_element"));
        Assert.Contains("Level 1 of 8", _player.Texts());
        Select("Deeper Cellars");
        _player.Wait(0.3);
        Assert.DoesNotContain("Learn Better Tools first", _player.Texts());
        Assert.Contains("Learn", _player.Texts());
    }

    [Fact]
    public void What_a_skill_still_needs_is_bought_with_one_click_in_all_known_countries()
    {
        var countries = Get<IWorldCountriesManager>();
        var me = Get<IWorldPlayersManager>().GetMyPlayerData();
        me.Balance = 1_000_000;
        Select("Better Tools");
        Assert.Contains("Trade brings it, explored countries sell it.", _player.Texts());

        foreach (var country in countries.GetAllWorldCountriesData().ToList())
            countries.ExploreCountry(me.Key, country.Key);

        _player.Wait(0.3);
        _player.Click("Buy what is missing");
        _player.Wait(0.3);
        _player.Click("Learn");
        _player.Wait(0.3);
        Assert.Equal(1, Get<ISkillTreeService>().GetCountryCurrentSkillLevel(Home, "better_tools_element"));
    }

    [Fact]
    public void From_line_to_line_the_table_grows_by_what_the_next_level_promises()
    {
        var (world, skills) = (Get<WorldSources>(), Get<ISkillTreeService>());
        BuildFactories();
        Learn("better_tools_element");
        Learn("deeper_cellars_element");
        var skill = skills.GetSkill("robot_arms_element")!;
        for (var level = 1; level <= 3; level++)
        {
            var promised = world.ScienceGains.GetGain(skill, 1);
            Assert.True(promised > 0);
            Assert.Equal(
                promised, ScienceFacts.GetGainInAll(world, skill, level) - ScienceFacts.GetGainInAll(world, skill, level - 1), 0.01);
            Learn(skill.Key);
            Assert.Equal(level, skills.GetCountryCurrentSkillLevel(Home, skill.Key));
        }

        void Learn(string key)
        {
            Get<IWorldStrategicResourcesManager>().AddAllStrategicResourcesToCountry(Home, 200);
            skills.BuySkill(Home, key);
            _player.Frame();
        }
    }

    [Fact]
    public void No_text_of_the_tree_is_cut()
    {
        Get<IWorldStrategicResourcesManager>().AddAllStrategicResourcesToCountry(Home, 200);
        foreach (var node in _player.FindAll<SkillTreeElementViewItem>().ToList())
        {
            _player.Click(node);
            _player.Wait(0.1);
            Assert.DoesNotContain(_player.FindAll<Label>(), label => label.IsCut);
        }
    }

    private void Select(string skill)
    {
        _player.Click(_player.FindAll<SkillTreeElementViewItem>().First(node => node.AllBelow<Label>().Any(label => label.Text == skill)));
        _player.Wait(0.1);
    }

    private T Get<T>() where T : class => _player.Program.Scenes.Active!.Container.Get<T>();
}
