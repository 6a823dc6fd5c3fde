/*
 * Gives the layers of the map a common contract, and a base that tracks whether a layer is shown
 * while derived classes do the drawing.
 */
namespace Client.Map.Layers;

/// <summary>One way to colour the map.</summary>
public interface IWorldMapLayerView
{
    bool IsShowed { get; }

    void Show();

    void Hide();

    void UpdateView();

    WorldMapLayer GetWorldMapLayer();
}

/// <inheritdoc cref="IWorldMapLayerView"/>
public abstract class BaseWorldMapLayerView : BaseWorldMapView, IWorldMapLayerView
{
    /// <summary>
    /// Set only by the base methods, so an override of Show or Hide has to call them.
    /// </summary>
    public bool IsShowed { get; private set; }

    public virtual void Show() => IsShowed = true;

    public virtual void Hide() => IsShowed = false;

    public abstract void UpdateView();

    public abstract WorldMapLayer GetWorldMapLayer();
}
