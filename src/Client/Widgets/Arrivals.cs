using Client.Views.Economy;
using Client.Views.Facts;
using Game.Economy.Resources;
using Game.World.Countries;

namespace Client.Widgets;

/// <summary>What explorers or fleets have brought home. Those who come together share one card.</summary>
public sealed class Arrivals
{
    /// <summary>The one that came first.</summary>
    public static readonly Fact<Arrivals, IGameCountryData?> Country = new(
        "ArrivalsCountry", (world, arrivals) => world.Countries.GetCountryGameData(arrivals._countries[0]));

    /// <summary>Italy, Italy and Spain, or: Italy and 5 more</summary>
    public static readonly Fact<Arrivals, string?> Names = new("ArrivalsNames", (world, arrivals) => arrivals.Count switch
    {
        1 => NameOf(world, arrivals, 0),
        2 => world.Say(Terms.OneAndOther, NameOf(world, arrivals, 0), NameOf(world, arrivals, 1)),
        _ => world.Say(Terms.OneAndMore, NameOf(world, arrivals, 0), (arrivals.Count - 1).ToString(null, null)),
    });

    public static readonly Figure<Arrivals> Reward = new("ArrivalsReward", (_, arrivals) => Math.Ceiling(arrivals._money), Money.Signed);

    /// <summary>The most of what came stands first.</summary>
    public static readonly Fact<Arrivals, IReadOnlyList<IGameStrategicResourceData>?> Goods = new("ArrivalsGoods", (world, arrivals) =>
    [
        .. from resource in arrivals._goods
           orderby resource.Value descending
           let info = world.Goods.GetGameStrategicResourceInfo(resource.Key)
           where info is not null
           select new GameStrategicResourceData(info, resource.Value),
    ]);

    private readonly List<string> _countries = [];
    private readonly Dictionary<string, int> _goods = [];
    private double _money;

    public int Count => _countries.Count;

    /// <param name="goods">Resources, and how much of each has found room.</param>
    public void Add(string countryKey, double money, IEnumerable<(string Key, int Count)> goods)
    {
        _countries.Add(countryKey);
        _money += money;
        foreach (var (key, count) in goods)
            _goods[key] = _goods.GetValueOrDefault(key) + count;
    }

    private static string? NameOf(WorldSources world, Arrivals arrivals, int index) => world.Texts.GetCountryNameLocalization(arrivals._countries[index]);
}
