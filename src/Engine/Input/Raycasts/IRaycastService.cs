using Engine.Widgets;

namespace Engine.Input.Raycasts;

/// <summary>Looks in every frame what of the interface lies under the pointer.</summary>
public interface IRaycastService
{
    /// <summary>Front first.</summary>
    IReadOnlyList<Widget> Result { get; }

    event Action<IReadOnlyList<Widget>>? OnSent;
}
