using Game.Configuration;
using Game.Configuration.Checks;
using Newtonsoft.Json;

namespace Game.ComputerPlayers;

/// <summary>When computer countries act, and what they like to do.</summary>
public sealed class GameTurnsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public float SecondsForTurn { get; set; }

    /// <summary>The largest random change of a country's points, up or down.</summary>
    public float RandomActionPointsForEveryCountry { get; set; }

    /// <summary>With equal points, earlier countries of the list go first.</summary>
    public List<CountryAIData> CountryAIData { get; set; } = [];

    /// <summary>No computer country attacks these, also under another owner.</summary>
    public List<string> NonAttackCountries { get; set; } = [];

    public AttackSettingsData Attacks { get; set; } = new();
    public ArmamentSettingsData Armament { get; set; } = new();
    public PreachingSettingsData Preaching { get; set; } = new();

    /// <summary>Whether a country ever plans an attack.</summary>
    public bool DoesAttack(string countryKey) => CountryAIData.Exists(country =>
        country.CountryKey == countryKey
        && country.AIBehaviorData.Exists(static turn =>
            turn is { AIBehaviorTemplate: AIBehaviourTemplate.Aggressive, AIBehaviorTemplateChance: > 0 }));

    [JsonIgnore]
    public bool IsValidate => SecondsForTurn > 0 && RandomActionPointsForEveryCountry > 0 && CountryAIData is { Count: > 0 };
}

/// <summary>When computer countries attack, and how they choose their targets. All times are seconds of game time.</summary>
public sealed class AttackSettingsData
{
    /// <summary>So long after the beginning of a world no computer country attacks the player.</summary>
    public float StartTruceDuration { get; set; }

    /// <summary>Seconds in which a country attacks no one after the player has attacked it.</summary>
    public float TruceDuration { get; set; } = 300;

    /// <summary>From the announcement of an attack until it may come.</summary>
    public float AttackDelay { get; set; } = 60;

    /// <summary>The share of attacks among computer countries that is announced in the news.</summary>
    public float AttackBotAlertChance { get; set; } = 0.25f;

    /// <summary>The largest error in a country's estimate of its losses, as a share.</summary>
    public float ErrorFactorInLossesCalculation { get; set; } = 0.25f;

    /// <summary>The chance that a country attacks any neighbour instead of the one that costs the fewest soldiers.</summary>
    public float RandomOpponentPickChance { get; set; } = 0.2f;
}

/// <summary>How fast computer countries arm, and how strong they want to be.</summary>
public sealed class ArmamentSettingsData
{
    /// <summary>
    /// The chance of a turn for more soldiers, drones and tanks. The next two are those for launchers with their missiles, and for better
    /// weapons.
    /// </summary>
    public float ChanceBuyAbstractArmy { get; set; } = 0.5f;
    public float ChanceBuyWorldMapArmy { get; set; } = 0.5f;
    public float ChanceToUpgradeArmyUnit { get; set; } = 0.05f;

    /// <summary>Units of one kind in one turn, and kinds that get any.</summary>
    public CountRange AbstractArmyUnits { get; set; } = new() { Min = 1, Max = 25 };
    public CountRange AbstractArmies { get; set; } = new() { Min = 1, Max = 3 };
    public CountRange WorldMapArmyUnits { get; set; } = new() { Min = 1, Max = 3 };
    public CountRange WorldMapArmies { get; set; } = new() { Min = 1, Max = 3 };

    /// <summary>Launchers that a country without any buys in one turn.</summary>
    public CountRange Launchers { get; set; } = new() { Min = 0, Max = 1 };
    public CountRange Upgrades { get; set; } = new() { Min = 1, Max = 18 };

    /// <summary>
    /// By how much a country's pace of arming grows with each turn in which it is weaker than its goal, compared with the player.
    /// </summary>
    public float AccelerationPerTurn { get; set; } = 0.3f;
    public float MaxMomentumMultiplier { get; set; } = 2.5f;

    /// <summary>A factor on its pace with each turn in which it is strong enough.</summary>
    public float CoolDownFactor { get; set; } = 0.5f;

    /// <summary>
    /// Once it is so many times as strong as the player, it arms at the pace of <see cref="HardStopMultiplier"/>, the slowest of all.
    /// </summary>
    public float HardStop { get; set; } = 1.4f;
    public float HardStopMultiplier { get; set; } = 0.1f;

    /// <summary>Whether all armies of both sides are compared, or only those in their homes.</summary>
    public bool UsePlayerArmies { get; set; }

