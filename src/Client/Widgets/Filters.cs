using Engine.Widgets;

namespace Client.Widgets;

/// <summary>Beside the heading of a list: the kinds of rows, of which the player chooses one.</summary>
public sealed class Filters : Box
{
    public Filters(params IEnumerable<Toggle> kinds)
    {
        (Style, Padding) = (BoxStyles.Well with { Radius = 10 }, 3);
        Add(new Row { Gap = 4, Children = [.. kinds] });
    }
}
