using Client.Widgets;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;

namespace Client.Hud;

/// <summary>
/// Keeps order among the notices. What is new stands below what is there already, and what the player points at stays in its place while others
/// go, so that his click meets what he has read. The explorations and then the missions fold up while all together would reach the buttons below, but
/// never while the mouse is near. What still has no room waits.
/// </summary>
internal sealed class NoticesRoom : Component
{
    /// <summary>What lies above and below the notices.</summary>
    public const float TakenByOthers = 280;

    /// <summary>More than the gaps between the explorations, or they would fold and unfold in turn.</summary>
    private const float Spare = 24;

    /// <summary>Whoever is so close is on his way to a click.</summary>
    private const float NearMouse = 150;

    private readonly HashSet<SceneObject> _seen = [];
    private readonly Dictionary<Widget, float> _tops = [];

    /// <summary>How high those were that are folded up by now; nothing, if the player had done it himself.</summary>
    private readonly Stack<float?> _folded = [];
    private IFoldingNotice[] _folding = [];

    /// <summary>They come back when others have gone.</summary>
    private readonly List<NoticeCard> _waiting = [];
    private Pointer _pointer = null!;

    /// <summary>The notice below the pointer, and where it lay when the player came to it.</summary>
    private Widget? _held;
    private float _heldAt;

    private Column Notices => (Column)Owner;

    /// <summary>What is left for more notices; less than 0 where they lie over the buttons.</summary>
    private float RoomLeft => ((Widget)Notices.Parent!).Size.Y - TakenByOthers - Notices.Size.Y;

    public void Construct(Pointer pointer) => _pointer = pointer;

    protected override void WhenCreated() => _folding = [.. Notices.Children.OfType<IFoldingNotice>()];

    protected override void EachFrameLate()
    {
        LetNewOnesStandLast();
        MakeRoom();
        Hold(FindPointedAt());
        GuardMoved();
    }

    protected override void WhenDisabled() => Hold(null);

    private bool IsMouseNear()
    {
        var mouse = Notices.FromScreen(_pointer.Position) + Notices.Pivot * Notices.Size;
        return mouse.X > -NearMouse && mouse.Y > -NearMouse && mouse.X < Notices.Size.X + NearMouse && mouse.Y < Notices.Size.Y + NearMouse;
    }

    /// <summary>Within this frame, or a new notice would be seen to lie over the buttons.</summary>
    private void MakeRoom()
    {
        var canFold = !IsMouseNear();
        Notices.LayoutNow();
        while (RoomLeft < -0.5f)
        {
            if (_held is { Margin.Top: > 0 })
                _held.Margin = new Edges(0, Math.Max(_held.Margin.Top + RoomLeft, 0), 0, 0);
            else if (canFold && _folded.Count < _folding.Length)
                FoldNext();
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
            TakeBack(canFold);
        else if (canFold && _folded.TryPeek(out var height) && (height ?? 0) + Spare <= RoomLeft)
        {
            _folded.Pop();
            if (height is not null)
                _folding[_folded.Count].SetShowState(true);
        }
    }

    private void FoldNext()
    {
        var next = _folding[_folded.Count];
        _folded.Push(next.Rows.Active ? next.Rows.Size.Y : null);
        next.SetShowState(false);
    }

    private void LetWait(NoticeCard card)
    {
        card.Active = false;
        _waiting.Add(card);
    }

    /// <summary>What weighs most comes first, and of that what has waited longest.</summary>
    private void TakeBack(bool canFold)
    {
        var next = _waiting[0];
        foreach (var card in _waiting)
            if (card.Weight > next.Weight)
                next = card;

        if (next.Size.Y + Spare <= RoomLeft)
        {
            _waiting.Remove(next);
            next.Active = true;
        }
        else if (canFold && _folded.Count < _folding.Length)
            FoldNext();
    }

    /// <summary>Not what the player points at.</summary>
    private NoticeCard? FindLeastNeeded()
    {
        NoticeCard? least = null;
        var pointedAt = FindPointedAt();
        foreach (var notice in Notices.Children)
            if (notice is NoticeCard { Active: true, Weight: not NoticeWeight.Heavy } card && card != pointedAt && !(card.Weight >= least?.Weight))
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
        for (var i = 0; i < Notices.Children.Count; i++)
        {
            if (Notices.Children[i] is not Widget { Active: true } notice)
                continue;

            var top = TopOf(notice);
            if (_tops.TryGetValue(notice, out var before) && Math.Abs(before - top) > 1)
            {
                // A new one begins by itself.
                if (notice.Get<TimeToRead>() is { } time)
                    time.Begin();
                else
                    notice.Add(new TimeToRead());
            }

            _tops[notice] = top;
        }

        if (_tops.Count > 2 * Notices.Children.Count)
            _tops.Clear();
    }

    private Widget? FindPointedAt()
    {
        SceneObject? part = _pointer.Touched;
        while (part is not null && part.Parent != Notices)
            part = part.Parent;

        return part as Widget;
    }

    private void Hold(Widget? notice)
    {
        if (notice != _held)
        {
            _held?.Margin = default;
            (_held, _heldAt) = (notice, notice is null ? 0 : TopOf(notice));
            return;
        }

        if (notice is null)
            return;

        // Within this frame, or it would be seen to jump there and back.
        Notices.LayoutNow();
        var risen = TopOf(notice) - _heldAt;
        if (Math.Abs(risen) > 0.5f)
        {
            notice.Margin = new Edges(0, Math.Max(notice.Margin.Top + Math.Min(risen, RoomLeft), 0), 0, 0);
            Notices.LayoutNow();
        }
    }

    /// <summary>Counted upwards.</summary>
    private static float TopOf(Widget notice) => notice.Position.Y + notice.Size.Y * (1 - notice.Pivot.Y);
}

/// <summary>A notice that always stands there, and folds up to what is clicked most while others need the room.</summary>
public interface IFoldingNotice
{
    Widget Rows { get; }

    void SetShowState(bool isShown);
}
