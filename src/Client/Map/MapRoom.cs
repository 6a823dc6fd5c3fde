using System.Numerics;
using System.Runtime.InteropServices;
using Client.Map.Names;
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

    /// <summary>Where no panel lies, for what is written beside a place and covers names and marks.</summary>
    /// <param name="hint">The mark with that text. Its own panel doesn't count.</param>
    internal FreeRoom FindFreeOfPanels(MapMark hint)
    {
        (_free.View, _free.Margin) = (MapRect.At(_centre, _stage.Size / Unit).Grown(-BesidePanel / Unit), 0);
        _free.Taken.Clear();
        foreach (var cover in _covers)
            if (cover.Owner.GetInParents<MapMark>() != hint)
                cover.Find(_free.Taken);

        BringToMap(_free.Taken);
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
                (mark.Whole, mark.Small) = (mark.IsThere ? mark.WantedWhole[0] : mark.Whole.Nowhere(), mark.Small.Nowhere());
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
                : mark.Small.Nowhere();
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
        var (longest, next) = (mark.Whole.Nowhere(), mark.Whole.Nowhere());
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
        var (best, farthest) = (stands.Nowhere(), -1);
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

        BringToMap(_covered);
        var (step, view) = (MapReach.NearestStep(Unit), MapRect.At(_centre, _stage.Size / Unit));
        foreach (var mark in _all)
        {
            mark.FindCover(_covered, lasting, step, view);
            _isFading |= mark.IsFading;
        }
    }

    /// <summary>Turns parts of the screen into the land below them, with a little room around each.</summary>
    private void BringToMap(List<MapRect> covered)
    {
        foreach (ref var part in CollectionsMarshal.AsSpan(covered))
        {
            var (low, high) = (PlaceOf(part.Left, part.Bottom), PlaceOf(part.Right, part.Top));
            part = new MapRect(low.X, low.Y, high.X, high.Y).Grown(BesidePanel / Unit);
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
