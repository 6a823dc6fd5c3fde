using Engine.Objects;
using Foundation.Services;
using Foundation.Time;

namespace Benchmarks;

/// <summary>The life of 100,000 objects with a component each: composed, shown, ended.</summary>
internal sealed class SceneObjects : IBenchmark
{
    private const int Count = 100_000;

    public IReadOnlyList<string> Names => ["objects.100k"];

    public IEnumerable<Figure> Run()
    {
        yield return new Figure("objects.100k", Timing.Milliseconds(LiveAndDie, times: 9, warmUp: 3), "ms");
    }

    private static void LiveAndDie()
    {
        var scene = new Scene("objects", new MainLoop(), new Container());
        var root = new SceneObject { Active = false };
        scene.Add(root);
        for (var i = 0; i < Count; i++)
            root.Add(new SceneObject { Components = [new Idle()] });

        root.Active = true;
        scene.Update();
        root.Destroy();
    }

    private sealed class Idle : Component;
}
