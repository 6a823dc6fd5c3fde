using Foundation.Randoms;
using Foundation.Time;
using Game.ComputerPlayers.Behaviours;
using Game.Diplomacy;
using Game.NewGame.CustomGames;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>Lets the computer players act, one after the other.</summary>
public interface IGameTurnsManager : ICustomDataHandler, IServiceValidator
{
    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    /// <param name="time">Game time since the session began.</param>
    void UpdateTurns(float seconds, float time);
}

/// <inheritdoc cref="IGameTurnsManager"/>
/// <remarks>All gather points all the time. Whoever has the most when a turn is due takes it, and begins anew.</remarks>
public sealed class GameTurnsManager : IGameTurnsManager
{
    /// <summary>How often a neighbour of the player's colonies wants them, whatever it usually does.</summary>
    private const float ChanceToEnvy = 0.3f;

    /// <summary>Seconds after which somebody loses patience, so that no year passes without a war.</summary>
    private const float LongestPeace = 500;

    private readonly List<CountryActionPoint> _countriesActionPoints = [];

    private int _currentTurn;
    private float _time;
    private float _peace;
    private float _difficultyMultiplier;
    private float _aiPointsMultiplier = 1;
    private GameTurnsSettingsData _settings = null!;
    private IServicesValidatorProvider _validators = null!;
    private IGameTurnsDataManager _data = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldDifficultiesManager _difficulties = null!;
    private IWorldMapManager _map = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private GreatPowers _greatPowers = null!;
    private Ambitions _ambitions = null!;
    private Envy _envy = null!;
    private IReadOnlyList<IBehaviourTemplate> _behaviours = [];
    private IRandomSource _random = null!;

    public bool IsValid { get; private set; } = true;

    public void Construct(
        IServicesValidatorProvider validators,
        IGameTurnsDataManager data,
        IWorldPlayersManager players,
        IWorldCountriesManager countries,
        IWorldDifficultiesManager difficulties,
        IWorldMapManager map,
        IAIAttackDelayProvider attacks,
        GreatPowers greatPowers,
        Ambitions ambitions,
        Envy envy,
        IReadOnlyList<IBehaviourTemplate> behaviours,
        IRandomSource random)
    {
        _validators = validators;
        _data = data;
        _players = players;
        _countries = countries;
        _difficulties = difficulties;
        _map = map;
        _attacks = attacks;
        _greatPowers = greatPowers;
        _ambitions = ambitions;
        _envy = envy;
        _behaviours = behaviours;
        _random = random;
    }

    public void Init()
    {
        _validators.AddValidator<IGameTurnsManager>(this);
        _settings = _data.GetSettingsData();
        _difficultyMultiplier = _difficulties.GetCurrentDifficultySettingsData()?.MultiplierAIActionPointsValue ?? 1;

        var home = _players.GetMyPlayerData().BaseCountryKey;
        _ambitions.Init();
        _countriesActionPoints.Clear();
        foreach (var country in _settings.CountryAIData)
            if (country.CountryKey != home && _countries.GetCountryData(country.CountryKey) is { } known)
                Add(country, _players.GetPlayerData(known.BaseOwnerPlayerKey));
    }

    public void CustomInit(CustomData customData) => _aiPointsMultiplier = customData.AiTurns == 0 ? 1 : customData.AiTurns;

    public void SetValidationValue(bool isValid)
    {
        // Turns that fell into the lesson are left out. Else all of them would be taken at once now.
        if (isValid && !IsValid)
            _currentTurn = TurnAt(_time);

        IsValid = isValid;
    }

    public void UpdateTurns(float seconds, float time)
    {
        _time = time;
        if (!IsValid)
            return;

        var deviation = _settings.RandomActionPointsForEveryCountry;
        foreach (var country in _countriesActionPoints)
            country.Value += (country.Data.ActionPointsPerTurn + _random.Float(-deviation, deviation)) * (_greatPowers.Contains(country.Player) ? GreatPowers.Pace : 1);

        _envy.Update();
        _peace += seconds;
        if (_attacks.GetReadyAttacker() is { } attacker)
        {
            _peace = 0;
            MakeMove(AIBehaviourTemplate.Aggressive, attacker, 1);
            return;
        }

        // At a fast pace several are due at once.
        for (; _currentTurn < TurnAt(time); _currentTurn++)
            TakeTurn();
    }

    private void Add(CountryAIData country, PlayerData? player)
    {
        country = new CountryAIData { CountryKey = country.CountryKey, ActionPointsPerTurn = country.ActionPointsPerTurn, AIBehaviorData = _ambitions.TemperOf(country) };

        _countriesActionPoints.Add(new CountryActionPoint(country, player));
    }

    private void TakeTurn()
    {
        if (PickNext() is not { } next)
            return;

        next.Value = 0;
        if (!_countries.IsCountryColonized(next.Data.CountryKey) && !_attacks.IsResting(next.Data.CountryKey))
            MakeMove(Choose(next.Data), next.Data.CountryKey, next.Data.ActionPointsPerTurn * _difficultyMultiplier);
    }

    /// <summary>Where everybody gathers points faster, they all have to act more often, or nothing would be harder.</summary>
    private int TurnAt(float time) => (int)(time * _difficultyMultiplier * _aiPointsMultiplier / _settings.SecondsForTurn);

    private CountryActionPoint? PickNext()
    {
        CountryActionPoint? most = null;
        foreach (var country in _countriesActionPoints)
            if (country.Value > (most?.Value ?? 0))
                most = country;

        return most;
    }

    private AIBehaviourTemplate Choose(CountryAIData country) =>
        _peace > LongestPeace || (_random.Double() < ChanceToEnvy && IsNextToMyColony(country.CountryKey))
            ? AIBehaviourTemplate.Aggressive
            : _random.GetWinRandomsObject(country.AIBehaviorData.ConvertAll(choice =>
                new CandidateRandomObject<AIBehaviourTemplate>(choice.AIBehaviorTemplate, choice.AIBehaviorTemplateChance)));

    private bool IsNextToMyColony(string countryKey)
    {
        var colonies = _players.GetMyPlayerData().ColonizedCountriesKeys;
        return _map.WorldMap.FindByKey(countryKey)?.Neighbours.Any(neighbour => colonies.Contains(neighbour.Key)) == true;
    }

    /// <summary>The move goes on by itself: a battle takes its time.</summary>
    private void MakeMove(AIBehaviourTemplate template, string countryKey, float points)
    {
        foreach (var behaviour in _behaviours)
            if (behaviour.GetAIBehaviourTemplateType() == template)
                behaviour.MakeMove(countryKey, points).Forget();
    }

    private sealed class CountryActionPoint(CountryAIData data, PlayerData? player)
    {
        public CountryAIData Data { get; } = data;

        /// <summary>Whose home it is.</summary>
        public PlayerData? Player { get; } = player;

        /// <summary>What it has gathered since it last acted.</summary>
        public float Value { get; set; }
    }
}
