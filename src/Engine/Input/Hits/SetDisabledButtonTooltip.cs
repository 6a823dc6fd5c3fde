namespace Engine.Input.Hits;

/// <summary>Makes buttons that explain themselves by a tooltip usable, or not.</summary>
public sealed class SetDisabledButtonTooltip : SetButtonsInterectableHitable;
