using System.Numerics;
using Game.World.Countries;
using Game.World.Players;

namespace Game.Economy.Trading;

/// <summary>
/// How far the player's fleets sail. Near ports bring them back soon, far ones pay more at once: so whoever has many fleets and many partners needs to
/// look after them less often. A second at sea earns a little more on short voyages, for who has the time to send them.
/// </summary>
public sealed class SeaRoutes
{
    /// <summary>So many neighbours are as near as a port can be, in whatever part of the world the player lives.</summary>
    private const int NearPorts = 10;

    /// <summary>From here on, all of them are as far.</summary>
    private const int FarPorts = 40;

    /// <summary>How much longer it takes to the far ports than to the near ones.</summary>
    private const float LongestWay = 2.5f;

    /// <summary>The way that takes two and a half times as long pays double.</summary>
    private const float PowerOfPay = 0.77f;

    private readonly Dictionary<string, int> _ranks = [];

    private IWorldMapManager _map = null!;
    private IWorldPlayersManager _players = null!;
    private string _homeKey = "";

    public void Construct(IWorldMapManager map, IWorldPlayersManager players) => (_map, _players) = (map, players);

    /// <summary>How many times as long as to a near port a fleet is under way.</summary>
    public float GetLength(string countryKey) =>
        float.Lerp(1, LongestWay, Math.Clamp((float)(RankOf(countryKey) - NearPorts) / (FarPorts - NearPorts), 0, 1));

    /// <summary>How many times as much it brings.</summary>
    public float GetPay(string countryKey) => MathF.Pow(GetLength(countryKey), PowerOfPay);

    /// <returns>1 for the nearest country.</returns>
    private int RankOf(string countryKey)
    {
        var homeKey = _players.GetMyPlayerData().BaseCountryKey;
        if (_homeKey != homeKey && _map.WorldMap.FindByKey(homeKey) is { } home)
        {
            _homeKey = homeKey;
            _ranks.Clear();
            foreach (var country in _map.WorldMap.Countries.OrderBy(country => Vector2.Distance(home.Center, country.Center)))
                _ranks[country.Key] = _ranks.Count;
        }

        return _ranks.GetValueOrDefault(countryKey);
    }
}