    /// <summary>
    /// The wanted strength compared with the player: for countries with the fewest action points, and for those with the most.
    /// </summary>
    public float MinTargetRatio { get; set; } = 0.3f;
    public float MaxTargetRatio { get; set; } = 1.25f;
    public float MinTierPoints { get; set; } = 1;
    public float MaxTierPoints { get; set; } = 5;
}

/// <summary>A number of things, drawn by lot.</summary>
public sealed class CountRange
{
    public int Min { get; set; }
    public int Max { get; set; }
}

/// <summary>
/// How often computer countries spread their faith where they try to. In countries with a base income of 4 or more they always do.
/// </summary>
public sealed class PreachingSettingsData
{
    /// <summary>Where the base income is 3 or more.</summary>
    public float MediumCountryInfluenceTurnChance { get; set; } = 0.6f;

    /// <summary>Where it is less.</summary>
    public float PoorCountryInfluenceTurnChance { get; set; } = 0.3f;
}

/// <summary>The temper of one computer country.</summary>
public sealed class CountryAIData
{
    public string CountryKey { get; set; } = "";
    public float ActionPointsPerTurn { get; set; }
    public List<AIBehaviorData> AIBehaviorData { get; set; } = [];
}

/// <summary>The weight of one kind of move in a country's turns.</summary>
public sealed class AIBehaviorData
{
    public AIBehaviourTemplate AIBehaviorTemplate { get; set; }
    public float AIBehaviorTemplateChance { get; set; }
}

/// <summary>What a computer country can do with its turn.</summary>
public enum AIBehaviourTemplate
{
    Aggressive = 0,
    Defensive = 1,
    SphereOfIfluence = 2,
    Armies = 3,
    Buildings = 4,
    Idle = 5,
}

/// <summary>The settings of the computer countries' turns.</summary>
public interface IGameTurnsDataManager : IRemoteDataManager
{
    GameTurnsSettingsData GetSettingsData();
}

/// <inheritdoc cref="IGameTurnsDataManager"/>
public sealed class GameTurnsDataManager : BaseRemoteDataManager<GameTurnsSettingsData>, IGameTurnsDataManager
{
    public override string GetSaveFileName() => "AiCountriesTurnsSettings.json";

    public GameTurnsSettingsData GetSettingsData() => CurrentSettingsData;

    public override void CheckAndUpdatedSettingsData() { }
}

/// <summary>Checks the temper of computer countries.</summary>
public sealed class GameTurnsCheck : ContentCheck
{
    protected override string FileName => "JSON/AiCountriesTurnsSettings.json";

    protected override void Check()
    {
        var settings = Content.Read<GameTurnsSettingsData>(FileName);
        var countries = settings.CountryAIData;
        RequireUnique(countries.Select(country => country.CountryKey));
        foreach (var key in Content.CountryKeys.Except(countries.Select(country => country.CountryKey)))
            Report(key, "needs an entry, or it never does anything");

        foreach (var key in settings.NonAttackCountries)
            RequireCountry(key, key);

        var (attacks, armament) = (settings.Attacks, settings.Armament);
        Require(
            attacks is { StartTruceDuration: >= 0, TruceDuration: >= 0, AttackDelay: > 0 },
            nameof(settings.Attacks),
            "needs a delay above 0, and no time below it");
        Require(
            armament.MaxTierPoints > armament.MinTierPoints, nameof(settings.Armament), "needs more points at the most than at the least");
        Require(
            Array.TrueForAll(
                [
                    armament.AbstractArmyUnits,
                    armament.AbstractArmies,
                    armament.WorldMapArmyUnits,
                    armament.WorldMapArmies,
                    armament.Launchers,
                    armament.Upgrades,
                ],
                range => range.Min >= 0 && range.Max >= range.Min),
            nameof(settings.Armament),
            "has a range whose end lies before its beginning");

        foreach (var country in countries)
        {
            RequireCountry(country.CountryKey, country.CountryKey);
            Require(country.ActionPointsPerTurn is >= 1 and <= 5, country.CountryKey, "needs 1 to 5 points per turn");
            Require(
                country.AIBehaviorData.Sum(behaviour => behaviour.AIBehaviorTemplateChance) > 0,
                country.CountryKey,
                "needs something that it likes to do");
            Require(
                country.AIBehaviorData.TrueForAll(behaviour =>
                    behaviour.AIBehaviorTemplate is not AIBehaviourTemplate.Defensive and not AIBehaviourTemplate.Buildings),
                country.CountryKey,
                "would lose a turn: there is no move for defending or building yet");
        }
    }
}
