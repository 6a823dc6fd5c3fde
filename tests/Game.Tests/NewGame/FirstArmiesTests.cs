using Foundation.Randoms;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.NewGame;
using Game.Tests.Configuration;
using Game.World.Countries;
using Game.World.Records;

namespace Game.Tests.NewGame;

public sealed class FirstArmiesTests : IClassFixture<ShippedData>
{
    private const int MostUnitsOfOneKind = 600;

    private readonly ArmiesGameplaySettingsDataGenerator _generator = new();
    private readonly IArmiesDataManager _catalogue;

    public FirstArmiesTests(ShippedData data)
    {
        _catalogue = data.Services.Get<IArmiesDataManager>();
        _generator.Construct(_catalogue, new RandomSource(1));
        _generator.Init(new GameplaySettingsData
        {
            GameplayArmiesSettings = new GameplayArmiesSettingsData
            {
                DefaultPlayerBaseCountryArmy = [.. ArmyKeys.All],
                DefaultMainPlayerBaseCountryArmyPreset = Preset(ArmyKeys.Soldiers, "militia_unit", 40),
                DefaultAIPlayerBaseCountryArmyPreset = Preset(ArmyKeys.RocketSystem, "cruise_missile_unit", 3),
                ArmyPowerSettings = [.. Enumerable.Range(
                    1,
                    8).Select(row => new ArmyPowerSettings { SoldiersPower = 400 * row, DronesPower = 200 * row, TanksPower = 300 * row })],
            },
        });
    }

    [Fact]
    public void The_player_gets_what_the_preset_says_and_nothing_is_upgraded()
    {
        var armies = _generator.GenerateDefaultMainPlayerBaseCountryArmy("spain_country", "spain_country_main_player").Armies;

        Assert.Equal(ArmyKeys.All, armies.Select(army => army.Key));
        Assert.Equal(40, armies.Sum(army => army.Units.Sum(unit => unit.TotalCount)));
        Assert.Equal(40, armies[0].GetCountryArmyUnit("militia_unit")?.TotalCount);
        Assert.All(armies.SelectMany(army => army.Upgrades), upgrade => Assert.Equal(0, upgrade.CurrentUpgradeLevel));
    }

    [Theory]
    [InlineData(1.5f, 1)]
    [InlineData(1.51f, 2)]
    [InlineData(5, 8)]
    [InlineData(5.2f, 8)]
    public void A_computer_country_is_as_strong_as_it_is_rich_and_never_stronger(float wealth, int row)
    {
        for (var i = 0; i < 50; i++)
        {
            var armies =
                _generator.GenerateDefaultAIPlayerBaseCountryArmyFromConfig("spain_country", "spain_country_ai_player", wealth).Armies;

            foreach (var (army, power) in armies.Zip((int[])[400, 200, 300]))
                Assert.InRange(PowerOf(army), 0.75 * power * row, power * row);

            Assert.All(armies.SelectMany(army => army.Units), unit => Assert.InRange(unit.TotalCount, 0, MostUnitsOfOneKind));

            // Countries with a total power of at least 1,500 have rockets.
            Assert.Equal(900 * row >= 1500 ? 3 : 0, armies[3].Units.Sum(unit => unit.TotalCount));
        }
    }

    [Fact]
    public void Colonies_are_weaker_than_the_country_that_owns_them()
    {
        for (var i = 0; i < 20; i++)
        {
            var colony =
                _generator.GenerateDefaultAIPlayerBaseColonizedCountryArmyFromConfig("cuba_country", "spain_country_ai_player", 5).Armies;

            Assert.InRange(colony.Take(3).Sum(PowerOf), 700 * 5, 900 * 6);
        }
    }

    private static CountryArmyDataPreset Preset(string armyKey, string unitKey, int count) =>
        new() { Armies = [new ArmyDataPreset { Key = armyKey, ArmyUnits = [new ArmyUnitDataPreset { Key = unitKey, Count = count }] }] };

    private int PowerOf(PlayerArmyData army) =>
        army.Units.Sum(unit => unit.TotalCount * (int)_catalogue.GetArmyUnitInfo(unit.Key)!.PowerPerUnit);
}
