using System.Numerics;
using Client.Map.Names;
using Engine.Widgets;
using Geography;

namespace Client.Map;

/// <summary>What the room of the map knows about one mark.</summary>
internal sealed class StandingMark(MapMark mark) : IComparable<StandingMark>
{
    /// <summary>Units of the screen. The room of a mark is measured in such steps, since the numbers on it change all the time.</summary>
    private const float SizeStep = 8;

    /// <summary>Units of the screen around its place that must be seen with a mark that names it.</summary>
    private const float LeastLand = 24;

    /// <summary>Steps of the zoom by which a hidden mark must come nearer before it appears again, so that it doesn't flicker.</summary>
    private const float Patience = 0.5f;

    private readonly Vector2[] _pivots = [mark.Pivot, .. mark.OtherPivots];
    private (Vector2 Whole, Vector2 Small, MapRank Rank, (float, float) Zooms) _measured;
    private Look _look;
    private Look _wanted;
    private bool _isInZooms;
    private bool _isCovered;
    private bool _isCoveredForLong;
    private MapRect _triedFor;

    /// <summary>Units of the screen for each unit of the map, up to which it has no room at its usual place.</summary>
    private float _lostAt;
    private float _share;

    private enum Look
    {
        None,
        Whole,
        Small,
    }

    public MapMark Mark => mark;

    /// <summary>Units of the screen by which its room may be larger on each side. Names have the same letters all the time.</summary>
    public float Margin => mark.RoomAround + (mark is NameOnLand ? 1 : SizeStep);

    public Vector2 Place { get; private set; }

    /// <summary>Whether the game wants to show it and everything above it.</summary>
    public bool IsThere { get; private set; }

    /// <summary>The distances from which it would be visible without other marks, for each possible position.</summary>
    public MapReach[] WantedWhole { get; private set; } = [];

    public MapReach[] WantedSmall { get; private set; } = [];

    /// <summary>Up to where it has room as a whole.</summary>
    public MapReach Whole { get; set; } = new(mark.Pivot, [], 0, -1);

    /// <summary>The distances at which there is room for its small replacement.</summary>
    public MapReach Small { get; set; } = new(mark.Pivot, [], 0, -1);

    /// <summary>The part of the map that it covers from where the camera is, if it has room there.</summary>
    public MapRect? SeenLand { get; private set; }

    /// <summary>The same from a little farther away. Marks that move must have room from there, too.</summary>
    public MapRect SeenFromFarther { get; private set; }

    public bool IsSeen => _look != Look.None;

    public bool IsFading => _look != Goal || (_look != Look.None && _share < 1);

    private Look Goal => _isCovered ? Look.None : _wanted;

    /// <summary>
    /// Own countries and wars first, then names and other marks that can't shrink, then the player's home before signs beside it, then the
    /// larger countries.
    /// </summary>
    public int CompareTo(StandingMark? other)
    {
        var order = (int)other!.Mark.Rank - (int)mark.Rank;
        if (order == 0)
            order = mark.ComesAfterNames.CompareTo(other.Mark.ComesAfterNames);

        if (order == 0)
            order = other.Mark.CanMove.CompareTo(mark.CanMove);

        if (order == 0)
            order = AreaOf(other.Mark).CompareTo(AreaOf(mark));

        // The names of an empire and of its home would else shut each other out where one takes over from the other.
        return order == 0 ? other.Mark.Zooms.Nearest.CompareTo(mark.Zooms.Nearest) : order;

        static float AreaOf(MapMark mark) => mark.Country?.MainRegion.Area ?? 0;
    }

    /// <returns>Whether anything that its room depends on has changed.</returns>
    public bool Measure(float screenHeight, bool isNewScreen, bool isCleared)
    {
        var isThere = !isCleared && mark.IsWanted && mark.Parent is { ActiveInHierarchy: true } && IsOnMap();
        var place = mark.Position;
        var measured = (SizeOf(mark.Content ?? mark), SizeOf(mark.Small), mark.Rank, mark.Zooms);
        if (isThere == IsThere && place.X == Place.X && place.Y == Place.Y && measured == _measured && !isNewScreen)
            return false;

        // A mark that takes no room may move without changing the others.
        var isNews = isThere != IsThere || mark.TakesRoom;
        (IsThere, Place) = (isThere, new Vector2(place.X, place.Y));
        if (measured == _measured && !isNewScreen)
            return isNews;

        _measured = measured;
        FindReach(screenHeight);
        return true;
    }

