using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Geography;
using SkiaSharp;

namespace Client.Map;

/// <summary>
/// Gives everything on the map its size and its room, so that no two marks overlap. For each mark it knows up to which distance there is
/// room, wherever the camera is: dragging changes nothing, and when zooming out, a mark disappears only once. Those that stand for a name
/// appear first where that has no room. They, names and the player's home look for another place when the map rests and theirs can't be
/// seen.
/// </summary>
public sealed partial class MapRoom : Component
{
    /// <summary>Real seconds between two checks of marks that move or change their size.</summary>
    private const float Rest = 0.25f;
    private const float FadeSeconds = 0.16f;

    /// <summary>Real seconds that the map must stand still before names look for a better place.</summary>
    private const float Patience = 0.2f;

    /// <summary>Units of the screen that stay free beside a panel.</summary>
    private const float BesidePanel = 5;

    private readonly List<StandingMark> _all = [];
    private readonly List<StandingMark> _order = [];
    private readonly List<(StandingMark Mark, MapReach Reach)> _taken = [];

    /// <summary>The area that each of them covers at any distance: a quick check for marks that can't touch.</summary>
    private readonly List<MapRect> _lands = [];
    private readonly List<MapCover> _covers = [];
    private readonly List<MapRect> _covered = [];
    private readonly FreeRoom _free = new();
    [Service] private Clock _clock;
    [Service] private Stage _stage;
    private (Vector2 Size, float PixelsPerUnit) _screen;
    private Vector2 _centre;
    private (float Unit, Vector2 Centre) _stoodAt;
    private float _stood;
    private float _rested;
    private bool _isSettled;
    private bool _isOld;
    private bool _isFading;

    public required Camera Camera { get; init; }

    /// <summary>Takes every mark off the map, for a picture of the land alone.</summary>
    public bool IsCleared { get; set { if (field != value) { field = value; LookNow(); } } }

    /// <summary>Hides all names and marks but those of a battle or a revolt that the player watches.</summary>
    public bool IsBattlefield { get; set { if (field != value) { field = value; LookNow(); } } }

    /// <summary>Hides foreign units, attacks and travellers, for a map that is about something else.</summary>
    public bool IsPeaceful { get; set { if (field != value) { field = value; LookNow(); } } }

    /// <summary>Whether routes and those who follow them are seen. They are no marks, so their views hide them.</summary>
    public bool HasTraffic => !IsCleared && !IsBattlefield && !IsPeaceful;

    /// <summary>Units of the screen for each unit of the map, from where the camera is.</summary>
    internal float Unit { get; private set; }

    private (Vector2 Size, float PixelsPerUnit) Screen => (_stage.Size, _stage.PixelsPerUnit);

    /// <summary>The country whose name or capital is written at this place of the map.</summary>
    public MapCountry? CountryNamedAt(Vector2 place)
    {
        foreach (var standing in _all)
            if (standing.Mark is { StandsForCountry: true, ActiveInHierarchy: true, Country: { } country } mark && mark.Covers(place))
                return country;

        return null;
    }

    /// <summary>Whether something that passes by is seen there: names and marks stay free of it, with a little room around them.</summary>
    public bool IsFreeAt(Vector2 place) => MarkAt(place, margin: 22) is null;

    /// <param name="margin">Units of the screen that belong to a mark on each side.</param>
    /// <returns>The land that the name or mark at this place covers, with its margin. Null where none is seen.</returns>
    public MapRect? MarkAt(Vector2 place, float margin)
    {
        margin /= Unit;
        foreach (var mark in _all)
            if (mark is { IsSeen: true, Mark.IsPrinted: false, SeenLand: { } land } && land.Grown(margin).Contains(place))
                return land.Grown(margin);

        return null;
    }

    /// <summary>Where nothing is seen now, for a visitor that takes no room itself.</summary>
    public FreeRoom FindFree()
    {
        ListTaken(null);
        return _free;
    }

