namespace Engine.Input.Detectors;

/// <summary>Tells what the mouse did.</summary>
public delegate void MoueseObjectDetectEvent(MouseObjectDetectEventType type);
