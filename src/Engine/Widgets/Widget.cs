using Engine.Display;
using Engine.Objects;
using Foundation.Texts;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>
/// Everything visible: it has a rectangle, paints itself into it, and may catch the pointer. Below a <see cref="Canvas"/> it belongs to the
/// screen, anywhere else to the world that the <see cref="Camera"/> shows.
/// </summary>
public partial class Widget : SceneObject
{
    /// <summary>Opacity of the widget with everything below it.</summary>
    public float Alpha
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (field == value)
                return;

            field = value;
            GroupChanged();
        }
    } = 1;

    /// <summary>Off, nothing from here down can be used, though it still keeps the pointer from what lies behind.</summary>
    public bool Interactable { get; set { if (field != value) { field = value; TellInteractable(); } } } = true;

    /// <summary>Whether the player can use it: no widget from here up to the root is switched off.</summary>
    public bool IsInteractable
    {
        get
        {
            for (SceneObject? above = this; above is not null; above = above.Parent)
            {
                if (above is Widget { Interactable: false })
                    return false;
            }

            return true;
        }
    }

    /// <summary>Whether it stands in the pointer's way, seen or unseen. A press ends at the front-most one that does.</summary>
    public bool CatchesPointer { get; set; }

    /// <summary>Whether the pointer goes through it and everything on it, to what lies behind.</summary>
    public bool IsPassedThrough { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Whether what lies below it ends at its rectangle.</summary>
    public bool Clips { get; set { if (field != value) { field = value; ForgetPictures(this); GroupChanged(); } } }

    /// <summary>Above 0, it rises with everything below it over all of its canvas that has a lower number.</summary>
    public int Order { get; set { if (field != value) { field = value; View?.StructureChanged(); GroupChanged(); } } }

    /// <summary>What it can paint on, in its picture space: more than its rectangle where a shadow or a glow leaves it.</summary>
    public virtual SKRect PaintBounds => new(0, 0, Size.X, Size.Y);

    /// <summary>Whether it paints its whole rectangle without a gap, so that nothing behind needs to be drawn.</summary>
    public virtual bool IsOpaque => false;

    /// <summary>What the player reads on it, if it shows words.</summary>
    public virtual string? VisibleText => null;

    internal SceneView? View => ActiveInHierarchy ? Scene?.View : null;

    /// <summary>Whether it shows all that it should, and nothing is still being painted for it.</summary>
    public virtual bool IsComplete => true;

    /// <summary>Its look has changed, its size has not.</summary>
    public void Redraw()
    {
        ForgetPictures(this);
        PaintIsOld();
    }

    /// <summary>Its look has changed, but only in a part of its picture space.</summary>
    protected void Redraw(SKRect part)
    {
        ForgetPictures(this);
        PartIsOld(part);
    }

    /// <summary>
    /// Paints the widget itself, below its children. x runs right and y down from its top left corner, in its own units.
    /// </summary>
    protected internal virtual void Paint(Painter painter)
    {
    }

    /// <summary>Whether a point of its picture space belongs to it. Round shapes exclude their corners.</summary>
    protected internal virtual bool Hits(SKPoint point) => true;

    /// <summary>It can be used from now on, or no more.</summary>
    protected virtual void InteractableChanged()
    {
    }

    protected override void AttachedToScene() => ShowInLanguage();

    /// <summary>Lets texts that go by a term find their words, if the widget has any.</summary>
    protected void ShowInLanguage()
    {
        if (this is ITranslated text && Scene?.Container.Find<ITermTables>() is { } terms)
            text.Translate(terms);
    }

    protected override void ActivityChanged()
    {
        if (Scene is not { } scene)
            return;

        scene.View.StructureChanged();
        ForgetPictures(this);
        if (ActiveInHierarchy)
        {
            // It may have been hidden before its last change was drawn.
            _isPaintOld = false;
            PaintIsOld();
        }
        else
        {
            scene.View.Uncover(this);
        }

        // What has changed in it while it was hidden still needs a layout.
        if (ActiveInHierarchy && (Parent is not Widget || NeedsLayoutOfItsOwn))
            scene.View.LayOutSoon(this);
    }

    // A sheet that opens again has its old layout: only its parent has to be laid out.
    protected override void FlagChanged() => (Parent as Widget)?.LayoutChanged();

    protected override void ChildrenChanged()
    {
        LayoutChanged();
        ForgetPictures(this);
        View?.StructureChanged();
    }

    protected override void PlaceChanged() => PaintIsOld();

    private void TellInteractable()
    {
        InteractableChanged();
        TellInteractable(this);

        static void TellInteractable(SceneObject above)
        {
            foreach (var child in above.Children)
            {
                if (child is Widget { Interactable: false })
                    continue;

                (child as Widget)?.InteractableChanged();
                TellInteractable(child);
            }
        }
    }
}
