using System.Numerics;
using Client.Widgets;
using Engine.Input;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Time;

namespace Client.Hud;

/// <summary>
/// Keeps order among the notices. As long as the mouse is near, each of them stays in its place, whatever comes and goes: a click must meet what the
/// player has read. When he is busy elsewhere, gaps close, and where all together would reach the buttons below, those that
/// only tell something become one line. Then the explorations fold up, and the missions to the one that the player is about. Then questions become
/// one line, too, and what still has no room waits.
/// </summary>
internal sealed class NoticesRoom : Component
{
    /// <summary>What lies above and below the notices.</summary>
    public const float TakenByOthers = 280;

    /// <summary>More than the gaps between the explorations, or they would fold and unfold in turn.</summary>
    private const float Spare = 24;

    /// <summary>For less, nobody needs to look whether all of it has room.</summary>
    private const float LeastToUnfold = 80;

    /// <summary>Whoever is so close is on his way to a click.</summary>
    private const float NearMouse = 150;

    /// <summary>Real seconds for which all stays after the mouse has left. Often it only swings past, and is back at once.</summary>
    private const double SecondsToReturn = 1;

    /// <summary>Real seconds for which a click where a notice has just ended meets nothing. It wasn't meant for the map below.</summary>
    private const double SecondsToNotice = 2;

    /// <summary>Real seconds after which a mouse that doesn't move has only been left there. What lies below it stays all the same.</summary>
    private const double SecondsOfRest = 20;

    /// <summary>The same where it is only near: whoever aims for a notice is there by then.</summary>
    private const double SecondsOfRestNearby = 4;

    /// <summary>Real seconds in which there has to be room all the time. One notice leaves and the next one comes, and nothing should fold out between them.</summary>
    private const double SecondsOfRoom = 15;

    /// <summary>
    /// Real seconds for which what costs money takes no click after it has moved. Whoever wanted to read the notice that stood there is on his way already.
    /// </summary>
    private const double SecondsToSeePrice = 1.2;

    /// <summary>Real seconds that it takes from a look at a notice until the mouse is there.</summary>
    private const double SecondsToAim = 0.5;

    /// <summary>
    /// Real seconds for which gaps stay open and all keeps its order while the player might be choosing a notice. They end with his next click elsewhere:
    /// then he looks there, and reads anew before he comes here.
    /// </summary>
    private const double SecondsToChoose = 30;

    /// <summary>
    /// Real seconds for which what asks for something waits for such a click where gaps take its room. What only tells something has time: nothing moves for it.
    /// </summary>
    private const double SecondsOfPatience = 5;

    private readonly HashSet<SceneObject> _seen = [];

    /// <summary>All notices from top to bottom, those of a list one by one.</summary>
    private readonly List<Widget> _all = [];

    /// <summary>Where each of them was in the last frame.</summary>
    private readonly Dictionary<Widget, float> _tops = [];

    /// <summary>Where those have to stay that were there when the mouse came.</summary>
    private readonly Dictionary<Widget, float> _kept = [];

    /// <summary>They have come into the middle of the others, and wait beyond the edge of the screen until the mouse has left.</summary>
    private readonly List<Widget> _beyondEdge = [];

    /// <summary>How much room those have given back that are folded up by now; nothing, if the player had done it himself.</summary>
    private readonly Stack<float?> _folded = [];
    private IFoldingNotice[] _folding = [];

    /// <summary>They come back when others have gone.</summary>
    private readonly List<NoticeCard> _waiting = [];
    private Pointer _pointer = null!;
    private Clock _clock = null!;
    private Foreground _foreground = null!;
    private Vector2 _mouse;
    private Vector2 _last;
    private double _moved = double.NegativeInfinity;
    private double _nearUntil;
    private double _bareUntil;
    private double _unfoldsFrom;
    private double _movesFrom;
    private double _freeFrom;
    private double _patientUntil;
    private bool _isToMove;
    private bool _hasClosedGaps;
    private bool _isHeld;
    private bool _letsMove;

    private Column Notices => (Column)Owner;

    /// <summary>What is left for more notices; less than 0 where they lie over the buttons.</summary>
    private float RoomLeft => ((Widget)Notices.Parent!).Size.Y - TakenByOthers - Notices.Size.Y;

