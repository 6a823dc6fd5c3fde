namespace Engine.Input.Detectors;

/// <summary>Notices that the mouse leaves its object.</summary>
public sealed class MouseExitObjectDetectEvent : BaseMouseObjectDetectEvent, IHoverTarget
{
    public override MouseObjectDetectEventType GetMouseEventType() => MouseObjectDetectEventType.OnExit;

    public void PointerEntered(Pointer pointer)
    {
    }

    public void PointerLeft(Pointer pointer) => Detect();
}
