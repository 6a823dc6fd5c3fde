using Foundation.Randoms;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Events.Quests;
using Game.Military.Armies;
using Game.Military.Units;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Geography;

namespace Game.ComputerPlayers;

/// <summary>
/// Sees to it that the player at this computer is never safe for long, however many friends he has. When nobody has threatened him for a while,
/// somebody near comes for one of his colonies, from farther away only if need be, and hires what he lacks for it. Whoever has none may lose a friend.
/// From another continent come only great powers, and whom the player has angered: better nobody than a stranger without a reason. Whoever holds a
/// large part of the world has to do with great powers only, as long as one of them is left, and they come for what hurts him.
/// </summary>
public sealed class Envy : IDisposable
{
    /// <summary>So many of the nearest countries of each circle are in reach.</summary>
    private const int Reach = 16;

    /// <summary>Of those who live beyond the region, only the very nearest come.</summary>
    private const int FarReach = 4;

    /// <summary>Whoever lives farther away, from one middle to the other, has nothing to do with a country, unless he lives beside it.</summary>
    private const double Region = 900;

    /// <summary>Nobody believes a longer way, unless he has a reason, and nobody else comes.</summary>
    private const double LongestMarch = 2500;
    private const double LongestMarchOfGreat = 4000;

    /// <summary>And from so far away, nobody comes at all.</summary>
    private const double EndOfWorld = 8000;

    /// <summary>They look at so many countries at once, and at others a little later.</summary>
    private const int MostTargets = 10;

    /// <summary>Where he would miss none of them, they come for one of the dearest.</summary>
    private const int FewTargets = 3;

    private const int WarsInFrame = 8;
    private const int CountriesInFrame = 8;

    private const int SecondsBetweenLooks = 5;

    /// <summary>Those who come together don't arrive at the same moment.</summary>
    private const float SecondsBetweenFronts = 25;

    /// <summary>Of the player's income. For less, nobody joins those who come already.</summary>
    private const double LeastForCompany = 0.02;

    /// <summary>
    /// What they come for, in parts of the player's income: mostly for what he would miss, sometimes for a poor country that he may let go, and sometimes for
    /// the best that he has.
    /// </summary>
    private static readonly (double Least, double Most) Usual = (0.05, 0.15), Small = (0.008, 0.045), Splendid = (0.12, 0.28);

    private const float ChanceOfSmall = 0.25f;
    private const float ChanceOfSplendid = 0.3f;

    /// <summary>A mission that was won with a country makes it as dear to them as so many times its income.</summary>
    private const float WorthOfMission = 2;

    /// <summary>The part of each army that joins it before the price of the defence is looked at again.</summary>
    private const float Levy = 0.15f;
    private const int MostLevies = 5;

    private readonly CancellationTokenSource _end = new();

    private IAIAttackDelayProvider _attacks = null!;
    private AttackRules _rules = null!;
    private GreatPowers _greatPowers = null!;
    private WatchedCountries _watched = null!;
    private Levies _levies = null!;
    private Marches _marches = null!;
    private Courage _courage = null!;
    private BoughtPeace _peace = null!;
    private Avengers _avengers = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldMapManager _map = null!;
    private IWorldMapUnitsManager _units = null!;
    private IDiplomaticRelationsBenefitsService _relations = null!;
    private IDiplomaticRelationsService _opinions = null!;
    private Earnings _earnings = null!;
    private IWorldQuestsManager _quests = null!;
    private IRandomSource _random = null!;
    private Task _search = Task.CompletedTask;

    /// <summary>For which country somebody came last. Now it is the turn of another one.</summary>
    private string? _lastTargetKey;

    public void Construct(
        IAIAttackDelayProvider attacks,
        AttackRules rules,
        GreatPowers greatPowers,
        WatchedCountries watched,
        Levies levies,
        Marches marches,
        Courage courage,
        BoughtPeace peace,
        Avengers avengers,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IWorldMapManager map,
        IWorldMapUnitsManager units,
        IDiplomaticRelationsBenefitsService relations,
        IDiplomaticRelationsService opinions,
        Earnings earnings,
        IWorldQuestsManager quests,
        IRandomSource random)
    {
        _attacks = attacks;
        _rules = rules;
        _greatPowers = greatPowers;
        _watched = watched;
        _levies = levies;
        _marches = marches;
        _courage = courage;
        _peace = peace;
        _avengers = avengers;
        _countries = countries;
        _players = players;
        _map = map;
        _units = units;
        _relations = relations;
        _opinions = opinions;
        _earnings = earnings;
        _quests = quests;
        _random = random;
    }

