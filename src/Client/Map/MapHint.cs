using System.Numerics;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Geography;

namespace Client.Map;

/// <summary>
/// Keeps the content of a mark readable wherever its place is: below that, or else at the nearest spot where no panel and no edge of the
/// window cuts it off.
/// </summary>
public sealed partial class MapHint : Component
{
    /// <summary>Units of the screen around the place that stay free.</summary>
    private const float Distance = 26;

    [Service] private GameMap _map;

    // After the camera and the room of the map.
    protected override void EachFrameLate()
    {
        var (content, mark) = ((Widget)Owner, (MapMark)Owner.Parent!);
        var (unit, room) = (_map.Room.Unit, _map.Room.FindFreeOfPanels(mark));
        room.Taken.Add(MapRect.At(mark.Place, new Vector2(2 * Distance / unit)));
        var below = new Vector2(0, -Distance - content.Size.Y / 2);
        var land = MapRect.At(mark.Place + below / unit, content.Size / unit);
        content.Offset = room.View.Overlaps(land) ? below + room.FindWayOut(land) * unit : below;
    }
}
