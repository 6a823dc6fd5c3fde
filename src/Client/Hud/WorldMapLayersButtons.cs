using Client.Map.Layers;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Analytics;

namespace Client.Hud;

/// <summary>Buttons that switch the colours of the map. Unknown layers have no button, and a single layer needs none.</summary>
public sealed partial class WorldMapLayersButtonsController : Component
{
    private readonly WorldMapChangeLayerButton[] _layerButtons =
    [
        new(WorldMapLayer.Default, Terms.Political, new Picture("icons/world")),
        new(WorldMapLayer.Religions, Terms.Religion, new Picture("icons/byzantin-temple")),
    ];

    [Service] private IWorldMapLayersManager _layers;
    [Service] private AnalyticsManager _events;

    public static Widget Compose()
    {
        var controller = new WorldMapLayersButtonsController();
        return new Panel
        {
            Height = 56,
            Padding = new Edges(7, 0),
            Children = [new Row { Gap = 8, Children = [.. controller._layerButtons] }],
            Components = [controller],
        };
    }

    protected override void WhenCreated()
    {
        foreach (var button in _layerButtons)
        {
            button.Active = _layers.GetWorldMapLayerView(button.Layer) is not null;
            button.OnClick += () =>
            {
                _events.CustomEvent("LayerChanged", ("layer", button.Layer.ToString()));
                _layers.ShowWorldMapLayer(button.Layer);
            };
        }

        Owner.Active = _layerButtons.Count(button => button.Active) > 1;
    }

    protected override void WhenEnabled()
    {
        _layers.OnChangedWorldMapLayer += Mark;
        Mark(_layers.CurrentShowWorldMapLayer);
    }

    protected override void WhenDisabled() => _layers.OnChangedWorldMapLayer -= Mark;

    private void Mark(WorldMapLayer layer)
    {
        foreach (var button in _layerButtons)
            button.IsSelected = button.Layer == layer;
    }
}

/// <summary>Chooses one layer of the map.</summary>
public sealed class WorldMapChangeLayerButton : Button
{
    public WorldMapChangeLayerButton(WorldMapLayer layer, string term, Picture icon)
    {
        (Layer, Term, Icon) = (layer, term, icon);
        Look = ButtonLook.Secondary with { Height = 42, Padding = new Edges(14, 0), IconSize = 24 };
    }

    public WorldMapLayer Layer { get; }
}