    /// <summary>Whoever was paid to wait comes as soon as he may, and so does whoever wants revenge.</summary>
    private bool IsTime => _attacks.IsPlayerLeftAlone || _peace.FindReturning() is not null || _avengers.FindNext() is not null;

    public void Update()
    {
        if (!IsTime || !_search.IsCompleted)
            return;

        _search = ThreatenPlayer();
        _search.Forget();
    }

    public void Dispose() => _end.Cancel();

    private async Task ThreatenPlayer()
    {
        await Delay.Game(SecondsBetweenLooks, _end.Token);

        if (await FindThreat([]) is not { } first)
            return;

        await ArmOn(first);
        var all = new List<Threat> { first };
        while (all.Count < _attacks.MostFronts && (_greatPowers.FearPlayer || !_attacks.IsGreatPower(first.RivalKey)) && _players.GetMyPlayerData().IsPlayerCountry(first.TargetKey) && await FindThreat(all) is { } next)
        {
            await ArmOn(next);
            all.Add(next);
        }

        // Meanwhile somebody else may have come, or the country may have changed hands.
        if (!IsTime || !_rules.CanBeTarget(first.TargetKey, first.RivalKey, isFinalCheck: false))
            return;

        // He knows the player, and lets him choose.
        _peace.Forget(first.RivalKey);

        _lastTargetKey = first.TargetKey;
        _attacks.SelectAndSetTarget(first.TargetKey, first.RivalKey, isAimedAtPlayer: true, first.Reason);
        await _marches.Announce(first.RivalKey, first.TargetKey);
        for (var i = 1; i < all.Count; i++)
        {
            var (targetKey, rivalKey, _) = all[i];
            if (!_attacks.CanBeAttacked(targetKey) || !_attacks.IsNeedNewTarget(rivalKey) || _rules.KeepsPeace(rivalKey, targetKey))
                continue;

            _attacks.SelectAndSetTarget(targetKey, rivalKey, isAimedAtPlayer: true, AttackReason.Company, _attacks.GetAttackDelay(targetKey) + i * SecondsBetweenFronts);
            await _marches.Announce(rivalKey, targetKey);
        }
    }

    /// <summary>Nobody marches against a rich player with a handful of soldiers: it has to cost him something to keep his country.</summary>
    private async Task ArmOn(Threat threat)
    {
        var (targetKey, rivalKey, _) = threat;
        for (var i = 0; i < MostLevies && !_watched.Contains(rivalKey) && !_rules.IsWorthFear(targetKey, rivalKey); i++)
        {
            await Frames.Next(_end.Token);
            _levies.Grow(rivalKey, Levy);
            if (_rules.CanPlayerAnswer(targetKey, rivalKey))
                continue;

            // There is no room for so many defenders. Some more go home, so that it is still enough when the next drill has made them better.
            _levies.Grow(rivalKey, -2 * Levy);
            return;
        }
    }

    /// <summary>Nobody comes from far away as long as somebody near one of the countries can.</summary>
    /// <param name="others">Who comes already, and for which countries.</param>
    private async Task<Threat?> FindThreat(List<Threat> others)
    {
        if (others.Count == 0 && _peace.FindReturning() is var (returningKey, wantedKey))
            return new(wantedKey, returningKey, AttackReason.Payment);

        if (others.Count == 0 && _avengers.FindNext() is var (avengerKey, takenKey))
        {
            if (await FindRival(takenKey, [avengerKey], Army.New) is not null || await FindRival(takenKey, [avengerKey], Army.Part) is not null)
                return new(takenKey, avengerKey, AttackReason.Revenge);

            _avengers.Forget(avengerKey);
            if (!IsTime)
                return null;
        }

        // One blow after the other would ruin the player: what he has just lost counts, too.
        var atStake = others.Sum(other => _rules.PartOfIncome(other.TargetKey)) + _rules.PartJustLost;
        var wanted = others.Count > 0 ? (Least: LeastForCompany, Usual.Most) : ChoosePrey();
        var (missed, rest) = (new List<string>(), new List<(string Key, double Part)>());
        foreach (var targetKey in ChooseTargets().Where(targetKey => !others.Exists(other => other.TargetKey == targetKey)))
        {
            var part = _rules.PartOfIncome(targetKey);
            if (part >= wanted.Least && atStake + part <= wanted.Most && targetKey != _lastTargetKey)
                missed.Add(targetKey);
            else
                rest.Add((targetKey, part));

            // An empire has many countries, and each takes time that the picture needs.
            if ((missed.Count + rest.Count) % CountriesInFrame == 0)
                await Frames.Next(_end.Token);
        }

        var threat = await FindThreat(missed, others);
        if (threat is not null || others.Count > 0)
            return threat;

        var dearest = rest.OrderBy(target => atStake + target.Part > wanted.Most).ThenByDescending(target => target.Part).Select(target => target.Key).ToList();
        return await FindThreat(dearest[..Math.Min(FewTargets, dearest.Count)], others) ?? await FindThreat([.. dearest.Skip(FewTargets)], others);
    }

