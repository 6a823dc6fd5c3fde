using System.Globalization;
using Client.Views.Economy;
using Engine.Widgets;
using Foundation.Values;
using Game.Economy.Resources;
using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Records;
using Figure = Client.Views.Facts.Figure<Game.World.Countries.IGameCountryData>;
using TextFact = Client.Views.Facts.Fact<Game.World.Countries.IGameCountryData, string?>;

namespace Client.Views.Facts;

/// <summary>What can be known about a country of the world that is played.</summary>
public static class CountryFacts
{
    // Who it is
    public static readonly TextFact Name = new("GameCountryNameTextView", (world, country) => world.CountryTexts.GetCountryNameLocalization(country.Key) ?? country.Name);
    public static readonly Fact<IGameCountryData, Picture?> Flag = new("GameCountryFlagImageView", (_, country) => country.Flag);
    public static readonly Fact<IGameCountryData, Picture?> Map = new("GameCountryMapImageView", (_, country) => country.CountryWorldMapImage);
    public static readonly TextFact Continent = new("GameCountryContinentTextView", (world, country) => world.Map.Value.FindByKey(country.Key) is { } place ? world.Texts.GetLocalization(place.Continent) : null);
    public static readonly Figure Population = new("GameCountryPopulationTextView", (_, country) => country.Population, Figures.Millions);

    /// <summary>"62.1 M people"</summary>
    public static readonly TextFact People = new("People", (world, country) => world.Say(Terms.MillionPeople, (country.Population / 1e6).ToString("0.#", CultureInfo.InvariantCulture)));

    // Whose it is
    public static readonly Fact<IGameCountryData, PlayerData?> Owner = new("GameCountryPlayerOwnerView", (world, country) => world.OwnerOf(country), News.Owners);
    public static readonly TextFact OwnerName = new("GameCountryOwnerNameTextView", (world, country) => world.OwnerOf(country) is { } owner ? world.CountryTexts.GetCountryNameLocalization(owner.BaseCountryKey) : null, News.Owners);
    public static readonly Fact<IGameCountryData, Picture?> OwnerFlag = new("GameCountryOwnerFlagImageView", (world, country) => world.OwnerOf(country) is { } owner ? world.Catalogue.GetCountrySettingsDataByKey(owner.BaseCountryKey)?.Flag : null, News.Owners);

    /// <summary>"Independent", "Held by Germany", "Yours"</summary>
    public static readonly TextFact Status = new("GameCountryIndependentStatusTextView", StatusOf, News.Owners);

    public static readonly Fact<IGameCountryData, ILeaderInfo?> Leader = new("GameCountryLeaderViewAdapter", (world, country) => world.LeaderOf(world.OwnerOf(country)), News.Owners);

    // What it thinks of the player
    public static readonly Figure Relation = new("RelationText", RelationOf, Figures.Signed, News.Relations | News.Owners);
    public static readonly TextFact RelationName = new("RelationNameText", (world, country) => RelationOf(world, country) is { } relation ? world.Say(NameOf(relation)) : null, News.Relations | News.Owners);
    public static readonly Fact<IGameCountryData, Colour?> RelationColour = new("PlayerRelationsTextColorView", (world, country) => RelationOf(world, country) switch { > 0 => Theme.Good, < 0 => Theme.Bad, _ => null }, News.Relations | News.Owners);

    /// <summary>The share of its people who follow the player's faith.</summary>
    public static readonly Figure Faith = new("CountrySphereOfInfluenceFollowersParcentTextView", (world, country) => world.Faith?.GetCountrySpheresOfInfluenceFollowersNormalizedValue(country.Key, world.Me.Key), Figures.Percent, News.Followers);

    // What it has
    public static readonly Figure ArmyPower = new("GameCountryTotalArmyPowerTextView", (world, country) => world.Armies is null ? null : PowerOf(country), Figures.Short, News.Armies);
    public static readonly Figure Income = new("GameCountryIncomeTextView", (world, country) => IncomeOf(world, country), Money.Write, News.Incomes | News.Production | News.Owners);
    public static readonly Fact<IGameCountryData, IReadOnlyList<IGameStrategicResourceData>?> Resources = new("GameCountryStrategicResourcesView", (_, country) => country.StrategicResources, News.Resources);

    private static double IncomeOf(WorldSources world, IGameCountryData country) =>
        (world.Countries.IsCountryColonized(country.Key) ? world.Countries.GetColonizedCountryIncome(country.Key) : world.Countries.GetCountryIncome(country.Key)).TotalIncome;

    private static double PowerOf(IGameCountryData country)
    {
        var power = 0.0;
        foreach (var army in country.Armies.BaseArmies)
            power += Math.Truncate(army.GetCurrentTotalPower());

        return power;
    }

    /// <summary>What those whose home it is think, also under a foreign owner.</summary>
    private static double? RelationOf(WorldSources world, IGameCountryData country) =>
        country.BaseOwnerKey is { } people && people != world.Me.Key ? world.Relations?.GetRelationValueFromTo(people, world.Me.Key) : null;

    private static string NameOf(double relation) => relation switch
    {
        >= 15 => Terms.Friendly,
        <= -15 => Terms.Hostile,
        _ => Terms.Neutral,
    };

    private static string? StatusOf(WorldSources world, IGameCountryData country)
    {
        if (world.OwnerOf(country) is not { } owner)
            return null;

        if (owner == world.Me)
            return world.Say(country.Key == owner.BaseCountryKey ? Terms.HomeCountry : Terms.OwnColony);

        return owner.Key == country.BaseOwnerKey
            ? world.Say(Terms.Independent)
            : world.Say(Terms.HeldBy, world.CountryTexts.GetCountryNameLocalization(owner.BaseCountryKey));
    }
}

/// <summary>What can be known about a resource that somebody has.</summary>
public static class ResourceFacts
{
    public static readonly Fact<IGameStrategicResourceData, Picture?> Icon = new("GameStrategicResourceIconImageView", (_, resource) => resource.Info.Icon);
    public static readonly Fact<IGameStrategicResourceData, string?> Name = new("GameStrategicResourceNameTextView", (world, resource) => world.ResourceTexts.GetResourceNameLocalization(resource.Key));
    public static readonly Figure<IGameStrategicResourceData> Count = new("GameStrategicResourceCountTextView", (_, resource) => resource.Count, Figures.Whole, News.Resources);
}

/// <summary>What can be known about a leader.</summary>
public static class LeaderFacts
{
    public static readonly Fact<ILeaderInfo, string?> Name = new("LeaderNameTextView", (world, leader) => world.LeaderTexts.GetLeaderNameLocalization(leader.Key) ?? leader.Name);
    public static readonly Fact<ILeaderInfo, string?> Nickname = new("LeaderNicknameTextView", (world, leader) => world.LeaderTexts.GetLeaderNicknameLocalization(leader.Key) ?? leader.Nickname);
    public static readonly Fact<ILeaderInfo, Picture?> Portrait = new("LeaderFullImageView", (_, leader) => leader.FullImage);
}
