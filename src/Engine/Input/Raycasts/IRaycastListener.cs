using Engine.Widgets;

namespace Engine.Input.Raycasts;

/// <summary>Wants to know in every frame what of the interface lies under the pointer.</summary>
public interface IRaycastListener
{
    /// <param name="hits">Front first. The list is used again in the next frame: copy what you keep.</param>
    void OnRaycastSent(IReadOnlyList<Widget> hits);
}
