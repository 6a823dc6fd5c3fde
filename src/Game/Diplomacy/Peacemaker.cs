using Game.ComputerPlayers;
using Game.Exploration;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>What it takes until another player likes the one at this computer too much to attack him.</summary>
/// <param name="Explorers">How many more have to do business there. None where a kind word is enough.</param>
/// <param name="Free">How many are at home.</param>
/// <param name="Elsewhere">How many are on other journeys, from which they can be called back.</param>
/// <param name="Seconds">Game time until all of them have done their business.</param>
/// <param name="IsTaken">Whether those who are there already are enough.</param>
public readonly record struct WayToPeace(int Explorers, int Free, int Elsewhere, double Seconds, bool IsTaken)
{
    /// <summary>How many the player would have to hire.</summary>
    public int Missing => Math.Max(Explorers - Free - Elsewhere, 0);

    public bool HasEnough => Missing == 0;
}

/// <summary>Explorers of the player who could do business in a country, so that its people become his allies.</summary>
/// <param name="IsEnough">Whether so many can leave now, and the people will be allies when they come home.</param>
public sealed record WayToAlly(string CountryKey, int Explorers, bool IsEnough);

/// <summary>How far the people of a country are from the next step of friendship with the player.</summary>
/// <param name="IsDangerous">Whether they live next to him, and haven't promised peace.</param>
public readonly record struct StepOfFriendship(bool IsDangerous, float MissingPoints)
{
    /// <summary>Sorts those first whose friendship is worth most now: dangerous neighbours, and then whoever is nearest to the step.</summary>
    public (bool IsSafe, float MissingPoints) Order => (!IsDangerous, MissingPoints);
}

/// <summary>
/// Keeps others from attacking the player at this computer, or makes them his allies: he answers them kindly, and his explorers do business with them.
/// </summary>
public sealed class Peacemaker
{
    /// <summary>Of an explorer. Nobody more has to travel for a rounded digit.</summary>
    private const float Tolerance = 0.001f;

    /// <summary>While somebody travels, a grudge may end or a bonus begin. His visit counts so many times as much then.</summary>
    private const float MostWarming = 1.6f;

    /// <summary>Points of a relation: peace, and a suitcase full of money. Nobody goes for more by himself, or half the world would be one visit away from an alliance.</summary>
    private const float FriendlyEnough = 60;

    private IDiplomaticRelationsService _relations = null!;
    private IDiplomaticRelationsBenefitsService _benefits = null!;
    private IDiplomacyModifiersService _bonuses = null!;
    private IDiplomacyDataService _diplomacy = null!;
    private IDiplomaticCommunicationService _letters = null!;
    private IBusinessMissionService _business = null!;
    private IForeignEconomicMissionsDataService _settings = null!;
    private ITimedMissionService _missions = null!;
    private IWorldExploringCountriesManager _explorations = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldMapManager _map = null!;
    private IAIAttackDelayProvider _attacks = null!;

    private PlayerData Me => _players.GetMyPlayerData();

    public void Construct(
        IDiplomaticRelationsService relations,
        IDiplomaticRelationsBenefitsService benefits,
        IDiplomacyModifiersService bonuses,
        IDiplomacyDataService diplomacy,
        IDiplomaticCommunicationService letters,
        IBusinessMissionService business,
        IForeignEconomicMissionsDataService settings,
        ITimedMissionService missions,
        IWorldExploringCountriesManager explorations,
        IWorldPlayersManager players,
        IWorldCountriesManager countries,
        IWorldMapManager map,
        IAIAttackDelayProvider attacks)
    {
        _relations = relations;
        _benefits = benefits;
        _bonuses = bonuses;
        _diplomacy = diplomacy;
        _letters = letters;
        _business = business;
        _settings = settings;
        _missions = missions;
        _explorations = explorations;
        _players = players;
        _countries = countries;
        _map = map;
        _attacks = attacks;
    }

    /// <returns>Null where there is peace, and for whom there never will be.</returns>
    public WayToPeace? FindWay(string playerKey)
    {
        if (_players.GetPlayerData(playerKey) is not { } other
            || _benefits.GetInactiveBenefits(playerKey, Me.Key).FirstOrDefault(tier => tier.TierName == nameof(RelationBenefitType.NonAggression)) is not { } peace)
            return null;

        var missing = peace.Threshold - _relations.GetRelationValueFromTo(playerKey, Me.Key);
        var seconds = 0f;
        foreach (var mission in BusinessWith(other))
        {
            if (missing <= 0)
                break;

            missing -= _business.GetRelationGain(mission);
            seconds = Math.Max(seconds, SecondsLeft(mission));
        }

        var isTaken = missing <= 0;
        if (!_letters.IsShownMessage(playerKey))
            missing -= _relations.GetDiplomacyRelationsFromMessage(playerKey, Me.Key);

        var explorers = missing > 0 ? CountFor(other, missing) : 0;
        if (explorers > 0)
            seconds = Math.Max(seconds, _settings.GetTimeForMission() / _explorations.GetCurrentResearchersExploringSpeed());

        return new WayToPeace(explorers, Math.Max(_missions.GetFreeExplorersCount(), 0), Elsewhere(other).Sum(CountOn), seconds, isTaken);
    }

