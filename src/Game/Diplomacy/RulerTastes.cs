using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>What a ruler values more than others do.</summary>
public enum RulerTaste
{
    /// <summary>Explorers who come to do business.</summary>
    Visits,

    /// <summary>Fleets.</summary>
    Trade,

    /// <summary>Money for what has just happened to him.</summary>
    Help,

    /// <summary>That somebody beats the neighbour whom he can't stand.</summary>
    Victories,
}

/// <summary>
/// Knows what pleases each ruler most, so that it pays to look at whom one courts: whoever comes from business likes trade, preachers a helping hand, and
/// soldiers a victory over the people next door.
/// </summary>
public sealed class RulerTastes
{
    /// <summary>What all others thank for with a handshake.</summary>
    public const float PointsOfVictory = 30;

    /// <summary>Peoples of whom nobody would believe that they can't stand each other.</summary>
    private static readonly (string One, string Other)[] Kin =
    [
        ("albania_country", "kosovo_country"), ("algeria_country", "western_sahara_country"), ("azerbaijan_country", "turkey_country"), ("italy_country", "vatican_country"),
        ("moldova_country", "romania_country"), ("montenegro_country", "republic_of_serbia_country"),
    ];

    private readonly Dictionary<string, PlayerData?> _enemies = [];

    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldMapManager _map = null!;
    private RulerVoices _voices = null!;

    public void Construct(IWorldPlayersManager players, IWorldCountriesManager countries, IWorldMapManager map, RulerVoices voices) =>
        (_players, _countries, _map, _voices) = (players, countries, map, voices);

    public RulerTaste TasteOf(PlayerData ruler) => KindOf(ruler) switch
    {
        SkillType.Production => RulerTaste.Trade,
        SkillType.Influence => RulerTaste.Help,

        // Once they are beaten, he has time for guests.
        SkillType.Military when EnemyOf(ruler) is { } enemy && _countries.GetCountryOwner(enemy.BaseCountryKey) == enemy => RulerTaste.Victories,
        _ => RulerTaste.Visits,
    };

    /// <summary>How many times as much something counts to him as to others.</summary>
    public float GetWeight(PlayerData ruler, RelationCause cause) => cause switch
    {
        RelationCause.Trade when TasteOf(ruler) == RulerTaste.Trade => 2,
        RelationCause.Event when TasteOf(ruler) == RulerTaste.Help => 1.5f,
        RelationCause.Business when TasteOf(ruler) == RulerTaste.Visits => 1.25f,
        _ => 1,
    };

    /// <summary>
    /// The people next door whom he can't stand: they laugh about other things than he does. It is the same all evening long, whoever rules there, and never
    /// what is no joke.
    /// </summary>
    public PlayerData? EnemyOf(PlayerData ruler)
    {
        if (!_enemies.TryGetValue(ruler.Key, out var enemy))
            _enemies[ruler.Key] = enemy = FindEnemy(ruler);

        return enemy;
    }

    /// <summary>All who can't stand him.</summary>
    public IEnumerable<PlayerData> EnemiesOf(PlayerData ruler) => PeoplesBeside(ruler).Where(neighbour => EnemyOf(neighbour) == ruler);

    /// <summary>Whoever of them is a soldier, and would love to see him beaten.</summary>
    public IEnumerable<PlayerData> AdmirersOfVictoryOver(PlayerData ruler) => EnemiesOf(ruler).Where(neighbour => KindOf(neighbour) == SkillType.Military);

    private static SkillType KindOf(PlayerData ruler) => LeadersSettings.SkillTypeOf(ruler.Leader?.Key ?? "");

    private PlayerData? FindEnemy(PlayerData ruler)
    {
        var (me, temper) = (_players.GetMyPlayerData(), _voices.TemperOf(ruler));
        return PeoplesBeside(ruler).FirstOrDefault(neighbour =>
            neighbour != me && _voices.TemperOf(neighbour) != temper && RulerVoices.AreAtEase(ruler.BaseCountryKey, neighbour.BaseCountryKey)
            && !AreKin(ruler.BaseCountryKey, neighbour.BaseCountryKey));
    }

    private static bool AreKin(string oneKey, string otherKey) => Kin.Contains((oneKey, otherKey)) || Kin.Contains((otherKey, oneKey));

    private IEnumerable<PlayerData> PeoplesBeside(PlayerData ruler) =>
        from place in _map.WorldMap.FindByKey(ruler.BaseCountryKey)?.Neighbours ?? []
        let people = _players.GetPlayerData(_countries.GetCountryData(place.Key)?.BaseOwnerPlayerKey)
        where people is not null && people != ruler
        select people;
}
