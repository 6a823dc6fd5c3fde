using Engine.Objects;
using Foundation.Services;

namespace Engine.Widgets.Views;

/// <summary>Shows one piece of the game's data.</summary>
public interface IUIView
{
    void Show();

    void Hide();

    /// <summary>Shows the data as it is now.</summary>
    void UpdateView();
}

/// <summary>
/// The base of every small view: a component that shows one piece of data on its widgets. It counts as shown while its object's own flag is
/// on, whatever its parents do.
/// </summary>
public abstract class BaseUIView : Component, IUIView
{
    /// <summary>Takes the object back into its pool. Without one, it is destroyed for good.</summary>
    public BaseObjectDestroyer? Destroyer { get; set; }

    public virtual void Hide()
    {
        if (IsShowed())
            Owner.Active = false;
    }

    public virtual void Show()
    {
        if (IsAlive && Owner.IsAlive && !Owner.Active)
            Owner.Active = true;
    }

    public virtual void Destroy()
    {
        if (Alive.Is(Destroyer))
            Destroyer.TryPush();
        else if (IsAlive)
            Owner.Destroy();
    }

    public abstract void UpdateView();

    public virtual bool IsShowed() => IsAlive && Owner.IsAlive && Owner.Active;

    public virtual void ForceHide() => Owner.Active = false;
}
