using System.Numerics;
using Engine.Objects;

namespace Engine.Display;

/// <summary>Shows the part of its scene's world around it. Switched off, the world is neither drawn nor clicked.</summary>
public sealed class Camera : SceneObject
{
    /// <summary>The visible height in units of the world.</summary>
    public float VisibleHeight { get; set { if (field != value) { field = value; Scene?.View.CameraMoved(); } } } = 1080;

    /// <summary>Moves the picture without moving the camera, so that clicks still hit the right place.</summary>
    public Vector2 Shake { get; set { if (field != value) { field = value; Scene?.View.CameraMoved(); } } }

    protected override void ActivityChanged() => Scene?.View.CameraMoved();

    protected override void AttachedToScene() => Scene!.View.Camera ??= this;

    protected override void DetachedFromScene()
    {
        if (Scene!.View.Camera == this)
            Scene.View.Camera = null;
    }

    protected override void PlaceChanged() => Scene?.View.CameraMoved();
}
