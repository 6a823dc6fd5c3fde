using System.Numerics;
using Engine.Widgets;
using Game.Economy.Resources;

namespace Client.Views.Facts;

/// <summary>
/// A kind of resource and how much of it there is. The tooltip tells its name, the room in store, and where more comes from.
/// </summary>
public sealed class ResourceCount : Row
{
    /// <summary>Units of the screen: a sign with its gap to the next number, and one figure of that number.</summary>
    private const float SignWidth = 42;
    private const float FigureWidth = 13;
    private const float LeastWidth = 76;

    /// <param name="isStock">For the player's own store, instead of an amount that he gets or gives.</param>
    public ResourceCount(FactsView<IGameStrategicResourceData> resource, bool isStock = false)
    {
        // In a full row, each number stands closer to its own sign than to the next.
        Gap = 4;
        var icon = resource.Show(ResourceFacts.Icon, new Image { Width = 26, Height = 26 });
        var count = resource.Show(ResourceFacts.Count, new Label { Style = Text.Name });
        Children = [icon, count];
        if (isStock)
        {
            resource.Tint(ResourceFacts.StockColour, count);
            resource.Follow(ResourceFacts.Count, left => (icon.Alpha, count.Alpha) = left > 0 ? (1, 1) : (0.35f, 0.6f));
        }

        resource.Explain(ResourceFacts.Store, this);
    }

    /// <summary>
    /// The size of a cell in a grid of them. The longest number makes room for all: it would seem to belong to the next sign if it touched
    /// that one.
    /// </summary>
    public static Vector2 RoomForEach(IReadOnlyList<IGameStrategicResourceData>? resources)
    {
        var figures = resources?.Select(static resource => Figures.Whole(resource.Count).Length).DefaultIfEmpty().Max() ?? 0;
        return new Vector2(Math.Max(SignWidth + figures * FigureWidth, LeastWidth), 28);
    }

    /// <summary>The sign of a resource, with its name as the tooltip.</summary>
    public static Image Sign(FactsView<IGameStrategicResourceData> resource, float size) =>
        resource.Explain(ResourceFacts.Name, resource.Show(ResourceFacts.Icon, new Image { Width = size, Height = size }));
}
