/*
 * Narrows a list of pools to those that match and lends a copy from one of them. Lookups by tags
 * filter the list in its order; then either the first match is taken or one is drawn at random.
 * The pool is chosen before anyone asks whether it can lend, so a locked, empty first match gives
 * null even if a later match has copies.
 */
using Foundation.Identifiers;
using Foundation.Randoms;
using Foundation.Services;

namespace Engine.Objects.Pools;

/// <summary>Finds a pool by tags, by one tag's key or by what its copies carry. The first match wins.</summary>
public sealed partial class PoolProvider : Component
{
    [Service] private IRandomSource _random;

    public required IReadOnlyList<BasePoolObjects> Pools { get; init; }

    public GuidAssetList Guids { get; init; } = new();

    /// <summary>Empties every pool of a scene, objects in use included.</summary>
    public static void ResetAllInstances(Scene scene)
    {
        foreach (var provider in scene.FindAll<PoolProvider>())
            provider.ResetAll();
    }

    public void Initialize()
    {
        foreach (var pool in Pools)
            pool.Initialize();
    }

    public void ResetAll()
    {
        // Only this kind of pool can be reset. Afterwards an unlocked one builds copies on demand,
        // but a locked one lends nothing until it is initialized again.
        foreach (var pool in Pools.OfType<PoolSceneObjects>())
            pool.ResetPool();
    }

    public BasePoolObjects? GetPool(IGuidsList tags) => GetPools(tags).FirstOrDefault();

    public BasePoolObjects? GetPool(IReadOnlyCollection<string> tags) => GetPools(tags).FirstOrDefault();

    public BasePoolObjects? GetPool(string tag) => GetPools(tag).FirstOrDefault();

    /// <summary>
    /// A PoolSceneObjects answers from its declared types and its topmost idle copy, so one with
    /// neither isn't found.
    /// </summary>
    public BasePoolObjects? GetPool(Type component) => Pools.FirstOrDefault(pool => pool.Carries(component));

    public IEnumerable<BasePoolObjects> GetPools(IGuidsList tags) => Pools.Where(pool => pool.Guids.ContainsAll(tags));

    public IEnumerable<BasePoolObjects> GetPools(IReadOnlyCollection<string> tags) => Pools.Where(pool => pool.Guids.ContainsAll(tags));

    public IEnumerable<BasePoolObjects> GetPools(string tag) => Pools.Where(pool => pool.Guids.ContainsGuid(tag));

    /// <summary>
    /// True doesn't promise a copy: an unlocked pool says so even when empty, and building one may
    /// still fail.
    /// </summary>
    public bool IsHasObject(IGuidsList tags) => GetPool(tags)?.IsHasObject() == true;

    public bool IsHasObject(IReadOnlyCollection<string> tags) => GetPool(tags)?.IsHasObject() == true;

    public bool IsHasObject(string tag) => GetPool(tag)?.IsHasObject() == true;

    public bool IsHasObject(Type component) => GetPool(component)?.IsHasObject() == true;

    public IPoolObject? Pull(IGuidsList tags) => GetPool(tags)?.Pull();

    public IPoolObject? Pull(IReadOnlyCollection<string> tags) => GetPool(tags)?.Pull();

    public IPoolObject? Pull(string tag) => GetPool(tag)?.Pull();

    public IPoolObject? Pull(Type component) => GetPool(component)?.Pull();

    public BasePoolObjects? GetRandomPool(IGuidsList tags) => Draw(GetPools(tags));

    public BasePoolObjects? GetRandomPool(IReadOnlyCollection<string> tags) => Draw(GetPools(tags));

    public IPoolObject? RandomPull(IGuidsList tags) => GetRandomPool(tags)?.Pull();

    public IPoolObject? RandomPull(IReadOnlyCollection<string> tags) => GetRandomPool(tags)?.Pull();

    private BasePoolObjects? Draw(IEnumerable<BasePoolObjects> matches)
    {
        // Listed once, so that the count and the index refer to the same matches and the filter
        // runs only once.
        var pools = matches.ToList();
        return pools.Count == 0 ? null : pools[_random.Int(0, pools.Count)];
    }
}