    /// <summary>Keeps what is drawn next out of the names of countries and seas.</summary>
    /// <param name="bounds">Where it will be drawn, in units of the map, y downwards.</param>
    internal void CutNames(SKCanvas canvas, SKRect bounds)
    {
        foreach (var mark in _all)
        {
            if (!mark.IsSeen || !mark.Mark.CutsLines || mark.SeenLand is not { } land)
                continue;

            // The room of a mark is larger than its letters, and in open water a wide gap would look torn.
            if (mark.Mark.IsPrinted)
                land = land.Grown(-mark.Mark.RoomAround / Unit);

            var name = new SKRect(land.Left, -land.Top, land.Right, -land.Bottom);
            if (name.IntersectsWith(bounds))
                canvas.ClipRect(name, SKClipOperation.Difference);
        }
    }

    internal void Add(MapMark mark)
    {
        _all.Add(new StandingMark(mark));
        LookNow();
    }

    internal void Remove(MapMark mark)
    {
        _all.RemoveAll(standing => standing.Mark == mark);
        LookNow();
    }

    internal void MeasureAgain(MapMark mark)
    {
        _all.Find(standing => standing.Mark == mark)?.Forget();
        LookNow();
    }

    internal void Add(MapCover cover)
    {
        _covers.Add(cover);
        LookAtCovers();
    }

    internal void Remove(MapCover cover)
    {
        _covers.Remove(cover);
        LookAtCovers();
    }

    internal void LookNow() => _isOld = true;

    /// <summary>Covers only hide marks. They don't change the room of others.</summary>
    private void LookAtCovers() => _rested = Rest;

    // After the camera, which also moves in the late step.
    protected override void EachFrameLate()
    {
        // The size of the screen isn't known before the first picture, and behind a sheet the map isn't drawn.
        if (_stage.PixelsPerUnit == 0 || !Camera.ActiveInHierarchy)
            return;

        var unit = _stage.Size.Y / Camera.VisibleHeight;
        var centre = new Vector2(Camera.LocalPosition.X, Camera.LocalPosition.Y);
        _rested += _clock.UnscaledDeltaTime;
        var looks = _isOld || _rested >= Rest || _screen != Screen;
        var hasNewRoom = looks && HasChanged();
        if (hasNewRoom)
            GiveRoom();

        var isNewView = hasNewRoom || unit != Unit;
        if (isNewView)
        {
            Unit = unit;
            ShowWhoHasRoom();
        }

        if (isNewView || looks || centre != _centre)
        {
            _centre = centre;
            HideWhatIsCovered();
        }

        // Nothing moves while the player moves the map, nor between two turns of his wheel.
        if (_stoodAt != (unit, centre))
            (_stoodAt, _stood) = ((unit, centre), 0);

        _stood += _clock.UnscaledDeltaTime;
        if (_stood > Patience && !_isSettled)
            MoveWhatIsHidden();

        if (_isFading)
            Fade(_clock.UnscaledDeltaTime / FadeSeconds);
    }

    private bool HasChanged()
    {
        var isNewScreen = _screen != Screen;
        var hasChanged = _isOld || isNewScreen;
        (_screen, _rested, _isOld) = (Screen, 0, false);
        foreach (var mark in _all)
        {
            var isCleared =
                IsCleared || (IsBattlefield && mark.Mark.AtDepth != MapDepth.Battles) || (IsPeaceful && mark.Mark.IsAboutArmies);
            hasChanged |= mark.Measure(_stage.Size.Y, isNewScreen, isCleared);
        }

        return hasChanged;
    }

