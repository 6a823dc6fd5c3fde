using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Geography;

namespace Client.Map;

/// <summary>
/// Hides names and signs of the map as a whole where the panels, buttons and texts of its object cover them, instead of cutting them. For
/// the frame of the screen, for a card that opens over the map, or for one that stands on the map itself.
/// </summary>
public sealed partial class MapCover : Component
{
    [Service] private GameMap _map;

    /// <summary>For the frame of the screen: what it hides may move to where it is seen, instead of waiting.</summary>
    public bool IsLasting { get; init; }

    protected override void WhenEnabled() => _map.Room.Add(this);

    protected override void WhenDisabled() => _map.Room.Remove(this);

    /// <summary>Finds what it covers, in units of the screen.</summary>
    internal void Find(List<MapRect> covered) => Find(Owner, covered);

    private void Find(SceneObject above, List<MapRect> covered)
    {
        // A part with a cover of its own speaks for itself.
        if (above is Widget { Alpha: 0 } || (above != Owner && above.Get<MapCover>() is not null))
            return;

        if (above is Box or Control or Label { Text.Length: > 0 })
        {
            var widget = (Widget)above;
            var (low, high) = (widget.ToScreen(-widget.Pivot * widget.Size), widget.ToScreen((Vector2.One - widget.Pivot) * widget.Size));
            covered.Add(new MapRect(low.X, low.Y, high.X, high.Y));
            return;
        }

        foreach (var child in above.Children)
            if (child.Active)
                Find(child, covered);
    }
}
