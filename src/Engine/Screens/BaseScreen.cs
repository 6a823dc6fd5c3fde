using Engine.Objects;

namespace Engine.Screens;

/// <summary>A screen or panel that opens and closes as a whole.</summary>
public interface IScreen
{
    event EventHandler<IScreen>? OnOpened;
    event EventHandler<IScreen>? OnClosed;

    string Key { get; }

    IUIGuid? Guid { get; }

    Task OpenAsync(CancellationToken token = default);

    Task CloseAsync(CancellationToken token = default);

    bool IsOpen { get; }
}

/// <summary>The base of every screen and panel. It is open exactly while its object's own flag is on.</summary>
public class BaseScreen : Component, IScreen
{
    public event EventHandler<IScreen>? OnOpened;
    public event EventHandler<IScreen>? OnClosed;

    public string Key { get; set; } = "";

    public UIGuidAsset? Guid { get; set; }

    IUIGuid? IScreen.Guid => Guid;

    public virtual bool IsOpen => Owner.Active;

    /// <summary>
    /// Completed for the code that opened or closed the screen. True means done, false that something else came in between.
    /// </summary>
    protected TaskCompletionSource<bool>? TaskCompletionSource { get; set; }

    /// <summary>Screens that open in steps override this and set the result when they stand.</summary>
    public virtual Task OpenAsync(CancellationToken token = default)
    {
        InitTaskCompletionSource();
        Open();
        SetResultTaskCompletionSource(true);
        return TaskCompletionSource!.Task;
    }

    /// <inheritdoc cref="OpenAsync"/>
    public virtual Task CloseAsync(CancellationToken token = default)
    {
        InitTaskCompletionSource();
        Close();
        SetResultTaskCompletionSource(true);
        return TaskCompletionSource!.Task;
    }

    /// <summary>Tells that it opens, also when it was open before.</summary>
    public virtual void Open()
    {
        Owner.Active = true;
        OnOpened?.Invoke(this, this);
    }

    public virtual void Close()
    {
        if (!Owner.Active)
            return;

        Owner.Active = false;
        OnClosed?.Invoke(this, this);
    }

    protected virtual void InitTaskCompletionSource()
    {
        TaskCompletionSource?.TrySetResult(false);
        TaskCompletionSource = new TaskCompletionSource<bool>();
    }

    protected virtual void SetResultTaskCompletionSource(bool value) => TaskCompletionSource?.TrySetResult(value);
}