    public void Construct(Pointer pointer, Clock clock, Foreground foreground) => (_pointer, _clock, _foreground) = (pointer, clock, foreground);

    /// <summary>For what the player folds out himself: he wants to see it at once.</summary>
    public void LetMove() => _letsMove = true;

    protected override void WhenCreated() => _folding = [.. Notices.Children.OfType<IFoldingNotice>()];

    protected override void EachFrameLate()
    {
        LetNewOnesStandLast();
        if (_pointer.IsNear(Notices, NearMouse + FindReach()))
            _nearUntil = _clock.RealTime + SecondsToReturn;

        // Whoever comes back from a sheet has read nothing here yet.
        var isNear = _clock.RealTime < _nearUntil && _tops.Count > 0;
        if (isNear && IsHandMoving() && !_letsMove)
        {
            if (!_isHeld)
                Keep();

            _movesFrom = _clock.RealTime + SecondsToChoose;
            _patientUntil = _clock.RealTime + SecondsOfPatience;
            StayInPlace(letsNewOnesWait: true);
        }
        else
        {
            // Whoever answers a letter sees the notices beside it, and may have chosen one for his next click.
            if (_foreground.Top is not null)
                (_movesFrom, _freeFrom) = (_clock.RealTime + SecondsToChoose, _clock.RealTime + SecondsToAim);

            if (!_waiting.Exists(static card => card.AsksForSomething) || !HasGaps())
                _patientUntil = _clock.RealTime + SecondsOfPatience;

            var isBusyElsewhere = !isNear && _pointer.IsPressing && _clock.RealTime >= _freeFrom;
            var canMove = _letsMove || _clock.RealTime >= Math.Min(_movesFrom, _patientUntil) || isBusyElsewhere;
            Arrange(isNear, canMove);

            // Where gaps take room that others need, all moves at once, and not bit by bit.
            if (!canMove && _hasClosedGaps)
                Arrange(isNear, canMove: true);

            if (!_isToMove && !HasGaps())
                _movesFrom = _clock.RealTime + SecondsToChoose;

            _letsMove = false;
        }

        var pointed = FindPointedAt();
        foreach (var notice in _folding)
            notice.KeepRows(_isHeld || notice == pointed || _foreground.Top is not null);

        GuardMoved();
        Notices.CatchesPointer = _isHeld && _clock.RealTime < _bareUntil;
    }

    protected override void WhenDisabled()
    {
        LetGo();
        _tops.Clear();
    }

    private void Arrange(bool isNear, bool canMove)
    {
        var hadGaps = HasGaps();
        LetGo();
        _isToMove = _hasClosedGaps = false;
        if (isNear && FindPointedAt() is { } pointedAt && _tops.TryGetValue(pointedAt, out var top))
            _kept[pointedAt] = top;

        // Where the mouse has only been left, others may still become smaller. What is below it stays as it is.
        MakeRoom(canFold: FindPointedAt() is not IFoldingNotice, canMove, canTakeBack: canMove || !hadGaps);
        if (!canMove)
            KeepAll();

        StayInPlace(letsNewOnesWait: !canMove && hadGaps);
    }

    private bool IsHandMoving()
    {
        if (_pointer.Position != _mouse || _pointer.IsPressing)
            (_mouse, _moved) = (_pointer.Position, _clock.RealTime);

        return _clock.RealTime < _moved + (FindPointedAt() is null ? SecondsOfRestNearby : SecondsOfRest);
    }

    private void Keep()
    {
        _isHeld = true;
        Notices.MinSize = Notices.Size with { X = 0 };
        _kept.Clear();
        KeepAll();
    }

    private void KeepAll()
    {
        foreach (var (notice, top) in _tops)
            if (notice.ActiveInHierarchy)
                _kept[notice] = top;
    }

    private bool HasGaps()
    {
        foreach (var notice in _kept.Keys)
            if (notice.Margin.Top > 0)
                return true;

        return false;
    }

    /// <summary>How much farther away the mouse is on its way here already.</summary>
    private float FindReach()
    {
        var reach = _clock.UnscaledDeltaTime > 0 ? (_pointer.Position.X - _last.X) * (float)(SecondsToAim / _clock.UnscaledDeltaTime) : 0;
        _last = _pointer.Position;
        return Math.Max(reach, 0);
    }