    /// <summary>Explorers who are at home, and those who left by themselves and would come back.</summary>
    public int CountReady => Math.Max(_missions.GetFreeExplorersCount(), 0) + OnTheirOwn().Sum(CountOn);

    /// <summary>Those of them who could go to a country. Who is there already can't come back from it, too.</summary>
    public int CountReadyFor(params IReadOnlyList<string> countryKeys) =>
        Math.Max(_missions.GetFreeExplorersCount(), 0) + OnTheirOwn().Where(mission => !countryKeys.Contains(mission.TargetCountryKey)).Sum(CountOn);

    /// <summary>All who could become allies by the next visit, first whoever needs the fewest explorers for it.</summary>
    public List<WayToAlly> FindNextAllies()
    {
        var (ready, there) = (CountReady, OnTheirOwn().ToLookup(mission => mission.TargetCountryKey, CountOn));
        return
        [
            .. from future in FindFutureAllies()
               let home = future.People.BaseCountryKey
               select new WayToAlly(home, future.Explorers, future.Explorers <= ready - there[home].Sum()),
        ];
    }

    /// <summary>As many of them as can be won at once.</summary>
    public List<WayToAlly> FindAlliesAtOnce()
    {
        var (ways, explorers) = (new List<WayToAlly>(), 0);
        foreach (var way in FindNextAllies().Where(way => way.IsEnough))
        {
            if (explorers + way.Explorers > CountReadyFor([.. ways.Select(other => other.CountryKey), way.CountryKey]))
                break;

            ways.Add(way);
            explorers += way.Explorers;
        }

        return ways;
    }

    /// <summary>Those who will be allies as soon as the explorers who are there come home.</summary>
    public List<string> FindComingAllies() =>
    [
        .. from key in _missions.GetActiveMissions().OfType<BusinessMission>().Select(mission => mission.TargetCountryKey).Distinct()
           where FindPeople(key) is { } people && MissingToAlly(people) > 0 && CountToAlly(people) == 0
           select key,
    ];

    /// <summary>From where explorers would come back who left by themselves, if the player sends them elsewhere.</summary>
    public List<string> FindReturns() => [.. OnTheirOwn().Select(mission => mission.TargetCountryKey).Distinct()];

    /// <summary>Game time until the last of those is home who do business in a country. Null where nobody does.</summary>
    public double? SecondsOfBusiness(string countryKey) =>
        _missions.GetActiveMissions().OfType<BusinessMission>().Where(mission => mission.TargetCountryKey == countryKey).Max(mission => (double?)SecondsLeft(mission));

    /// <summary>Sends them. Where too few are at home, some come back from where they went by themselves.</summary>
    public void Visit(params IReadOnlyList<WayToAlly> ways)
    {
        CallBack(OnTheirOwn().Where(mission => !ways.Any(way => way.CountryKey == mission.TargetCountryKey)), ways.Sum(way => way.Explorers));
        foreach (var way in ways)
            _business.StartBusinessMission(way.CountryKey, way.Explorers);
    }

    /// <summary>
    /// Where explorers go who leave by themselves: to those who come nearest to the next step of friendship. Who becomes an ally is up to the player, so
    /// nobody makes a visit that would be the last one to it, not even with a fleet that arrives meanwhile. Nor does anybody visit whom the player has betrayed.
    /// </summary>
    /// <param name="onlyDangerous">Only neighbours who could attack.</param>
    public List<WayToAlly> FindOwnVisits(bool onlyDangerous)
    {
        var (free, ways) = (_missions.GetFreeExplorersCount(), new List<WayToAlly>());
        if (free < 1)
            return ways;

        var visits =
            from people in FindFutureAllies().Select(future => future.People)
            where !BusinessWith(people).Any()
            let step = FindNextStep(people.BaseCountryKey)
            where step is { } next && (next.IsDangerous || !onlyDangerous)
                && next.MissingPoints <= FriendlyEnough - _relations.GetRelationValueFromTo(people.Key, Me.Key) + Tolerance
            let most = CountFor(people, MissingToAlly(people) / MostWarming - PointsOfTrade(people)) - 1
            where most > 0
            orderby step.Value.Order
            select (people, explorers: Math.Min(CountFor(people, step.Value.MissingPoints), most));
        foreach (var (people, explorers) in visits)
        {
            ways.Add(new WayToAlly(people.BaseCountryKey, Math.Min(explorers, free), IsEnough: false));
            free -= explorers;
            if (free < 1)
                break;
        }

        return ways;
    }

