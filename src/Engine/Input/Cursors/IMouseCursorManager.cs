using System.Numerics;
using SkiaSharp;

namespace Engine.Input.Cursors;

/// <summary>Several parts of the game may want a cursor at the same time. The most important wish is shown.</summary>
public interface IMouseCursorManager
{
    private static readonly Vector2 MovementHotSpot = new(32, 60);
    private static readonly Vector2 TargetHotSpot = new(32, 32);

    SKImage? CurrentMouseTexture { get; }

    SKImage? MoveCursorTexture { get; set; }

    SKImage? SelectTargetCursorTexture { get; set; }

    SKImage? InteractableCursorTexture { get; set; }

    /// <summary>Takes a wish back.</summary>
    void ResetMouseCursorTexture(object sender);

    /// <param name="sender">Has one wish at most; a second one counts only after the first is taken back.</param>
    /// <param name="ignorePriority">Takes back the wish that is shown now, whoever's it is.</param>
    /// <param name="hotSpot">The point that clicks, from the picture's top left corner.</param>
    void SetMouseCursorTexture(object sender, SKImage? texture, int actionPriority = 0, bool ignorePriority = false, Vector2? hotSpot = null);

    void SetDefaultMouseTexture(object sender, int actionPriority = 0, bool ignorePriority = false, Vector2? hotSpot = null);

    void SetMovementCursor(object sender, int actionPriority = 0, bool ignorePriority = false) =>
        SetMouseCursorTexture(sender, MoveCursorTexture, actionPriority, ignorePriority, MovementHotSpot);

    void SetSelectTargetCursor(object sender, int actionPriority = 0, bool ignorePriority = false) =>
        SetMouseCursorTexture(sender, SelectTargetCursorTexture, actionPriority, ignorePriority, TargetHotSpot);

    bool IsOverUI { get; }

    void SetOverUIState(bool isOverUI);
}