    private async Task<Threat?> FindThreat(List<string> wanted, List<Threat> others)
    {
        var targets = new List<(string Key, ILookup<Circle, string> Rivals)>();
        foreach (var targetKey in wanted.Take(MostTargets))
        {
            targets.Add((targetKey, FindRivals(targetKey, others)));
            await Frames.Next(_end.Token);
        }

        if (_courage.Boldest is { } boldestKey && others.Count == 0)
            foreach (var army in Enum.GetValues<Army>())
                foreach (var (targetKey, rivals) in NearTo(boldestKey))
                    if (rivals.SelectMany(circle => circle).Contains(boldestKey) && await FindRival(targetKey, [boldestKey], army) != null)
                        return new(targetKey, boldestKey, AttackReason.Success);

        if (_greatPowers.FearPlayer || (_attacks.IsTimeForGreatPower && others.Count == 0))
            foreach (var circle in (Circle[])[Circle.GreatNeighbours, Circle.GreatPowers])
                foreach (var army in Enum.GetValues<Army>())
                    foreach (var (targetKey, rivals) in targets)
                        if (await FindRival(targetKey, InTurn(rivals[circle], circle), army) is { } powerKey)
                            return new(targetKey, powerKey, ReasonOf(powerKey, targetKey, circle));

        // Whoever hardly guards a country beside a strong neighbour has been told of him. So it has to come true, if need be with a part of his army.
        foreach (var army in (Army[])[Army.Whole, Army.Part])
            foreach (var (targetKey, rivals) in targets)
                if (await FindRival(targetKey, InTurn(rivals[Circle.NextDoor], Circle.NextDoor), army) is { } neighbourKey)
                    return new(targetKey, neighbourKey, ReasonOf(neighbourKey, targetKey, Circle.NextDoor));

        // Whoever arms for a war stays strong, and may be the one whom the player wants to take next. So those who are strong enough come first.
        foreach (var army in (Army[])[Army.Whole, .. _random.Shuffle((List<Army>)[Army.Part, Army.New])])
            foreach (var circle in Enum.GetValues<Circle>().Where(circle => (army == Army.New && others.Count == 0) || circle != Circle.FarAway))
                foreach (var (targetKey, rivals) in targets)
                    if (await FindRival(targetKey, InTurn(rivals[circle], circle), army) is { } rivalKey)
                        return new(targetKey, rivalKey, ReasonOf(rivalKey, targetKey, circle));

        // The player may have no room for enough soldiers against all who live far away.
        foreach (var (targetKey, rivals) in others.Count == 0 ? targets : [])
            if (await FindRival(targetKey, InTurn(rivals[Circle.FarAway], Circle.FarAway), Army.Part) is { } strangerKey)
                return new(targetKey, strangerKey, ReasonOf(strangerKey, targetKey, Circle.FarAway));

        return null;

        // Whoever comes before all others still comes for what lies near him.
        IEnumerable<(string Key, ILookup<Circle, string> Rivals)> NearTo(string homeKey) =>
            targets.Where(target => WayBetween(target.Key, homeKey) <= LongestMarchOfGreat).OrderBy(target => WayBetween(target.Key, homeKey));
    }

