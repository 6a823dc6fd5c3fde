using Foundation.Randoms;
using Foundation.Services;
using Game.Economy.Money;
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

    /// <summary>It was collected, or has expired.</summary>
    event Action<GameSphereOfInfluenceWorldMapRewardData>? OnRewardGone;

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateRewardsMarksTimeActive(float seconds);

    /// <summary>Pays the player.</summary>
    /// <returns>False when it was gone already.</returns>
    bool Collect(GameSphereOfInfluenceWorldMapRewardData reward);

    /// <summary>From now on every change of the player's followers leaves a reward, for a lesson.</summary>
    void EnableRewardSpheresAlwaysAppear(SphereOfInfluenceType type);

    void DisableRewardSpheresAlwaysAppear();
}

/// <inheritdoc cref="ISphereOfInfluenceRewards"/>
public sealed partial class SphereOfInfluenceRewards : ISphereOfInfluenceRewards, IWorldSphereOfInfluenceHandler, IDisposable
{
    private readonly Dictionary<(string Country, string Sphere), int> _gains = [];
    private readonly List<GameSphereOfInfluenceWorldMapRewardData> _rewards = [];
    [Service] private ISpheresOfInfluenceDataManager _settings;
    [Service] private IWorldShereOfInfluenceCountriesProvincesHandler _provinces;
    [Service] private IWorldPlayersManager _players;
    [Service] private IGameplayEconomyManager _economy;
    [Service] private IRandomSource _random;
    private IWorldSphereOfInfluenceManager? _manager;
    private SphereOfInfluenceType _alwaysFrom;

    public event Action<GameSphereOfInfluenceWorldMapRewardData>? OnRewardAppeared;

    public event Action<GameSphereOfInfluenceWorldMapRewardData>? OnRewardGone;

    private SphereOfInfluenceWorldMapRewardSettingsData Settings => _settings.GetWorldMapRewardSettings();

    public void Init(IWorldSphereOfInfluenceManager manager)
    {
        Dispose();
        _manager = manager;
        _manager.OnUpdatedSphereOfInfluenceFollowersInCountry += Count;
    }

    public void Dispose() => _manager?.OnUpdatedSphereOfInfluenceFollowersInCountry -= Count;

    public void UpdateRewardsMarksTimeActive(float seconds)
    {
        for (var i = _rewards.Count - 1; i >= 0; i--)
        {
            var reward = _rewards[i];
            reward.TimeData = TimerTimeData.AddCurrentTime(reward.TimeData, seconds);
            if (reward.TimeData.IsTimeOut())
                Remove(reward);
        }
    }

    public bool Collect(GameSphereOfInfluenceWorldMapRewardData reward)
    {
        if (!Remove(reward))
            return false;

        _economy.AddMoneyToMainPlayer(reward.MoneyReward);
        return true;
    }

    public void EnableRewardSpheresAlwaysAppear(SphereOfInfluenceType type) => _alwaysFrom = type;

    public void DisableRewardSpheresAlwaysAppear() => _alwaysFrom = SphereOfInfluenceType.None;

    private void Count(
        IWorldSphereOfInfluenceManager manager, PlayerCountryData country, PlayerCountrySphereOfInfluenceData sphere, int before, int now)
    {
        var isLesson = _alwaysFrom != SphereOfInfluenceType.None;
        if (sphere.OwnerKey != _players.GetMyPlayerData().Key
            || (isLesson ? manager.GetSpheresOfInfluenceType() != _alwaysFrom : now <= before))
            return;

        // Lost followers aren't subtracted from the won ones.
        var place = (country.Key, manager.Key);
        var gain = _gains.GetValueOrDefault(place) + Math.Max(now - before, 0);
        var isEnough = isLesson || gain >= Settings.TargetCountFollowersToActiveReward;
        _gains[place] = isEnough ? 0 : gain;
        if (isEnough)
            Leave(country.Key, manager.Key);
    }

    /// <summary>At most one in each country, and only in a province where most people follow the player.</summary>
    private void Leave(string country, string sphere)
    {
        if (_rewards.Exists(reward => reward.CountryKey == country && reward.SphereOfInfluenceKey == sphere)
            || _provinces.GetCountryProvincesByPlayerOwnerKey(country, _players.GetMyPlayerData().Key) is not { Count: > 0 } provinces)
            return;

        var reward = new GameSphereOfInfluenceWorldMapRewardData
        {
            CountryKey = country,
            SphereOfInfluenceKey = sphere,
            WorldProvinceIndex = provinces[_random.Int(0, provinces.Count)].WorldProvinceIndex,
            MoneyReward = Math.Round(_random.Float(Settings.MinMoneyReward, Settings.MaxMoneyReward), 2),
            TimeData = new TimerTimeData(0, Settings.DurationActiveReward),
        };
        _rewards.Add(reward);
        OnRewardAppeared.Tell(reward);
    }

    private bool Remove(GameSphereOfInfluenceWorldMapRewardData reward)
    {
        if (!_rewards.Remove(reward))
            return false;

        OnRewardGone.Tell(reward);
        return true;
    }
}
