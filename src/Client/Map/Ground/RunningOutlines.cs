using Engine.Objects;
using Foundation.Time;

namespace Client.Map.Ground;

/// <summary>Lets the dashes of outlines run, in a pause as well.</summary>
internal sealed class RunningOutlines(MapGround ground) : Component
{
    private Clock _clock = null!;

    public void Construct(Clock clock) => _clock = clock;

    protected override void EachFrame()
    {
        foreach (var outline in ground.Outlines)
        {
            if (outline.Style is not { Speed: not 0, Dash: > 0 })
                continue;

            outline.Shift += outline.Style.Speed * _clock.UnscaledDeltaTime;
            ground.RedrawOutline(outline);
        }
    }
}