    /// <summary>Whether it stands for the other one, and is only seen without it.</summary>
    public bool Replaces(StandingMark other) => mark.StandsForName && other.Mark is CountryName name && name.Country == mark.Country;

    /// <summary>Lets the next check find out anew how much room it needs.</summary>
    public void Forget() => _measured = default;

    // A method of its own: inside the one above, its lambdas would make garbage at each call.
    private void FindReach(float screenHeight)
    {
        WantedWhole = Array.ConvertAll(_pivots, pivot => Reach(pivot, _measured.Whole, screenHeight, isSmall: false));
        WantedSmall = mark.Small is null
            ? []
            : Array.ConvertAll(_pivots, pivot => Reach(pivot, _measured.Small, screenHeight, isSmall: true));
    }

    /// <summary>Decides what is seen of it from where the camera is.</summary>
    public void Choose(float unit, float zoom)
    {
        // It was switched off from outside, by a pool for instance, and starts again as a new mark.
        if (!mark.Active)
            (_look, _share) = (Look.None, 0);

        const float rounding = 0.0001f;

        // From even nearer than the nearest step, all is as there.
        var step = Math.Max(MapReach.StepOf(unit), 0);
        _isInZooms = zoom > mark.Zooms.Nearest - rounding && zoom < mark.Zooms.Farthest + rounding;
        _wanted = !_isInZooms ? Look.None
            : Has(Whole, Look.Whole) ? Look.Whole
            : Has(Small, Look.Small) ? Look.Small
            : Look.None;

        bool Has(in MapReach reach, Look look) =>
            !reach.IsEmpty
            && step > reach.First - 1
            && step <= (_look == look || reach.Last == MapReach.Steps - 1 || IsNew(look) ? reach.Last : reach.Last - Patience);

        // Where it appears at once, its smaller look would lie on marks that are still whole.
        bool IsNew(Look look) => look == Look.Whole && _look == Look.None && !Small.IsEmpty;
    }

    /// <summary>Finds out whether the frame of the screen or a card lies over it.</summary>
    /// <param name="covered">Parts of the map.</param>
    /// <param name="lasting">So many of them stay covered.</param>
    /// <param name="view">What the window shows.</param>
    public void FindCover(List<MapRect> covered, int lasting, int step, in MapRect view)
    {
        var wasCovered = _isCoveredForLong;
        (_isCovered, _isCoveredForLong, SeenLand) = (false, false, null);
        if (_wanted == Look.None || !mark.TakesRoom)
            return;

        var reach = _wanted == Look.Small ? Small : Whole;
        var box = reach.LandAt(step, Place);
        (SeenLand, SeenFromFarther) = (box, reach.LandAt(Math.Min(step + 1, reach.Last), Place));
        if (mark.Rank == MapRank.Selected)
            return;

        // The edge of the window would cut it, too.
        var unit = MapReach.UnitAt(step);
        var land = mark.NeedsPlaceAt(unit) ? MapRect.At(Place, new Vector2(LeastLand / unit)) : box;
        if (view.Overlaps(box) && !(view.Contains(box) && view.Contains(land)))
            (_isCovered, _isCoveredForLong) = (true, true);

        for (var i = 0; i < covered.Count && !_isCovered; i++)
            if (covered[i].Overlaps(box) || covered[i].Overlaps(land))
                (_isCovered, _isCoveredForLong) = (true, i < lasting);

        // A panel has come and hides it.
        if (_isCoveredForLong && !wasCovered)
            _triedFor = default;
    }

    /// <summary>Whether it may find a better place in this view: it is hidden, or had to leave its usual place for another view.</summary>
    public bool WantsToMove(float unit, in MapRect view)
    {
        if (!mark.CanMove || !IsThere || !_isInZooms || view == _triedFor)
            return false;

        var isInView = SeenLand is { } land && land.Overlaps(view);
        return isInView && !_isCovered ? mark.IsElsewhere
            : (!isInView || (_isCoveredForLong && _look == Look.None)) && mark.CanBeSeenIn(view, unit);
    }

