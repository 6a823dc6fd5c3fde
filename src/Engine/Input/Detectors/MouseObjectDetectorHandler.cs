using Engine.Objects;

namespace Engine.Input.Detectors;

/// <summary>Gathers everything that the mouse does to one object.</summary>
public sealed class MouseObjectDetectorHandler : Component
{
    public event MoueseObjectDetectEvent? OnDetected;

    public IReadOnlyList<BaseMouseObjectDetectEvent>? AllMouseDetectEvents { get; set; }

    protected override void WhenCreated() => Init();

    protected override void WhenDestroyed()
    {
        foreach (var detected in AllMouseDetectEvents ?? [])
            detected.OnDetected -= Tell;
    }

    private void Init()
    {
        foreach (var detected in AllMouseDetectEvents ?? [])
            detected.OnDetected += Tell;
    }

    private void Tell(MouseObjectDetectEventType type) => OnDetected?.Invoke(type);
}
