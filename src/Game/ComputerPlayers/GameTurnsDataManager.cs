using Game.Configuration;
using Game.Configuration.Checks;
using Newtonsoft.Json;

namespace Game.ComputerPlayers;

/// <summary>When computer countries act, and what they like to do.</summary>
public sealed class GameTurnsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public float SecondsForTurn { get; set; }

    /// <summary>The most that chance adds to a country's points, or takes from them.</summary>
    public float RandomActionPointsForEveryCountry { get; set; }

    /// <summary>Earlier countries go first when two have gathered as much.</summary>
    public List<CountryAIData> CountryAIData { get; set; } = [];

    /// <summary>Computer countries don't fight each other for these. Once they are the player's, nothing protects them.</summary>
    public List<string> NonAttackCountries { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => SecondsForTurn > 0 && RandomActionPointsForEveryCountry > 0 && CountryAIData is { Count: > 0 };
}

/// <summary>The temper of one computer country.</summary>
public sealed class CountryAIData
{
    public string CountryKey { get; set; } = "";
    public float ActionPointsPerTurn { get; set; }
    public List<AIBehaviorData> AIBehaviorData { get; set; } = [];
}

/// <summary>How gladly a country does one thing with its turn, compared with others.</summary>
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

        foreach (var country in countries)
        {
            RequireCountry(country.CountryKey, country.CountryKey);
            Require(country.ActionPointsPerTurn is >= 1 and <= 5, country.CountryKey, "needs 1 to 5 points per turn");
            Require(country.AIBehaviorData.Sum(behaviour => behaviour.AIBehaviorTemplateChance) > 0, country.CountryKey, "needs something that it likes to do");
            Require(
                country.AIBehaviorData.TrueForAll(behaviour => behaviour.AIBehaviorTemplate is not AIBehaviourTemplate.Defensive and not AIBehaviourTemplate.Buildings),
                country.CountryKey,
                "would lose a turn: nobody has taught countries to defend or to build yet");
        }
    }
}
