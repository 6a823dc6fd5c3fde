namespace Engine.Input.Detectors;

/// <summary>Notices that the mouse comes over its object.</summary>
public sealed class MouseEnterObjectDetectEvent : BaseMouseObjectDetectEvent, IHoverTarget
{
    public override MouseObjectDetectEventType GetMouseEventType() => MouseObjectDetectEventType.OnEnter;

    public void PointerEntered(Pointer pointer) => Detect();

    public void PointerLeft(Pointer pointer)
    {
    }
}