    private void LetGo()
    {
        _isHeld = false;
        Notices.MinSize = default;
        foreach (var notice in _kept.Keys)
            notice.Margin = default;

        foreach (var notice in _beyondEdge)
            (notice.Floats, notice.Offset) = (false, default);

        _kept.Clear();
        _beyondEdge.Clear();
    }

    /// <summary>Within this frame, or notices would be seen to jump there and back.</summary>
    /// <param name="letsNewOnesWait">Where gaps take the room that they need, rather than all others moving up.</param>
    private void StayInPlace(bool letsNewOnesWait)
    {
        if (_kept.Count == 0)
            return;

        Notices.LayoutNow();
        FindAll();
        for (var i = 0; i < _all.Count; i++)
        {
            var notice = _all[i];
            if (_kept.TryGetValue(notice, out var top))
            {
                var risen = TopOf(notice) - top;
                if (Math.Abs(risen) < 0.5f || (risen < 0 && notice.Margin.Top == 0))
                    continue;

                notice.Margin = new Edges(0, Math.Max(notice.Margin.Top + risen, 0), 0, 0);
                Notices.LayoutNow();
            }
            else if (_isHeld && notice is not NoticeCard { Weight: NoticeWeight.Heavy } && HasKeptBelow(i))
            {
                _beyondEdge.Add(notice);
                (notice.Floats, notice.Offset) = (true, new Vector2(2 * Notices.Size.X, 0));
                Notices.LayoutNow();
            }
        }

        // What has come last and has no room can wait for so long.
        while (letsNewOnesWait && RoomLeft < -0.5f
            && _all.FindLast(notice => notice is NoticeCard { Active: true, Floats: false, Weight: not NoticeWeight.Heavy } && !_kept.ContainsKey(notice)) is NoticeCard card)
        {
            LetWait(card);
            Notices.LayoutNow();
        }

        if (RoomLeft < -0.5f)
            CloseGaps();

        // Danger waits for no mouse.
        if (_isHeld && RoomLeft < -0.5f)
        {
            LetGo();
            MakeRoom(canFold: true, canMove: true, canTakeBack: true);
        }
    }

    /// <summary>One of them has grown. Better it moves than that it lies over the buttons below.</summary>
    private void CloseGaps()
    {
        _hasClosedGaps = true;
        for (var i = _all.Count - 1; i >= 0 && RoomLeft < -0.5f; i--)
        {
            if (_all[i].Margin.Top <= 0)
                continue;

            _all[i].Margin = new Edges(0, Math.Max(_all[i].Margin.Top + RoomLeft, 0), 0, 0);
            Notices.LayoutNow();
        }

        foreach (var notice in _all)
            if (_kept.ContainsKey(notice))
                _kept[notice] = TopOf(notice);
    }

    private bool HasKeptBelow(int index)
    {
        for (var i = index + 1; i < _all.Count; i++)
            if (_kept.ContainsKey(_all[i]))
                return true;

        return false;
    }

    /// <summary>Within this frame, or a new notice would be seen to lie over the buttons.</summary>
    private void MakeRoom(bool canFold, bool canMove, bool canTakeBack)
    {
        Notices.LayoutNow();
        if (canFold && (RoomLeft < -0.5f || _folded.Count == _folding.Length || _waiting.Count > 0))
            GiveRoomBack();

        if (!HasRoomToUnfold())
            _unfoldsFrom = _clock.RealTime + SecondsOfRoom;

        while (RoomLeft < -0.5f)
        {
            if (canFold && FindOldestToShorten(Pressure.News) is { } talkative)
                talkative.IsBrief = true;
            else if (canFold && _folded.Count < _folding.Length)
                FoldNext();
            else if (canFold && FindOldestToShorten() is { } asking)
                asking.IsBrief = true;
            else if (FindLeastNeeded() is { } card)
                LetWait(card);
            else
                return;

            Notices.LayoutNow();
        }

        for (var i = _waiting.Count - 1; i >= 0; i--)
            if (!_waiting[i].IsAlive)
                _waiting.RemoveAt(i);

        if (_waiting.Count > 0)
        {
            if (canTakeBack)
                TakeBack(canFold);
        }
        else if (canFold && _clock.RealTime >= _unfoldsFrom)
        {
            // What else unfolds does so at once, too.
            _isToMove = true;
            if (canMove)
            {
                _movesFrom = _clock.RealTime;
                Unfold();
            }
        }
    }

