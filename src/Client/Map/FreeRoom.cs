using System.Runtime.InteropServices;
using Geography;

namespace Client.Map;

/// <summary>The part of the map that can be seen now, and where it is free.</summary>
public sealed class FreeRoom
{
    public MapRect View { get; internal set; }

    internal List<MapRect> Taken { get; } = [];

    /// <summary>So many of them belong to panels and to marks of a higher rank.</summary>
    internal int First { get; set; }

    /// <summary>What stays free around each mark, in units of the map.</summary>
    internal float Margin { get; set; }

    /// <summary>Whether the mark had no room at its usual place: not from here, or not from nearer.</summary>
    internal bool IsUsualLost { get; set; }

    public bool Has(MapRect land) => Has(land, CollectionsMarshal.AsSpan(Taken));

    /// <summary>At the usual place of a mark, those of a lower rank make room for it.</summary>
    public bool HasUsual(MapRect land) => !IsUsualLost && Has(land, CollectionsMarshal.AsSpan(Taken)[..First]);

    private bool Has(MapRect land, ReadOnlySpan<MapRect> others)
    {
        land = land.Grown(Margin);
        if (!View.Contains(land))
            return false;

        foreach (ref readonly var taken in others)
            if (taken.Overlaps(land))
                return false;

        return true;
    }
}
