using System.Numerics;
using Engine.Objects;
using Foundation.Time;

namespace Engine.Widgets.Helpers;

/// <summary>Lets a pattern run, at the speed of the game.</summary>
public sealed class MaterialOffsetUpdate : Component
{
    // Far from zero the pattern would begin to tremble.
    private const float Farthest = 100;

    private Clock _clock = null!;

    public required TiledImage Renderer { get; set; }

    /// <summary>Copies of the picture a second.</summary>
    public Vector2 OffsetSpeed { get; set; }

    public void Construct(Clock clock) => _clock = clock;

    protected override void EachFrame()
    {
        var offset = Renderer.TextureOffset + OffsetSpeed * _clock.DeltaTime;
        Renderer.TextureOffset = new Vector2(
            MathF.Abs(offset.X) >= Farthest ? 0 : offset.X,
            MathF.Abs(offset.Y) >= Farthest ? 0 : offset.Y);
    }
}
