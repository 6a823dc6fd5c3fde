using Foundation.Randoms;
using Foundation.Services;
using Game.Influence;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// How the ruler of a great power answers when most of his people follow the player: sooner or later he notices, and wins some of them back. So
/// whoever waits for a surer revolt may have to wait for long.
/// </summary>
public sealed class Sermons : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>How often he would notice while his whole people turns to the player. Only those count who come once a revolt is possible.</summary>
    private const float Watchfulness = 1.3f;

    /// <summary>Of the player's followers.</summary>
    private const float PartWonBack = 0.25f;

    private IWorldReligionsManager _religions = null!;
    private IWorldPlayersManager _players = null!;
    private FaithPlans _plans = null!;
    private GreatPowers _greatPowers = null!;
    private IRandomSource _random = null!;

    /// <summary>Tells in which country, and how many people have left the player.</summary>
    public event Action<PlayerCountryData, int>? OnPreached;

    public void Construct(IWorldReligionsManager religions, IWorldPlayersManager players, FaithPlans plans, GreatPowers greatPowers, IRandomSource random) =>
        (_religions, _players, _plans, _greatPowers, _random) = (religions, players, plans, greatPowers, random);

    public void Initialize() => EnsureSubscribed();

    /// <summary>Whether anybody there looks after what the people believe.</summary>
    public bool MayComeIn(string countryKey) => _greatPowers.GreatnessOf(countryKey) > 0;

    protected override void SubscribeToEvents() => _religions.OnUpdatedSphereOfInfluenceFollowersInCountry += LetRulerNotice;

    protected override void UnsubscribeFromEvents() => _religions.OnUpdatedSphereOfInfluenceFollowersInCountry -= LetRulerNotice;

    private void LetRulerNotice(
        IWorldSphereOfInfluenceManager manager, PlayerCountryData country, PlayerCountrySphereOfInfluenceData sphere, int before, int now)
    {
        if (now <= before || sphere.OwnerKey != _players.GetMyPlayerData().Key || country.CurrentOwnerPlayerKey == sphere.OwnerKey)
            return;

        var share = (now - Math.Max(before, _plans.RevoltShare * country.CurrentPopulation)) / country.CurrentPopulation;
        if (share <= 0 || _random.Double() >= Watchfulness * share * _greatPowers.GreatnessOf(country.Key))
            return;

        var lost = (int)(PartWonBack * now);
        manager.SetCountrySphereOfInfluenceFollowers(country, sphere, now - lost);
        OnPreached.Tell(country, lost);
    }
}
