using Foundation.Randoms;
using Foundation.Services;
using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Records;

namespace Game.World;

/// <summary>Finds leaders for the computer players.</summary>
public sealed partial class WorldLeadersChoice
{
    [Service] private ILeadersDataManager _leaders;
    [Service] private ICountriesDataManager _countries;
    [Service] private IRandomSource _random;

    /// <summary>One of the country's own leaders, else a generated one.</summary>
    public PlayerLeaderData Choose(string countryKey)
    {
        var offered = _countries.GetCountrySettingsDataByKey(countryKey)?.Leaders ?? [];
        var key = offered.Count == 0 ? null : offered[_random.Int(0, Math.Min(offered.Count, LeadersSettings.LeadersCount))];
        return new PlayerLeaderData { Key = key != null && _leaders.GetLeaderInfo(key) != null ? key : MakeUp(countryKey) };
    }

    /// <summary>Generated leaders aren't saved: they are generated again, with the same result.</summary>
    public void BringBack(PlayerData player)
    {
        if (player.Leader == null || _leaders.GetLeaderInfo(player.Leader.Key) != null)
            return;

        // The player's leader may be one of several that were generated for his country. Asking for them generates the same ones again.
        if (_countries.GetCountrySettingsDataByKey(player.BaseCountryKey) is { } country)
            _leaders.GetLeadersOf(country);

        if (_leaders.GetLeaderInfo(player.Leader.Key) == null)
            player.Leader.Key = MakeUp(player.BaseCountryKey);
    }

    private string MakeUp(string countryKey)
    {
        var leader = _leaders.GenerateRandomLeadersInfo(1, countryKey, withBonusCards: true)[0];
        _leaders.AddNewLeaderInfo(leader);
        return leader.Key;
    }
}
