using Foundation.Randoms;

namespace Game.World;

/// <summary>What the player at this computer tries again and again, with the luck that he has each time.</summary>
public enum Venture
{
    Theft,
    Missiles,
    Treasure,
}

/// <summary>Luck that lasts: what the player's next attempt draws is settled before he can save, so to load and try again changes nothing.</summary>
public sealed class LastingLuck
{
    private IWorldDataManager _world = null!;
    private IRandomSource _random = null!;

    private Dictionary<Venture, int> Seeds => _world.GetCurrentWorldData()!.Luck;

    public void Construct(IWorldDataManager world, IRandomSource random) => (_world, _random) = (world, random);

    public void Init()
    {
        foreach (var venture in Enum.GetValues<Venture>())
            Seeds.TryAdd(venture, NextSeed(_random));
    }

    /// <returns>Where this attempt draws from. The next one has other luck.</returns>
    public IRandomSource Try(Venture venture)
    {
        var random = new RandomSource(Seeds.TryGetValue(venture, out var seed) ? seed : NextSeed(_random));
        Seeds[venture] = NextSeed(random);
        return random;
    }

    private static int NextSeed(IRandomSource random) => random.Int(0, int.MaxValue);
}