    /// <summary>
    /// Great powers reach far, and so the nearest one comes. Next door, be it a great power or not, it is the strongest, as the player reads it beside his country. Of all others, those come
    /// first whom he has angered.
    /// </summary>
    private List<string> InTurn(IEnumerable<string> rivals, Circle circle) =>
        circle == Circle.GreatPowers ? [.. rivals]
        : circle is Circle.NextDoor or Circle.GreatNeighbours ? [.. rivals.OrderByDescending(PowerOf)]
        : circle == Circle.FarAway ? [.. rivals.Take(FarReach)]
        : [.. _random.Shuffle(rivals.Take(Reach)).OrderByDescending(HasGrudge)];

    /// <summary>Whoever has taken a country, and kept it, wants more. Most others take turns.</summary>
    private (double Least, double Most) ChoosePrey() =>
        _attacks.Earnest < 1 ? Usual
        : _courage.Boldest is { } boldestKey && _attacks.MayComeForPlayer(boldestKey) ? Splendid
        : _random.Float(0, 1) is var draw && draw < ChanceOfSmall ? Small
        : draw < ChanceOfSmall + ChanceOfSplendid ? Splendid
        : Usual;

    private AttackReason ReasonOf(string rivalKey, string targetKey, Circle circle) =>
        !_players.GetMyPlayerData().IsPlayerCountry(targetKey) ? AttackReason.Friendship
        : HasGrudge(rivalKey) ? AttackReason.Grudge
        : _rules.PartOfIncome(targetKey) is var part && part <= Small.Most ? AttackReason.Smallness
        : part >= Splendid.Least ? AttackReason.Splendour
        : circle == Circle.NextDoor ? AttackReason.Closeness
        : AttackReason.Riches;

    private bool HasGrudge(string rivalKey) => _opinions.GetRelationValueFromTo(_countries.GetCountryOwner(rivalKey)!.Key, _players.GetMyPlayerData().Key) < 0;

    private float PowerOf(string countryKey) => _countries.GetCountryGameData(countryKey)?.GetCurrentCountryBaseArmiesPower() ?? 0;

    /// <summary>Kilometres.</summary>
    private double WayBetween(string countryKey, string otherKey) =>
        MapProjection.KilometresBetween(_map.WorldMap.FindByKey(countryKey)!.Center, _map.WorldMap.FindByKey(otherKey)!.Center);

    private int CountMissions(string colonyKey) => _quests.GetQuestsRestingOn(colonyKey).Count(mission => mission.IsCompleted);

    /// <summary>The more a colony brings, the more they want it.</summary>
    private List<string> ChooseTargets()
    {
        var me = _players.GetMyPlayerData();
        var targets = me.ColonizedCountriesKeys.Where(_attacks.CanBeAttacked).Select(colony => new CandidateRandomObject<string>(colony, (1 + (float)Math.Max(_earnings.Of(colony), 0)) * (1 + WorthOfMission * CountMissions(colony)))).ToList();
        if (targets.Count == 0 && !_attacks.IsFriendInDanger)
            targets = [.. _players.GetAllPlayersData().Where(player => player != me && IsKnownFriend(player)).Select(friend => new CandidateRandomObject<string>(friend.BaseCountryKey, 1 + _relations.GetIncome(friend.Key)))];

        // An empire hardly feels the loss of a colony like any other.
        if (_greatPowers.FearPlayer)
            targets = [.. targets.OrderByDescending(target => target.BaseChanceValue).Take(MostTargets)];

        return _random.GetWinRandomsObjects(targets, targets.Count);

        bool IsKnownFriend(PlayerData player) =>
            _relations.HasBenefit(player.Key, me.Key) && _countries.IsCountryCapital(player.BaseCountryKey) && me.IsCountryExplored(player.BaseCountryKey) && _attacks.CanBeAttacked(player.BaseCountryKey);
    }

