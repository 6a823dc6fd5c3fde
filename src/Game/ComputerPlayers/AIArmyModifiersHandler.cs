using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.NewGame;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>Gives the computer players room for larger armies, and lets them drill their soldiers while the player's empire grows.</summary>
public interface IAIArmyModifiersHandler
{
    /// <summary>The player's conquests have frightened the others, whose armies will soon be clearly stronger.</summary>
    event Action? OnAlarmed;

    void Init();

    void AddCapacityModifier(string ownerKey, float value);

    /// <summary>Whether the soldiers of this player are stronger than at first because of the empire of the one at this computer.</summary>
    bool HasDrilled(PlayerData player);

    /// <summary>What becomes of the most wakeful if nobody else falls.</summary>
    /// <returns>How many times as strong as now they will be, and after how many seconds.</returns>
    (double Factor, double Seconds) GetOutlook();
}

/// <inheritdoc cref="IAIArmyModifiersHandler"/>
/// <remarks>
/// No conquest makes soldiers dearer for the player, so he can pay for more and more of them. What keeps the last hundred countries from falling
/// to him within half an hour is that they have seen him coming. They need minutes to learn: nobody is stronger at once because another has fallen.
/// On the march nobody learns, nor does whoever is about to be attacked: a battle ends as it was announced. Nor does the one for whom the player saves.
/// </remarks>
public sealed class AIArmyModifiersHandler : BaseDisposableEventSubscriber, IAIArmyModifiersHandler
{
    /// <summary>When the player has won so many countries in the usual time, the soldiers of the weakest ones have doubled their power.</summary>
    private const float CountriesForDoublePower = 10.5f;

    /// <summary>Four fifths of the world. Whoever is still free then has learned all there is, and the last countries take him no whole evening.</summary>
    private const int MostAlarming = 140;

    /// <summary>
    /// His first conquests alarm nobody, an empire alarms the whole world: twice as many make them gain more than three times as much. With more, the weak would
    /// soon be as strong as great powers, and nobody within his reach.
    /// </summary>
    private const float PowerOfAlarm = 1.75f;

    /// <summary>Whoever takes one country in so many seconds seems no worse than other conquerors. The first ones don't count.</summary>
    private const double SecondsForCountry = 90;

    private const double FirstCountries = 3;

    /// <summary>Whoever is twice as fast alarms them so much more, and whoever takes his time less: so wars stay worth it for both.</summary>
    private const float PowerOfHaste = 2.5f;

    private const float MostHaste = 3;

    /// <summary>In times of what the player wins: the harder the world, the sooner it is alarmed.</summary>
    private const float MostPace = 1.15f;

    /// <summary>The strongest need it least. They learn this part of it.</summary>
    private const float LeastZeal = 0.16f;

    /// <summary>Days between two exercises: ten seconds.</summary>
    private const double DaysToRest = 5;

    /// <summary>The part of their power that they gain in one exercise at most.</summary>
    private const float MostAtOnce = 0.07f;

    /// <summary>Whoever knows much already learns more slowly: else a whole empire that falls would double the armies of all others within a minute or two.</summary>
    private const float PowerOfKnowledge = 0.75f;

    /// <summary>The player should know why their armies grow, when they are about to become so many times as strong.</summary>
    private const float LeapToTell = 1.3f;

    private const double SecondsBetweenAlarms = 1200;

    /// <summary>Before, they are few, and he has heard enough new things.</summary>
    private const int CountriesForAlarm = 5;

    private const float GainToNotice = 0.02f;

    /// <summary>Some rulers sleep well beside any conqueror: they learn this part of what the most wakeful do. So he always finds somebody whom he can beat.</summary>
    private const float LeastWorry = 0.25f;

    /// <summary>Where fewer people live, there is nobody to train: a thousand learn a quarter of what they do. So no dwarf outgrows a nation.</summary>
    private const float SmallNation = 100_000;

    private const float PowerOfPeople = 0.3f;

    /// <summary>Spreads the wakeful evenly among large and small countries: the golden ratio never meets itself again.</summary>
    private const double Spread = 0.618034;

    private readonly Dictionary<string, float> _worries = [];
    private readonly Dictionary<string, TagsFloatModificator> _drills = [];

    private IWorldModificatorsManager _modificators = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldDifficultiesManager _difficulties = null!;
    private IGameplaySettingsDataManager _settings = null!;
    private WatchedCountries _watched = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private Courage _courage = null!;
    private IGameDateService _date = null!;
    private IWorldDataManager _world = null!;
    private DateTime _lastExercise;

    public event Action? OnAlarmed;

    public void Construct(
        IWorldModificatorsManager modificators,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IWorldDifficultiesManager difficulties,
        IGameplaySettingsDataManager settings,
        WatchedCountries watched,
        IAIAttackDelayProvider attacks,
        Courage courage,
        IGameDateService date,
        IWorldDataManager world)
    {
        _modificators = modificators;
        _countries = countries;
        _players = players;
        _difficulties = difficulties;
        _settings = settings;
        _watched = watched;
        _attacks = attacks;
        _courage = courage;
        _date = date;
        _world = world;
    }

    private WorldData World => _world.GetCurrentWorldData()!;