    /// <summary>Whether a trade with the people of a country could make them allies, with all who do business there already.</summary>
    public bool WouldWinAlly(string countryKey) =>
        FindPeople(countryKey) is { } people && MissingToAlly(people) is > 0 and var missing
        && missing <= MostWarming * (ExpectedOf(people) + PointsOfTrade(people));

    /// <returns>Null for those who can't be better friends, and where somebody else rules the people.</returns>
    public StepOfFriendship? FindNextStep(string countryKey)
    {
        if (_countries.GetCountryOwner(countryKey) is not { } people
            || people == Me
            || _countries.GetCountryData(countryKey)?.BaseOwnerPlayerKey != people.Key
            || _benefits.GetInactiveBenefits(people.Key, Me.Key) is not [var next, ..])
            return null;

        return new StepOfFriendship(
            IsDangerous: !_benefits.HasBenefit(people.Key, Me.Key, RelationBenefitType.NonAggression) && _map.IsBeside(Me, countryKey),
            next.Threshold - _relations.GetRelationValueFromTo(people.Key, Me.Key));
    }

    /// <summary>Some bonuses count for each explorer, others only once for all who travel together.</summary>
    private int CountFor(PlayerData other, float missing)
    {
        var impact = _settings.GetPositiveRelationsImpact();
        var (one, two) = (WithBonuses(other, impact), WithBonuses(other, 2 * impact));
        return missing <= 0 ? 0 : Math.Max((int)MathF.Ceiling((missing - one) / (two - one) - Tolerance), 0) + 1;
    }

    private float WithBonuses(PlayerData other, float points) => _bonuses.GetRelationPointsWithModificators(Me.Key, points, other.BaseCountryKey);

    /// <summary>How many explorers it takes beside those who do business there already.</summary>
    public int CountToAlly(PlayerData other) => MissingToAlly(other) is > 0 and var missing ? CountFor(other, missing - ExpectedOf(other)) : 0;

    private float MissingToAlly(PlayerData other) => _diplomacy.GetPointsToVassalize() - _relations.GetRelationValueFromTo(other.Key, Me.Key);

    private float PointsOfTrade(PlayerData other) => _relations.GetDiplomacyRelationsFromTrade(Me.Key, other.Key);

    /// <summary>What those bring who do business there.</summary>
    private float ExpectedOf(PlayerData other) => BusinessWith(other).Sum(_business.GetRelationGain);

    /// <returns>Null for the player's own people, and for those whom he rules.</returns>
    private PlayerData? FindPeople(string countryKey) =>
        !Me.IsPlayerCountry(countryKey) && _players.GetPlayerData(_countries.GetCountryData(countryKey)?.BaseOwnerPlayerKey) is { } people && people != Me ? people : null;

    private IEnumerable<(PlayerData People, int Explorers)> FindFutureAllies() =>
        from key in Me.ExploringCountries?.ExploredCountries ?? []
        let people = FindPeople(key)
        where people != null
        let explorers = CountToAlly(people)
        where explorers > 0
        orderby explorers, _relations.GetRelationValueFromTo(people.Key, Me.Key) descending
        select (people, explorers);

    /// <summary>Those come first who would be away the longest.</summary>
    private void CallBack(IEnumerable<TimedMission> missions, int explorers)
    {
        foreach (var mission in missions.OrderByDescending(SecondsLeft).ToList())
            if (_missions.GetFreeExplorersCount() < explorers)
                _missions.CancelMission(mission);
    }

    private static IEnumerable<TimedMission> OnTheirOwn() => [];

    private static int CountOn(TimedMission mission) => Math.Max(mission.ExplorersCount, 1);

    private static float SecondsLeft(TimedMission mission) => (mission.ProgressTime.TargetTime - mission.ProgressTime.CurrentTime) / mission.Speed;

    /// <summary>Whoever makes peace with another attacker stays there, or that one would come after all.</summary>
    private IEnumerable<TimedMission> Elsewhere(PlayerData other) => _missions.GetActiveMissions().Except(BusinessWith(other))
        .Where(mission => mission is not BusinessMission || _attacks.FindPlan(mission.TargetCountryKey) is not { IsPlayerWarned: true });

    private IEnumerable<BusinessMission> BusinessWith(PlayerData other) =>
        _missions.GetActiveMissions().OfType<BusinessMission>().Where(mission => mission.TargetCountryKey == other.BaseCountryKey);
}
