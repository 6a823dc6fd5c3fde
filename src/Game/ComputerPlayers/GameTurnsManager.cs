using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Game.ComputerPlayers.Behaviours;
using Game.NewGame.CustomGames;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;

namespace Game.ComputerPlayers;

/// <summary>Lets the computer players act, one after the other.</summary>
public interface IGameTurnsManager : ICustomDataHandler, IServiceValidator
{
    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    /// <param name="time">Game time since the session began, without battles that were fought in a pause.</param>
    void UpdateTurns(float seconds, float time);

    /// <summary>How many turns a country takes in that time, on average.</summary>
    float ForecastTurns(CountryAIData country, float seconds);
}

/// <inheritdoc cref="IGameTurnsManager"/>
/// <remarks>All gather points all the time. When a turn is due, the player with the most takes it and starts again at 0.</remarks>
public sealed partial class GameTurnsManager : IGameTurnsManager
{
    private readonly List<CountryActionPoint> _countriesActionPoints = [];

    [Service] private IServicesValidatorProvider _validators;
    [Service] private IGameTurnsDataManager _data;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldDifficultiesManager _difficulties;
    [Service] private IReadOnlyList<IBehaviourTemplate> _behaviours;
    [Service] private IRandomSource _random;
    private int _currentTurn;
    private float _difficultyMultiplier;
    private float _aiPointsMultiplier = 1;
    private GameTurnsSettingsData _settings = null!;

    public bool IsValid { get; private set; } = true;

    /// <summary>Higher difficulties let computer players gather points faster. Only more turns let them use these points.</summary>
    private float TurnsPerSecond => _difficultyMultiplier * _aiPointsMultiplier / _settings.SecondsForTurn;

    public void Init()
    {
        _validators.AddValidator<IGameTurnsManager>(this);
        _settings = _data.GetSettingsData();
        _difficultyMultiplier = _difficulties.GetCurrentDifficultySettingsData()?.MultiplierAIActionPointsValue ?? 1;

        var home = _players.GetMyPlayerData().BaseCountryKey;
        _countriesActionPoints.Clear();
        foreach (var country in _settings.CountryAIData)
            if (country.CountryKey != home && _countries.GetCountryData(country.CountryKey) != null)
                _countriesActionPoints.Add(new CountryActionPoint(country));
    }

    public void CustomInit(CustomData customData) => _aiPointsMultiplier = customData.AiTurns == 0 ? 1 : customData.AiTurns;

    public void SetValidationValue(bool isValid) => IsValid = isValid;

    public void UpdateTurns(float seconds, float time)
    {
        if (!IsValid)
            return;

        var deviation = _settings.RandomActionPointsForEveryCountry;
        foreach (var country in _countriesActionPoints)
            country.Value += country.Data.ActionPointsPerTurn + _random.Float(-deviation, deviation);

        // After a lesson, hundreds of turns may be due. They are spread over many frames.
        var most = 1 + (int)MathF.Round(seconds * TurnsPerSecond);
        for (var i = 0; i < most && _currentTurn < (int)(time * TurnsPerSecond); i++, _currentTurn++)
            TakeTurn();
    }

    public float ForecastTurns(CountryAIData country, float seconds) => seconds * TurnsPerSecond
        * country.ActionPointsPerTurn / _countriesActionPoints.Sum(other => other.Data.ActionPointsPerTurn);

    private void TakeTurn()
    {
        if (PickNext() is not { } next)
            return;

        next.Value = 0;
        if (!_countries.IsCountryColonized(next.Data.CountryKey))
            MakeMove(Choose(next.Data), next.Data.CountryKey, next.Data.ActionPointsPerTurn);
    }

    private CountryActionPoint? PickNext()
    {
        CountryActionPoint? most = null;
        foreach (var country in _countriesActionPoints)
            if (country.Value > (most?.Value ?? 0))
                most = country;

        return most;
    }

    private AIBehaviourTemplate Choose(CountryAIData country) => _random.GetWinRandomsObject(
        country.AIBehaviorData.ConvertAll(choice => new CandidateRandomObject<AIBehaviourTemplate>(
            choice.AIBehaviorTemplate, choice.AIBehaviorTemplateChance)));

    /// <summary>The move goes on by itself: a battle takes its time.</summary>
    private void MakeMove(AIBehaviourTemplate template, string countryKey, float points)
    {
        foreach (var behaviour in _behaviours)
            if (behaviour.GetAIBehaviourTemplateType() == template)
                behaviour.MakeMove(countryKey, points).Forget();
    }

    private sealed class CountryActionPoint(CountryAIData data)
    {
        public CountryAIData Data { get; } = data;

        /// <summary>What it has gathered since it last acted.</summary>
        public float Value { get; set; }
    }
}