    /// <summary>Nobody needs an empty place beside what has no room.</summary>
    private void GiveRoomBack()
    {
        foreach (var notice in _folding)
            notice.GiveRoomBack();

        Notices.LayoutNow();
    }

    private bool HasRoomToUnfold() =>
        _waiting.Count == 0 && (FindNewestToTellAll(isQuestion: true) is not null
            || (_folded.TryPeek(out var height) ? Math.Min(height ?? 0, LeastToUnfold) + Spare <= RoomLeft : FindNewestToTellAll(isQuestion: false) is not null));

    /// <summary>In the opposite order.</summary>
    private void Unfold()
    {
        if (FindNewestToTellAll(isQuestion: true) is { } question)
            question.IsBrief = false;
        else if (!_folded.TryPop(out var height))
            FindNewestToTellAll(isQuestion: false)?.IsBrief = false;
        else if (height is not null)
            TryUnfold(_folding[_folded.Count]);
    }

    /// <summary>Nobody knows how high it is by now. If it is too high, it folds up again before it has been seen.</summary>
    private void TryUnfold(IFoldingNotice notice)
    {
        notice.SetShowState(true);
        Notices.LayoutNow();
        if (RoomLeft >= 0)
            return;

        FoldNext();
        _unfoldsFrom = _clock.RealTime + SecondsOfRoom;
    }

    private void FoldNext()
    {
        var next = _folding[_folded.Count];
        var (wasOpen, height) = (next.IsOpen, Notices.Size.Y);
        next.SetShowState(false);
        Notices.LayoutNow();
        _folded.Push(wasOpen ? height - Notices.Size.Y : null);
    }

    private void LetWait(NoticeCard card)
    {
        card.Active = false;
        _waiting.Add(card);
    }

    /// <summary>What asks for something stands above the others, but is no older than they are.</summary>
    private static int NeedOf(NoticeCard card) => 2 * (int)card.Weight + (card.AsksForSomething ? 1 : 0);

    /// <summary>What weighs most comes first, and of that what has waited longest.</summary>
    private void TakeBack(bool canFold)
    {
        var next = _waiting[0];
        foreach (var card in _waiting)
            if (NeedOf(card) > NeedOf(next))
                next = card;

        if (next.Size.Y + Spare <= RoomLeft)
        {
            _waiting.Remove(next);
            next.Active = true;

            // Nobody has read it yet.
            if (next.IsBrief && next.WholeHeight + Spare <= RoomLeft)
                next.IsBrief = false;
        }
        else if (canFold && _folded.Count < _folding.Length)
            FoldNext();

        // It had to wait for the mouse, and not because all others were lines already.
        else if (canFold && (!next.IsBrief || FindOldestToShorten() is not null))
        {
            _waiting.Remove(next);
            next.Active = next.IsBrief = true;
            Notices.LayoutNow();
            while (RoomLeft < -0.5f && FindOldestToShorten() is { } talkative)
            {
                talkative.IsBrief = true;
                Notices.LayoutNow();
            }

            if (RoomLeft < -0.5f)
                LetWait(next);
        }
    }

    private NoticeCard? FindOldestToShorten() => FindOldestToShorten(Pressure.AllNews) ?? FindOldestToShorten(Pressure.Questions) ?? FindOldestToShorten(Pressure.All);

    /// <summary>Not what the player points at.</summary>
    private NoticeCard? FindOldestToShorten(Pressure pressure)
    {
        FindAll();
        var pointedAt = FindPointedAt();
        foreach (var notice in _all)
            if (notice is NoticeCard { IsBrief: false } card && card != pointedAt && CanShorten(card, pressure))
                return card;

        return null;
    }

    private static bool CanShorten(NoticeCard card, Pressure pressure) => pressure switch
    {
        Pressure.News => card is { AsksForSomething: false, Weight: not NoticeWeight.Heavy },
        Pressure.AllNews => !card.AsksForSomething,
        Pressure.Questions => card.Weight != NoticeWeight.Heavy,
        _ => true,
    };