    public bool Move(float unit, FreeRoom room)
    {
        if (!mark.IsElsewhere && _wanted == Look.None)
            _lostAt = unit;

        // A place in which it only fits from here would be lost again at once.
        var farther = MapReach.UnitAt(Math.Min((int)MathF.Ceiling(MapReach.StepOf(unit) + Patience), MapReach.Steps - 1));
        (_triedFor, room.IsUsualLost) = (room.View, unit <= _lostAt);
        if (!mark.Move(Math.Min(unit, farther), room, isSeen: !_isCovered && SeenLand?.Overlaps(room.View) == true))
            return false;

        // It fades in there. Its size may be the same, but not the land that it covers.
        (_look, _share, _measured, mark.Alpha) = (Look.None, 0, default, 0);
        return true;
    }

    public void Resize(float unit)
    {
        if (_look == Look.None)
            return;

        // Where it has no room any more, it still fades out.
        var scale = ScaleAt(unit, _look == Look.Small);
        if ((_look == Look.Small ? Small : Whole) is { IsEmpty: false } reach)
        {
            var size = mark.Size * scale;
            mark.Pivot = reach.StepsAside && size is { X: > 0, Y: > 0 }
                ? reach.Pivot - mark.AsideAt(unit, size, _look == Look.Small) / size
                : reach.Pivot;
        }

        if (scale > 0)
            mark.LocalScale = new Vector2(scale / unit);
    }

    /// <summary>Fades out the old look, then fades in the new one.</summary>
    public void Fade(float share, float unit)
    {
        _share = Math.Clamp(_look == Goal ? _share + share : _share - share, 0, 1);
        if (_share == 0 || _look == Look.None)
        {
            _look = Goal;
            mark.Content?.Active = _look == Look.Whole;
            mark.Small?.Active = _look == Look.Small;
            Resize(unit);
            mark.Active = _look != Look.None;
        }

        mark.Alpha = _share;
    }

    // A mark in a pool is still in the list, but stands below another object.
    private bool IsOnMap()
    {
        var above = mark.Parent;
        while (above is not null and not GameMap)
            above = above.Parent;

        return above is not null;
    }

    private static Vector2 SizeOf(Widget? widget)
    {
        if (widget is null)
            return Vector2.Zero;

        var size = widget.Measure(new Vector2(float.PositiveInfinity)) / SizeStep;
        return new Vector2(MathF.Ceiling(size.X), MathF.Ceiling(size.Y)) * SizeStep;
    }

    private float ScaleAt(float unit, bool isSmall) => !isSmall ? mark.ScaleAt(unit) : mark.ShrinksAt(unit) ? 1 : 0;

    private MapReach Reach(Vector2 pivot, Vector2 size, float screenHeight, bool isSmall)
    {
        // A zoom lies between two steps. Both count, or the mark would disappear a little too early.
        var unitOfAll = screenHeight / MapProjection.Frame.Height;
        var nearest = (int)Math.Clamp(MapReach.StepOf(unitOfAll / mark.Zooms.Nearest), 0, MapReach.Steps);
        var farthest = (int)Math.Clamp(MapReach.StepOf(unitOfAll / mark.Zooms.Farthest) + 2, 0, MapReach.Steps - 1);
        var boxes = new MapRect[MapReach.Steps];
        var (first, last) = (MapReach.Steps, -1);
        var stepsAside = false;
        for (var step = nearest; step <= farthest; step++)
        {
            var unit = MapReach.UnitAt(step);
            var scale = ScaleAt(unit, isSmall);
            if (scale <= 0 && last < 0)
                continue;

            // It would flicker if it came back from even farther away, and jump if it could stand there from afar only.
            if (scale <= 0 || !mark.CanStand(pivot, unit, isSmall))
                break;

            (first, last) = (Math.Min(first, step), step);
            var aside = mark.AsideAt(unit, size * scale, isSmall);
            stepsAside |= aside != Vector2.Zero;
            var low = aside - pivot * size * scale - new Vector2(mark.RoomAround);
            var high = low + size * scale + new Vector2(2 * mark.RoomAround);
            var box = new MapRect(low.X, low.Y, high.X, high.Y);
            if (!isSmall && mark.AboveAt(unit) is var above && above != default)
            {
                var middle = box.Center;
                box = box.Union(new MapRect(above.Left + middle.X, above.Bottom + middle.Y, above.Right + middle.X, above.Top + middle.Y));
                stepsAside = true;
            }

            boxes[step] = new MapRect(box.Left / unit, box.Bottom / unit, box.Right / unit, box.Top / unit);
        }

        return new MapReach(pivot, boxes, first, last) { StepsAside = stepsAside };
    }
}
