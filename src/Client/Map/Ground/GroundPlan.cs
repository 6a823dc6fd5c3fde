using Geography;

namespace Client.Map.Ground;

/// <summary>The shapes of the world made ready for drawing. It never changes: any thread may make it, and all maps share it.</summary>
public sealed class GroundPlan
{
    private readonly GroundShapes[] _shapes;

    public GroundPlan(WorldMap world)
    {
        World = world;
        Homes = [.. world.Provinces.Select(province => (short)province.Country.Provinces[0].WorldIndex)];
        _shapes = new GroundShapes[world.Details.Count];
        Parallel.For(0, _shapes.Length + 1, i =>
        {
            if (i == 0)
                world.PrepareToAnswer();
            else
                _shapes[i - 1] = new GroundShapes(world.Details[i - 1], world, Homes);
        });
        Sea = Sea.Of(_shapes[^1]);
    }

    public WorldMap World { get; }

    /// <summary>For each province the one that stands for its whole country where provinces aren't shown.</summary>
    internal short[] Homes { get; }

    internal Sea Sea { get; }

    internal GroundShapes ShapesFor(float unitsPerPixel)
    {
        var detail = World.DetailFor(unitsPerPixel);
        return Array.Find(_shapes, shapes => shapes.Detail == detail)!;
    }
}
