using Foundation.Logging;
using Foundation.Services;

namespace Engine.Motion;

/// <summary>The state of a <see cref="Tween"/>. It is reused, so a handle also holds the number of its use.</summary>
internal abstract class TweenNode
{
    internal Tweens? Service;
    internal SequenceNode? Parent;
    internal int Life;
    internal long BornIn;

    internal object? Target;
    internal object? Id;
    internal IMortal? Owner;
    internal CancellationToken Token;

    internal double Length;
    internal int Loops = 1;
    internal LoopType LoopType;
    internal Ease Ease;
    internal Curve? Curve;
    internal bool IsRelative;
    internal bool InRealTime;
    internal double Speed = 1;

    internal double Elapsed;
    internal bool IsDone;
    internal bool IsEnded;

    /// <summary>It keeps its time but moves nothing any more: it has failed, or its target was reused.</summary>
    internal bool IsSilent;

    internal Action? Started;
    internal Action? Completed;
    internal Action? Killed;
    internal Action? Waiting;

    protected bool HasBegun { get; private set; }

    internal TweenNode Root
    {
        get
        {
            var root = this;
            while (root.Parent is { } parent)
                root = parent;

            return root;
        }
    }

    internal double FullLength => Length * Loops;

    internal virtual bool IsIdle => IsSilent;

    private bool HasLostOwner => Owner is { IsAlive: false } || Token.IsCancellationRequested;

    /// <summary>One frame of a tween that stands for itself.</summary>
    internal void Step(double gameSeconds, double realSeconds)
    {
        if (HasLostOwner)
        {
            Kill(complete: false);
            return;
        }

        Seek(Elapsed + (InRealTime ? realSeconds : gameSeconds) * Speed);
        if (IsDone)
            Kill(complete: false);
    }

    internal void GoTo(double seconds) => Seek(Math.Clamp(seconds, 0, FullLength));

    internal void Kill(bool complete)
    {
        if (IsEnded)
            return;

        if (complete && !IsDone && !HasLostOwner)
        {
            if (Loops == int.MaxValue && Length > 0)
                Loops = (int)(Elapsed / Length) + 1;

            Seek(FullLength);
        }

        End();
    }

    /// <summary>Moves to a time counted from its start, with the calls on the way.</summary>
    internal void Seek(double to)
    {
        Elapsed = Math.Min(to, FullLength);
        if (!HasBegun)
        {
            HasBegun = true;
            Start();
            Call(Started);
        }

        var wasDone = IsDone;
        IsDone = Elapsed >= FullLength;
        var loop = 0;
        var inLoop = Elapsed;
        if (Length > 0 && Loops > 1)
        {
            loop = (int)Math.Min(Elapsed / Length, Loops - 1);
            inLoop = Math.Min(Elapsed - loop * Length, Length);
        }

        Play(loop, inLoop);
        if (!IsDone || wasDone)
            return;

        Call(Completed);
        Service?.LetGo(ref Waiting);
    }

    /// <summary>Back to its start without a call, for the next round of the sequence that it belongs to.</summary>
    internal void Rewind()
    {
        if (!HasBegun || Elapsed == 0 && !IsDone)
            return;

        Elapsed = 0;
        IsDone = false;
        PlayBack();
    }

    /// <summary>Ends its influence on the target and leaves the rest of the sequence alone.</summary>
    internal void Silence(bool complete)
    {
        if (complete && !IsDone)
            Seek(FullLength);

        IsSilent = true;
    }

    /// <returns>How many tweens it ended in itself or below.</returns>
    internal virtual int KillWhere(in TweenSearch search, bool complete)
    {
        if (IsEnded || IsSilent || !search.Matches(this))
            return 0;

        if (Parent is null)
            Kill(complete);
        else
            Silence(complete);

        return 1;
    }

    /// <summary>Takes note of where its target stands.</summary>
    protected abstract void Begin();

    /// <param name="share">How much of the way is done.</param>
    protected abstract void Apply(float share);

    protected virtual void Play(int loop, double time)
    {
        var share = Length > 0 ? (float)(time / Length) : 1;
        Show(LoopType == LoopType.BackAndForth && loop % 2 == 1 ? 1 - share : share);
    }

    protected virtual void PlayBack() => Show(0);

    internal virtual void End()
    {
        if (IsEnded)
            return;

        IsEnded = true;
        Call(Killed);
        Service?.LetGo(ref Waiting);
    }

    /// <summary>Makes it ready for another use. Handles to it then say that it has finished.</summary>
    internal virtual void Release()
    {
        var service = Service!;
        Life++;
        Service = null;
        Parent = null;
        Target = Id = null;
        Owner = null;
        Token = default;
        Elapsed = 0;
        Loops = 1;
        LoopType = default;
        Curve = null;
        IsRelative = InRealTime = IsDone = IsEnded = IsSilent = HasBegun = false;
        Speed = 1;
        Started = Completed = Killed = Waiting = null;
        service.Keep(this);
    }

    protected float Eased(float share) => Curve?.At(share) ?? Ease.At(share);

    internal static void Call(Action? call)
    {
        if (call is null)
            return;

        try
        {
            call();
        }
        catch (Exception error)
        {
            LoggingSystem.LogException(error);
        }
    }

    private void Show(float share)
    {
        if (IsSilent || Parent is not null && HasLostOwner)
            return;

        try
        {
            Apply(Eased(share));
        }
        catch (Exception error)
        {
            Fail(error);
        }
    }

    private void Start()
    {
        try
        {
            Begin();
        }
        catch (Exception error)
        {
            Fail(error);
        }
    }

    // A failed tween stops moving its target, but still runs to its end, which others may await.
    private void Fail(Exception error)
    {
        IsSilent = true;
        LoggingSystem.LogException(error);
    }
}
