using Game.Economy.Science;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;
using Worlds;

namespace Game.Tests.World;

public sealed class ConditionsTests : IDisposable
{
    private readonly PaperGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_colony_needs_the_weapons_of_its_owner_and_the_science_of_its_own()
    {
        var world = _game.MakeWorld();
        var military = StandIn.For<IWorldMilitaryManager>();
        var science = StandIn.For<IWorldScienceManager>();
        StandIn.Answer(
            military, nameof(military.GetCountryMilitaryData), asked => new PlayerMilitaryData { MilitaryUpgrade = LevelOf(asked[0]) });
        StandIn.Answer(
            science, nameof(science.GetCountryScienceData), asked => new PlayerScienceData { ScienceUpgrade = LevelOf(asked[0]) });
        using var played = new PlayedWorld(_game, military, science);
        played.Get<IWorldCountriesManager>().ColonizeCountry(world.Player!, "france_country");

        Assert.Equal([true, false, true, false, false], Judge(
            new TargetMilitaryUpgradeLevelConditionInfo { TargetLevel = 3 },
            new TargetMilitaryUpgradeLevelConditionInfo { TargetLevel = 4 },
            new TargetUpgradeLevelScienceConditionInfo { TargetLevel = 1 },
            new TargetUpgradeLevelScienceConditionInfo { TargetLevel = 2 },
            new TargetBuildingConditionInfo()));
        Assert.Empty(Judge());

        List<bool> Judge(params List<BaseConditionInfo> conditions)
        {
            var judge = played.Get<IWorldConditionsManager>();
            var asked = judge.GenerateConditionsContainerGameData(
                new ConditionsContainerInfo { Conditions = conditions }, playerKey: null, "france_country");
            return judge.GetConditionsResults(asked).ConditionsResults.ConvertAll(result => result.Result);
        }

        static PlayerUpgradeData LevelOf(object? country) => new() { CurrentUpgradeLevel = (string)country! == PaperGame.Home ? 3 : 1 };
    }
}
