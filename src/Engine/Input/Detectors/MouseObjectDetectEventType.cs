namespace Engine.Input.Detectors;

/// <summary>What the mouse did to an object.</summary>
public enum MouseObjectDetectEventType
{
    None = 0,
    OnEnter = 1,
    OnExit = 2,
    OnClick = 3,
}