    private void GiveRoom()
    {
        _taken.Clear();
        _lands.Clear();
        _order.Clear();
        foreach (var mark in _all)
        {
            if (mark.IsThere && mark.Mark.TakesRoom)
                _order.Add(mark);
            else
                (mark.Whole, mark.Small) = (mark.IsThere ? mark.WantedWhole[0] : mark.Whole.Nowhere, mark.Small.Nowhere);
        }

        _order.Sort();
        foreach (var mark in _order)
        {
            if (mark.Mark.StandsForName)
            {
                FindRoomWithoutName(mark);
                continue;
            }

            mark.Whole = mark.Mark.Rank == MapRank.Selected
                ? mark.WantedWhole[0]
                : FindRoom(mark, mark.WantedWhole, mark.Whole, nearest: 0);
            Take(mark, mark.Whole);

            mark.Small = mark.WantedSmall is [var small, ..] && small.Last > mark.Whole.Last
                ? FindRoom(mark, mark.WantedSmall, mark.Small, nearest: mark.Whole.Last + 1)
                : mark.Small.Nowhere;
            Take(mark, mark.Small);
        }
    }

    /// <summary>
    /// Where a capital is in its way from some distances, it is seen from nearer and from farther: once as a whole, and once small.
    /// </summary>
    private void FindRoomWithoutName(StandingMark mark)
    {
        // A name that a panel covers has room, and yet it can't be seen.
        var first = mark.Mark.IsElsewhere ? 0 : LastOfName(mark.Mark.Country) + 1;
        var (longest, next) = (mark.Whole.Nowhere, mark.Whole.Nowhere);
        while (first < MapReach.Steps)
        {
            var found = FindRoom(mark, mark.WantedWhole, mark.Whole, first);
            if (found.Length > longest.Length)
                (longest, next) = (found, longest);
            else if (found.Length > next.Length)
                next = found;

            first = found.IsEmpty ? first + 1 : found.Last + 1;
        }

        mark.Whole = longest;
        mark.Small = Array.Find(mark.WantedSmall, way => way.Pivot == next.Pivot) with { First = next.First, Last = next.Last };
        Take(mark, mark.Whole);
        Take(mark, mark.Small);
    }

    /// <returns>The last step at which the name of a country has room, or -1.</returns>
    private int LastOfName(MapCountry? country)
    {
        foreach (var mark in _order)
            if (mark.Mark is CountryName && mark.Mark.Country == country)
                return mark.Whole.Last;

        return -1;
    }

    private void Take(StandingMark mark, in MapReach reach)
    {
        if (reach.IsEmpty)
            return;

        _taken.Add((mark, reach));
        _lands.Add(reach.LandAround(mark.Place));
    }

    /// <param name="wanted">One for each possible position of the mark at its place.</param>
    /// <param name="stands">Its present position: it only changes to one that is visible from clearly farther away.</param>
    /// <param name="nearest">The first step from which room is needed.</param>
    /// <returns>What is left for a mark after all marks of a higher rank.</returns>
    private MapReach FindRoom(StandingMark mark, MapReach[] wanted, in MapReach stands, int nearest)
    {
        const int worthMoving = 2;
        var (best, farthest) = (stands.Nowhere, -1);
        foreach (var way in wanted)
        {
            var found = FindRoom(mark, way with { First = Math.Max(way.First, nearest) });
            var reached = found.Last + (way.Pivot == stands.Pivot ? worthMoving : 0);
            if (!found.IsEmpty && reached > farthest)
                (best, farthest) = (found, reached);
        }

        return best;
    }

    private MapReach FindRoom(StandingMark mark, MapReach wanted)
    {
        var land = wanted.LandAround(mark.Place);
        var lands = CollectionsMarshal.AsSpan(_lands);
        for (var i = 0; i < lands.Length && !wanted.IsEmpty; i++)
        {
            if (!lands[i].Overlaps(land))
                continue;

            ref readonly var taken = ref CollectionsMarshal.AsSpan(_taken)[i];
            var offset = taken.Mark.Place - mark.Place;
            if (taken.Mark == mark || mark.Replaces(taken.Mark) || !wanted.Meets(taken.Reach, offset))
                continue;

            wanted = wanted.Before(taken.Reach, offset);
            land = wanted.LandAround(mark.Place);
        }

        return wanted;
    }

