using Client.Screens.GameMenu;
using Client.Screens.Policies;
using Client.Screens.War;
using Client.Screens.World;
using Client.Shell;
using Driver;
using Engine.Input;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Economy.Shops;
using Game.Economy.Trading;
using Game.Exploration;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Client.Tests;

/// <summary>What opens by itself during a game.</summary>
public sealed class InterruptionsTests
{
    private const int Minutes = 40;
    /// <summary>Seconds without a card between two of them.</summary>
    private const double FewestSeconds = OpeningQueue.SecondsBetween - 1.5;

    private const double SecondsToRead = 5;

    [Fact]
    public void In_forty_minutes_no_card_follows_on_the_heels_of_another_and_each_can_be_closed()
    {
        // The picture isn't checked here, and a small one is drawn faster.
        using var player = new Player(480, 270);
        player.StartWorld("croatia");
        var services = player.Program.Scenes.Active!.Container;
        var (clock, foreground) = (services.Get<Clock>(), services.Get<Foreground>());
        var screens = services.Get<IGameplayScreensManager>();
        var busy = new BusyPlayer(services);
        var cards = new List<(string Name, double Opened, double Closed)>();
        var (start, nextDeed) = (clock.RealTime, 0.0);

        while (clock.RealTime < start + Minutes * 60)
        {
            PlayOn();
            if (foreground.Top is { } card)
            {
                Read(card);
            }
            else if (clock.RealTime >= nextDeed)
            {
                nextDeed = clock.RealTime + SecondsToRead;
                if (busy.Act(clock.RealTime - start) is { } war)
                    screens.ShowCountryBattleScreen(war);
            }
        }

        var diary = string.Join('\n', cards.Select(card => $"{(card.Opened - start) / 60,5:0.0} min {card.Name}"));
        Assert.True(cards.Count > 3, diary);
        Assert.All(cards.Zip(cards.Skip(1)), pair => Assert.True(pair.Second.Opened - pair.First.Closed > FewestSeconds, diary));

        // Writing a save takes real time, during which the world stands still.
        void PlayOn()
        {
            player.Frame(Clock.LongestFrame);
            player.Until(() => clock.TimeScale > 0 || foreground.Top is not null);
        }

        void Read(SceneObject card)
        {
            var (name, opened) = (card.Name, clock.RealTime);
            player.Wait(SecondsToRead);
            if (name is nameof(MilitaryWarningPopUp) or nameof(LoseColonyPopUp))
            {
                // Danger can't wait.
                player.Press(Key.Escape);
                player.Wait(1);
                return;
            }

            if (screens.IsScreenOpened<CountryBattleScreen>() || name.EndsWith("BattleScreen", StringComparison.Ordinal))
            {
                // His own war is no interruption.
                player.Find<CountryBattleScreen>()?.Close();
                screens.CloseLastScreen();
                player.Wait(1);
                return;
            }

            if (screens.GetUIScreen<PlayerChoosePoliciesScreen>() is { IsOpen: true } choice)
            {
                foreach (var policy in choice.Cards.AllPoliciesCardItems.Take(choice.Slots.GetSelectedPoliciesCards().Count + 2).ToList())
                    player.Click(policy);

                player.Click(choice.ConfirmButton);
            }
            else if (screens.GetUIScreen<WorldCountryEventScreen>() is { IsOpen: true } request)
            {
                player.Click(request.IgnoreButton);
            }
            else
            {
                player.Press(Key.Escape);
            }

            player.Wait(1);
            Assert.False(screens.IsScreenOpened<MenuScreen>() || foreground.Top == card, $"Escape doesn't close {name}.");
            cards.Add((name, opened, clock.RealTime));
        }
    }

    /// <summary>Does in each moment what a player would do next, without the way there.</summary>
    private sealed class BusyPlayer(Container services)
    {
        private const double SecondsBetweenWars = 120;

        private readonly IWorldCountriesManager _countries = services.Get<IWorldCountriesManager>();
        private readonly IWorldExploringCountriesManager _explorations = services.Get<IWorldExploringCountriesManager>();
        private readonly IBusinessMissionService _business = services.Get<IBusinessMissionService>();
        private readonly IDiplomaticRelationsService _relations = services.Get<IDiplomaticRelationsService>();
        private readonly IWorldTradingsMissionsManager _trade = services.Get<IWorldTradingsMissionsManager>();
        private readonly IWorldProductionsManager _productions = services.Get<IWorldProductionsManager>();
        private readonly IWorldCountryShop _shop = services.Get<IWorldCountryShop>();
        private readonly IWorldArmyManager _armies = services.Get<IWorldArmyManager>();
        private readonly IWorldWarManager _wars = services.Get<IWorldWarManager>();
        private double _nextWar = SecondsBetweenWars;

