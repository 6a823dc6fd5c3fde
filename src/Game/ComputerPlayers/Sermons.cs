using Foundation.Randoms;
using Foundation.Services;
using Game.Influence;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// How a ruler answers when most of his people follow the player: sooner or later he notices, and wins some of them for his own faith. So whoever
/// waits for a surer revolt takes a risk, too, and the greatest one where a great power rules.
/// </summary>
public sealed class Sermons : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Of the player's followers.</summary>
    public const float PartWonBack = 0.25f;

    /// <summary>How often he would notice while his whole people turns to the player. Only those count who come once a revolt is possible.</summary>
    private static readonly (float Usual, float GreatPower) Watchfulness = (1.2f, 3);

    private IWorldReligionsManager _religions = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldDifficultiesManager _difficulties = null!;
    private FaithPlans _plans = null!;
    private GreatPowers _greatPowers = null!;
    private IRandomSource _random = null!;

    /// <summary>Tells in which country, and how many people have left the player.</summary>
    public event Action<PlayerCountryData, int>? OnPreached;

    public void Construct(
        IWorldReligionsManager religions,
        IWorldPlayersManager players,
        IWorldDifficultiesManager difficulties,
        FaithPlans plans,
        GreatPowers greatPowers,
        IRandomSource random) =>
        (_religions, _players, _difficulties, _plans, _greatPowers, _random) = (religions, players, difficulties, plans, greatPowers, random);

    public void Initialize() => EnsureSubscribed();

    /// <summary>How likely the ruler notices before so many of his people follow the player, from 0 to 1.</summary>
    public float GetRiskUntil(float share, string countryKey)
    {
        var now = _religions.GetCountrySpheresOfInfluenceFollowersNormalizedValue(countryKey, _players.GetMyPlayerData().Key);
        return 1 - MathF.Exp(-WatchfulnessIn(countryKey) * Math.Max(share - Math.Max(now, _plans.RevoltShare), 0));
    }

    protected override void SubscribeToEvents() => _religions.OnUpdatedSphereOfInfluenceFollowersInCountry += LetRulerNotice;

    protected override void UnsubscribeFromEvents() => _religions.OnUpdatedSphereOfInfluenceFollowersInCountry -= LetRulerNotice;

    private float WatchfulnessIn(string countryKey) =>
        _difficulties.GetPaceOfOthers() * float.Lerp(Watchfulness.Usual, Watchfulness.GreatPower, _greatPowers.GreatnessBehind(countryKey));

    private void LetRulerNotice(
        IWorldSphereOfInfluenceManager manager, PlayerCountryData country, PlayerCountrySphereOfInfluenceData sphere, int before, int now)
    {
        if (now <= before || sphere.OwnerKey != _players.GetMyPlayerData().Key || country.CurrentOwnerPlayerKey == sphere.OwnerKey)
            return;

        var share = (now - Math.Max(before, _plans.RevoltShare * country.CurrentPopulation)) / country.CurrentPopulation;
        if (share <= 0 || _random.Double() >= share * WatchfulnessIn(country.Key))
            return;

        var lost = (int)(PartWonBack * now);
        manager.SetCountrySphereOfInfluenceFollowers(country, sphere, now - lost);
        if (manager.GetCountrySphereOfInfluenceByOwner(country, country.CurrentOwnerPlayerKey ?? "") is { } faithOfRuler)
            manager.SetCountrySphereOfInfluenceFollowers(country, faithOfRuler, faithOfRuler.CountFollowers + lost);

        OnPreached.Tell(country, lost);
    }
}
