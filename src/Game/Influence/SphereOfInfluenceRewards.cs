using Foundation.Randoms;
using Foundation.Services;
using Game.Economy.Money;
using Game.Rewards;
using Game.Session;
using Game.World.Players;
using Game.World.Records;

namespace Game.Influence;

/// <summary>Money that new followers have left for the player on the map.</summary>
public sealed class GameSphereOfInfluenceWorldMapRewardData
{
    public required string CountryKey { get; init; }

    /// <summary>The key of the kind.</summary>
    public required string SphereOfInfluenceKey { get; init; }

    /// <summary>Where it lies.</summary>
    public required int WorldProvinceIndex { get; init; }

    public required double MoneyReward { get; init; }

    /// <summary>The time until it vanishes.</summary>
    public TimerTimeData TimeData { get; set; }
}

/// <summary>The rewards on the map that followers leave for the player.</summary>
public interface ISphereOfInfluenceRewards
{
    event Action<GameSphereOfInfluenceWorldMapRewardData>? OnRewardAppeared;

    /// <summary>It was collected, or nobody came in time.</summary>
    event Action<GameSphereOfInfluenceWorldMapRewardData>? OnRewardGone;

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateRewardsMarksTimeActive(float seconds);

    /// <returns>Between which sums the next gift lies. They grow with the player.</returns>
    (double Least, double Most) GetRange();

    /// <summary>Pays the player.</summary>
    /// <returns>False when it was gone already.</returns>
    bool Collect(GameSphereOfInfluenceWorldMapRewardData reward);

    /// <summary>From now on every change of the player's followers leaves a reward: a lesson needs one soon.</summary>
    void EnableRewardSpheresAlwaysAppear(SphereOfInfluenceType type);

    void DisableRewardSpheresAlwaysAppear();
}

/// <inheritdoc cref="ISphereOfInfluenceRewards"/>
public sealed class SphereOfInfluenceRewards : ISphereOfInfluenceRewards, IWorldSphereOfInfluenceHandler, IDisposable
{
    /// <summary>Seconds of play from one to the next. With believers all over the world, the player would do nothing but collect.</summary>
    public const float Rest = 20;

    private readonly Dictionary<(string Country, string Sphere), int> _gains = [];
    private readonly List<GameSphereOfInfluenceWorldMapRewardData> _rewards = [];
    private ISpheresOfInfluenceDataManager _settings = null!;
    private IWorldShereOfInfluenceCountriesProvincesHandler _provinces = null!;
    private IWorldPlayersManager _players = null!;
    private IGameplayEconomyManager _economy = null!;
    private IRandomSource _random = null!;
    private IWorldSphereOfInfluenceManager? _manager;
    private SphereOfInfluenceType _alwaysFrom;
    private float _rest;

    public event Action<GameSphereOfInfluenceWorldMapRewardData>? OnRewardAppeared;

    public event Action<GameSphereOfInfluenceWorldMapRewardData>? OnRewardGone;

    private SphereOfInfluenceWorldMapRewardSettingsData Settings => _settings.GetWorldMapRewardSettings();

    public void Construct(
        ISpheresOfInfluenceDataManager settings,
        IWorldShereOfInfluenceCountriesProvincesHandler provinces,
        IWorldPlayersManager players,
        IGameplayEconomyManager economy,
        IRandomSource random) =>
        (_settings, _provinces, _players, _economy, _random) = (settings, provinces, players, economy, random);

    public void Init(IWorldSphereOfInfluenceManager manager)
    {
        Dispose();
        _manager = manager;
        _manager.OnUpdatedSphereOfInfluenceFollowersInCountry += Count;
    }

    public void Dispose() => _manager?.OnUpdatedSphereOfInfluenceFollowersInCountry -= Count;

    public void UpdateRewardsMarksTimeActive(float seconds)
    {
        _rest -= seconds;
        for (var i = _rewards.Count - 1; i >= 0; i--)
        {
            var reward = _rewards[i];
            reward.TimeData = TimerTimeData.AddCurrentTime(reward.TimeData, seconds);
            if (reward.TimeData.IsTimeOut())
                Remove(reward);
        }
    }

    public (double Least, double Most) GetRange() => (Settings.MinMoneyReward, Settings.MaxMoneyReward);

    public bool Collect(GameSphereOfInfluenceWorldMapRewardData reward)
    {
        if (!Remove(reward))
            return false;

        _economy.AddMoneyToMainPlayer(reward.MoneyReward);
        return true;
    }

    public void EnableRewardSpheresAlwaysAppear(SphereOfInfluenceType type) => (_alwaysFrom, _rest) = (type, 0);

    public void DisableRewardSpheresAlwaysAppear() => _alwaysFrom = SphereOfInfluenceType.None;

    private void Count(
        IWorldSphereOfInfluenceManager manager, PlayerCountryData country, PlayerCountrySphereOfInfluenceData sphere, int before, int now)
    {
        var isLesson = _alwaysFrom != SphereOfInfluenceType.None;
        if (sphere.OwnerKey != _players.GetMyPlayerData().Key || (isLesson ? manager.GetSpheresOfInfluenceType() != _alwaysFrom : now <= before))
            return;

        // Lost followers don't count against those that were won.
        var place = (country.Key, manager.Key);
        var gain = _gains.GetValueOrDefault(place) + Math.Max(now - before, 0);
        var isEnough = isLesson || gain >= Settings.TargetCountFollowersToActiveReward;
        _gains[place] = isEnough && TryLeave(country.Key, manager.Key) ? 0 : gain;
    }

    /// <returns>False when it has to wait.</returns>
    private bool TryLeave(string country, string sphere)
    {
        // A gift already lies there. The count begins anew all the same, so that gifts don't pile up.
        if (_rewards.Exists(reward => reward.CountryKey == country && reward.SphereOfInfluenceKey == sphere))
            return true;

        if (_rest > 0
            || _provinces.GetCountryProvincesByPlayerOwnerKey(country, _players.GetMyPlayerData().Key) is not { Count: > 0 } provinces)
            return false;

        var reward = new GameSphereOfInfluenceWorldMapRewardData
        {
            CountryKey = country,
            SphereOfInfluenceKey = sphere,
            WorldProvinceIndex = provinces[_random.Int(0, provinces.Count)].WorldProvinceIndex,
            MoneyReward = _random.Float(Settings.MinMoneyReward, Settings.MaxMoneyReward),
            TimeData = new TimerTimeData(0, Settings.DurationActiveReward),
        };
        _rest = Rest;
        _rewards.Add(reward);
        OnRewardAppeared.Tell(reward);
        return true;
    }

    private bool Remove(GameSphereOfInfluenceWorldMapRewardData reward)
    {
        if (!_rewards.Remove(reward))
            return false;

        OnRewardGone.Tell(reward);
        return true;
    }
}
