using System.Numerics;
using Client.Map.Travellers;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Values;

namespace Client.Map.Marks;

/// <summary>
/// Shows each attack that is being prepared: where it will happen, who comes from where, and how long he needs. A click on the sign opens
/// what can be done.
/// </summary>
public sealed class AttackSigns : BaseWorldMapView
{
    private const float WayWidth = 4;
    private const float WayDash = 10;
    private const float ArrowSize = 26;

    /// <summary>Units of the screen. On a shorter way an arrow would only cover both countries.</summary>
    private const float ShortestWay = 45;

    /// <summary>The share of the way, and the units of the map at most, that stay free for the names at its ends.</summary>
    private const float FreePart = 0.15f;
    private const float MostFree = 1;

    private readonly List<AttackSign> _signs = [];

    /// <returns>Null where one of the countries isn't on the map. The caller has to destroy it after the attack.</returns>
    public AttackSign? Add(string attackerKey, string targetKey, Func<string> explain)
    {
        if (WorldMap.World.FindByKey(attackerKey) is not { } attacker || WorldMap.World.FindByKey(targetKey) is not { } target)
            return null;

        var (from, to) = (attacker.LabelPlace.Position, target.LabelPlace.Position);
        var free = (to - from) * Math.Min(FreePart, MostFree / Vector2.Distance(from, to));
        var sign =
            new AttackSign(new CountrySign(target, new Picture("icons/crossed-swords"), hasTime: true, explain), from + free, to - free);
        _signs.Add(sign);
        sign.AtEnd(() => _signs.Remove(sign));
        WorldMap.Add(sign);
        return sign;
    }

    // The way is as broad at every zoom, and leaves the map to a battle that is shown, and to the end of the game.
    protected override void EachFrame()
    {
        if (_signs.Count == 0)
            return;

        var unit = WorldMap.Camera.UnitsPerPoint;
        foreach (var sign in _signs)
        {
            sign.Way.Active = WorldMap.Room.HasTraffic && sign.Way.Length > ShortestWay * unit;
            (sign.Way.StartWidth, sign.Way.EndWidth, sign.Way.Dash, sign.Way.IconSize) =
                (WayWidth * unit, WayWidth * unit, WayDash * unit, ArrowSize * unit);
        }
    }
}

/// <summary>The way of an announced attack, and a plate at its target.</summary>
public sealed class AttackSign : SceneObject
{
    internal AttackSign(CountrySign plate, Vector2 from, Vector2 to)
    {
        Plate = plate;
        Way.ShowPath(from, to);
        Add(Way);
        Add(plate);
    }

    public CountrySign Plate { get; }

    public PathRenderer Way { get; } = new() { LocalPosition = new Vector3(0, 0, MapDepth.BelowNames) };

    /// <param name="isLost">Whether the country would fall.</param>
    public void Show(string time, bool isLost)
    {
        Plate.Time = time;
        Plate.Colour = isLost ? Theme.Bad : Theme.Pale;
        Way.SetColor(Plate.Colour, 1);
    }
}
