using Engine.Objects;
using Foundation.Time;

namespace Toolbox.Objects;

/// <summary>Lets parts of a scene appear a while after the scene itself.</summary>
public sealed class BaseLoader : Component
{
    public required IReadOnlyList<SceneObject> ObjectsToEnable { get; init; }

    /// <summary>In seconds of game time.</summary>
    public float Delay { get; init; } = 5;

    protected override void WhenStarted() => EnableLater().Forget();

    private async Task EnableLater()
    {
        await Foundation.Time.Delay.Game(Delay, Owner.WhileAlive);
        foreach (var waiting in ObjectsToEnable)
        {
            if (waiting.IsAlive)
                waiting.Active = true;
        }
    }
}