    public void Init()
    {
        var me = _players.GetMyPlayerData();
        foreach (var country in _countries.GetAllWorldCountriesData())
            _worries[country.Key] = float.Lerp(LeastWorry, 1, (float)(_worries.Count * Spread % 1));

        foreach (var country in _countries.GetAllWorldCountriesData())
            if (country.BaseOwnerPlayerKey is { } owner && country.CurrentOwnerPlayerKey != me.Key)
                AddCapacityModifier(owner, ComputerPlayerGifts.RoomInEachArmy);

        _lastExercise = _date.GetCurrentDate();
        Drill(World.Drill ?? FindWanted(), isAtOnce: true);
        EnsureSubscribed();
    }

    public void AddCapacityModifier(string ownerKey, float value) => _modificators.AddOrUpdateModifier(
        ownerKey, new TagsFloatModificator(FloatModificatorOperation.Add, value, 0, [.. TagSets.ArmyCapacity]), mergeModificatorValues: false);

    public bool HasDrilled(PlayerData player) => _drills.TryGetValue(player.Key, out var drill) && drill.Value >= GainToNotice;

    public (double Factor, double Seconds) GetOutlook()
    {
        var (drill, wanted, exercises) = (World.Drill ?? 0, FindWanted(), 0);
        var factor = (1 + wanted) / (1 + drill);
        for (; drill < wanted; exercises++)
            drill += GetMostAtOnce(drill);

        return (factor, _date.GetSecondsUntil(_date.GetCurrentDate().AddDays(exercises * DaysToRest)));
    }

    protected override void SubscribeToEvents() => _date.OnDateChanged += DrillOn;

    protected override void UnsubscribeFromEvents() => _date.OnDateChanged -= DrillOn;

    private float FindWanted()
    {
        var won = _players.GetMyPlayerData().CountCountriesWon();
        var haste = Math.Min(won / (float)(FirstCountries + World.TotalTime / SecondsForCountry), MostHaste);

        // Where others act much faster still, they would learn so much that nobody could win the last countries.
        var pace = Math.Min(MathF.Sqrt(_difficulties.GetPaceOfOthers()), MostPace);
        return _courage.ZealOfWorld * MathF.Pow(pace * Math.Min(won, MostAlarming) / CountriesForDoublePower, PowerOfAlarm) * MathF.Pow(haste, PowerOfHaste);
    }

    private static float GetMostAtOnce(float drill) => MostAtOnce * MathF.Pow(1 + drill, PowerOfKnowledge);

    private void DrillOn(string date)
    {
        if ((_date.GetCurrentDate() - _lastExercise).TotalDays < DaysToRest)
            return;

        _lastExercise = _date.GetCurrentDate();
        var (drill, wanted) = (World.Drill ?? 0, FindWanted());
        var most = GetMostAtOnce(drill);
        if (1 + wanted >= LeapToTell * (1 + drill) && World.TotalTime >= World.NextAlarm && _players.GetMyPlayerData().CountCountriesWon() >= CountriesForAlarm)
        {
            World.NextAlarm = World.TotalTime + SecondsBetweenAlarms;
            OnAlarmed.Tell();
        }

        if (drill != wanted || World.UnusualDrills.Count > 0)
            Drill(Math.Clamp(wanted, drill - most, drill + most));
    }

    private void Drill(float drill, bool isAtOnce = false)
    {
        World.Drill = drill;
        foreach (var player in _players.GetAllPlayersData())
            if (player != _players.GetMyPlayerData())
                Drill(player, drill, isAtOnce);
    }

    private void Drill(PlayerData player, float drill, bool isAtOnce)
    {
        // Whoever has missed some exercises catches up with them one by one.
        var (before, wanted) = (_drills.TryGetValue(player.Key, out var known) ? known.Value : 0, drill * GetZeal(player));
        var gain = isAtOnce ? World.UnusualDrills.GetValueOrDefault(player.Key, wanted)
            : _watched.Contains(player.BaseCountryKey) ? Math.Min(before, wanted)
            : _attacks.IsComingForPlayer(player.BaseCountryKey) || !_attacks.IsCountryScheduledForAttack(player.BaseCountryKey) ? before
            : Math.Min(wanted, before + GetMostAtOnce(before));
        if (gain == wanted)
            World.UnusualDrills.Remove(player.Key);
        else
            World.UnusualDrills[player.Key] = gain;

        if (gain == before)
            return;

        if (_drills.Remove(player.Key, out var old))
            _modificators.RemoveModificator(player.Key, old);

        if (gain > 0)
            _modificators.AddModificator(
                player.Key, _drills[player.Key] = new TagsFloatModificator(FloatModificatorOperation.Multiply, gain, 0, TagSets.ArmyAttack), isCanDublicate: true);
    }

    private float GetZeal(PlayerData player)
    {
        // A damaged save may have lost his home.
        if (_countries.GetCountryData(player.BaseCountryKey) is not { } home)
            return 1;

        var wealth = ArmyWealth.Of(_settings.GetBaseIncomePerCountry(home.Key), home.CurrentPopulation);
        var people = MathF.Pow(Math.Min(home.CurrentPopulation / SmallNation, 1), PowerOfPeople);
        return people * _worries[home.Key] * float.Lerp(1, LeastZeal, (wealth - ArmyWealth.Least) / (ArmyWealth.Most - ArmyWealth.Least));
    }
}
