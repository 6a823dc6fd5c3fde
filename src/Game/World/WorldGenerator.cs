using Foundation.Services;
using Game.Configuration.Keys;
using Game.Military.Nuclear;
using Game.NewGame;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.World;

/// <summary>Makes a new world: every country with its resources, armies and buildings, and a player for each.</summary>
public sealed partial class WorldGenerator
{
    [Service] private ICountriesDataManager _countries;
    [Service] private IGameplaySettingsDataManager _gameplaySettings;
    [Service] private IPlayersDataManager _players;
    [Service] private INuclearDataManager _nuclear;
    [Service] private CountryResourcesGenerator _resources;
    [Service] private WorldLeadersChoice _leaders;

    private IArmiesGameplaySettingsDataGenerator Armies => GeneratorOf<IArmiesGameplaySettingsDataGenerator>();
    private BuildingsGameplaySettingsDataGenerator Buildings => GeneratorOf<BuildingsGameplaySettingsDataGenerator>();

    /// <summary>Safe to run on a worker thread.</summary>
    /// <exception cref="InvalidDataException">The player chose a country that doesn't exist.</exception>
    public WorldData CreateNewWorldData(WorldSettingsPresetData settings)
    {
        var countries = CreateWorldCountriesData();
        var home = countries.Find(country => country.Key == settings.MainPlayerSettingsPresetData.PlayerCountryKey)
            ?? throw new InvalidDataException(
                $"'{settings.MainPlayerSettingsPresetData.PlayerCountryKey}' is no country of Countries.json, so it can't be played.");

        _resources.CompleteStartResources(home);
        _resources.AddEmptyStocks(home);

        var world = new WorldData
        {
            AllCountries = countries,
            Player = CreateMainPlayer(settings.MainPlayerSettingsPresetData, home),
            AIPlayers = CreateAIPlayers(countries),
            Difficulty = new GameWorldDifficultyData { DifficultyKey = settings.GameplayWorldDifficultyKey },
            NuclearBombTimer = _nuclear.GetCooldownSeconds(),
        };
        world.Init();
        return world;
    }

    private List<PlayerCountryData> CreateWorldCountriesData()
    {
        var countries = new List<PlayerCountryData>();
        foreach (var settings in _countries.GetAllCountriesSettingsData())
        {
            var country = new PlayerCountryData { Key = settings.Key, CurrentPopulation = settings.Population };
            country.SetOwnerCountry(country);
            _resources.GenerateStartResources(country);
            countries.Add(country);
        }

        return countries;
    }

    private PlayerData CreateMainPlayer(WorldPlayerSettingsPresetData settings, PlayerCountryData home)
    {
        var player = new PlayerData
        {
            Key = CountryKeys.MainPlayerOf(home.Key),
            Nickname = NameOf(home),
            Leader = new PlayerLeaderData { Key = settings.PlayerLeaderKey, Bonuses = settings.LeaderBonuses },
            Color = new PlayerColorData(settings.PlayerColorHex),
            Policies = new PlayerPoliciesData(),
        };
        player.SetBaseCountry(home);
        home.Armies = Armies.GenerateDefaultMainPlayerBaseCountryArmy(home.Key, player.Key);
        home.Buildings = Buildings.GenerateDefaultPlayerBaseCountryBuildings();
        return player;
    }

    private List<PlayerData> CreateAIPlayers(List<PlayerCountryData> countries)
    {
        var players = new List<PlayerData>(countries.Count);
        foreach (var preset in _players.GetAllPlayers())
        {
            if (FindFree(countries, preset.BaseCountry) is not { } home)
                continue;

            var player = CreateAIPlayer(preset.Key, preset.Nickname, home);
            players.Add(player);
            foreach (var key in preset.ColonizedCountries)
                if (FindFree(countries, key) is { } colony)
                    GiveColony(player, colony);
        }

        foreach (var country in countries)
            if (country.CurrentOwnerPlayerKey == null)
                players.Add(CreateAIPlayer(CountryKeys.AIPlayerOf(country.Key), NameOf(country), country));

        return players;
    }

    private PlayerData CreateAIPlayer(string key, string nickname, PlayerCountryData home)
    {
        var player = new PlayerData { Key = key, Nickname = nickname, Leader = _leaders.Choose(home.Key) };
        player.SetBaseCountry(home);
        home.Armies = Armies.GenerateDefaultAIPlayerBaseCountryArmyFromConfig(home.Key, key, WealthOf(home));
        home.Buildings = BuildingsOf(home);
        return player;
    }

    private void GiveColony(PlayerData player, PlayerCountryData colony)
    {
        player.ColonizeCountry(colony);
        colony.Armies = Armies.GenerateDefaultAIPlayerBaseColonizedCountryArmyFromConfig(colony.Key, player.Key, WealthOf(colony));
        colony.Buildings = BuildingsOf(colony);
    }

    private float WealthOf(PlayerCountryData country) => _gameplaySettings.GetBaseIncomePerCountry(country.Key);

    private List<PlayerBuildingData> BuildingsOf(PlayerCountryData country) =>
        _countries.GetCountrySettingsDataByKey(country.Key)?.OwnerBuildingsPreset is { Buildings.Count: > 0 } preset
            ? Buildings.GeneratePlayerCountryBuildings(preset)
            : Buildings.GenerateDefaultPlayerBaseCountryBuildings();

    private string NameOf(PlayerCountryData country) => _countries.GetCountrySettingsDataByKey(country.Key)?.Name ?? country.Key;

    private static PlayerCountryData? FindFree(List<PlayerCountryData> countries, string key) =>
        countries.Find(country => country.Key == key && country.CurrentOwnerPlayerKey == null);

    private T GeneratorOf<T>() where T : class, IGameplaySettingsDataGenerator => _gameplaySettings.GetGameplaySettingsGenerator<T>()
        ?? throw new InvalidOperationException($"The gameplay settings know no {typeof(T).Name}. Register one.");
}
