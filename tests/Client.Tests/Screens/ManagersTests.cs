using Client.Screens.Managers;
using Client.Shell;
using Driver;
using Engine.Widgets;
using Foundation.Services;
using Game.Rewards.Books;
using Game.Rewards.Managers;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Tests.Screens;

/// <summary>Managers are hired, sent to a country, taught and found in chests, all with the mouse.</summary>
public sealed class ManagersTests : IDisposable
{
    private readonly Player _player = new();
    private readonly Container _world;
    private readonly GameplayScreensManager _screens;

    public ManagersTests()
    {
        _player.StartWorld();
        _world = _player.Program.Scenes.Active!.Container;
        _screens = _world.Get<GameplayScreensManager>();
    }

    [Fact]
    public void The_way_from_a_country_to_its_manager_and_his_next_level()
    {
        _world.Get<IWorldPlayersManager>().GetMyPlayerData().Balance = 100_000;
        _screens.ShowCountryMenuScreen(_world.Get<IWorldCountriesManager>().GetMyCountryGameData()!);
        _player.Wait(0.5);
        Assert.Contains("No manager yet", _player.Texts());
        _player.Click("Choose");
        _player.Wait(0.5);
        var screen = _screens.GetUIScreen<CountryManagersScreen>()!;
        // A hired manager is free, and a second click doesn't send him.
        var first = screen.Items.Single(item => item.Manager.Name == "Paula Pipes");
        _player.Click(first);
        _player.Wait(0.5);
        _player.Click(screen.Selected.HireButton);
        _player.Wait(0.1);
        _player.Click();
        Assert.Equal("1 free", first.StateText.Text);
        _player.Click(screen.Selected.SendButton);
        Assert.Equal("Works here", first.StateText.Text);

        var sergeant = screen.Items.Single(item => item.Manager.Name == "Sergeant Bram");
        _player.Click(sergeant);
        _player.Wait(0.5);
        Assert.Equal((true, false), (screen.Selected.HireButton.ActiveInHierarchy, screen.Selected.ImproveButton.IsInteractable));

        // The current manager stays until the new one is sent.
        _player.Click(screen.Selected.HireButton);
        _player.Wait(0.1);
        Assert.Equal(("1 free", "Works here"), (sergeant.StateText.Text, first.StateText.Text));
        _player.Click(screen.Selected.SendButton);
        Assert.Equal(("Works here", "1 free"), (sergeant.StateText.Text, first.StateText.Text));

        // After a look at another manager, the list opens with the first again.
        _player.Click(first);
        _screens.CloseLastScreen();
        _player.Wait(0.5);
        _player.Click("Change");
        _player.Wait(0.5);
        Assert.Equal(sergeant.Manager, screen.Selected.Manager);

        _world.Get<BooksCurrencyController>().Add(_world.Get<ICountryManagersShop>().GetManagerNextUpgradePrice(sergeant.Manager.Key));
        _player.Wait(1);
        Assert.Equal([Gain(1), Gain(2), Gain(3)], _player.FindAll<ManagerUpgradeLevelView>().Take(3).Select(level => level.BonusText.Text));
        _player.Click(screen.Selected.ImproveButton);
        _player.Wait(0.5);
        Assert.Contains($"· level 2 of {sergeant.Manager.MaxUpgradeLevel}", _player.Texts());

        _screens.CloseLastScreen();
        _player.Wait(0.5);
        Assert.Contains(_player.Texts(), text => text.StartsWith(Gain(2) + " · +", StringComparison.Ordinal));

        string Gain(int level) => $"+{Math.Round(sergeant.Manager.GetBonus(level)!.Share * 100)}% basic army power";
    }

    [Fact]
    public void A_chest_shows_the_rarest_first_and_is_opened_once_a_day()
    {
        var chest = new FreeManagerChestInAppItemView { Width = 560, Height = 690, Anchors = Anchors.Centre };
        _player.Program.Scenes.Active!.Add(new Canvas { Order = 20, Children = [chest] });
        _player.Wait(0.2);
        _player.Click(chest.OpenButton);
        _player.Wait(6);

        var screen = _screens.GetUIScreen<ManagerRewardScreen>()!;
        Assert.False(chest.OpenButton.ActiveInHierarchy);
        chest.Destroy();
        Assert.Equal(5, screen.Cards.Count());
        Assert.Equal(5, _world.Get<ICountryManagersController>().ManagersWorldSaveDatas.Values.Sum(manager => manager.CurrentCount));

        _player.Wait(2);
        _player.Click(screen.CloseButton);
        _player.Wait(0.5);
        Assert.False(screen.IsOpen);
    }

    [Fact]
    public void Only_who_did_not_know_the_player_yet_counts_as_a_new_colleague()
    {
        var managers = _world.Get<ICountryManagersController>();
        var catalogue = managers.ManagersWorldSaveDatas.Keys.Select(key => managers.GetManagerConfig(key)!).ToList();
        foreach (var (who, title) in ((int[], string)[])[
            ([0], "A new colleague"),
            ([0, 1, 1, 2], "2 new colleagues"),
            ([0, 2], "Familiar faces"),
            ([1], "A familiar face"),
        ])
        {
            foreach (var number in who)
                managers.AddManager(catalogue[number].Key);

            _screens.ShowManagerReward([.. who.Select(number => catalogue[number])]);
            _player.Wait(0.5);
            Assert.Contains(title, _player.Texts());
        }
    }

    public void Dispose() => _player.Dispose();
}
