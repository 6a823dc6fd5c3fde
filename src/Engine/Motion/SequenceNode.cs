namespace Engine.Motion;

/// <summary>Plays its steps on one time line. Going back or starting over, it takes them back in the opposite order.</summary>
internal sealed class SequenceNode : TweenNode
{
    /// <summary>After a jump over more rounds than this, the callbacks of those in between are skipped.</summary>
    private const int MostRoundsAtOnce = 64;

    private readonly List<(double Start, TweenNode Tween)> _steps = [];
    private int _round;
    private double _time;

    internal double LastStart { get; private set; }

    internal override bool IsIdle => IsSilent || _steps.TrueForAll(static step => step.Tween.IsIdle);

    internal void Insert(double at, TweenNode tween)
    {
        if (tween == Root)
            throw new InvalidOperationException("A sequence can't be a step of itself.");

        at = Math.Max(at, 0);
        var index = _steps.Count;
        while (index > 0 && _steps[index - 1].Start > at)
            index--;

        tween.Parent = this;
        _steps.Insert(index, (at, tween));
        LastStart = at;
        Length = Math.Max(Length, at + tween.FullLength);
    }

    internal void Lengthen(double seconds)
    {
        LastStart = Length;
        Length += Math.Max(seconds, 0);
    }

    internal override int KillWhere(in TweenSearch search, bool complete)
    {
        var found = base.KillWhere(search, complete);
        if (found > 0 || IsEnded)
            return found;

        for (var i = 0; i < _steps.Count; i++)
            found += _steps[i].Tween.KillWhere(search, complete);

        if (found > 0 && Parent is null && IsIdle)
            Kill(complete: false);

        return found;
    }

    internal override void End()
    {
        if (IsEnded)
            return;

        foreach (var (_, tween) in _steps)
            tween.End();

        base.End();
    }

    internal override void Release()
    {
        foreach (var (_, tween) in _steps)
            tween.Release();

        _steps.Clear();
        _round = 0;
        _time = LastStart = 0;
        base.Release();
    }

    protected override void Begin()
    {
    }

    protected override void Apply(float share)
    {
    }

    protected override void Play(int loop, double time)
    {
        if (loop < _round)
            PlayBack();

        // Rounds are left out in pairs: where every second one runs backwards, the next still runs the right way.
        if (loop - _round > MostRoundsAtOnce)
            _round += (loop - _round) & ~1;

        for (; _round < loop && !IsEnded; _round++)
        {
            Move(_round, Length);
            if (LoopType == LoopType.Restart)
                TakeBackSteps();
        }

        Move(loop, time);
    }

    protected override void PlayBack()
    {
        TakeBackSteps();
        _round = 0;
    }

    private void Move(int round, double time)
    {
        var to = Length > 0 ? Math.Clamp(Eased((float)(time / Length)), 0, 1) * Length : 0;
        if (Curve is null && Ease == Ease.Linear)
            to = time;

        if (LoopType == LoopType.BackAndForth && round % 2 == 1)
            to = Length - to;

        if (to >= _time)
            MoveForward(to);
        else
            MoveBack(to);

        _time = to;
    }

    private void MoveForward(double to)
    {
        for (var i = 0; i < _steps.Count && _steps[i].Start <= to && !IsEnded; i++)
        {
            var (start, tween) = _steps[i];
            if (!tween.IsDone)
                tween.Seek(to - start);
        }
    }

    private void MoveBack(double to)
    {
        for (var i = _steps.Count - 1; i >= 0 && !IsEnded; i--)
        {
            var (start, tween) = _steps[i];
            if (to < start)
                tween.Rewind();
            else if (to < start + tween.FullLength)
                tween.Seek(to - start);
        }
    }

    private void TakeBackSteps()
    {
        for (var i = _steps.Count - 1; i >= 0; i--)
            _steps[i].Tween.Rewind();

        _time = 0;
    }
}

/// <summary>A moment in a sequence at which code is called.</summary>
internal sealed class CallNode : TweenNode
{
    private Action? _call;

    internal CallNode With(Action call)
    {
        _call = call;
        return this;
    }

    internal override void Release()
    {
        _call = null;
        base.Release();
    }

    protected override void Begin()
    {
    }

    protected override void Apply(float share)
    {
    }

    protected override void Play(int loop, double time) => Call(_call);

    protected override void PlayBack()
    {
    }
}
