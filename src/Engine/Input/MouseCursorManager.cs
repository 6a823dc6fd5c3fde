using System.Numerics;
using Engine.Objects;
using Foundation.Services;
using SkiaSharp;

namespace Engine.Input;

/// <summary>Several parts of the game may set a cursor at the same time. The one with the highest priority is shown.</summary>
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

    /// <param name="sender">Sets one cursor at most; a second one counts only after the first was removed.</param>
    /// <param name="ignorePriority">Takes back the cursor that is shown now, whatever its priority.</param>
    /// <param name="hotSpot">The point that clicks, from the picture's top left corner.</param>
    void SetMouseCursorTexture(
        object sender, SKImage? texture, int actionPriority = 0, bool ignorePriority = false, Vector2? hotSpot = null);

    void SetDefaultMouseTexture(object sender, int actionPriority = 0, bool ignorePriority = false, Vector2? hotSpot = null);

    void SetMovementCursor(object sender, int actionPriority = 0, bool ignorePriority = false) =>
        SetMouseCursorTexture(sender, MoveCursorTexture, actionPriority, ignorePriority, MovementHotSpot);

    void SetSelectTargetCursor(object sender, int actionPriority = 0, bool ignorePriority = false) =>
        SetMouseCursorTexture(sender, SelectTargetCursorTexture, actionPriority, ignorePriority, TargetHotSpot);

    bool IsOverUI { get; }

    void SetOverUIState(bool isOverUI);
}

/// <inheritdoc cref="IMouseCursorManager"/>
public sealed partial class MouseCursorManager : Component, IMouseCursorManager
{
    private readonly List<CursorData> _allCursors = [];
    private readonly Dictionary<object, CursorData> _allCursorsDictionary = new(ReferenceEqualityComparer.Instance);
    [Service] private Cursor _cursor;

    public SKImage? DefaultCursorTexture { get; set; }

    public SKImage? MoveCursorTexture { get; set; }

    public SKImage? SelectTargetCursorTexture { get; set; }

    public SKImage? InteractableCursorTexture { get; set; }

    public SKImage? CurrentMouseTexture => CurrentCursorData?.Texture ?? DefaultCursorTexture;

    /// <summary>The wish that is shown now.</summary>
    public CursorData? CurrentCursorData { get; private set; }

    public bool IsOverUI { get; private set; }

    public void SetOverUIState(bool isOverUI) => IsOverUI = isOverUI;

    public void SetMouseCursorTexture(
        object sender, SKImage? texture, int actionPriority = 0, bool ignorePriority = false, Vector2? hotSpot = null)
    {
        // Most cursors are set again in every frame.
        if (!ignorePriority && _allCursorsDictionary.ContainsKey(sender))
            return;

        if (ignorePriority && CurrentCursorData is { } shown)
            Forget(shown.Sender);

        var data = new CursorData(sender, actionPriority, texture, hotSpot);
        if (_allCursorsDictionary.TryAdd(sender, data))
            _allCursors.Add(data);

        Choose();
    }

    public void SetDefaultMouseTexture(object sender, int actionPriority = 0, bool ignorePriority = false, Vector2? hotSpot = null) =>
        SetMouseCursorTexture(sender, DefaultCursorTexture, actionPriority, ignorePriority, hotSpot);

    public void ResetMouseCursorTexture(object sender)
    {
        if (Forget(sender))
            Choose();
    }

    public void ResetMouseCursorTexture(object sender, int actionPriority, bool ignorePriority = false) =>
        SetDefaultMouseTexture(sender, actionPriority, ignorePriority);

    public void RemoveCursor(CursorData data)
    {
        if (_allCursors.Contains(data))
            ResetMouseCursorTexture(data.Sender);
    }

    protected override void WhenCreated() => SetDefaultMouseTexture(this);

    // The cursor of a scene must not stay in the next one.
    protected override void WhenDestroyed() => _cursor.Show(null);

    private bool Forget(object sender) => _allCursorsDictionary.Remove(sender, out var data) && _allCursors.Remove(data);

    private void Choose()
    {
        // MaxBy takes the first one of equal priority.
        var winner = _allCursors.MaxBy(data => data.Priority);
        if (winner != null && winner == CurrentCursorData)
            return;

        CurrentCursorData = winner;
        var hotSpot = winner?.HotSpot ?? Vector2.Zero;
        _cursor.Show(CurrentMouseTexture, new SKPointI((int)hotSpot.X, (int)hotSpot.Y));
    }
}

/// <summary>The wish for a cursor.</summary>
public sealed record CursorData(object Sender, int Priority, SKImage? Texture, Vector2? HotSpot);
