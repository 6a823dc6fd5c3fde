using System.Numerics;
using Engine.Objects;
using SkiaSharp;

namespace Engine.Input.Cursors;

/// <inheritdoc cref="IMouseCursorManager"/>
public sealed class MouseCursorManager : Component, IMouseCursorManager
{
    private readonly List<CursorData> _allCursors = [];
    private readonly Dictionary<object, CursorData> _allCursorsDictionary = new(ReferenceEqualityComparer.Instance);
    private Cursor _cursor = null!;

    public SKImage? DefaultCursorTexture { get; set; }

    public SKImage? MoveCursorTexture { get; set; }

    public SKImage? SelectTargetCursorTexture { get; set; }

    public SKImage? InteractableCursorTexture { get; set; }

    public SKImage? CurrentMouseTexture => CurrentCursorData?.Texture ?? DefaultCursorTexture;

    /// <summary>The wish that is shown now.</summary>
    public CursorData? CurrentCursorData { get; private set; }

    public bool IsOverUI { get; private set; }

    public void Construct(Cursor cursor) => _cursor = cursor;

    public void SetOverUIState(bool isOverUI) => IsOverUI = isOverUI;

    public void SetMouseCursorTexture(
        object sender, SKImage? texture, int actionPriority = 0, bool ignorePriority = false, Vector2? hotSpot = null)
    {
        // Most wishes are repeated in every frame.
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

    // What a scene wished for must not stay on the pointer in the next one.
    protected override void WhenDestroyed() => _cursor.Show(null);

    private bool Forget(object sender) => _allCursorsDictionary.Remove(sender, out var data) && _allCursors.Remove(data);

    private void Choose()
    {
        // Of equal wishes the first one holds.
        var winner = _allCursors.MaxBy(data => data.Priority);
        if (winner != null && winner == CurrentCursorData)
            return;

        CurrentCursorData = winner;
        var hotSpot = winner?.HotSpot ?? Vector2.Zero;
        _cursor.Show(CurrentMouseTexture, new SKPointI((int)hotSpot.X, (int)hotSpot.Y));
    }
}
