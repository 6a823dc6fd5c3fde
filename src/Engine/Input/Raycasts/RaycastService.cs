using Engine.Widgets;
using Foundation.Services;

namespace Engine.Input.Raycasts;

/// <inheritdoc cref="IRaycastService"/>
public sealed class RaycastService : IRaycastService, ITickable
{
    private Pointer _pointer = null!;

    public event Action<IReadOnlyList<Widget>>? OnSent;

    public IReadOnlyList<Widget> Result => _pointer.Under;

    public void Construct(Pointer pointer) => _pointer = pointer;

    public void Tick() => OnSent?.Invoke(Result);
}
