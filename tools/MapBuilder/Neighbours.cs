using Geography.Files;
using NetTopologySuite.Geometries;
using NetTopologySuite.Operation.Distance;

namespace MapBuilder;

/// <summary>
/// The neighbours of each country. Computer countries attack only neighbours, so none may be alone: islands get the nearest countries
/// across the water, and groups like Haiti and its only neighbour get a way to the rest of the world.
/// </summary>
internal static class Neighbours
{
    private const int AcrossTheWater = 2;

    /// <param name="countries">The main region of each: far islands don't count for neighbours across the water.</param>
    public static int[][] Of(DetailData shapes, ProvinceData[] provinces, Polygon[] countries)
    {
        var neighbours = countries.Select(_ => new SortedSet<int>()).ToArray();
        foreach (var arc in shapes.Arcs.Where(arc => arc is { Left: >= 0, Right: >= 0 }))
            Join(provinces[arc.Left].Country, provinces[arc.Right].Country);

        var shores = countries.Select(country => new IndexedFacetDistance(country)).ToArray();
        foreach (var island in Enumerable.Range(0, countries.Length).Where(country => neighbours[country].Count == 0).ToArray())
        {
            var nearest = Enumerable.Range(0, countries.Length)
                .Where(other => other != island)
                .OrderBy(other => shores[island].Distance(countries[other]))
                .Take(AcrossTheWater)
                .ToArray();
            foreach (var other in nearest)
                Join(island, other);
        }

        while (Reachable(neighbours) is { } group && group.Count < countries.Length)
        {
            var (_, from, to) = (
                from inside in @group
                from outside in Enumerable.Range(0, countries.Length)
                where !@group.Contains(outside)
                select (shores[inside].Distance(countries[outside]), inside, outside)).Min();
            Join(from, to);
        }

        return [.. neighbours.Select(others => others.ToArray())];

        void Join(int one, int other)
        {
            if (one == other)
                return;
            neighbours[one].Add(other);
            neighbours[other].Add(one);
        }
    }

    /// <summary>All countries that can be reached from the first one.</summary>
    private static HashSet<int> Reachable(SortedSet<int>[] neighbours)
    {
        var reached = new HashSet<int> { 0 };
        var open = new Queue<int>(reached);
        while (open.TryDequeue(out var country))
        {
            foreach (var neighbour in neighbours[country].Where(reached.Add))
                open.Enqueue(neighbour);
        }

        return reached;
    }
}
