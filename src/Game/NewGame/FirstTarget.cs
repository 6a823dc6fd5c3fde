using System.Numerics;
using Game.World.Records;
using Geography;

namespace Game.NewGame;

/// <summary>Lets every game begin with a country that the player can win within minutes, even where all his neighbours are great powers.</summary>
public sealed class FirstTarget
{
    /// <summary>So many countries are near enough to be explored at once.</summary>
    private const int Near = 8;

    private const float LeastWealth = 1;

    private IGameplaySettingsDataManager _settings = null!;
    private Lazy<WorldMap> _map = null!;

    public void Construct(IGameplaySettingsDataManager settings, Lazy<WorldMap> map) => (_settings, _map) = (settings, map);

    public void Arrange(WorldData world)
    {
        if (Find(world) is { } country)
            country.Armies = _settings.GetGameplaySettingsGenerator<ArmiesGameplaySettingsDataGenerator>()!
                .GenerateDefaultAIPlayerBaseCountryArmyFromConfig(country.Key, country.CurrentOwnerPlayerKey!, LeastWealth);
    }

    /// <summary>The smallest people near the player. In a custom game others may have colonies around him, and whoever takes one has to beat them all.</summary>
    private PlayerCountryData? Find(WorldData world)
    {
        var home = _map.Value.FindByKey(world.Player!.BaseCountryKey)!;
        return _map.Value.Countries
            .Where(country => country != home && IsAlone(world.GetCountry(country.Key)))
            .OrderBy(country => Vector2.Distance(country.Center, home.Center))
            .Take(Near)
            .Select(country => world.GetCountry(country.Key)!)
            .MinBy(country => country.CurrentPopulation);

        bool IsAlone(PlayerCountryData? country) =>
            world.GetPlayer(country?.CurrentOwnerPlayerKey) is { ColonizedCountriesKeys.Count: 0 } owner && owner.BaseCountryKey == country!.Key;
    }
}