    private void ShowWhoHasRoom()
    {
        var zoom = Camera.VisibleHeight / MapProjection.Frame.Height;
        foreach (var mark in _all)
        {
            mark.Choose(Unit, zoom);
            _isFading |= mark.IsFading;
            mark.Resize(Unit);
        }
    }

    private void HideWhatIsCovered()
    {
        _isSettled = false;
        _covered.Clear();
        foreach (var cover in _covers)
            if (cover.IsLasting)
                cover.Find(_covered);

        var lasting = _covered.Count;
        foreach (var cover in _covers)
            if (!cover.IsLasting)
                cover.Find(_covered);

        foreach (ref var part in CollectionsMarshal.AsSpan(_covered))
        {
            var (low, high) = (PlaceOf(part.Left, part.Bottom), PlaceOf(part.Right, part.Top));
            part = new MapRect(low.X, low.Y, high.X, high.Y).Grown(BesidePanel / Unit);
        }

        var (step, view) = (MapReach.NearestStep(Unit), MapRect.At(_centre, _stage.Size / Unit));
        foreach (var mark in _all)
        {
            mark.FindCover(_covered, lasting, step, view);
            _isFading |= mark.IsFading;
        }

        Vector2 PlaceOf(float x, float y) => _centre + (new Vector2(x, y) - _stage.Size / 2) / Unit;
    }

    /// <summary>
    /// Moves one mark to where it is seen, that of the largest country first. The next one must know where it stands, so it waits.
    /// </summary>
    private void MoveWhatIsHidden()
    {
        // Each search takes half a millisecond.
        const int mostInFrame = 3;
        var (tries, view) = (0, MapRect.At(_centre, _stage.Size / Unit));
        foreach (var mark in _order)
        {
            if (!mark.WantsToMove(Unit, view))
                continue;

            ListTaken(mark);
            if (mark.Move(Unit, _free))
            {
                LookNow();
                return;
            }

            if (++tries == mostInFrame)
                return;
        }

        _isSettled = true;
    }

    private void ListTaken(StandingMark? mark)
    {
        (_free.View, _free.Margin) = (MapRect.At(_centre, _stage.Size / Unit), (mark?.Margin ?? 0) / Unit);
        _free.Taken.Clear();
        _free.Taken.AddRange(_covered);
        foreach (var other in _order)
        {
            if (other == mark)
                _free.First = _free.Taken.Count;
            else if (other.SeenLand is { } land && land.Overlaps(_free.View) && mark?.Replaces(other) != true)
                _free.Taken.Add(land.Union(other.SeenFromFarther));
        }
    }

    private void Fade(float share)
    {
        _isFading = false;
        foreach (var mark in _all)
        {
            if (!mark.IsFading)
                continue;

            mark.Fade(share, Unit);
            _isFading |= mark.IsFading;
        }
    }
}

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