    /// <summary>Who would take the country, and whom the player can withstand.</summary>
    private async Task<string?> FindRival(string targetKey, List<string> rivals, Army wanted)
    {
        var tooWeak = new List<string>();

        // The player can make peace with those whom he knows, or strike first. But an unknown neighbour still comes before a farther one.
        rivals = [.. rivals.OrderByDescending(_players.GetMyPlayerData().IsCountryExplored)];

        for (var i = 0; i < rivals.Count; i++)
        {
            // To weigh a war takes time that the picture needs.
            if (i % WarsInFrame == 0)
                await Frames.Next(_end.Token);

            var rivalKey = rivals[i];
            if (!_rules.CanPlayerAnswer(targetKey, rivalKey))
            {
                if (wanted == Army.Part && _levies.WouldWin(rivalKey, targetKey))
                    return rivalKey;

                continue;
            }

            if (_rules.IsWorthFear(targetKey, rivalKey) && _levies.WouldWin(rivalKey, targetKey))
                return rivalKey;

            if (wanted == Army.New && !_watched.Contains(rivalKey))
                tooWeak.Add(rivalKey);
        }

        // The least has to be made up for the strongest. Dwarfs arm only where nobody else lives.
        tooWeak = [.. tooWeak.OrderByDescending(PowerOf)];
        for (var i = 0; i < tooWeak.Count; i++)
        {
            if (i % WarsInFrame == 0)
                await Frames.Next(_end.Token);

            if (_levies.Hire(tooWeak[i], targetKey, () => _rules.CanPlayerAnswer(targetKey, tooWeak[i])))
                return tooWeak[i];
        }

        return null;
    }

    /// <summary>All who may attack the country. In each circle, the nearest are the first.</summary>
    private ILookup<Circle, string> FindRivals(string targetKey, List<Threat> others)
    {
        var target = _map.WorldMap.FindByKey(targetKey)!;
        var (nextDoor, besideMe) = (NeighboursOf([target]), NeighboursOf(_players.GetMyPlayerData().GetAllCountriesKeys().Select(key => _map.WorldMap.FindByKey(key)!)));

        // No ship sails to a country without a coast: only those come who live near it.
        var near = _units.HasPlaceFor(targetKey, ArmyKeys.Submarine) ? null : NeighboursOf([target, .. target.Neighbours]);
        return _players.GetAllPlayersData()
            .Where(player => player != _players.GetMyPlayerData() && !others.Exists(other => other.RivalKey == player.BaseCountryKey) && !_relations.HasBenefit(player.Key, _players.GetMyPlayerData().Key, RelationBenefitType.NonAggression) && near?.Contains(player) != false && _attacks.IsNeedNewTarget(player.BaseCountryKey) && _rules.CanBeTarget(targetKey, player.BaseCountryKey, isFinalCheck: false))
            .Select(player => (Player: player, Way: WayBetween(targetKey, player.BaseCountryKey)))
            .Where(rival => rival.Way <= EndOfWorld)
            .Where(rival => rival.Way <= Region || nextDoor.Contains(rival.Player) || HasGrudge(rival.Player.BaseCountryKey) || ReachesFar(rival.Player, rival.Way)
                || (rival.Way <= LongestMarch && _map.WorldMap.FindByKey(rival.Player.BaseCountryKey)!.Continent == target.Continent))
            .OrderBy(rival => rival.Way)
            .ToLookup(rival => CircleOf(rival.Player, rival.Way), rival => rival.Player.BaseCountryKey);

        Circle CircleOf(PlayerData player, double way) =>
            nextDoor.Contains(player) ? IsGreatPowerOnItsWay(player) ? Circle.GreatNeighbours : Circle.NextDoor
            : ReachesFar(player, way) || (way <= Region && IsGreatPowerOnItsWay(player)) ? Circle.GreatPowers
            : way > Region ? Circle.FarAway
            : besideMe.Contains(player) ? Circle.BesideMe
            : Circle.Region;
    }

    private bool IsGreatPowerOnItsWay(PlayerData player) => _attacks.IsTimeForGreatPower && _attacks.IsGreatPower(player.BaseCountryKey);

    /// <summary>Those whom only their neighbours fear send nobody around half the world.</summary>
    private bool ReachesFar(PlayerData player, double way) => way <= LongestMarchOfGreat && IsGreatPowerOnItsWay(player) && _greatPowers.IsFeared(player.BaseCountryKey);

    private HashSet<PlayerData?> NeighboursOf(IEnumerable<MapCountry> places) =>
        [.. places.SelectMany(place => place.Neighbours).Select(neighbour => _countries.GetCountryOwner(neighbour.Key))];

    /// <summary>With whom somebody comes: as he is, with a part of an army that is too strong for the player, or with one that he still has to hire.</summary>
    private enum Army { Whole, Part, New }

    /// <summary>From where somebody comes. The first are asked first, great powers only when it is time for one.</summary>
    private enum Circle { GreatNeighbours, GreatPowers, NextDoor, BesideMe, Region, FarAway }

    /// <summary>Who comes for which country.</summary>
    private sealed record Threat(string TargetKey, string RivalKey, AttackReason Reason);
}
