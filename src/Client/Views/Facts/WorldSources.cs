using Game;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Influence;
using Game.Military.Armies;
using Game.Progress.Leaders;
using Game.Texts;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Geography;

namespace Client.Views.Facts;

/// <summary>Where facts come from. What isn't built yet is null here, so that nothing is shown in place of a zero that nobody has counted.</summary>
public sealed class WorldSources
{
    public ICountriesDataManager Catalogue { get; private set; } = null!;
    public ILeadersDataManager Leaders { get; private set; } = null!;
    public IGameColorsDataManager Colours { get; private set; } = null!;
    public ICountriesLocalization CountryTexts { get; private set; } = null!;
    public ILeadersLocalization LeaderTexts { get; private set; } = null!;
    public IResourcesLocalization ResourceTexts { get; private set; } = null!;
    public ILocalizationService Texts { get; private set; } = null!;
    public Lazy<WorldMap> Map { get; private set; } = null!;

    public IWorldCountriesManager Countries { get; private set; } = null!;
    public IWorldPlayersManager Players { get; private set; } = null!;
    public IGameplayEconomyManager Economy { get; private set; } = null!;
    public IWorldPlayersRatingService Rating { get; private set; } = null!;

    public IWorldArmyManager? Armies { get; private set; }
    public IWorldProductionsManager? Productions { get; private set; }
    public IDiplomaticRelationsService? Relations { get; private set; }
    public IWorldRevoltManager? Revolts { get; private set; }

    /// <summary>Who believes what.</summary>
    public IWorldSphereOfInfluenceManager? Faith => _spheres?.GetWorldSphereOfInfluenceManager(SphereOfInfluenceType.Religion);

    private IWorldSpheresOfInfluenceProviderManager? _spheres;

    /// <summary>The player at this computer.</summary>
    public PlayerData Me => Players.GetMyPlayerData();

    public void Construct(
        ICountriesDataManager catalogue,
        ILeadersDataManager leaders,
        IGameColorsDataManager colours,
        ICountriesLocalization countryTexts,
        ILeadersLocalization leaderTexts,
        IResourcesLocalization resourceTexts,
        ILocalizationService texts,
        Lazy<WorldMap> map)
    {
        Catalogue = catalogue;
        Leaders = leaders;
        Colours = colours;
        CountryTexts = countryTexts;
        LeaderTexts = leaderTexts;
        ResourceTexts = resourceTexts;
        Texts = texts;
        Map = map;
    }

    public void Construct(
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IGameplayEconomyManager economy,
        IWorldPlayersRatingService rating,
        IWorldArmyManager armies,
        IWorldProductionsManager productions,
        IDiplomaticRelationsService relations,
        IWorldSpheresOfInfluenceProviderManager spheres,
        IWorldRevoltManager revolts)
    {
        Countries = countries;
        Players = players;
        Economy = economy;
        Rating = rating;
        Armies = Built(armies);
        Productions = Built(productions);
        Relations = Built(relations);
        _spheres = Built(spheres);
        Revolts = Built(revolts);
    }

    /// <summary>A text in the player's language, with something in its gap.</summary>
    public string Say(string term, string? gap = null) => string.Format(null, Texts.GetLocalization(term) ?? term, gap);

    public PlayerData? OwnerOf(IGameCountryData country) => Countries.GetCountryOwner(country.Key);

    public ILeaderInfo? LeaderOf(PlayerData? player) => player?.Leader is { } leader ? Leaders.GetLeaderInfo(leader.Key) : null;

    private static T? Built<T>(T service)
        where T : class => service is IStandIn ? null : service;
}