/// <summary>The distances from which a mark is visible, and how much of the map it covers at each.</summary>
/// <param name="Pivot">The point of the mark that stands at its place.</param>
/// <param name="Boxes">Around that place, in units of the map, for each step from near to far.</param>
internal readonly record struct MapReach(Vector2 Pivot, MapRect[] Boxes, int First, int Last)
{
    public const int Steps = 48;

    /// <summary>Units of the screen for each unit of the map, from where the whole world is seen.</summary>
    public const float UnitOfWorld = 5;

    /// <summary>Units of the screen for each unit of the map, at the nearest and at the farthest step.</summary>
    private const float NearestUnit = 135;
    private const float FarthestUnit = 2.7f;

    public bool IsEmpty => Last < First;

    public int Length => Last + 1 - First;

    /// <summary>The same mark where it is seen from nowhere.</summary>
    public MapReach Nowhere => this with { First = 0, Last = -1 };

    /// <param name="unit">Units of the screen for each unit of the map.</param>
    public static float StepOf(float unit) => MathF.Log(NearestUnit / unit) / MathF.Log(NearestUnit / FarthestUnit) * (Steps - 1);

    public static int NearestStep(float unit) => Math.Clamp((int)MathF.Round(StepOf(unit)), 0, Steps - 1);

    public static float UnitAt(int step) => NearestUnit * MathF.Pow(FarthestUnit / NearestUnit, step / (Steps - 1f));

    /// <summary>All that it covers from anywhere.</summary>
    public MapRect LandAround(Vector2 place)
    {
        if (IsEmpty)
            return default;

        // At larger distances, marks cover more of the map, except for those beside their place.
        var land = Boxes[Last];
        for (var step = First; IsAside && step < Last; step++)
            land = land.Union(Boxes[step]);

        return new MapRect(land.Left + place.X, land.Bottom + place.Y, land.Right + place.X, land.Top + place.Y);
    }

    /// <returns>What it covers at one of the steps at which it is seen.</returns>
    public MapRect LandAt(int step, Vector2 place)
    {
        ref readonly var box = ref Boxes[step];
        return new MapRect(box.Left + place.X, box.Bottom + place.Y, box.Right + place.X, box.Top + place.Y);
    }

    /// <summary>Whether the two touch at any distance where both are visible.</summary>
    /// <param name="offset">From the place of this one to that of the other.</param>
    public bool Meets(in MapReach other, Vector2 offset)
    {
        // At larger distances, marks cover more of the map: once they touch, they touch at all larger ones.
        var (first, last) = (Math.Max(First, other.First), Math.Min(Last, other.Last));
        return last >= first
            && (Touches(other, offset, last) || ((IsAside || other.IsAside) && FirstTouch(other, offset, first, last) < last));
    }

    /// <returns>The part in which it doesn't touch a mark of a higher rank.</returns>
    public MapReach Before(in MapReach other, Vector2 offset)
    {
        var (first, last) = (Math.Max(First, other.First), Math.Min(Last, other.Last));
        if (IsAside || other.IsAside)
            return this with { Last = FirstTouch(other, offset, first, last) - 1 };

        while (first < last)
        {
            var middle = (first + last) / 2;
            if (Touches(other, offset, middle))
                last = middle;
            else
                first = middle + 1;
        }

        return this with { Last = first - 1 };
    }

    /// <summary>A mark beside its place may touch others from near, but not from afar.</summary>
    private bool IsAside => StepsAside || Pivot is not { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    /// <summary>Whether its way from its place, or what it fills above itself, depends on the distance.</summary>
    public bool StepsAside { get; init; }

    private int FirstTouch(in MapReach other, Vector2 offset, int first, int last)
    {
        while (first < last && !Touches(other, offset, first))
            first++;

        return first;
    }

    private bool Touches(in MapReach other, Vector2 offset, int step)
    {
        ref readonly var own = ref Boxes[step];
        ref readonly var its = ref other.Boxes[step];
        return own.Left < its.Right + offset.X
            && its.Left + offset.X < own.Right
            && own.Bottom < its.Top + offset.Y
            && its.Bottom + offset.Y < own.Top;
    }
}

/// <summary>What the room of the map knows about one mark.</summary>
internal sealed class StandingMark(MapMark mark) : IComparable<StandingMark>
{
    /// <summary>Units of the screen that stay free around a mark.</summary>
    private float Gap => mark.RoomAround;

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
    public float Margin => mark is NameOnLand ? Gap + 1 : Gap + SizeStep;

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

    private float ScaleAt(float unit, bool isSmall) => isSmall ? 1 : mark.ScaleAt(unit);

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
            if (scale <= 0)
                continue;

            // It would jump if it could stand there from afar only.
            if (!mark.CanStand(pivot, unit, isSmall))
                break;

            (first, last) = (Math.Min(first, step), step);
            var aside = mark.AsideAt(unit, size * scale, isSmall);
            stepsAside |= aside != Vector2.Zero;
            var low = aside - pivot * size * scale - new Vector2(Gap);
            var high = low + size * scale + new Vector2(2 * Gap);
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