        public PlayerData Me { get; } = services.Get<IWorldPlayersManager>().GetMyPlayerData();

        /// <returns>The war that he has begun.</returns>
        public CountriesBattleResultData? Act(double second)
        {
            var others = _countries.GetAllWorldCountriesData().FindAll(country => country.CurrentOwnerPlayerKey != Me.Key);
            var known = others.FindAll(country => Me.IsCountryExplored(country.Key));
            if (_explorations.GetPlayerProcessingExploringCountries().Count == 0
                && others.Where(country => _explorations.IsPlayerCanExploringCountry(country.Key))
                    .MinBy(country => _explorations.GenerateExploringCountry(country.Key)!.Distance) is { } unknown)
                _explorations.StartPlayerExploringCountry(unknown.Key);

            if (_business.GetFreeExplorersCount() is > 0 and var free
                && known.MaxBy(country => _relations.GetRelationValueFromTo(country.BaseOwnerPlayerKey!, Me.Key)) is { } friend)
                _business.StartBusinessMission(friend.Key, free);

            _ = _trade.GetAllMissions().Any(_trade.StartMission);
            if (second >= _nextWar && known.Select(PrepareWar).FirstOrDefault(war => war != null) is { } begun)
            {
                _nextWar = second + SecondsBetweenWars;
                return begun;
            }

            // In turns he saves for his next war.
            if (second < _nextWar || second % 60 < 30)
                Build();

            return null;
        }

        private void Build()
        {
            List<CountryShopItemData> wishes = [new PlayerUpgradeShopItemData(Me.BaseCountryKey, UpgradeKeys.CountResearchers)];
            foreach (var country in _countries.GetAllPlayerCountriesData(Me.Key))
                foreach (var factory in _productions.GetCountryProductionsGameData(country)!.Buildings)
                    wishes.Add(factory.IsBuilded
                        ? new CountryProductionUpgradeShopItemData(country.Key, factory.Key, factory.CapacityIncomeUpgrade.Key)
                        : new CountryProductionBuildingShopItemData(country.Key, factory.Key));

            if (wishes.Where(wish => _shop.Look(wish).State == OfferState.Open).MinBy(wish => _shop.Look(wish).Price) is { } cheapest
                && _shop.Look(cheapest).Price <= Me.Balance)
                _shop.Buy(cheapest);
        }

        /// <summary>Two won fights of three are enough.</summary>
        private CountriesBattleResultData? PrepareWar(PlayerCountryData target)
        {
            var fights = new List<(double Price, ArmyUnitsShopItemData? Hire)>();
            foreach (var army in target.Armies.GetAllAbstractArmies())
            {
                var mine = _armies.GetGameArmyData(Me.BaseCountryKey, army.Key)!;
                var lacking = _armies.GetGameArmyData(target.Key, army.Key)!.GetCurrentAvailablePower() * 1.1
                    + 5
                    - mine.GetCurrentAvailablePower();
                if (lacking <= 0)
                    fights.Add((0, null));
                else
                    fights.AddRange(mine.Units
                        .Select(unit => new ArmyUnitsShopItemData(
                            Me.BaseCountryKey, army.Key, unit.Key, (int)(lacking / unit.PowerPerUnit.Value) + 1))
                        .Where(hire => hire.Count <= mine.GetMaxCountUnits() - mine.GetCurrentTotalCountUnits()
                            && _shop.Look(hire).State == OfferState.Open)
                        .Select(hire => (_shop.Look(hire).Price, (ArmyUnitsShopItemData?)hire))
                        .OrderBy(fight => fight.Price)
                        .Take(1));
            }

            var cheapest = fights.OrderBy(fight => fight.Price).Take(2).ToList();
            if (cheapest.Count < 2 || cheapest.Sum(fight => fight.Price) > Me.Balance)
                return null;

            foreach (var (_, hire) in cheapest)
                if (hire != null)
                    _shop.Buy(hire);

            return _wars.CalculateCountriesBattleResult(Me.Key, target.Key) is { AttackCountryBattleResult.IsWin: true }
                ? _wars.AttackCountry(Me.Key, target.Key)
                : null;
        }
    }
}
