using System.Numerics;
using Engine.Objects;

namespace Engine.Display;

/// <summary>Shows the part of its scene's world that lies around it. Switched off, the world is neither drawn nor touched.</summary>
public sealed class Camera : SceneObject
{
    /// <summary>How much of the world fits between the lower and the upper edge of the screen.</summary>
    public float VisibleHeight { get; set { if (field != value) { field = value; Scene?.View.CameraMoved(); } } } = 1080;

    /// <summary>Moves the picture without moving the camera, so a shaken map is still clicked where it really is.</summary>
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
