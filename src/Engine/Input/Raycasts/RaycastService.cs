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
public sealed class RaycastService : IRaycastService, ITickable
{
    private Pointer _pointer = null!;

    public event Action<IReadOnlyList<Widget>>? OnSent;

    public IReadOnlyList<Widget> Result => _pointer.Under;

    public void Construct(Pointer pointer) => _pointer = pointer;

    public void Tick() => OnSent?.Invoke(Result);
}
