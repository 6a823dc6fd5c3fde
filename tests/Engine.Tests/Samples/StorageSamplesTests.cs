using System.Numerics;
using Engine.Objects;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Storage;
using Foundation.Time;
using Samples.Storage;

namespace Engine.Tests.Samples;

public sealed class StorageSamplesTests : IDisposable
{
    private readonly DirectoryInfo _directory = Directory.CreateTempSubdirectory("meridian-test-");

    public void Dispose() => _directory.Delete(recursive: true);

    [Fact]
    public void A_wanderer_goes_on_from_where_it_was()
    {
        var before = Wander(frames: 200);
        Assert.NotEqual(Vector3.Zero, before);

        // The start of a scene puts it back before it takes its first step.
        Assert.True(Vector3.Distance(before, Wander(frames: 1)) < 0.11f);
    }

    private Vector3 Wander(int frames)
    {
        using var preferences = new Preferences(new DataFolder(_directory.FullName), TimeProvider.System);
        var loop = new MainLoop();
        var container = new Container();
        container.Add(preferences).As<IPreferences>();
        container.Add(new RandomSource(1)).As<IRandomSource>();
        container.Add(loop.Clock);
        var scene = new Scene("samples", loop, container);
        var wanderer = scene.Add(new SceneObject { Name = "Wanderer", Components = [new StorablePositionAnimation()] });
        for (var frame = 0; frame < frames; frame++)
        {
            loop.Step(0.1);
            scene.Update();
        }

        return wanderer.Position;
    }
}