    private NoticeCard? FindNewestToTellAll(bool isQuestion)
    {
        FindAll();
        for (var i = _all.Count - 1; i >= 0; i--)
            if (_all[i] is NoticeCard { IsBrief: true } card && card.AsksForSomething == isQuestion && card.WholeHeight - card.Size.Y + Spare <= RoomLeft)
                return card;

        return null;
    }

    /// <summary>Not what the player points at.</summary>
    private NoticeCard? FindLeastNeeded()
    {
        NoticeCard? least = null;
        var pointedAt = FindPointedAt();
        foreach (var notice in Notices.Children)
            if (notice is NoticeCard { Active: true, Weight: not NoticeWeight.Heavy } card && card != pointedAt && (least is null || NeedOf(card) < NeedOf(least)))
                least = card;

        return least;
    }

    private void LetNewOnesStandLast()
    {
        // The explorations and the missions have their places for good.
        for (var (i, end) = (_folding.Length, Notices.Children.Count); i < end;)
        {
            var notice = Notices.Children[i];
            var isSeen = IsSeen(notice);
            if (isSeen && _seen.Add(notice))
            {
                notice.ChildIndex = int.MaxValue;
                end--;
                continue;
            }

            if (!isSeen)
                _seen.Remove(notice);

            i++;
        }

        if (_seen.Count > Notices.Children.Count)
            _seen.RemoveWhere(static notice => !notice.IsAlive);
    }

    /// <summary>A list of notices is new when its first one comes.</summary>
    private static bool IsSeen(SceneObject notice)
    {
        if (!notice.Active || notice is not Column)
            return notice.Active;

        foreach (var card in notice.Children)
            if (card.Active)
                return true;

        return false;
    }

    /// <summary>Whoever is about to click a notice must not hit the one that has just slipped into its place.</summary>
    private void GuardMoved()
    {
        FindAll();
        foreach (var notice in _all)
        {
            var top = TopOf(notice);
            if (_tops.TryGetValue(notice, out var before) && Math.Abs(before - top) > 1)
            {
                // A new one begins by itself.
                if (notice.Get<TimeToRead>() is { } time)
                    time.Begin();
                else
                    notice.Add(notice.AllBelow<PurchaseButton>().Any() ? new TimeToRead { Seconds = SecondsToSeePrice } : new TimeToRead());
            }
        }

        foreach (var notice in _tops.Keys)
            if (!notice.ActiveInHierarchy)
                _bareUntil = _clock.RealTime + SecondsToNotice;

        _tops.Clear();
        foreach (var notice in _all)
            _tops[notice] = TopOf(notice);
    }

    private void FindAll()
    {
        _all.Clear();
        foreach (var notice in Notices.Children)
        {
            if (notice is Column { Active: true } list)
                AddAll(list);
            else if (notice is Widget { Active: true } single)
                _all.Add(single);
        }

        void AddAll(Column list)
        {
            foreach (var part in list.Children)
                if (part is Widget { Active: true } card)
                    _all.Add(card);
        }
    }

    private Widget? FindPointedAt()
    {
        SceneObject? part = _pointer.Touched;
        while (part is not null && part.Parent != Notices && !(part.Parent is Column list && list.Parent == Notices))
            part = part.Parent;

        return part as Widget;
    }

    /// <summary>Below the top of all notices, counted upwards.</summary>
    private float TopOf(Widget notice) => UpperEdgeOf(notice) - UpperEdgeOf(Notices);

    /// <summary>What has to become one line, the more the less room there is.</summary>
    private enum Pressure
    {
        News,
        AllNews,
        Questions,
        All,
    }

    private static float UpperEdgeOf(Widget part) => part.Position.Y + part.Size.Y * (1 - part.Pivot.Y);
}

/// <summary>A notice that always stands there, and folds up to what is needed most while others want the room.</summary>
public interface IFoldingNotice
{
    bool IsOpen { get; }

    void SetShowState(bool isShown);

    /// <summary>What it keeps free for later.</summary>
    void GiveRoomBack()
    {
    }

    /// <summary>Whether its rows stay the same, whatever happens: the player may be about to click one.</summary>
    void KeepRows(bool isKept)
    {
    }
}
