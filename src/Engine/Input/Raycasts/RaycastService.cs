using Engine.Widgets;
using Foundation.Services;

namespace Engine.Input.Raycasts;

/// <summary>Looks in every frame what of the interface lies under the pointer.</summary>
public interface IRaycastService
{
    /// <summary>Front first.</summary>
    IReadOnlyList<Widget> Result { get; }

    event Action<IReadOnlyList<Widget>>? OnSent;
}

/// <inheritdoc cref="IRaycastService"/>
public sealed partial class RaycastService : IRaycastService, ITickable
{
    [Service] private Pointer _pointer;

    public event Action<IReadOnlyList<Widget>>? OnSent;

    public IReadOnlyList<Widget> Result => _pointer.Under;

    public void Tick() => OnSent?.Invoke(Result);
}
